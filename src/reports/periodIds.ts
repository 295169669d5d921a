import { DateTime } from 'luxon';
import { ACCOUNING_PERIOD_UNITS_ORDER } from '../core/vocabulary';
import { formatDate, parseDate } from '../helpers/dates';
import {
  ACCOUNTING_PERIOD_FORMATS,
  ACCOUNTING_PERIOD_UNITS,
  type CustomPeriod,
  formatPeriodId,
  PERIOD_TYPE_CUSTOM_DATE,
  PERIOD_TYPE_DAY,
  type PeriodType,
  type RegularPeriodType,
} from '../helpers/periods';

/** The id of the period of a type that holds a moment. */
export const periodIdOf = (moment: DateTime, type: RegularPeriodType): string =>
  formatDate(moment, ACCOUNTING_PERIOD_FORMATS[type]);

export const startOfPeriod = (periodId: string, type: RegularPeriodType): DateTime =>
  parseDate(periodId, ACCOUNTING_PERIOD_FORMATS[type]);

/** The id of the period before, or after. */
export const shiftAccountingPeriodId = (periodId: string, type: RegularPeriodType, isBackwards = false): string =>
  periodIdOf(startOfPeriod(periodId, type).plus({ [ACCOUNTING_PERIOD_UNITS[type]]: isBackwards ? -1 : 1 }), type);

/**
 * The period to show when another type is chosen. Of a period that holds now, the finer one that holds now; else its
 * first. Chosen days have no id: they are named by their first moment.
 */
export function relatedAccountingPeriod(start: DateTime, from: RegularPeriodType, to: PeriodType): string {
  if (to === PERIOD_TYPE_CUSTOM_DATE) return formatDate(start, 'isoOffset');
  const now = DateTime.now();
  const isFiner = ACCOUNING_PERIOD_UNITS_ORDER.indexOf(to) < ACCOUNING_PERIOD_UNITS_ORDER.indexOf(from);
  return periodIdOf(isFiner && start.hasSame(now, ACCOUNTING_PERIOD_UNITS[from]) ? now : start, to);
}

/** The first and last instants of chosen days, and of those that they are compared with. */
export function formatPeriodByCustomDate({ startDate, endDate, comparingStartDate, comparingEndDate }: CustomPeriod) {
  const endOf = (day: DateTime) => formatPeriodId(day.startOf('day'), PERIOD_TYPE_DAY).end;
  return {
    startDate: startDate?.toMillis(),
    endDate: endDate ? endOf(endDate) : undefined,
    comparingStartDate: comparingStartDate?.toMillis(),
    comparingEndDate: comparingEndDate ? endOf(comparingEndDate) : undefined,
  };
}
