import { compareTexts } from '../helpers/ordering';

/** What takes a stretch of one day. Times are minutes after midnight. */
interface Stretch {
  readonly id: string;
  readonly startTime: number;
  readonly duration: number;
}

/** Where an item lies in its column. Drawing, tapping and the search for free times all go by these boxes. */
export interface Box<Item> {
  readonly item: Item;
  /** Minutes after midnight, cut to the shown hours. */
  readonly start: number;
  readonly end: number;
  /** Parts of the column's width, from 0 to 1. */
  readonly left: number;
  readonly width: number;
}

const endOf = ({ startTime, duration }: Stretch): number => startTime + duration;

/** In the order in which items are placed: the longer first, where two start together. */
export const byTime = (a: Stretch, b: Stretch): number =>
  a.startTime - b.startTime || b.duration - a.duration || compareTexts(a.id, b.id);

/** Items that follow each other without a gap, and so share the width of the column. */
function stacksOf<Item extends Stretch>(sorted: readonly Item[]): Item[][] {
  const stacks: Item[][] = [];
  let end = Number.NEGATIVE_INFINITY;
  for (const item of sorted) {
    const stack = stacks.at(-1);
    if (stack && item.startTime < end) stack.push(item);
    else stacks.push([item]);
    end = Math.max(end, endOf(item));
  }
  return stacks;
}

/** Places the items of a stack in the leftmost free sub-columns; each widens over free ones to its right. */
function placed<Item extends Stretch>(stack: readonly Item[]): Pick<Box<Item>, 'item' | 'left' | 'width'>[] {
  const columns: Item[][] = [];
  for (const item of stack) {
    const free = columns.find((column) => column.every((other) => endOf(other) <= item.startTime));
    if (free) free.push(item);
    else columns.push([item]);
  }
  return columns.flatMap((column, index) =>
    column.map((item) => {
      const isTaken = (other: Item) => other.startTime < endOf(item) && endOf(other) > item.startTime;
      const next = columns.findIndex((other, at) => at > index && other.some(isTaken));
      const span = (next < 0 ? columns.length : next) - index;
      return { item, left: index / columns.length, width: span / columns.length };
    }),
  );
}

/**
 * Lays the items of one calendar on one day side by side where they overlap. What has no duration, or lies outside the
 * shown hours, has no box.
 */
export function boxesOf<Item extends Stretch>(
  items: readonly Item[],
  minTime = 0,
  maxTime = Number.POSITIVE_INFINITY,
): Box<Item>[] {
  const shown = items.filter((item) => item.duration > 0 && item.startTime < maxTime && endOf(item) > minTime);
  return stacksOf(shown.toSorted(byTime)).flatMap((stack) =>
    placed(stack).map((place) => ({
      ...place,
      start: Math.max(place.item.startTime, minTime),
      end: Math.min(endOf(place.item), maxTime),
    })),
  );
}
