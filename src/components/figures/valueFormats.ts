import { DateTime } from 'luxon';
import { computePreviousYearISODate, yearOfPeriod } from '../../helpers/comparedPeriod';
import { formatFloatString } from '../../helpers/numbers';
import type { CustomPeriod, PeriodType } from '../../helpers/periods';
import { formatPrice } from '../../helpers/prices';

type Figure = number | null | undefined;

export const formatValueAsPrice = (amount: Figure, withoutCurrency = false): string =>
  formatPrice(amount, withoutCurrency);

export const formatValueAsFloat = (value: Figure): string => formatFloatString(value);

/** Writes a fraction of 1. */
export const formatValueAsPercentage = (value: Figure, decimals = 1): string => {
  const percentage = (value === null ? 0 : Number(value)) * 100;
  return Number.isNaN(percentage) ? '0 %' : `${percentage.toFixed(decimals)} %`;
};

/** A figure of a compared period; one that is missing or 0 reads "(-)". */
export const formatPreviousValueAsAnyType = (
  value: Figure,
  format: (value: Figure) => string,
  withParenthesis = true,
): string => {
  if (!value) return '(-)';
  return withParenthesis ? `(${format(value)})` : format(value);
};

interface ComparedPeriod {
  date: string | DateTime;
  periodType: PeriodType;
  period?: CustomPeriod | null;
  /** The year to compare with; the year of the period itself stands for the one before. */
  year: number;
}

/** The same period in another year. */
export function formatDateBeforeYear({ date, periodType, period, year }: ComparedPeriod) {
  const ownYear = yearOfPeriod(date, periodType, period);
  const newYearOfComparison = year === ownYear ? ownYear - 1 : year;
  const compared = computePreviousYearISODate(date, periodType, period, ownYear - newYearOfComparison);
  return {
    dateComparison: {
      start: DateTime.fromMillis(compared.start ?? 0),
      end: DateTime.fromMillis(compared.end ?? 0),
      periodType,
    },
    newYearOfComparison,
  };
}
