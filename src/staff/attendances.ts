import type { DateTime } from 'luxon';
import { getColumnHours, type HourRange, type HoursException, type WeekHours } from '../calendar/openingHours';
import { idsOf } from '../calendar/records';
import { deepEqual } from '../helpers/deepEqual';

/** When staff work. A calendar without attendances on a day works the opening hours of the salon. */

interface Presence {
  readonly startTime: number;
  readonly duration: number;
}

interface StoredPresence extends Presence {
  readonly id: string;
  readonly calendars: string;
  readonly calendar?: string;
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

/** Working time, or a pause between two. */
export interface AttendanceSubStep {
  readonly id?: string;
  readonly duration: number;
  readonly calendars: readonly string[];
  readonly service?: 'PAUSE';
}

export interface AttendanceStep {
  /** Without the pauses. */
  readonly duration: number;
  readonly calendars: readonly string[];
  readonly steps: readonly AttendanceSubStep[];
}

const pause = (duration: number, calendars: readonly string[]): AttendanceSubStep[] =>
  duration > 0 ? [{ duration, calendars, service: 'PAUSE' }] : [];

/** The attendances of a day, in their order, as the one step that the form edits. */
export function attendancesToSteps(attendances: readonly StoredPresence[]): AttendanceStep[] {
  const [first] = attendances;
  if (!first) return [];
  const steps = attendances.flatMap(({ id, startTime, duration, calendars }, index): AttendanceSubStep[] => {
    const before = attendances[index - 1];
    const gap = before ? startTime - before.startTime - before.duration : 0;
    return [...pause(gap, idsOf(calendars)), { id, duration, calendars: idsOf(calendars) }];
  });
  const duration = attendances.reduce((sum, attendance) => sum + attendance.duration, 0);
  return [{ duration, calendars: [first.calendar ?? idsOf(first.calendars)[0] ?? ''].filter(Boolean), steps }];
}

/** Edited ranges as the steps that are saved, and when the first begins. Nothing when there is no range. */
export function computeSubSteps({
  updatedHours = [],
  start,
  calendarId,
}: {
  readonly updatedHours?: readonly HourRange[];
  readonly start: DateTime;
  readonly calendarId: string;
}): { fromDate: DateTime; subSteps: AttendanceSubStep[]; stepDuration: number } | undefined {
  const hours = updatedHours.toSorted(byStart);
  const [first] = hours;
  if (!first) return undefined;
  const subSteps = hours.flatMap(([from, to], index): AttendanceSubStep[] => {
    const working = { duration: to - from, calendars: [calendarId] };
    const before = hours[index - 1];
    return before ? [...pause(from - before[1], []), ...(to > from ? [working] : [])] : [working];
  });
  return {
    fromDate: start.startOf('day').set({ hour: Math.floor(first[0] / 60), minute: first[0] % 60 }),
    subSteps,
    stepDuration: hours.reduce((sum, [from, to]) => sum + to - from, 0),
  };
}

/** The working hours of an existing step, counted from the start of the first range. */
export function computeHoursFromStep(
  ranges: readonly HourRange[],
  { steps }: { readonly steps?: readonly AttendanceSubStep[] | null },
): readonly HourRange[] {
  if (!steps) return ranges;
  let cursor = ranges[0]?.[0] ?? 0;
  return steps.flatMap(({ duration, service }): HourRange[] => {
    const from = cursor;
    cursor += duration;
    return service === 'PAUSE' ? [] : [[from, cursor]];
  });
}

export const getDefaultHours = ({ start }: { readonly start: DateTime }, duration: number): HourRange[] => {
  const from = start.hour * 60 + start.minute;
  return [[from, from + duration]];
};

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
export const MAX_COLUMN_WIDTH = 106;

/** High enough for the cell with the most ranges; narrow columns show one line only. */
export function getColumnHeight(cells: Iterable<readonly HourRange[]>, columnWidth: number): number {
  const isSmall = columnWidth - PADDING_BUTTON_ATTENDANCE <= MIN_COLUMN_WIDTH;
  const lines = isSmall ? 1 : Math.max(1, ...[...cells].map(({ length }) => length));
  return CALENDAR_INITIAL_HEADER_HEIGHT + 10 * PADDING_COLUMN_WIDTH + lines * COLUMN_TEXT_HEIGHT;
}

export const getAttendanceHeight = ({ length, columnWidth }: { length: number; columnWidth: number }): number =>
  length * COLUMN_TEXT_HEIGHT * (columnWidth <= MAX_COLUMN_WIDTH ? 2 : 1);
