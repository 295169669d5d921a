import type { DateTime } from 'luxon';
import { formatDate } from '../helpers/dates';
import { minutesFromTimeString, timeStringFromMinutes } from '../helpers/time';

/** Minutes after midnight, from and to. */
export type HourRange = readonly [from: number, to: number];

/** Opening hours name the days so; Monday first, as Luxon counts them from 1. */
export const DAYS = ['Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa', 'Su'] as const;

export type Day = (typeof DAYS)[number];

/** A day without ranges is closed; a day that is missing was not named. */
export type WeekHours = Readonly<Partial<Record<Day, readonly HourRange[]>>>;

/** The day of a date, in opening hours. */
export const dayKeyOf = ({ weekday }: DateTime): Day => DAYS[weekday - 1] ?? 'Mo';

const DAY_PART = /(?:[A-Z][a-z][-,]?)+/;
const RANGE = /(\d{2}:\d{2})-(\d{2}:\d{2})/g;

const isDay = (text: string): text is Day => DAYS.some((day) => day === text);

const WEEK: readonly string[] = DAYS;

/** "Mo", "Mo,We" or "Sa-Mo", which goes on past Sunday. */
function daysOf(part: string): readonly Day[] {
  const [first, last] = part.split('-').map((text) => WEEK.indexOf(text));
  if (!part.includes('-') || first === undefined || last === undefined || first < 0 || last < 0) {
    return part.split(/[-,]/).filter(isDay);
  }
  const week = [...DAYS.slice(first), ...DAYS.slice(0, first)];
  return week.slice(0, ((last - first + 7) % 7) + 1);
}

/** Reads "Mo-Fr 09:00-12:00 14:00-19:00; Sa 10:00-17:00". */
export function parseOpeningHours(text: string | null | undefined): WeekHours | null {
  if (!text) return null;
  return Object.fromEntries(
    text.split(';').flatMap((segment) => {
      const ranges = [...segment.matchAll(RANGE)].map(
        ([, from = '', to = '']): HourRange => [minutesFromTimeString(from), minutesFromTimeString(to)],
      );
      return daysOf(DAY_PART.exec(segment)?.[0] ?? '').map((day) => [day, ranges]);
    }),
  );
}

/**
 * Writes what `parseOpeningHours` reads. A day without ranges is named by itself as closed; when none is open the text is
 * empty.
 */
export function formatOpeningHours(hours: EditedHours): string {
  const days = Object.entries(hours).map(([day, ranges = []]) => ({ day, ranges }));
  if (days.every(({ ranges }) => ranges.length === 0)) return '';
  return days
    .map(({ day, ranges }) => {
      const times = ranges.map((range) => range.map(timeStringFromMinutes).join('-')).join(',');
      return ranges.length > 0 ? `${day} ${times}` : day;
    })
    .join(';');
}

interface StoredWeeklyHours {
  readonly openingHours?: string | null;
  /** Those that have changed since, by the last day on which they applied ("2026-05-10"). */
  readonly formerOpeningHours?: Readonly<Record<string, string>> | null;
}

/** Tells the weekly hours that apply on a day, or applied on it before they were changed. */
export function weeklyHoursOf({ openingHours, formerOpeningHours }: StoredWeeklyHours) {
  const present = parseOpeningHours(openingHours);
  const former = Object.entries(formerOpeningHours ?? {})
    .sort(([one], [other]) => (one < other ? -1 : 1))
    .map(([lastDay, hours]) => ({ lastDay, hours: parseOpeningHours(hours) }));
  return (day: string): WeekHours | null => {
    const entry = former.find(({ lastDay }) => day <= lastDay);
    return entry ? entry.hours : present;
  };
}

