/*
 * Saves changes to opening hours, exceptions and booking delays when their actions are dispatched.
 * Each handler builds a set of paths and values, adding what it needs from the state, and passes
 * it to saveBusinessFields. Where the setting affects when customers can book, this goes through
 * saveForBooking, which has the availabilities invalidated after a successful save.
 */
import { DateTime } from 'luxon';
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
import { businessDelays, businessHasOnlineAppointments, currentBusiness } from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import { availabilitiesWereInvalidated } from '../../data/availabilities';
import { pushId } from '../../data/database';
import { changedFields } from '../../helpers/changedFields';
import { formatDate } from '../../helpers/dates';
import { below } from '../../helpers/records';

/** Settings on which it depends when customers can book. */
function* saveForBooking(...settings: Parameters<typeof saveBusinessFields>): SagaGenerator<void> {
  // The save tells whether it succeeded. After a failure the old settings still apply, so free
  // times are left alone.
  if (yield* saveBusinessFields(...settings)) yield* call(availabilitiesWereInvalidated);
}

/** The hours that applied until yesterday stay those of the past. When they change twice on a day, the first ones did. */
function* formerHours({ openingHours, openingHoursUpdatedAt }: ReturnType<typeof userUpdatedOpeningHours>['payload']) {
  // Needs the hours as they were before the save, so it has to run before the new ones are
  // written.
  const { openingHours: stored, formerOpeningHours } = (yield* select(currentBusiness)) ?? {};
  // A change on 11 May at 0:05 gives "2026-05-10", in the local time zone.
  const lastDay = formatDate(DateTime.fromMillis(openingHoursUpdatedAt).minus({ days: 1 }), 'isoDay');
  // Nothing is kept in three cases: no hours were stored, they stay the same, or that day already
  // has an entry. Without the last check, a second change on one day would replace the real former
  // hours with those that applied only for a while.
  const isKnown = typeof stored !== 'string' || stored === openingHours || formerOpeningHours?.[lastDay] !== undefined;
  return isKnown ? {} : { [`formerOpeningHours/${lastDay}`]: stored };
}

/** Who takes online bookings decides whether they are open; for all others a lockdown closes them. */
function* saveOpeningHours({ payload }: ReturnType<typeof userUpdatedOpeningHours>) {
  // Taken out of the fields because it is stored under another name, ica, and only under
  // conditions.
  const { appointmentsAreOpen, ...fields } = payload;
  const choosesBooking = yield* select(businessHasOnlineAppointments);
  // A false spreads to nothing below, so without a choice the write has no ica and the stored
  // value remains.
  const chosen = appointmentsAreOpen !== undefined && { ica: appointmentsAreOpen };
  const ica = choosesBooking ? chosen : fields.isLockedDown && { ica: false };
  const businessId = yield* select(currentBusinessId);
  // The lockdown entry lies outside the business, so it is passed separately, but both belong to
  // one save. Without a lockdown its value is null.
  yield* saveForBooking(
    { ...fields, ...(yield* formerHours(payload)), ...ica },
    { [`lockdown_businesses/${businessId}`]: fields.isLockedDown ? true : null },
  );
}

/**
 * Creating, editing and deleting differ only in the value; null stands for a deletion.
 */
const saveException = (id: string, exception: object | null) =>
  saveForBooking({ [`openingHoursExceptions/${id}`]: exception });

/**
 * takeEvery gives each action a task of its own. With takeLatest a second quick save would cancel
 * the first while it is still at work.
 */
export function* openingHoursSideEffects(): Generator {
  yield* takeEvery(userUpdatedOpeningHours, saveOpeningHours);
  // Goes straight to saveBusinessFields, as these hours don't change when customers can book.
  yield* takeEvery(userUpdatedAppOpeningHours, ({ payload }) =>
    saveBusinessFields({ 'settings/appOpeningHours': payload.appOpeningHours }),
  );
  // The id has to be there first, since it is part of the path.
  yield* takeEvery(userCreatedOpeningHoursException, function* create({ payload: { exception } }) {
    yield* saveException(yield* call(pushId, 'businesses'), exception);
  });
  yield* takeEvery(userEditedOpeningHoursException, ({ payload: { exceptionId, exception } }) =>
    saveException(exceptionId, exception),
  );
  yield* takeEvery(userDeletedOpeningHoursException, ({ payload }) => saveException(payload.exceptionId, null));
  // The delays are compared with the stored ones, and only those that differ are written, each
  // below settings/delays.
  yield* takeEvery(userUpdatedOnlineApppointmentDelays, function* save({ payload }) {
    const { latestDelay, soonestDelay, latestCancellationDelay } = yield* select(businessDelays);
    const stored = { latest: latestDelay, soonest: soonestDelay, cancellation: latestCancellationDelay };
    yield* saveForBooking(below('settings/delays', changedFields(stored, payload.delays)));
  });
}
