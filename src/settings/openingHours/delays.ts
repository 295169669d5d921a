/*
 * Converts the booking delays between stored minutes and the fields of a form, and checks what was
 * typed. Stored values become a quantity with a unit through delayFieldsOf, and chosenDelays turns
 * them back. A stored 0 for the latest booking or cancellation is shown as a flag instead of a
 * quantity. delaysProblem has to be asked before chosenDelays, which counts an empty field as 0.
 */
import { OrderedMap } from 'immutable';
import type { businessDelays } from '../../core/business/selectors';

const MINUTE = 1;
const HOUR = 60;
const DAY = 1440;
/**
 * 30 days of 1440 minutes, whatever the calendar month.
 */
const MONTH = 43_200;

/** In minutes, with the ends of their names. */
export const DELAY_UNITS = OrderedMap([
  [String(MINUTE), { name: 'minutes' }],
  [String(HOUR), { name: 'hours' }],
  [String(DAY), { name: 'days' }],
  [String(MONTH), { name: 'months' }],
]);

export interface Delay {
  /** Null while the field is empty. */
  readonly quantity: number | null;
  /**
   * The length of the unit in minutes; as a string it is a key of DELAY_UNITS.
   */
  readonly unit: number;
}

/** In the largest unit that makes a whole number of it. */
export function delayOf(minutes: number): Delay {
  // Goes from large to small, so the first match is the largest. 5400 is no whole number of months
  // or days, but 90 hours; 61 fits none and stays in minutes.
  const unit = [MONTH, DAY, HOUR].find((each) => minutes % each === 0) ?? MINUTE;
  return { quantity: minutes / unit, unit };
}

const minutesOf = ({ quantity, unit }: Delay): number => (quantity ?? 0) * unit;

export interface DelayFields {
  readonly tillLastMinute: boolean;
  readonly latest: Delay;
  readonly soonest: Delay;
  readonly cancelTillLastMinute: boolean;
  readonly latestCancel: Delay;
}

type StoredDelays = ReturnType<typeof businessDelays>;

/** Behind "until the last moment" an hour is proposed. */
export const delayFieldsOf = ({ latestDelay, soonestDelay, latestCancellationDelay }: StoredDelays): DelayFields => ({
  tillLastMinute: latestDelay === 0,
  latest: delayOf(latestDelay || HOUR),
  soonest: delayOf(soonestDelay),
  cancelTillLastMinute: latestCancellationDelay === 0,
  latestCancel: delayOf(latestCancellationDelay || HOUR),
});

/**
 * The flags win over the quantities, which may still hold the proposed hour or something typed
 * earlier.
 */
export const chosenDelays = (fields: DelayFields) => ({
  latest: fields.tillLastMinute ? 0 : minutesOf(fields.latest),
  soonest: minutesOf(fields.soonest),
  cancellation: fields.cancelTillLastMinute ? 0 : minutesOf(fields.latestCancel),
});

export function delaysProblem(fields: DelayFields): 'MISSING_QUANTITY_ERROR' | 'MAX_DELAY_ERROR' | undefined {
  // A field behind a set flag becomes false, so it may be left empty.
  const needed = [
    !fields.tillLastMinute && fields.latest,
    fields.soonest,
    !fields.cancelTillLastMinute && fields.latestCancel,
  ];
  // Comes before the limit, as an empty quantity would pass there as 0.
  if (needed.some((delay) => delay && delay.quantity === null)) return 'MISSING_QUANTITY_ERROR';
  // Only the soonest delay is limited. The limit is 216,000 minutes: 150 days pass, 151 days are
  // 217,440 and don't.
  return minutesOf(fields.soonest) > 5 * MONTH ? 'MAX_DELAY_ERROR' : undefined;
}
