import { asList } from '../helpers/lists';
import { dayNumber, dayOf, hasTime, minutesOf, startOfDay, textOf } from './floatingTime';

export type Frequency = 'DAILY' | 'WEEKLY' | 'MONTHLY' | 'YEARLY';

/** Joined with commas, as a list, or as the database returns a list. */
type Listed = string | number | readonly (string | number)[] | Readonly<Record<string, string | number>>;

/** How a series repeats, as it is stored. All times are local texts such as "2026-03-29 09:30". */
export interface StoredRule {
  readonly freq?: Frequency;
  readonly interval?: number | null;
  readonly count?: number | null;
  /** A date without a time ends the series at midnight, before the visit of that day. */
  readonly until?: string | null;
  readonly byDay?: Listed | null;
  readonly byMonthDay?: Listed | null;
  readonly byMonth?: Listed | null;
  readonly bySetPos?: Listed | null;
  readonly wkst?: string | null;
  readonly dtStart?: string;
  /** Starts that are left out; only the keys count. */
  readonly exDate?: Readonly<Record<string, unknown>> | null;
}

/** Monday first. */
export const WEEK_DAYS = ['MO', 'TU', 'WE', 'TH', 'FR', 'SA', 'SU'] as const;

export type WeekDay = (typeof WEEK_DAYS)[number];

const CODES: readonly string[] = WEEK_DAYS;
const weekDayNumber = (code: string): number => CODES.indexOf(code);

export const valuesOf = (listed: Listed | null | undefined): string[] =>
  (typeof listed === 'object' ? asList<string | number>(listed) : [listed ?? ''])
    .join(',')
    .split(',')
    .map((value) => value.trim())
    .filter(Boolean);

/** What a frequency counts by. Days are counted from 1 January 1970, a Thursday; weekdays from Monday, 0. */
interface Period {
  readonly indexOf: (day: number, firstWeekDay: number) => number;
  readonly firstDay: (index: number, firstWeekDay: number) => number;
}

const MILLISECONDS_A_DAY = 86_400_000;
const dateOf = (day: number): Date => new Date(day * MILLISECONDS_A_DAY);
const monthOf = (day: number): number => (dateOf(day).getUTCFullYear() - 1970) * 12 + dateOf(day).getUTCMonth();
const firstOfMonth = (month: number): number => Date.UTC(1970, month) / MILLISECONDS_A_DAY;
const weekDayOf = (day: number): number => (((day + 3) % 7) + 7) % 7;

const PERIODS: Readonly<Record<Frequency, Period>> = {
  DAILY: { indexOf: (day) => day, firstDay: (index) => index },
  WEEKLY: {
    indexOf: (day, firstWeekDay) => Math.floor((day + 3 - firstWeekDay) / 7),
    firstDay: (index, firstWeekDay) => index * 7 - 3 + firstWeekDay,
  },
  MONTHLY: { indexOf: monthOf, firstDay: firstOfMonth },
  YEARLY: { indexOf: (day) => Math.floor(monthOf(day) / 12), firstDay: (index) => firstOfMonth(index * 12) },
};

interface Rule {
  readonly start: number;
  readonly until: number;
  readonly period: Period;
  readonly interval: number;
  readonly firstWeekDay: number;
  readonly weekDays: readonly number[];
  readonly monthDays: readonly number[];
  readonly months: readonly number[];
  readonly positions: readonly number[];
  readonly excluded: ReadonlySet<number>;
}

function fits(day: number, { weekDays, monthDays, months }: Rule): boolean {
  if (weekDays.length > 0 && !weekDays.includes(weekDayOf(day))) return false;
  if (months.length === 0 && monthDays.length === 0) return true;
  const month = monthOf(day);
  if (months.length > 0 && !months.includes((((month % 12) + 12) % 12) + 1)) return false;
  return (
    monthDays.length === 0 ||
    monthDays.includes(day - firstOfMonth(month) + 1) ||
    monthDays.includes(day - firstOfMonth(month + 1))
  );
}

