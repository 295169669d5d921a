import { DateTime } from 'luxon';
import type { TimeRange } from '../../src/helpers/periods';
import { Refusal } from '../http/exchange';
import { eachSide, type Sides } from './compared';

export type TimeUnit = 'hour' | 'day' | 'month';

const UNITS: Readonly<Record<string, TimeUnit>> = { byDay: 'hour', byYear: 'month', hour: 'hour', month: 'month' };

/** By which steps a request wants to read its range. */
export const unitOf = (interval: unknown): TimeUnit =>
  (typeof interval === 'string' && Object.hasOwn(UNITS, interval) ? UNITS[interval] : undefined) ?? 'day';

/** More than a day has hours. */
const MOST_STEPS = 3700;

/** The first instant of every hour, day or month of a range, in the time of the salon. */
export function stepsOf({ start, end }: TimeRange, unit: TimeUnit, zone: string): number[] {
  const steps: number[] = [];
  for (let step = DateTime.fromMillis(start, { zone }).startOf(unit); step.toMillis() <= end; ) {
    if (steps.push(step.toMillis()) > MOST_STEPS) throw new Refusal(400, 'The range is too long for its steps.');
    step = step.plus({ [unit]: 1 });
  }
  return steps;
}

/** Something by the step in which it happened. */
export type Timed<Item> = ReadonlyMap<number, Item>;

/** A row of a table by time: what happened in a step, and in the same step of the range that is compared. */
export interface Row<Item> {
  readonly start: number;
  readonly sides: Sides<Item>;
}

/** Every step with what happened in it. The first is compared with the first, whatever their dates. */
export function rowsOf<Item>(
  sides: Sides<{ readonly range: TimeRange; readonly found: Timed<Item> }>,
  { unit, zone, nothing }: { readonly unit: TimeUnit; readonly zone: string; readonly nothing: Item },
): Row<Item>[] {
  const [now, before] = eachSide(sides, ({ range, found }) => {
    // A day on which people stay until after midnight is longer.
    const end = Math.max(range.end, ...found.keys());
    return stepsOf({ start: range.start, end }, unit, zone).map((start) => ({
      start,
      item: found.get(start) ?? nothing,
    }));
  });
  const rows = now.map(({ start, item }, index): Row<Item> => {
    return { start, sides: before ? [item, before[index]?.item ?? nothing] : [item] };
  });
  const left = before?.slice(now.length) ?? [];
  const last = DateTime.fromMillis(now.at(-1)?.start ?? 0, { zone });
  return [
    ...rows,
    ...left.map(({ item }, index): Row<Item> => {
      return { start: last.plus({ [unit]: index + 1 }).toMillis(), sides: [nothing, item] };
    }),
  ];
}
