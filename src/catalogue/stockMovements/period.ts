import { DateTime } from 'luxon';

/** Whole days, the last instant included. */
export interface Period {
  readonly from: DateTime;
  readonly to: DateTime;
}

const wholeDays = (one: DateTime, other: DateTime): Period => ({
  from: DateTime.min(one, other).startOf('day'),
  to: DateTime.max(one, other).endOf('day'),
});

export const currentMonth = (now: DateTime): Period => wholeDays(now.startOf('month'), now);

const isWithinYear = (one: DateTime, other: DateTime): boolean => Math.abs(one.diff(other, 'years').years) < 1;

/** The period with another beginning or end, which takes the other end with it where it must; none longer than a year. */
export function withBeginning({ to }: Period, day: DateTime): Period | undefined {
  return isWithinYear(day, to) ? { from: day.startOf('day'), to: DateTime.max(day, to).endOf('day') } : undefined;
}
export function withEnd({ from }: Period, day: DateTime): Period | undefined {
  return isWithinYear(day, from) ? { from: DateTime.min(day, from).startOf('day'), to: day.endOf('day') } : undefined;
}
