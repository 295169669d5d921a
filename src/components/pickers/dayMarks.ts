export interface DayMark {
  readonly starts: boolean;
  readonly ends: boolean;
  readonly isStrong: boolean;
}

/**
 * How the highlighted days of a calendar are drawn, by their ISO dates. Strong is today, or without `today` the first
 * and the last of them.
 */
export function dayMarks(highlighted: readonly string[], today?: string): ReadonlyMap<string, DayMark> {
  const marks = new Map(
    highlighted.map((day, index): [string, DayMark] => {
      const starts = index === 0;
      const ends = index === highlighted.length - 1;
      return [day, { starts, ends, isStrong: today === undefined ? starts || ends : day === today }];
    }),
  );
  if (today !== undefined && !marks.has(today)) marks.set(today, { starts: true, ends: true, isStrong: true });
  return marks;
}
