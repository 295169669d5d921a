import { DateTime } from 'luxon';
import { computePreviousYearISODate, yearOfPeriod } from '../helpers/comparedPeriod';
import {
  formatPeriodId,
  PERIOD_TYPE_CUSTOM_DATE,
  type PeriodType,
  type RegularPeriodType,
  type TimeRange,
} from '../helpers/periods';

/** From the first to the last, both included. */
export interface Days {
  readonly startDate: DateTime;
  readonly endDate: DateTime;
}

/** What a screen of figures shows, and what it is compared with. */
export interface StatisticsPeriod {
  readonly periodId: string;
  readonly periodType: RegularPeriodType;
  /** Chosen in place of the regular period, which stays as it was. */
  readonly days?: Days;
  /** A year, or the days with which chosen days are compared. */
  readonly comparedWith?: number | Days;
}

/** As it stands in the choice of types. */
export const shownTypeOf = ({ periodType, days }: StatisticsPeriod): PeriodType =>
  days ? PERIOD_TYPE_CUSTOM_DATE : periodType;

const rangeOfDays = (days: Days): TimeRange => formatPeriodId(null, PERIOD_TYPE_CUSTOM_DATE, days);

export const currentWeek = (): Days => {
  const now = DateTime.now();
  return { startDate: now.startOf('week'), endDate: now.endOf('week').startOf('day') };
};

/** Chosen days are compared with those a week before them, until others are chosen. */
export function comparedDaysOf({ days, comparedWith }: StatisticsPeriod): Days | undefined {
  if (!days || comparedWith === undefined) return undefined;
  if (typeof comparedWith !== 'number') return comparedWith;
  return { startDate: days.startDate.minus({ weeks: 1 }), endDate: days.endDate.minus({ weeks: 1 }) };
}

/** The year with which a regular period is compared: one before its own, however it was reached. */
export function comparedYearOf({ periodId, periodType, days, comparedWith }: StatisticsPeriod): number | undefined {
  if (days || comparedWith === undefined) return undefined;
  const yearBefore = yearOfPeriod(periodId, periodType, null) - 1;
  return typeof comparedWith === 'number' ? Math.min(comparedWith, yearBefore) : yearBefore;
}

export function yearsBeforeOf(period: StatisticsPeriod): number | undefined {
  const year = comparedYearOf(period);
  return year && yearOfPeriod(period.periodId, period.periodType, null) - year;
}

/** The time on screen, and that with which it is compared. */
export function rangesOf(period: StatisticsPeriod): { readonly current: TimeRange; readonly compared?: TimeRange } {
  const { periodId, periodType, days } = period;
  if (days) {
    const comparedDays = comparedDaysOf(period);
    return { current: rangeOfDays(days), compared: comparedDays && rangeOfDays(comparedDays) };
  }
  const { start, end } = computePreviousYearISODate(periodId, periodType, null, yearsBeforeOf(period));
  return { current: formatPeriodId(periodId, periodType), compared: start === null ? undefined : { start, end } };
}

/** Without what a screen doesn't offer: then the regular period shows that lies under chosen days. */
export const offeredOf = (
  { periodId, periodType, days, comparedWith }: StatisticsPeriod,
  { withDays, withComparison }: { withDays: boolean; withComparison: boolean },
): StatisticsPeriod => ({
  periodId,
  periodType,
  ...(withDays && days && { days }),
  ...(withComparison && comparedWith !== undefined && { comparedWith }),
});
