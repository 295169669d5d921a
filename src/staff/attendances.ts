import type { DateTime } from 'luxon';
import { getColumnHours, type HourRange, type HoursException, type WeekHours } from '../calendar/openingHours';
import { deepEqual } from '../helpers/deepEqual';

/** When staff work. A calendar without attendances on a day works the opening hours of the salon. */

interface Presence {
  readonly startTime: number;
  readonly duration: number;
}

export const ATTENDANCE_TYPE = {
  /** Nothing is stored. */
  BUSINESS_OPENED_HOURS: 'BUSINESS_OPENED_HOURS',
  CUSTOM: 'CUSTOM',
  DAY_OFF: 'DAY_OFF',
} as const;

export type AttendanceType = keyof typeof ATTENDANCE_TYPE;

/** One range for each attendance; a day off gives an empty one. */
export const computeWorkingHoursToDisplay = (attendances: readonly Presence[]): HourRange[] =>
  attendances.map(({ startTime, duration }) => [startTime, startTime + duration]);

const byStart = ([a]: HourRange, [b]: HourRange): number => a - b;

/** The hours that a calendar works on a day. */
export function computeAttendancesHours({
  day,
  hours,
  exceptions,
  attendances = [],
}: {
  readonly day: DateTime;
  readonly hours?: WeekHours | null;
  readonly exceptions: Iterable<HoursException>;
  readonly attendances?: readonly Presence[];
}): readonly HourRange[] {
  return attendances.length > 0
    ? computeWorkingHoursToDisplay(attendances).sort(byStart)
    : (getColumnHours(day, hours, exceptions) ?? []);
}

/** The gaps between ranges that are sorted by their start. No ranges have no gaps. */
export function getOpenNonAttendanceHours(ranges: readonly HourRange[], lower = 0, upper = 1440): HourRange[] {
  if (ranges.length === 0) return [];
  const gaps: HourRange[] = [];
  let cursor = lower;
  for (const [from, to] of ranges.filter(([start, end]) => end > lower && start < upper)) {
    if (from > cursor) gaps.push([cursor, from]);
    cursor = Math.max(cursor, to);
  }
  return cursor < upper ? [...gaps, [cursor, upper]] : gaps;
}

export const attendanceFormCurrentHoursAreSameAsOpeningHours = (
  current: readonly HourRange[] = [],
  opening: readonly HourRange[] = [],
): boolean => deepEqual(current, opening);

export function guessAttendanceType(isNew: boolean, isDayOff: unknown, hoursAreOpeningHours: boolean): AttendanceType {
  if (isDayOff === true) return ATTENDANCE_TYPE.DAY_OFF;
  return isNew || hoursAreOpeningHours ? ATTENDANCE_TYPE.BUSINESS_OPENED_HOURS : ATTENDANCE_TYPE.CUSTOM;
}

// The header of the agenda that shows attendances, in points

export const CALENDAR_INITIAL_HEADER_HEIGHT = 50;
export const PADDING_COLUMN_WIDTH = 12;
export const COLUMN_TEXT_HEIGHT = 16;
export const PADDING_BUTTON_ATTENDANCE = 2;
export const MIN_COLUMN_WIDTH = 98;

/** High enough for the cell with the most ranges; narrow columns show one line only. */
export function getColumnHeight(cells: Iterable<readonly HourRange[]>, columnWidth: number): number {
  const isSmall = columnWidth - PADDING_BUTTON_ATTENDANCE <= MIN_COLUMN_WIDTH;
  const lines = isSmall ? 1 : Math.max(1, ...[...cells].map(({ length }) => length));
  return CALENDAR_INITIAL_HEADER_HEIGHT + 10 * PADDING_COLUMN_WIDTH + lines * COLUMN_TEXT_HEIGHT;
}
