import { call, type SagaGenerator, select, takeEvery } from 'typed-redux-saga';
import {
  userCreatedOpeningHoursException,
  userDeletedOpeningHoursException,
  userEditedOpeningHoursException,
  userUpdatedAppOpeningHours,
  userUpdatedOnlineApppointmentDelays,
  userUpdatedOpeningHours,
} from '../../core/business/actions';
import { saveBusinessFields } from '../../core/business/saving';
import { businessHasOnlineAppointments } from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import { availabilitiesWereInvalidated } from '../../data/availabilities';
import { pushId } from '../../data/database';

/** Settings on which it depends when customers can book. */
function* saveForBooking(...settings: Parameters<typeof saveBusinessFields>): SagaGenerator<void> {
  if (yield* saveBusinessFields(...settings)) yield* call(availabilitiesWereInvalidated);
}

/** Who takes online bookings decides whether they are open; for all others a lockdown closes them. */
function* saveOpeningHours({ payload }: ReturnType<typeof userUpdatedOpeningHours>) {
  const { appointmentsAreOpen, ...fields } = payload;
  const choosesBooking = yield* select(businessHasOnlineAppointments);
  const ica = choosesBooking ? { ica: appointmentsAreOpen } : fields.isLockedDown && { ica: false };
  const businessId = yield* select(currentBusinessId);
  yield* saveForBooking(
    { ...fields, ...ica },
    { [`lockdown_businesses/${businessId}`]: fields.isLockedDown ? true : null },
  );
}

const saveException = (id: string, exception: object | null) =>
  saveForBooking({ [`openingHoursExceptions/${id}`]: exception });

export function* openingHoursSideEffects(): Generator {
  yield* takeEvery(userUpdatedOpeningHours, saveOpeningHours);
  yield* takeEvery(userUpdatedAppOpeningHours, ({ payload }) =>
    saveBusinessFields({ 'settings/appOpeningHours': payload.appOpeningHours }),
  );
  yield* takeEvery(userCreatedOpeningHoursException, function* create({ payload: { exception } }) {
    yield* saveException(yield* call(pushId, 'businesses'), exception);
  });
  yield* takeEvery(userEditedOpeningHoursException, ({ payload: { exceptionId, exception } }) =>
    saveException(exceptionId, exception),
  );
  yield* takeEvery(userDeletedOpeningHoursException, ({ payload }) => saveException(payload.exceptionId, null));
  yield* takeEvery(userUpdatedOnlineApppointmentDelays, ({ payload }) =>
    saveForBooking({ 'settings/delays': payload.delays }),
  );
}
