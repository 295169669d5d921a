import type { DateTime } from 'luxon';
import { type DateFormat, formatDate, parseDate } from './dates';

export const PERIOD_TYPE_DAY = 'byDay';
export const PERIOD_TYPE_CUSTOM_DATE = 'byCustomDate';
export const PERIOD_TYPE_WEEK = 'byWeek';
export const PERIOD_TYPE_MONTH = 'byMonth';
export const PERIOD_TYPE_YEAR = 'byYear';

/** A period that has an id. */
export type RegularPeriodType =
  typeof PERIOD_TYPE_DAY | typeof PERIOD_TYPE_WEEK | typeof PERIOD_TYPE_MONTH | typeof PERIOD_TYPE_YEAR;

export type PeriodType = RegularPeriodType | typeof PERIOD_TYPE_CUSTOM_DATE;

export const ACCOUNTING_PERIOD_FORMATS: Readonly<Record<RegularPeriodType, DateFormat>> = {
  byDay: 'isoDay',
  byWeek: 'isoWeek',
  byMonth: 'isoMonth',
  byYear: 'year',
};

export const ACCOUNTING_PERIOD_UNITS = {
  byDay: 'day',
  byWeek: 'week',
  byMonth: 'month',
  byYear: 'year',
} as const satisfies Record<RegularPeriodType, string>;

/** The first and last day of a range that the user chose, and of the range that it is compared with. */
export interface CustomPeriod {
  readonly startDate?: DateTime | null;
  readonly endDate?: DateTime | null;
  readonly comparingStartDate?: DateTime | null;
  readonly comparingEndDate?: DateTime | null;
}

/** Instants in milliseconds, both included. */
export interface TimeRange {
  readonly start: number;
  readonly end: number;
}

/** The last millisecond before the next unit begins, also where the clocks change on the way. */
const endOf = (start: DateTime, unit: 'day' | 'week' | 'month' | 'year'): number =>
  start.plus({ [unit]: 1 }).toMillis() - 1;

/** The time that a period spans, given by its id or its first instant. */
export function formatPeriodId(
  period: string | DateTime | null | undefined,
  type: PeriodType,
  custom?: CustomPeriod | null,
): TimeRange {
  if (type === PERIOD_TYPE_CUSTOM_DATE) {
    if (!custom?.startDate || !custom.endDate) return { start: 0, end: 0 };
    return { start: custom.startDate.startOf('day').toMillis(), end: endOf(custom.endDate.startOf('day'), 'day') };
  }
  if (!period) return { start: 0, end: 0 };
  const start = typeof period === 'string' ? parseDate(period, ACCOUNTING_PERIOD_FORMATS[type]) : period;
  return { start: start.toMillis(), end: endOf(start, ACCOUNTING_PERIOD_UNITS[type]) };
}

const isAgendaPeriod = (type: string): boolean => type === 'PERIOD_TYPE_DAY' || type === 'PERIOD_TYPE_WEEK';

/** The text by which the agenda names the day or the week that begins on a date. */
export function refFromMoment(date: DateTime, type: string): string {
  if (!isAgendaPeriod(type)) throw new Error('Invalid period type');
  return formatDate(date, 'isoDay');
}

export function momentFromRef(ref: string, type: string): DateTime {
  if (!isAgendaPeriod(type)) throw new Error('Invalid periodType');
  return parseDate(ref, 'isoDay');
}
