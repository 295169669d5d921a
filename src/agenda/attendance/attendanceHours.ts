import { timeOf } from '../../calendar/floatingTime';
import { getHoursEditorErrors, type HourRange, type HoursError } from '../../calendar/openingHours';
import type { SavedStep } from '../../calendar/requests';
import type { EditedRange } from '../../settings/openingHours/OpeningHoursEditorRanges';
import {
  type AttendanceType,
  attendanceFormCurrentHoursAreSameAsOpeningHours,
  computeWorkingHoursToDisplay,
  guessAttendanceType,
} from '../../staff/attendances';

/** When one person works on one day, as the form edits it. */
export interface EditedAttendance {
  readonly type: AttendanceType;
  /** Counts for hours of their own. */
  readonly hours: readonly EditedRange[];
}

/** A stored attendance, or one that repeats. */
interface StoredAttendance {
  readonly startTime?: number;
  readonly rrule?: { readonly dtStart?: string };
  readonly duration: number;
}

interface Opened {
  readonly stored: readonly StoredAttendance[];
  readonly isDayOff?: boolean;
  readonly openingHours: readonly HourRange[];
}

/** Offered on a day on which the salon is closed. */
const USUAL_HOURS: readonly HourRange[] = [[540, 1020]];

const byStart = ([a = 0]: EditedRange, [b = 0]: EditedRange): number => a - b;

/** From the first opening to the last closing. */
const wholeDay = (hours: readonly HourRange[]): HourRange[] => {
  const [first, last] = [hours[0], hours.at(-1)];
  return first && last ? [[first[0], last[1]]] : [];
};

const orUsual = (hours: readonly HourRange[]): readonly HourRange[] => (hours.length > 0 ? hours : USUAL_HOURS);

export function openedAttendance({ stored, isDayOff, openingHours }: Opened): EditedAttendance {
  const starting = stored.map(({ startTime, rrule, duration }) => ({
    startTime: startTime ?? timeOf(rrule?.dtStart ?? ''),
    duration,
  }));
  // A day off keeps its empty range, though nobody sees that: what is saved is compared with what was stored.
  const worked = computeWorkingHoursToDisplay(starting)
    .filter(([from, to]) => isDayOff || to > from)
    .sort(byStart);
  return {
    type: guessAttendanceType(
      stored.length === 0,
      isDayOff,
      attendanceFormCurrentHoursAreSameAsOpeningHours(worked, openingHours),
    ),
    hours: worked.length > 0 ? worked : orUsual(wholeDay(openingHours)),
  };
}

/** After a day off, hours begin anew with those of the salon. */
export const withType = (
  { type: former, hours }: EditedAttendance,
  type: AttendanceType,
  openingHours: readonly HourRange[],
): EditedAttendance => ({ type, hours: former === 'DAY_OFF' && type !== former ? orUsual(openingHours) : hours });

export const hoursErrorOf = ({ type, hours }: EditedAttendance): HoursError | null =>
  type === 'CUSTOM' ? getHoursEditorErrors({ Mo: hours }, { checkOrder: true }) : null;

interface Saved {
  readonly attendance: EditedAttendance;
  readonly calendarId: string;
  /** Of the attendances as stored: they are changed in place, as far as there are as many. */
  readonly ids: readonly string[];
}

/** One step for each range, and when the first begins. A day off is one step without any time. */
export function computeSubSteps({ attendance, calendarId, ids }: Saved): { startTime: number; steps: SavedStep[] } {
  const calendars = [calendarId];
  const idAt = (index: number) => (ids[index] ? { id: ids[index] } : {});
  const hours = attendance.hours.toSorted(byStart);
  const startTime = hours[0]?.[0] ?? 0;
  if (attendance.type === 'DAY_OFF') return { startTime, steps: [{ ...idAt(0), duration: 0, calendars }] };
  const steps = hours.map(([from = 0, to = from], index): SavedStep => {
    const offset = from - (hours[index - 1]?.[1] ?? from);
    return { ...idAt(index), duration: to - from, calendars, ...(offset > 0 && { offset }) };
  });
  return { startTime, steps };
}
