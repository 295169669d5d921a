import { DateTime } from 'luxon';
import { formatDate } from '../../helpers/dates';
import { chunkBy, times } from '../../helpers/lists';

// Months are counted from this year on, so that each has its fixed place in the width of a calendar.
const FIRST_YEAR = 1900;
export const MONTHS = 300 * 12;

export const monthOf = (date: DateTime): number => (date.year - FIRST_YEAR) * 12 + date.month - 1;

export const startOfMonth = (month: number): DateTime =>
  DateTime.local(FIRST_YEAR + Math.floor(month / 12), (month % 12) + 1, 1);

export interface CalendarDay {
  readonly isoDay: string;
  readonly number: number;
  readonly name: string;
  readonly isOfMonth: boolean;
}

/** The weeks of a month from Monday to Sunday, filled up with the days of its neighbours. */
export function weeksOf(month: number): readonly (readonly CalendarDay[])[] {
  const start = startOfMonth(month);
  const first = start.startOf('week');
  const count = Math.round(start.endOf('month').endOf('week').diff(first, 'days').days);
  const days = times(count, (index) => first.plus({ days: index }));
  return chunkBy(
    days.map((day) => ({
      isoDay: formatDate(day, 'isoDay'),
      number: day.day,
      name: formatDate(day, 'llll'),
      isOfMonth: day.month === start.month,
    })),
    7,
  );
}
