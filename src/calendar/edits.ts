import { deepEqual } from '../helpers/deepEqual';
import { joinedNote } from '../helpers/notes';
import { minutesOf } from './floatingTime';
import { idsOf, type RecurringVevent, type Vevent } from './records';
import type { SavedStep, VeventRequest } from './requests';

/** Two people can change one visit: what its user did not touch in a form takes the present value when it is saved. */

type StoredStep = Vevent | RecurringVevent;

const startOf = (step: StoredStep): string => ('rrule' in step ? (step.rrule.dtStart ?? '') : step.start);

/** The request that would lead to the steps as they are stored. */
export function requestOf(steps: readonly StoredStep[]): VeventRequest {
  const [first] = steps;
  const { customer } = first ?? {};
  return {
    start: first ? startOf(first) : '',
    steps: steps.map((step, index): SavedStep => {
      const before = steps[index - 1];
      const offset = before ? minutesOf(startOf(step)) - minutesOf(startOf(before)) - before.duration : 0;
      return {
        id: step.id,
        service: step.service,
        duration: step.duration,
        userDuration: step.userDuration,
        offset,
        calendars: idsOf(step.calendars),
        price: step.price,
        serviceOrigin: step.serviceOrigin,
        serviceOriginIndex: step.serviceOriginIndex,
        serviceOriginPrice: step.serviceOriginPrice,
      };
    }),
    customer: customer?.id && !customer.d ? { id: customer.id, name: customer.name } : null,
    title: first?.title,
    comment: first?.comment,
    allDay: first?.allDay,
    honored: first?.honored,
    selectedCalendars: first?.selectedCalendars,
    fromOrigin: first?.fromOrigin,
    newCustomer: first?.newCustomer,
    paymentMethod: first?.paymentMethod,
    chargeId: first?.chargeId,
    userPaysFees: first?.userPaysFees,
    isPrePayment: first?.isPrePayment,
    isDeposit: first?.isDeposit,
    abs: first?.abs,
    attendanceIsDayOff: first?.attendanceIsDayOff,
  };
}

/** Absent, null and empty are the same to people. */
const isSame = (a: unknown, b: unknown): boolean =>
  deepEqual(a === '' ? null : (a ?? null), b === '' ? null : (b ?? null));

interface Versions<Record> {
  /** As the user saw it at first. */
  readonly loaded: Record;
  /** As the user wants it. */
  readonly wanted: Record;
  /** As it is now. */
  readonly present: Record;
}

/** Every field that was touched as it is wanted, every other as it is now. In a note stays what both have written. */
export function withEdits<Fields extends object>({ loaded, wanted, present }: Versions<Fields>): Fields {
  const [before, after] = [new Map(Object.entries(loaded)), new Map(Object.entries(wanted))];
  const kept = Object.entries(present).flatMap(([key, now]) => {
    if (isSame(before.get(key), after.get(key))) return [[key, now]];
    if (key !== 'comment') return [];
    return [[key, joinedNote({ before: before.get(key) ?? '', typed: after.get(key) ?? '', present: now ?? '' })]];
  });
  return { ...wanted, ...Object.fromEntries(kept) };
}

const byId = (steps: readonly SavedStep[]): Map<string, SavedStep> =>
  new Map(steps.flatMap((step) => (step.id ? [[step.id, step]] : [])));

/**
 * Steps that somebody else took away stay away, and those that somebody else added stay. Where each of two people took
 * off what the other has left, that stays, too: nobody wanted to delete the visit.
 */
function mergedSteps({ loaded, wanted, present }: Versions<readonly SavedStep[]>): readonly SavedStep[] {
  const [before, now, after] = [byId(loaded), byId(present), byId(wanted)];
  const kept = wanted.flatMap((step) => {
    const former = before.get(step.id ?? '');
    const current = now.get(step.id ?? '');
    if (!former) return [step];
    return current ? [withEdits({ loaded: former, wanted: step, present: current })] : [];
  });
  const merged = [...kept, ...present.filter(({ id = '' }) => !before.has(id) && !after.has(id))];
  return merged.length > 0 ? merged : present;
}

/** The edits of a form on top of what somebody else has changed meanwhile. The repetition is left as it is wanted. */
export function mergedRequest({ loaded, wanted, present }: Versions<VeventRequest>): VeventRequest {
  const hasChosen = !isSame(loaded.customer?.id, wanted.customer?.id) || (wanted.customer && !wanted.customer.id);
  const isSamePerson = isSame(present.customer?.id, wanted.customer?.id);
  const { customer, customerWas } =
    hasChosen || isSamePerson ? wanted : { customer: present.customer, customerWas: present.customer };
  return {
    ...withEdits({ loaded, wanted, present }),
    rrule: wanted.rrule,
    customer,
    customerWas,
    steps: mergedSteps({ loaded: loaded.steps, wanted: wanted.steps, present: present.steps }),
  };
}
