import type { DateTime } from 'luxon';
import { type EditedRange, getHoursEditorErrors, type HoursError } from '../../calendar/openingHours';
import type { TimeClock } from '../timeClocks/clocks';
import type { ClockDetails, ClockedRange } from './workedDay';

const MINUTES_A_DAY = 1440;

/** Minutes after the midnight of a day, also of a time in the night that follows. */
const minutesAfter = (day: DateTime, time: number): number => {
  const local = day.plus(time - day.toMillis());
  const days = local.hasSame(day, 'day') ? 0 : 1;
  return days * MINUTES_A_DAY + local.hour * 60 + local.minute;
};

/** The clocks of a day as the editor shows them; 0 where nobody has clocked out. */
export const editedRanges = (details: ClockDetails, day: DateTime): number[][] =>
  Object.values(details).map((range) => range.map((time) => (time ? minutesAfter(day, time) % MINUTES_A_DAY : 0)));

/**
 * Edited times as instants. One that was not touched stays what it was, to the second, also in the hour that the night of
 * a clock change has twice, and in the night after the day.
 */
export function clockedRanges(ranges: readonly EditedRange[], details: ClockDetails, day: DateTime): ClockedRange[] {
  const isAt = (instant: number, time: EditedRange[number]) =>
    instant > 0 && minutesAfter(day, instant) % MINUTES_A_DAY === Number(time ?? 0);
  // Each belongs to one range: somebody can come twice in a minute.
  const taken = <Known>(known: Known[], isMeant: (one: Known) => boolean): Known | undefined => {
    const place = known.findIndex(isMeant);
    return place < 0 ? undefined : known.splice(place, 1)[0];
  };
  const clocks = Object.values(details);
  const untouched = ranges.map(([start, end]) => taken(clocks, ([from, to]) => isAt(from, start) && isAt(to, end)));
  const [starts, ends] = [clocks.map(([start]) => start), clocks.map(([, end]) => end)];
  const instantOf = (time: EditedRange[number], known: number[]): number => {
    const minutes = Number(time ?? 0);
    const instant = taken(known, (one) => isAt(one, time));
    return instant ?? day.set({ hour: Math.floor(minutes / 60), minute: minutes % 60 }).toMillis();
  };
  return ranges.map(([start, end], index) => untouched[index] ?? [instantOf(start, starts), instantOf(end, ends)]);
}

/**
 * Compares instants: in the hour that a night has twice, a clock can end at an earlier time than it began. Who came and
 * went within a minute is in nobody's way.
 */
export function rangesError(ranges: readonly ClockedRange[], day: DateTime): HoursError | 'FUTUR_RANGES_ERROR' | null {
  if (ranges.flat().some((time) => time > Date.now())) return 'FUTUR_RANGES_ERROR';
  const minuteOf = (time: number) => Math.floor((time - day.toMillis()) / 60_000);
  const minutes = ranges
    .filter(([start, end]) => start >= end || minuteOf(start) < minuteOf(end))
    .map((range) => range.map(minuteOf));
  return getHoursEditorErrors({ Mo: minutes }, { lastMayLackEnd: true, checkOrder: true });
}

const inOrder = (clocks: Iterable<readonly [id: string, range: ClockedRange]>): ClockDetails =>
  Object.fromEntries([...clocks].sort(([, [one]], [, [other]]) => one - other));

interface Corrected {
  readonly ranges: readonly ClockedRange[];
  /** As they were. */
  readonly details: ClockDetails;
  /** Of the clocks that the ranges take, those of the former ones first. */
  readonly ids: readonly string[];
  readonly calendarId: string;
  readonly now: number;
}

/** What a correction writes, field by field: when a clock was made stays, and a clock that is removed keeps its times. */
export function convertHoursToTimeclocks({ ranges, details, ids, calendarId, now }: Corrected) {
  const former = Object.entries(details);
  const values: Record<string, unknown> = {};
  const write = (id: string, fields: Partial<TimeClock>) => {
    for (const [field, value] of Object.entries({ ...fields, updatedAt: now })) values[`${id}/${field}`] = value;
  };
  for (const [index, [start, end]] of ranges.entries()) {
    const id = ids[index] ?? '';
    const [, known] = former[index] ?? [];
    if (!known) write(id, { calendar: calendarId, start, end, createdAt: now });
    else if (known[0] !== start || known[1] !== end) write(id, { start, end });
  }
  for (const [id] of former.slice(ranges.length)) write(id, { deletedAt: now });
  // A clock of less than a minute can stand before one that begins earlier.
  return { values, details: inOrder(ranges.map((range, index) => [ids[index] ?? '', range])) };
}

/** The clocks of a row, as far as the tablet knows them better than an answer from some time ago. */
export function latestDetails(
  details: ClockDetails,
  clocks: Iterable<readonly [id: string, clock: TimeClock]>,
  { calendarId, day }: { readonly calendarId: string; readonly day: DateTime },
): ClockDetails {
  const latest = new Map(Object.entries(details));
  const [from, to] = [day.toMillis(), day.plus({ days: 1 }).toMillis()];
  for (const [id, { calendar, start, end, deletedAt }] of clocks) {
    if (calendar !== calendarId || start < from || start >= to) continue;
    if (deletedAt) latest.delete(id);
    else latest.set(id, [start, end ?? 0]);
  }
  return inOrder(latest);
}
