import type { HourRange } from '../calendar/openingHours';
import { times } from '../helpers/lists';

/** The hours down the side of the agenda. Times are minutes after midnight. */

export interface Intervals {
  /** Minutes between the stronger lines. */
  readonly major: number;
  /** Minutes between the finer ones, if there are any. */
  readonly minor?: number;
  readonly count: number;
}

export interface IntervalRow {
  readonly start: number;
  readonly end: number;
  readonly isMajor: boolean;
}

/** The first shown minute, moved up to a line of the interval. */
export function alignedStart(timeStart: number, interval: number): number {
  const unit = interval === 5 ? 30 : 60;
  const toNext = unit - (timeStart % unit);
  if (toNext % interval === 0) return timeStart;
  return interval === 120 ? timeStart - (timeStart % unit) : timeStart - (interval - (toNext % interval));
}

function linesOf(interval: number): Omit<Intervals, 'count'> {
  if (interval === 60) return { major: 60 };
  if (interval % 60 === 0) return { major: interval, minor: 60 };
  if (interval === 5) return { major: 30, minor: 5 };
  return 60 % interval === 0 ? { major: 60, minor: interval } : { major: interval };
}

export function intervalsOf(start: number, timeEnd: number, interval: number): Intervals {
  const lines = linesOf(interval);
  return { ...lines, count: Math.ceil((timeEnd - start) / (lines.minor ?? lines.major)) };
}

export function rowsOf(start: number, { major, minor, count }: Intervals): IntervalRow[] {
  const step = minor ?? major;
  const offset = !minor || minor === 60 ? 0 : (start % major) / minor;
  return times(count, (index) => ({
    start: start + index * step,
    end: start + (index + 1) * step,
    isMajor: !minor || (index + offset) % (major / minor) === 0,
  }));
}

/** The closed hours of a day. Before the first opening there is always a range, if only an empty one. */
export function diffHours(ranges: readonly HourRange[] | null | undefined): HourRange[] {
  const [first] = ranges ?? [];
  if (!ranges || !first) return [[0, 1440]];
  const gaps = ranges.map(([from], index): HourRange => [ranges[index - 1]?.[1] ?? 0, from]);
  const last = ranges.at(-1)?.[1] ?? 1440;
  return last < 1440 ? [...gaps, [last, 1440]] : gaps;
}
