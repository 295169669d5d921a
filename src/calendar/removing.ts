import { call, put, type SagaGenerator, select, spawn } from 'typed-redux-saga';
import { businessAllCalendars } from '../core/business/calendars';
import { currentBusinessId } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { fetchVevent } from '../data/database';
import { callLambda } from '../data/functions';
import { deepEqual } from '../helpers/deepEqual';
import { ifPossible } from '../helpers/errors';
import { safeRead } from '../helpers/records';
import { deleteVevent, updateVevent, updateVeventHonoredStatus } from './actions';
import { chargeValues } from './agreement';
import { noteForCustomer } from './charging';
import { formerCopy, updateCopies } from './customerCopies';
import { requestOf, withEdits } from './edits';
import { dayOf, daysBetween, movedByDays } from './floatingTime';
import { NoAnswer, VisitIsGone, VisitIsPaid } from './gone';
import { cancellationRequest } from './mails';
import { idsOf } from './records';
import { occurrencesBetween, type StoredRule } from './recurrence';
import {
  type HonoredStatus,
  RRULE_UPDATE_ALL,
  RRULE_UPDATE_INSTANCE,
  type Successor,
  type VeventDeletion,
} from './requests';
import { formRuleOf, takesPlaceOn } from './series';
import { departure, isPaid, type Source, sourceOf, textsOf } from './sources';
import { calendarRecurringAttendancesSelector, stepsOfVisit, veventsSelector } from './state';
import { endedSeries, leftOutOfSeries, type Values, withoutCardFields } from './veventWrites';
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
  const departed = departure(source, type, deletion?.successor?.at);
  const single = source.isRecurring ? [] : source.steps;
  const charged = deletion?.chargeId ? chargeValues(single, deletion.chargeId) : {};
  const leavesCard = deletion?.isTakenBack || (deletion?.successor && !deletion.successor.occurence);
  yield* call(writeTogether, {
    isAttendance: source.isAttendance,
    items: {
      ...departed.values,
      ...(yield* select(weeklyHoursBelow, leaving)),
      ...charged,
      ...(leavesCard && withoutCardFields(single)),
    },
    links: unlinked(businessId, source, departed.isGone),
    days: daysOf(leaving),
    ...(deletion && !source.isRecurring && { edited: { steps: source.steps, request: deleteVevent(deletion) } }),
  });
  if (!source.isRecurring) yield* call(tellPastDays, source.isAttendance, asCancelled(source.steps));
  const former = formerCopy(source);
  if (former) yield* spawn(updateCopies, { former, departed });
}

/** What took the place of a visit may have been cut in its turn: the next one was made at the moment in which it went. */
function presentSuccessor(state: State, successor: Successor): Successor {
  const at = successor.occurence ? undefined : stepsOfVisit(state, successor.ids)[0]?.deletedAt;
  const next = at && veventsSelector(state).find(({ createdAt, deletedAt }) => createdAt === at && deletedAt !== at);
  return next ? presentSuccessor(state, { ...successor, ids: idsOf(next.sequence) }) : successor;
}

/** What took the place of a visit goes again: of a series that one date. Unless it was cashed, too. */
function* takeBack({ ids, occurence }: Successor, Reason: typeof VisitIsGone): SagaGenerator<void> {
  const source = yield* select(sourceOf, { ids, occurence });
  if (isPaid(source)) return;
  const date = occurence && { initialOccurence: occurence, rruleUpdateType: RRULE_UPDATE_INSTANCE };
  yield* call(deleteVevents, { veventId: ids[0] ?? '', initialSequence: ids, ...date, isTakenBack: true });
  // The series is there, and beside it the visit that was paid.
  if (!occurence) throw new Reason('Somebody else was faster with what was cut', source.steps[0]);
}

/** Others have cut or deleted the visit, too, and the first one counts. A series stays all the same. */
function* takeBackPasted({ veventId, successor }: VeventDeletion): SagaGenerator<void> {
  if (!successor || successor.occurence) return;
  const calendars = [...(yield* select(businessAllCalendars)).keys()];
  const ask = () => ifPossible(Promise.all(calendars.map((calendarId) => fetchVevent(veventId, calendarId))));
  const copies = yield* call(ask);
  if (!copies) throw new NoAnswer();
  const deletions = copies.flatMap((copy) => safeRead(copy, ['deletedAt']) ?? []);
  const isFirst = deletions.length === 0 || deletions.includes(successor.at);
  if (!isFirst) yield* call(takeBack, successor, VisitIsGone);
}

/** Title and note that others have written into the visit since another one took its place. */
function* takeTextsAlong({ ids, occurence, texts }: Successor, source: Source) {
  const { steps } = yield* select(sourceOf, { ids, occurence });
  const present = requestOf(steps);
  const wanted = withEdits({
    loaded: texts ?? textsOf(source.steps),
    wanted: textsOf(steps),
    present: textsOf(source.steps),
  });
  if (steps.length === 0 || deepEqual(wanted, textsOf(steps))) return;
  const [first] = steps;
  const rule = first && 'rrule' in first ? formRuleOf(first.rrule) : null;
  const loaded = { ...present, ...(occurence && { start: occurence }), rrule: rule, customerWas: present.customer };
  const date = occurence && { initialOccurence: occurence, rruleUpdateType: RRULE_UPDATE_ALL };
  const vevent = { ...loaded, ...wanted };
  yield* put(updateVevent({ veventId: first?.id ?? '', initialSequence: ids, loaded, vevent, ...date }));
}

/** A tablet may have kept a request of version 11.0.1, in which two things had other names. */
type KeptDeletion = VeventDeletion & { readonly pasted?: Successor; readonly isUnpaid?: boolean };

export function* deleteVevents({ pasted, isUnpaid, ...request }: KeptDeletion): SagaGenerator<void> {
  const deletion = { successor: pasted, unlessPaid: isUnpaid, ...request };
  const { veventId, initialSequence, initialOccurence: occurence, rruleUpdateType: type, isAttendance } = deletion;
  const source = yield* call(arrivedSource, { ids: initialSequence ?? [veventId], isAttendance, occurence }, deletion);
  const state = yield* select();
  const { unlessPaid, isTakenBack } = deletion;
  const successor = deletion.successor && presentSuccessor(state, deletion.successor);
  if (successor && isPaid(source)) {
    return yield* call(takeBack, successor, VisitIsPaid);
  }
  if (unlessPaid && isPaid(source)) throw new VisitIsPaid('What was deleted was cashed meanwhile', source.steps[0]);
  // Whoever deletes it second has what was wanted.
  if (source.steps.length > 0) {
    if (successor) yield* call(takeTextsAlong, successor, source);
    yield* call(removeVisit, { source, type }, { ...deletion, unlessPaid: !isPaid(source) });
    if (deletion.timesOvertaken || isTakenBack) return;
    const mail = cancellationRequest(state, source);
    if (mail) yield* spawn(() => ifPossible(callLambda('cancelAppointmentFromPro', mail)));
  } else yield* call(takeBackPasted, { ...deletion, successor });
}

/** Notes on every step whether the customer came. For a series it is one answer for all its dates. */
export function* updateHonoredStatus(status: HonoredStatus) {
  const { veventId, isRecurring, honored, chargeId, fee, dismiss } = status;
  // A series is looked for by its steps alone.
  const occurence = isRecurring ? '1970-01-01 00:00' : null;
  const source = yield* call(arrivedSource, { ids: [veventId], occurence });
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
