import { type HourRange, isOutsideOfOpeningHours } from '../../calendar/openingHours';
import { sortBindings } from '../../helpers/ordering';

interface Taken {
  readonly startTime: number;
  readonly duration: number;
}

const WHOLE_DAY: readonly HourRange[] = [[0, 1439]];

/** The first range of a day that its opening hours and bindings leave free. It is empty when there is none. */
export function firstFreeRange(hours: readonly HourRange[] | null | undefined, taken: readonly Taken[]): HourRange {
  const openingHours = hours?.length ? hours : WHOLE_DAY;
  const from = openingHours[0]?.[0] ?? 0;
  const to = openingHours.at(-1)?.[1] ?? 0;
  const bindings = taken.toSorted(sortBindings);
  const [first] = bindings;
  if (!first) return [from, to];

  /** Until the next binding, or until the salon closes before it. */
  const endBefore = ({ startTime }: Taken, start: number): number =>
    isOutsideOfOpeningHours({ time: startTime, openingHours, includeTo: true })
      ? (openingHours.find(([, end]) => end > start)?.[1] ?? startTime)
      : startTime;
  if (first.startTime > from) return [from, endBefore(first, from)];

  const end = first.startTime + first.duration;
  const isClosed = isOutsideOfOpeningHours({ time: end, openingHours, includeFrom: true });
  const start = isClosed ? (openingHours.find(([opening]) => opening > end)?.[0] ?? end) : end;
  const next = bindings.find(({ startTime }) => startTime > start);
  return [start, next ? endBefore(next, start) : to];
}
