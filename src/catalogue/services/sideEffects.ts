import { call, fork, put, select, takeEvery } from 'typed-redux-saga';
import { serviceFormulasWereUpdated, serviceFormulaWasUpdated } from '../../core/business/actions';
import { currentBusiness } from '../../core/business/selectors';
import { attempt } from '../../core/guarded';
import { getDisplayMode, setDisplayMode } from '../../core/localSettings';
import type { State } from '../../core/store/state';
import { updateMap } from '../../data/database';
import { below } from '../../helpers/records';
import { answering, type Moment } from '../answering';
import { changeEntry, placeIn, restoreEntry, sortEntries, type Values } from '../commands';
import * as user from './actions';
import * as commands from './commands';
import { displayModeHasChanged, userToggledServiceDisplayMode } from './displayMode';
import { businessOrderedServicesTreeWithFixedPrice } from './skills';

export function* updateServiceFormulas({ payload }: ReturnType<typeof serviceFormulasWereUpdated>) {
  const { businessId, formulaUpdates = [] } = payload;
  if (formulaUpdates.length === 0) return;
  const values = formulaUpdates.map(({ serviceSetId, serviceId, formula, formulaWas }) =>
    changeEntry(placeIn(serviceSetId, serviceId), { formula, ...(formulaWas !== undefined && { formulaWas }) }),
  );
  yield* call(updateMap, `businesses/${businessId}/services`, Object.assign({}, ...values));
}

const servicesOfSalon = (state: State): commands.ServicesOfSalon => {
  const { originalServices = {}, settings } = currentBusiness(state) ?? {};
  return { sets: originalServices, isPaidOnline: settings?.onlinePayment?.onlinePayment === true };
};

const answer = answering(servicesOfSalon);

/** The commands give paths below the salon's record. */
const inSalon = ({ businessId }: Moment, values: Values): Values => below(`businesses/${businessId}`, values);
const inServices = ({ businessId }: Moment, values: Values): Values =>
  below(`businesses/${businessId}/services`, values);

function* readDisplayMode() {
  const stored = yield* call(getDisplayMode);
  if (stored !== null) yield* put(displayModeHasChanged({ displayMode: stored === 'true' }));
}

function* updateGiftCards({ payload }: ReturnType<typeof user.updateServiceGiftCard>) {
  const { businessId, serviceIds, isGiftCard } = payload;
  const tree = yield* select(businessOrderedServicesTreeWithFixedPrice);
  const places = [...tree].flatMap(([setId, { children }]) =>
    serviceIds.filter((id) => children.has(id)).map((id) => placeIn(setId, id)),
  );
  if (places.length === 0) return;
  const values = Object.fromEntries(places.map((place) => [`${place}/giftVoucher`, isGiftCard]));
  yield* call(updateMap, `businesses/${businessId}/services`, values);
}

export function* servicesSideEffects(): Generator {
  yield* takeEvery(serviceFormulasWereUpdated, (action) => attempt(updateServiceFormulas, action));
  yield* takeEvery(serviceFormulaWasUpdated, ({ payload: { businessId, ...update } }) =>
    attempt(updateServiceFormulas, serviceFormulasWereUpdated({ businessId, formulaUpdates: [update] })),
  );

  yield* answer(user.userCreatedServiceSet, ({ serviceSet }, salon, now) =>
    inSalon(now, commands.createServiceSet(salon, now.newId(), serviceSet)),
  );
  yield* answer(user.userUpdatedServiceSetInfo, ({ serviceSetId, serviceSet }, salon, now) =>
    inSalon(now, commands.updateServiceSet(salon, serviceSetId, serviceSet)),
  );
  yield* answer(user.userDeletedServiceSet, ({ serviceSetId }, salon, now) =>
    inSalon(now, commands.deleteServiceSet(salon, serviceSetId, now.at)),
  );
  yield* answer(user.userRestoredServiceSet, ({ serviceSetId }, salon, now) =>
    inSalon(now, commands.restoreServiceSet(salon, serviceSetId)),
  );
  yield* answer(user.userSortedServiceSets, ({ sort }, _, now) => inServices(now, sortEntries(sort)));

  yield* answer(user.userCreatedService, ({ serviceSetId, service }, salon, now) =>
    inSalon(now, commands.createService(salon, serviceSetId, now.newId(), service)),
  );
  yield* answer(user.userUpdatedServiceInfo, ({ initialServiceSetId, serviceSetId, serviceId, service }, salon, now) =>
    inSalon(
      now,
      commands.updateService(salon, { serviceId, from: initialServiceSetId, to: serviceSetId, changes: service }),
    ),
  );
  yield* answer(user.userDeletedService, ({ serviceSetId, serviceId }, salon, now) =>
    inSalon(now, commands.deleteService(salon, serviceSetId, serviceId, now.at)),
  );
  yield* answer(user.userRestoredService, ({ serviceSetId, serviceId }, _, now) =>
    inServices(now, restoreEntry(placeIn(serviceSetId, serviceId))),
  );
  yield* answer(user.userSortedServices, ({ serviceSetId, sort }, _, now) =>
    inServices(now, sortEntries(sort.map((serviceId) => placeIn(serviceSetId, serviceId)))),
  );

  yield* takeEvery(user.updateServiceGiftCard, (action) => attempt(updateGiftCards, action));
  yield* takeEvery(userToggledServiceDisplayMode, ({ payload }) => attempt(setDisplayMode, payload.displayMode));
  yield* fork(attempt, readDisplayMode);
}
