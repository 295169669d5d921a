import { moved, timeOf } from './floatingTime';
import type { RecurringVevent, Vevent, VeventCustomer } from './records';
import type { StoredRule } from './recurrence';
import type { SavedStep, VeventRequest } from './requests';

/** From a request to the records that are stored: one for each step, the same on all of its calendars. */

type Unnamed<Stored> = Omit<Stored, 'id'>;
type Base = Omit<Unnamed<Vevent>, 'start' | 'startTime' | 'duration' | 'calendars'>;

/** A record before it has its id, which is its key in the database. */
export type NewVevent = Unnamed<Vevent>;
export type NewRecurringVevent = Unnamed<RecurringVevent>;

/** Each step begins when the one before has ended, after its own pause. */
export function stepStarts(start: string, steps: readonly Pick<SavedStep, 'duration' | 'offset'>[]): string[] {
  let passed = 0;
  return steps.map(({ duration, offset = 0 }) => {
    passed += offset;
    const begins = moved(start, passed);
    passed += duration;
    return begins;
  });
}

/** What all steps of a visit have in common. */
export const buildVeventBase = (
  request: VeventRequest,
  ids: readonly string[],
  customerId: string | null | undefined,
): Base => {
  const { customer, honored, abs, comment, title } = request;
  const named: VeventCustomer =
    customer && customerId ? { id: customerId, name: customer.name, d: false } : { d: true };
  return {
    sequence: ids.join(','),
    fromOrigin: request.fromOrigin ?? null,
    selectedCalendars: request.selectedCalendars ?? null,
    customer: named,
    ...(request.allDay === true && { allDay: true }),
    ...(typeof honored === 'boolean' && { honored }),
    ...(comment && { comment }),
    ...(title && { title }),
    ...(request.userPaysFees ? { userPaysFees: request.userPaysFees } : {}),
    ...(request.paymentMethod && { paymentMethod: request.paymentMethod }),
    ...(request.isPrePayment && { isPrePayment: true }),
    ...(request.isDeposit && { isDeposit: true }),
    ...(abs && { abs }),
    ...(request.newCustomer === true && { newCustomer: true }),
    ...(typeof request.attendanceIsDayOff === 'boolean' && { attendanceIsDayOff: request.attendanceIsDayOff }),
  };
};

const stepFields = (step: SavedStep) => ({
  duration: step.duration,
  userDuration: step.userDuration ?? null,
  calendars: step.calendars.filter(Boolean).join(','),
  ...(step.service && { service: step.service }),
  ...(step.serviceOrigin && { serviceOrigin: step.serviceOrigin }),
  ...(step.serviceOriginIndex && { serviceOriginIndex: step.serviceOriginIndex }),
  ...(typeof step.serviceOriginPrice === 'number' && { serviceOriginPrice: step.serviceOriginPrice }),
  ...(typeof step.price === 'number' && { price: step.price }),
});

export const buildStepVevent = (
  base: Base,
  step: SavedStep,
  start: string,
  removedFrom: readonly string[] = [],
): NewVevent => ({
  ...base,
  ...stepFields(step),
  start,
  startTime: timeOf(start),
  removedFrom: removedFrom.join(','),
});

/** The step of a series: its rule begins at its own start. */
export const buildSeriesStep = (base: Base, step: SavedStep, start: string, rule: StoredRule): NewRecurringVevent => ({
  ...base,
  ...stepFields(step),
  rrule: { ...rule, dtStart: start },
  removedFrom: '',
});