/** The starts on the days from the first to the last, in order, excluded ones too. Goes straight to the first day. */
function* startsOf(rule: Rule, from: number, to: number): Generator<number> {
  const { start, until, period, interval, firstWeekDay, positions } = rule;
  const startDay = dayNumber(start);
  const first = Math.max(from, startDay);
  const last = Math.min(to, dayNumber(until));
  const begin = period.indexOf(startDay, firstWeekDay);
  const passed = Math.floor((period.indexOf(first, firstWeekDay) - begin) / interval);
  for (let index = begin + passed * interval; period.firstDay(index, firstWeekDay) <= last; index += interval) {
    const opening = period.firstDay(index, firstWeekDay);
    const closing = period.firstDay(index + 1, firstWeekDay) - 1;
    const isWhole = positions.length > 0;
    const days: number[] = [];
    for (
      let day = isWhole ? opening : Math.max(opening, first);
      day <= (isWhole ? closing : Math.min(closing, last));
      day++
    ) {
      if (fits(day, rule)) days.push(day);
    }
    for (const [place, day] of days.entries()) {
      if (isWhole && !positions.includes(place + 1) && !positions.includes(place - days.length)) continue;
      const minutes = startOfDay(day) + start - startOfDay(startDay);
      if (day >= first && day <= last && minutes <= until) yield minutes;
    }
  }
}

/** A series of more occurrences than these years hold counts as endless. */
const DAYS_COUNTED = 50 * 366;

function lastOf(rule: Rule, count: number): number {
  let left = count;
  if (left <= 0) return Number.NEGATIVE_INFINITY;
  const startDay = dayNumber(rule.start);
  for (const minutes of startsOf(rule, startDay, startDay + DAYS_COUNTED)) {
    left -= 1;
    if (left === 0) return minutes;
  }
  return Number.POSITIVE_INFINITY;
}

const isSet = (value: unknown): boolean => value !== undefined && value !== null && value !== '';

function ruleOf(stored: StoredRule): Rule {
  const { freq = 'YEARLY', dtStart = '', until, count, interval, wkst } = stored;
  const start = minutesOf(dtStart);
  if (Number.isNaN(start) || !Object.hasOwn(PERIODS, freq)) throw new Error('A rule without start or frequency');
  const numbers = (listed: StoredRule['byMonth']) => valuesOf(listed).map((value) => Number.parseInt(value, 10));
  const date = dateOf(dayNumber(start));
  const [weekDays, monthDays, months] = [
    valuesOf(stored.byDay).map(weekDayNumber),
    numbers(stored.byMonthDay),
    numbers(stored.byMonth),
  ];
  // Without days of its own, a rule repeats the day of its start.
  const namesDays = weekDays.length > 0 || monthDays.length > 0;
  const repeatsDate = !namesDays && (freq === 'MONTHLY' || freq === 'YEARLY');
  const rule: Rule = {
    start,
    until: minutesOf(until ?? '') || Number.POSITIVE_INFINITY,
    period: PERIODS[freq],
    interval: Math.max(1, Math.trunc(Number(interval)) || 1),
    firstWeekDay: Math.max(0, weekDayNumber(wkst ?? 'MO')),
    weekDays: !namesDays && freq === 'WEEKLY' ? [weekDayOf(dayNumber(start))] : weekDays,
    monthDays: repeatsDate ? [date.getUTCDate()] : monthDays,
    months: repeatsDate && freq === 'YEARLY' && months.length === 0 ? [date.getUTCMonth() + 1] : months,
    positions: numbers(stored.bySetPos),
    excluded: new Set(Object.keys(stored.exDate ?? {}).map(minutesOf)),
  };
  return isSet(count) ? { ...rule, until: Math.min(rule.until, lastOf(rule, Number(count))) } : rule;
}

const rules = new WeakMap<StoredRule, Rule | null>();

/** A rule that cannot be read is told once, and stands for no occurrences. */
function readRule(stored: StoredRule): Rule | null {
  const known = rules.get(stored);
  if (known !== undefined) return known;
  let rule: Rule | null = null;
  try {
    rule = ruleOf(stored);
  } catch (error) {
    console.warn('A series is left out, since its rule cannot be read.', stored, error);
  }
  rules.set(stored, rule);
  return rule;
}

/**
 * The starts of a series, in order. Between two days: on all of these days. Between two times: what begins before the
 * end and, with the given duration, ends after the beginning.
 */
export function occurrencesBetween(stored: StoredRule, from: string, to: string, duration = 0): string[] {
  const rule = readRule(stored);
  if (!rule) return [];
  const starts = [...startsOf(rule, dayNumber(minutesOf(from)), dayNumber(minutesOf(to)))];
  const [begin, end] = [minutesOf(from), minutesOf(to)];
  return starts
    .filter((start) => !rule.excluded.has(start))
    .filter((start) => !hasTime(from) || (start < end && (start >= begin || start + duration > begin)))
    .map(textOf);
}

/** How many times a series took place before a day, those that were left out included: so its `count` counts them. */
export function occurrencesBefore(stored: StoredRule, day: string): number {
  const rule = readRule(stored);
  if (!rule) return 0;
  return [...startsOf(rule, dayNumber(rule.start), dayNumber(minutesOf(dayOf(day))) - 1)].length;
}
