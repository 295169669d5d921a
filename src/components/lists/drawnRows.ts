import type { Stretch } from '../../platform/visibleStretch';

/** The drawn rows, from `first` up to but without `end`, and the room that the others take above and below them. */
export interface DrawnRows {
  readonly first: number;
  readonly end: number;
  readonly above: number;
  readonly below: number;
}

/** Chooses the rows that meet the visible stretch and, before and after it, half of its height more. */
export function drawnRows(heightOf: (index: number) => number, count: number, { top, bottom }: Stretch): DrawnRows {
  const margin = (bottom - top) / 2;
  let offset = 0;
  let first = 0;
  while (first < count - 1 && offset + heightOf(first) < top - margin) offset += heightOf(first++);
  const above = offset;
  let end = first;
  while (end < count && (end === first || offset < bottom + margin)) offset += heightOf(end++);
  let below = 0;
  for (let index = end; index < count; index++) below += heightOf(index);
  return { first, end, above, below };
}
