import { DateTime } from 'luxon';
import { type DateFormat, formatDate } from '../../helpers/dates';
import { times } from '../../helpers/lists';

/** A mark of the time axis; an empty text keeps its place free, a missing one tells that there is no such time. */
export interface TimeLabel {
  readonly date?: string;
  /** Of the compared period. */
  readonly previousDate?: string;
}

export type AxisInterval = 'days' | 'weeks' | 'months';

/** Writes the labels between two instants, and between two of the compared period, evenly spread over the axis. */
export type TimeLabelsOf = (
  first: number,
  last: number,
  previousFirst?: number,
  previousLast?: number,
  interval?: AxisInterval,
) => TimeLabel[];

type Unit = 'hours' | AxisInterval;

/** Of texts as short as a day, and of those with a year. */
const MOST_TEXTS = { short: 12, long: 8 };

const stepsBetween = (first: number | undefined, last: number | undefined, unit: Unit): DateTime[] => {
  if (first === undefined || last === undefined) return [];
  const steps: DateTime[] = [];
  const start = DateTime.fromMillis(first);
  for (let step = start; step.toMillis() <= last; step = start.plus({ [unit]: steps.length })) steps.push(step);
  return steps;
};

/** One label for each unit of time, of which so many have a text as find room. */
const labelsEvery =
  (unit: Unit, format: DateFormat, mostTexts = MOST_TEXTS.short): TimeLabelsOf =>
  (first, last, previousFirst, previousLast) => {
    const dates = stepsBetween(first, last, unit);
    const previousDates = stepsBetween(previousFirst, previousLast, unit);
    const count = Math.max(dates.length, previousDates.length);
    const distance = Math.ceil(count / mostTexts);
    return times(count, (index) => {
      if (index % distance !== 0) return { date: '', previousDate: '' };
      const [date, previousDate] = [dates[index], previousDates[index]];
      return {
        ...(date && { date: formatDate(date, format) }),
        ...(previousDate && { previousDate: formatDate(previousDate, format) }),
      };
    });
  };

export const getHoursOfDay = labelsEvery('hours', 'LT');
export const getDaysOfWeek = labelsEvery('days', 'shortWeekdayDate');
export const getDaysOfMonth = labelsEvery('days', 'dayMonth');
export const getMonthsOfYear = labelsEvery('months', 'abbreviatedMonth');

const ofRange: Readonly<Record<AxisInterval, TimeLabelsOf>> = {
  days: labelsEvery('days', 'dayMonth'),
  weeks: labelsEvery('weeks', 'dayMonth'),
  months: (first, last, previousFirst, previousLast) => {
    // The first month may be cut: its successors begin on their first day all the same.
    const [start, previousStart] = [first, previousFirst].map((instant) =>
      instant === undefined ? undefined : DateTime.fromMillis(instant).startOf('month').toMillis(),
    );
    return labelsEvery('months', 'abbreviatedMonthYear', MOST_TEXTS.long)(
      start ?? first,
      last,
      previousStart,
      previousLast,
    );
  },
};

/** Of a range that the user chose. */
export const getDaysOfDate: TimeLabelsOf = (first, last, previousFirst, previousLast, interval = 'days') =>
  ofRange[interval](first, last, previousFirst, previousLast);
