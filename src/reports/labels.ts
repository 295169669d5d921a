import { DateTime, type DateTimeUnit } from 'luxon';
import { yearOfPeriod } from '../helpers/comparedPeriod';
import { type DateFormat, formatDate } from '../helpers/dates';
import type { PeriodType } from '../helpers/periods';
import { capitalize } from '../helpers/texts';
import { comparedYearOf, rangesOf, type StatisticsPeriod, shownTypeOf } from './period';

type Translate = (key: string, args?: Record<string, unknown>) => string;

const ROWS: Readonly<Partial<Record<PeriodType, { readonly unit: DateTimeUnit; readonly format: DateFormat }>>> = {
  byDay: { unit: 'hour', format: 'LT' },
  byYear: { unit: 'month', format: 'month' },
};
const DAYS = { unit: 'day', format: 'dayMonth' } as const;

const rowsOf = (period: StatisticsPeriod) => ROWS[shownTypeOf(period)] ?? DAYS;

/** Names the row of a table of figures that begins at an instant. */
export const rowLabelOf = (period: StatisticsPeriod, start: number): string =>
  capitalize(formatDate(DateTime.fromMillis(start), rowsOf(period).format));

const MISSING = '--';

/** Names the rows of a comparison by their places, and the day beside each where it has another date. */
export function computeInitialAndComparedDates(period: StatisticsPeriod, index: number) {
  const { unit, format } = rowsOf(period);
  const { current, compared } = rangesOf(period);
  const nameIn = ({ start, end }: { start: number; end: number }) => {
    const row = DateTime.fromMillis(start).plus({ [unit]: index });
    return row.toMillis() > end ? MISSING : capitalize(formatDate(row, format));
  };
  const hasOwnDates = period.days || period.periodType === 'byWeek';
  return {
    initialDate: nameIn(current),
    comparedDate: compared && hasOwnDates ? nameIn(compared) : undefined,
  };
}

/** The name of a row of figures that begins at an instant; beside a comparison, rows are named by their places. */
export function rowNamesOf(period: StatisticsPeriod, start: number, index: number) {
  if (period.comparedWith === undefined) return { name: rowLabelOf(period, start) };
  const { initialDate, comparedDate } = computeInitialAndComparedDates(period, index);
  return { name: initialDate, comparedName: comparedDate };
}

const dated = (instant: number, format: DateFormat): string =>
  capitalize(formatDate(DateTime.fromMillis(instant), format));

/** The period with which a regular one is compared, beside the box that switches the comparison on. */
export function dateFormatComparison(period: StatisticsPeriod): string {
  const { compared } = rangesOf(period);
  if (!compared) return '';
  switch (period.periodType) {
    case 'byDay':
      return dated(compared.start, 'l');
    case 'byWeek':
      return [dated(compared.start, 'dayShortMonth'), dated(compared.end, 'dayShortMonthYear')].join(' - ');
    case 'byMonth':
      return dated(compared.start, 'monthYear');
    case 'byYear':
      return String(comparedYearOf(period));
  }
}

/** Says with which date a day or a week is compared: not the same one, but that of the same week. */
export function computeWarningISODateText(period: StatisticsPeriod, translate: Translate): string | undefined {
  const { compared } = rangesOf(period);
  if (!compared || period.days) return undefined;
  const [start, end] = [DateTime.fromMillis(compared.start), DateTime.fromMillis(compared.end)];
  const year = yearOfPeriod(period.periodId, period.periodType, null);
  if (period.periodType === 'byDay') {
    const [dayAndMonth, dayName] = [formatDate(start, 'dayLongMonthYear'), formatDate(start, 'weekday')];
    return translate('pos/accountingPeriod/warningISODate/byDay', { dayAndMonth, dayName, year });
  }
  if (period.periodType !== 'byWeek') return undefined;
  const [date1, date2] = [formatDate(start, 'l'), formatDate(end, 'l')];
  return translate('pos/accountingPeriod/warningISODate/byWeek', { date1, date2, year });
}

/** How wide a column must be for amounts up to this one, with those that they are compared with. */
export function computeColWidth(value?: number | string | null): number {
  if (!value) return 270;
  const { length } = String(value);
  return length * (length <= 6 ? 28 : 24) + 80;
}
