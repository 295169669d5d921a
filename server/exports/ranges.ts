import { formatPeriodId, type PeriodType } from '../../src/helpers/periods';
import { Refusal } from '../http/exchange';
import { inZone } from '../timeZone';

/** Of a range that is asked for by its days. */
const LONGEST = 367 * 86_400_000;

const types = ['byDay', 'byWeek', 'byMonth', 'byYear'] as const satisfies readonly PeriodType[];

export interface ExportRange {
  readonly from: number;
  readonly to: number;
  /** As it stands in names of files, such as "2026-03". */
  readonly name: string;
}

/** The time that an accounting period spans in the zone of the salon. */
export function exportRange(periodId: string, periodType: unknown, timeZone: string): ExportRange {
  const type = types.find((each) => each === periodType);
  const { start, end } = type ? inZone(timeZone, () => formatPeriodId(periodId, type)) : { start: 0, end: 0 };
  if (!(end > start)) throw new Refusal(400, `There is no period "${periodId}".`);
  return { from: start, to: end, name: periodId };
}

/** Whole days, both included, in ISO form. */
export function rangeOfDays(first: string, last: string, timeZone: string): ExportRange {
  const from = exportRange(first, 'byDay', timeZone).from;
  const { to } = exportRange(last, 'byDay', timeZone);
  if (!(to > from && to - from <= LONGEST)) throw new Refusal(400, 'The range is empty or too long.');
  return { from, to, name: first === last ? first : `${first} – ${last}` };
}
