import { put, select, takeEvery } from 'typed-redux-saga';
import { saveBusinessFields } from '../../core/business/saving';
import { currentBusiness } from '../../core/business/selectors';
import { PushToastAction } from '../../core/toasts/state';
import { below } from '../../helpers/records';
import {
  allServicesOnlinePayment,
  noServicesOnlinePayment,
  servicesOnlinePaymentSettingsSet,
  updateServiceOnlinePayment,
  userChangedIsDeposit,
  userSavedConditions,
} from './actions';
import { changeDeposit, changeServices } from './conditions';

function* servicesOfSalon() {
  return (yield* select(currentBusiness))?.originalServices ?? {};
}

function* tellHowMany(quantity: number) {
  yield* put(quantity > 0 ? servicesOnlinePaymentSettingsSet({ quantity }) : noServicesOnlinePayment());
}

function* updateServices({ payload }: ReturnType<typeof updateServiceOnlinePayment>) {
  const { values, quantity } = changeServices(yield* servicesOfSalon(), payload);
  if (!(yield* saveBusinessFields(values))) return;
  if (payload.isOnlinePayment && !payload.serviceIds) yield* put(allServicesOnlinePayment());
  if (payload.rateCancel !== undefined) yield* tellHowMany(quantity);
}

/** The salon's rates reach its services in the same write. */
function* saveConditions({ payload: { conditions, isQuiet } }: ReturnType<typeof userSavedConditions>) {
  const rates = { rateCancel: conditions.lateCancellationRate, rateNoShow: conditions.noShowRate };
  const { values, quantity } = changeServices(yield* servicesOfSalon(), rates);
  const isSaved = yield* saveBusinessFields({ ...below('settings/onlinePayment', { ...conditions }), ...values });
  if (!isSaved || isQuiet) return;
  if (rates.rateCancel !== undefined) yield* tellHowMany(quantity);
  else yield* put(PushToastAction({ type: 'success', title: 'onlinePayment/dashboard/toaster/settingsOn/title' }));
}

function* switchDeposit({ payload }: ReturnType<typeof userChangedIsDeposit>) {
  const settings = (yield* select(currentBusiness))?.settings.onlinePayment;
  yield* saveBusinessFields(changeDeposit(yield* servicesOfSalon(), settings, payload.isDeposit));
}

/** Keeps the conditions under which visits are paid online, for the salon and for its services. */
export function* onlinePaymentSettingsSideEffects(): Generator {
  yield* takeEvery(updateServiceOnlinePayment, updateServices);
  yield* takeEvery(userSavedConditions, saveConditions);
  yield* takeEvery(userChangedIsDeposit, switchDeposit);
}
