import { dayOf } from '../../calendar/floatingTime';
import type { RecurringVevent, Vevent } from '../../calendar/records';
import { takesPlaceOn } from '../../calendar/series';
import { calendarVeventsSelector, recurringVeventsSelector, stepsOfVisit, veventsSelector } from '../../calendar/state';
import type { Referer } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import { safeRead } from '../../helpers/records';
import type { ReceiptAppointment } from '../sale/records';

type Booked = Pick<Vevent | RecurringVevent, 'id' | 'service' | 'customer'>;

const isSame = (one: Booked, other: Booked): boolean =>
  one.service === other.service && one.customer?.id === other.customer?.id;

/** Where somebody comes from, unless that is the form of a visit that is gone. */
export function wayBack(state: State, referer: Referer | undefined): Referer | undefined {
  const veventId = safeRead(referer?.props, ['initialVevent', 'id']);
  const isGone = typeof veventId === 'string' && veventsSelector(state).get(veventId)?.deletedAt;
  return isGone ? undefined : referer;
}

/** What is booked on a day, once or as a date of a series. */
function bookedOn(state: State, day: string): readonly Booked[] {
  const singles = calendarVeventsSelector(state)
    .valueSeq()
    .flatMap((days) => days.get(day)?.valueSeq() ?? []);
  const series = recurringVeventsSelector(state)
    .valueSeq()
    .filter(({ rrule }) => takesPlaceOn(rrule, day));
  return [...singles.filter(({ deletedAt }) => !deletedAt), ...series];
}

/**
 * A colleague has cut a visit, or made a series of it, while it was at the till: its steps are gone, and their services are
 * booked once more, where this sale doesn't pay them.
 */
export const replacedSteps = (state: State, steps: ReceiptAppointment | null): readonly string[] =>
  stepsOfVisit(state, Object.keys(steps ?? {}))
    .filter(({ deletedAt }) => deletedAt)
    .filter((gone) =>
      bookedOn(state, dayOf(gone.start)).some((each) => !(each.id in (steps ?? {})) && isSame(each, gone)),
    )
    .map(({ id }) => id);
