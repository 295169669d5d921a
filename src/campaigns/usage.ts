import type { DateTime } from 'luxon';
import { formatDate } from '../helpers/dates';
import type { RegularPeriodType } from '../helpers/periods';
import { sumOf } from '../helpers/sums';
import { startOfPeriod } from '../reports/periodIds';

/** What SMS are counted for, in the order of the columns. */
const KINDS = ['reminders', 'receipts', 'campaigns', 'campaigns_automated'] as const;

type DayUsage = Readonly<Partial<Record<(typeof KINDS)[number], number>>>;
/** By the day, such as "2026-03-29". */
export type StoredUsage = Readonly<Record<string, DayUsage>>;

export interface UsagePeriod {
  readonly periodId: string;
  readonly periodType: RegularPeriodType;
}

export interface UsageRow {
  /** The first instant of the day or the month. */
  readonly start: DateTime;
  /** Of each kind, then all together. */
  readonly counts: readonly number[];
}

const columnSums = (rows: readonly (readonly number[])[], columns: number) =>
  Array.from({ length: columns }, (_, column) => sumOf(rows.map((counts) => counts[column] ?? 0)));

/** A row for each day of a month, or for each month of a year. */
export function usageRows(stored: StoredUsage, { periodId, periodType }: UsagePeriod): readonly UsageRow[] {
  const isYear = periodType === 'byYear';
  const first = startOfPeriod(periodId, periodType);
  const rows: UsageRow[] = [];
  for (let start = first; start.hasSame(first, isYear ? 'year' : 'month'); ) {
    const beginning = formatDate(start, isYear ? 'isoMonth' : 'isoDay');
    const days = Object.entries(stored).filter(([day]) => day.startsWith(beginning));
    const counts = columnSums(
      days.map(([, usage]) => KINDS.map((kind) => usage[kind] ?? 0)),
      KINDS.length,
    );
    rows.push({ start, counts: [...counts, sumOf(counts)] });
    start = start.plus(isYear ? { months: 1 } : { days: 1 });
  }
  return rows;
}

export const totalUsage = (rows: readonly UsageRow[]): readonly number[] =>
  columnSums(
    rows.map(({ counts }) => counts),
    KINDS.length + 1,
  );