/** From the earliest opening of a week to its latest closing; nothing when no day is open. */
export function openSpan(hours: WeekHours | null): { readonly from: number; readonly to: number } | undefined {
  const open = Object.values(hours ?? {}).filter((ranges) => ranges.length > 0);
  return open.length > 0
    ? {
        from: Math.min(...open.map((ranges) => ranges[0]?.[0] ?? 0)),
        to: Math.max(...open.map((ranges) => ranges.at(-1)?.[1] ?? 0)),
      }
    : undefined;
}

interface Span {
  /** Days, "2026-05-10". */
  readonly from: string;
  /** Absent for a single day. */
  readonly to?: string | null;
}

export interface HoursException extends Span {
  /** Absent when the salon is closed. */
  readonly hours?: string | null;
}

/** The first exception that covers a day ("2026-05-10"). */
export const exceptionOn = <Exception extends Span>(
  exceptions: Iterable<Exception>,
  day: string,
): Exception | undefined => [...exceptions].find(({ from, to }) => from <= day && (to || from) >= day);

/** The opening hours of one date; nothing when it is closed. */
export function getColumnHours(
  date: DateTime,
  weekly: WeekHours | null | undefined,
  exceptions: Iterable<HoursException>,
): readonly HourRange[] | null | undefined {
  const key = dayKeyOf(date);
  const exception = exceptionOn(exceptions, formatDate(date, 'isoDay'));
  if (exception && !exception.hours) return null;
  return parseOpeningHours(exception?.hours)?.[key] ?? weekly?.[key];
}

export const isOutsideOfOpeningHours = ({
  time,
  openingHours,
  includeFrom = false,
  includeTo = false,
}: {
  readonly time: number;
  readonly openingHours?: readonly HourRange[] | null;
  readonly includeFrom?: boolean;
  readonly includeTo?: boolean;
}): boolean =>
  !(openingHours ?? []).some(
    ([from, to]) => (includeFrom ? from <= time : from < time) && (includeTo ? to >= time : to > time),
  );

export type HoursError = 'MISSING_HOUR_ERROR' | 'INVALID_RANGE_ERROR' | 'OVERLAPPING_RANGES_ERROR' | 'ORDER_ERROR';

/** A range while it is typed. */
export type EditedRange = readonly (number | string | null | undefined)[];
export type EditedHours = Readonly<Partial<Record<Day, readonly EditedRange[]>>>;

const isMissing = (time: EditedRange[number]): boolean =>
  time === undefined || time === null || time === '' || Number.isNaN(Number(time));

function overlap(one: EditedRange, other: EditedRange): boolean {
  const [first, second] = Number(one[0]) <= Number(other[0]) ? [one, other] : [other, one];
  return Number(first[0]) === Number(second[0]) || Number(first[1]) > Number(second[0]);
}

/** What is wrong with edited hours: the first of the possible errors that some range has. */
export function getHoursEditorErrors(
  hours: EditedHours,
  {
    lastMayLackEnd = false,
    checkOrder = false,
  }: { readonly lastMayLackEnd?: boolean; readonly checkOrder?: boolean } = {},
): HoursError | null {
  type Check = (range: EditedRange, index: number, day: readonly EditedRange[]) => boolean;
  const checks: readonly (readonly [HoursError, Check])[] = [
    [
      'MISSING_HOUR_ERROR',
      (range, index, day) =>
        lastMayLackEnd && index === day.length - 1
          ? isMissing(range[0])
          : range.length !== 2 || range.some((time) => isMissing(time)),
    ],
    ['INVALID_RANGE_ERROR', ([from, to]) => !isMissing(to) && Number(from) >= Number(to)],
    ['OVERLAPPING_RANGES_ERROR', (range, index, day) => day.some((other, at) => at !== index && overlap(range, other))],
    ['ORDER_ERROR', ([from], index, day) => checkOrder && Number(from) < Number(day[index - 1]?.[1])],
  ];
  const days = Object.values(hours).filter((day) => day !== undefined);
  return checks.find(([, fails]) => days.some((day) => day.some(fails)))?.[0] ?? null;
}
