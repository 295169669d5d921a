import { call, type SagaGenerator, select, spawn } from 'typed-redux-saga';
import { businessAllCalendars } from '../core/business/calendars';
import { currentBusinessId } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { fetchVevent } from '../data/database';
import { callLambda } from '../data/functions';
import { ifPossible } from '../helpers/errors';
import { safeRead } from '../helpers/records';
import { deleteVevent, updateVeventHonoredStatus } from './actions';
import { chargeValues } from './agreement';
import { noteForCustomer } from './charging';
import { formerCopy, updateCopies } from './customerCopies';
import { dayOf, daysBetween, movedByDays } from './floatingTime';
import { VisitIsGone } from './gone';
import { cancellationRequest, liesAhead, mailsAreSent } from './mails';
import { idsOf } from './records';
import { occurrencesBetween, type StoredRule } from './recurrence';
import { type HonoredStatus, RRULE_UPDATE_INSTANCE, type VeventDeletion } from './requests';
import { takesPlaceOn } from './series';
import { customerOf, departure, sourceOf } from './sources';
import { calendarRecurringAttendancesSelector } from './state';
import { endedSeries, leftOutOfSeries, type Values } from './veventWrites';
import {
  arrivedSource,
  asCancelled,
  daysOf,
  highlightVevents,
  type Leaving,
  tellPastDays,
  unlinked,
  writeTogether,
} from './writing';

const A_YEAR = 366;

/** Whether it goes on from a day, on its weekday alone. One that begins later is none of those below. */
function goesOnWeekly(rrule: StoredRule, day: string): boolean {
  const starts = occurrencesBetween(rrule, day, dayOf(movedByDays(day, A_YEAR)));
  return (
    dayOf(rrule.dtStart ?? '') <= day && starts.length > 0 && starts.every((start) => daysBetween(day, start) % 7 === 0)
  );
}

/** Where hours go so that those of the salon count, older weekly ones must not come back: on that day, or from it on. */
function weeklyHoursBelow(state: State, { source, type }: Leaving): Values {
  const { isAttendance, isRecurring, steps } = source;
  if (!isAttendance) return {};
  const day = isRecurring ? source.day : dayOf(source.steps[0]?.start ?? '');
  const isForGood = isRecurring && type !== RRULE_UPDATE_INSTANCE;
  const calendars = new Set(steps.flatMap((step) => idsOf(step.calendars)));
  const others = [...calendars]
    .flatMap((calendarId) => [...(calendarRecurringAttendancesSelector(state).get(calendarId)?.values() ?? [])])
    .filter(({ id }) => steps.every((step) => step.id !== id))
    .filter(({ rrule }) => (isForGood ? goesOnWeekly(rrule, day) : takesPlaceOn(rrule, day)));
  const without = isForGood ? endedSeries : leftOutOfSeries;
  return Object.assign({}, ...others.map((series) => without([series], day, true)));
}

/** Takes a visit away, with all that it left with its customer. */
export function* removeVisit(leaving: Leaving, deletion?: VeventDeletion) {
  const { source, type } = leaving;
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const departed = departure(source, type, deletion?.pasted?.at);
  const single = source.isRecurring ? [] : source.steps;
  const charged = deletion?.chargeId ? chargeValues(single, deletion.chargeId) : {};
  yield* call(writeTogether, {
    isAttendance: source.isAttendance,
    items: {
      ...departed.values,
      ...(yield* select(weeklyHoursBelow, leaving)),
      ...charged,
    },
    links: unlinked(businessId, source, departed.isGone),
    days: daysOf(leaving),
    ...(deletion && !source.isRecurring && { edited: { steps: source.steps, request: deleteVevent(deletion) } }),
  });
  if (!source.isRecurring) yield* call(tellPastDays, source.isAttendance, asCancelled(source.steps));
  const former = formerCopy(source);
  if (former) yield* spawn(updateCopies, { former, departed });
}

/** Others have cut or deleted the visit, too, and the first one counts: what was pasted here goes again. */
function* takeBackPasted({ veventId, pasted }: VeventDeletion): SagaGenerator<void> {
  if (!pasted) return;
  const calendars = [...(yield* select(businessAllCalendars)).keys()];
  const copies = yield* call(() => Promise.all(calendars.map((calendarId) => fetchVevent(veventId, calendarId))));
  const deletions = copies.flatMap((copy) => safeRead(copy, ['deletedAt']) ?? []);
  const { steps } = yield* select(sourceOf, { ids: pasted.ids });
  const isFirst = deletions.length === 0 || deletions.includes(pasted.at);
  if (isFirst || steps.some(({ receipt }) => receipt)) return;
  yield* call(deleteVevents, { veventId: pasted.ids[0] ?? '', initialSequence: pasted.ids });
  throw new VisitIsGone('What was cut was deleted meanwhile', steps[0]);
}

export function* deleteVevents(deletion: VeventDeletion) {
  const { veventId, initialSequence, initialOccurence: occurence, rruleUpdateType: type, isAttendance } = deletion;
  const source = yield* call(arrivedSource, { ids: initialSequence ?? [veventId], isAttendance, occurence }, deletion);
  const state = yield* select();
  // Whoever deletes it second has what was wanted.
  if (source.steps.length > 0) {
    yield* call(removeVisit, { source, type }, deletion);
    if (deletion.timesOvertaken) return;
    const businessId = currentBusinessId(state) ?? '';
    const customerId = customerOf(source);
    const customer = state.customers.get(businessId)?.get(customerId ?? '');
    if (customerId && customer?.email && !source.isRecurring && mailsAreSent(state)) {
      const isAhead = liesAhead(source.steps[0]?.start ?? '');
      const mail = cancellationRequest(state, { businessId, customerId }, customer, source.steps);
      if (isAhead) yield* spawn(() => ifPossible(callLambda('cancelAppointmentFromPro', mail)));
    }
  } else yield* call(takeBackPasted, deletion);
}

/** Notes on every step whether the customer came. For a series it is one answer for all its dates. */
export function* updateHonoredStatus(status: HonoredStatus) {
  const { veventId, isRecurring, honored, chargeId, fee, dismiss } = status;
  const state = yield* select();
  // A series is looked for by its steps alone.
  const occurence = isRecurring ? '1970-01-01 00:00' : null;
  const source = sourceOf(state, { ids: [veventId], occurence });
  const at = Date.now();
  const items: Values[] = source.steps.flatMap(({ id, calendars }) =>
    idsOf(calendars).map((calendarId) =>
      isRecurring
        ? { [`calendar_recurring_vevents/${calendarId}/${id}/honored`]: honored }
        : {
            [`calendar_vevents/${calendarId}/${id}/h`]: honored,
            [`calendar_vevents/${calendarId}/${id}/uat`]: at,
          },
    ),
  );
  const charged = chargeId && !source.isRecurring ? chargeValues(source.steps, chargeId) : {};
  yield* call(writeTogether, {
    isAttendance: false,
    items: Object.assign({}, ...items, charged),
    days: [],
    ...(!source.isRecurring && {
      edited: { steps: source.steps, request: updateVeventHonoredStatus({ ...status, dismiss: undefined }) },
    }),
  });
  if (!source.isRecurring) {
    const answered = source.steps.map((step) => {
      const record = { ...step, honored, ...(chargeId && { chargeId }) };
      return { id: step.id, record };
    });
    yield* call(tellPastDays, false, answered);
    if (chargeId) yield* spawn(noteForCustomer, source.steps, chargeId, fee);
  }
  yield* spawn(
    highlightVevents,
    source.steps.map(({ id }) => id),
  );
  dismiss?.();
}
