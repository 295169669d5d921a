import { DateTime } from 'luxon';
import {
  type CustomPeriod,
  formatPeriodId,
  PERIOD_TYPE_DAY,
  PERIOD_TYPE_WEEK,
  type PeriodType,
  type TimeRange,
} from './periods';

/** The same week of an earlier year. A year without week 53 goes on into its successor. */
const weeksBack = (date: DateTime, years: number): DateTime =>
  DateTime.fromObject({ weekYear: date.weekYear - years, weekNumber: 1 }).plus({
    weeks: date.weekNumber - 1,
    days: date.weekday - 1,
  });

/** The year of which a period counts as a part: the first week of a year may begin in the year before. */
export function yearOfPeriod(
  period: string | DateTime | null | undefined,
  type: PeriodType,
  custom: CustomPeriod | null | undefined,
): number {
  const start = DateTime.fromMillis(formatPeriodId(period, type, custom).start);
  return type === PERIOD_TYPE_WEEK ? start.weekYear : start.year;
}

/**
 * The period some years earlier with which a period is compared: days and weeks with those of the same week number, so
 * that a Saturday is compared with a Saturday, all others with the same dates.
 */
export function computePreviousYearISODate(
  period: string | DateTime | null | undefined,
  type: PeriodType,
  custom: CustomPeriod | null | undefined,
  yearsBack?: number | null,
): TimeRange | { readonly start: null; readonly end: null } {
  if (!yearsBack) return { start: null, end: null };
  const range = formatPeriodId(period, type, custom);
  const start = DateTime.fromMillis(range.start);
  if (type === PERIOD_TYPE_DAY || type === PERIOD_TYPE_WEEK) {
    const first = weeksBack(start, yearsBack);
    return formatPeriodId(first, type);
  }
  const earlier = (instant: DateTime) => instant.minus({ years: yearsBack }).toMillis();
  return { start: earlier(start), end: earlier(DateTime.fromMillis(range.end)) };
}
