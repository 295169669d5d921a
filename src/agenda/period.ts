import type { DateTime } from 'luxon';
import { type Day, dayKeyOf, exceptionOn, type WeekHours } from '../calendar/openingHours';
import { formatDate, parseDate } from '../helpers/dates';
import { times } from '../helpers/lists';

export const PERIOD_TYPE_DAY = 'PERIOD_TYPE_DAY';
export const PERIOD_TYPE_WEEK = 'PERIOD_TYPE_WEEK';

/** The agenda shows a day or a week. */
export type AgendaPeriodType = typeof PERIOD_TYPE_DAY | typeof PERIOD_TYPE_WEEK;

/** When the salon opens, as far as the agenda shows or skips days. */
export interface OpenDays {
  /** The days that the opening hours name. */
  readonly visibleDays: readonly Day[];
  readonly openingHoursExceptions: readonly {
    readonly from: string;
    readonly to?: string;
    readonly hours: WeekHours | null;
  }[];
}

export interface PeriodDescription {
  readonly key: string;
  /** At midnight, in the order in which they are shown. */
  readonly days: readonly DateTime[];
  /** The same days as texts, "2026-05-10". */
  readonly refs: readonly string[];
}

const isOpen = (date: DateTime, { visibleDays, openingHoursExceptions }: OpenDays): boolean => {
  const exception = exceptionOn(openingHoursExceptions, formatDate(date, 'isoDay'));
  return exception ? Boolean(exception.hours?.[dayKeyOf(date)]?.length) : visibleDays.includes(dayKeyOf(date));
};

/** The week in which the agenda shows a date, from Monday on. A Sunday leads to the coming week. */
export function shownWeek(date: DateTime): DateTime[] {
  const monday = (date.weekday === 7 ? date.plus({ days: 1 }) : date).startOf('week');
  return times(7, (index) => monday.plus({ days: index }));
}

const openDaysOf = (date: DateTime, open: OpenDays): DateTime[] => shownWeek(date).filter((day) => isOpen(day, open));

/** The days that are shown for a reference day. A week in which every day is closed is shown whole. */
export function describePeriod(ref: string, type: AgendaPeriodType, open: OpenDays): PeriodDescription {
  const date = parseDate(ref, 'isoDay');
  const openDays = type === PERIOD_TYPE_WEEK ? openDaysOf(date, open) : [date];
  const days = openDays.length > 0 ? openDays : shownWeek(date);
  const refs = days.map((day) => formatDate(day, 'isoDay'));
  return { key: refs.join(), days, refs };
}

/** So far it is worth looking for an open day or week. */
const LAST_STEP = { [PERIOD_TYPE_DAY]: 366, [PERIOD_TYPE_WEEK]: 53 } as const;

/** The reference day of the next open day or week in a direction; the very next one when nothing ever opens. */
export function neighbour(ref: string, type: AgendaPeriodType, direction: 1 | -1, open: OpenDays): string {
  const date = parseDate(ref, 'isoDay');
  const isWeek = type === PERIOD_TYPE_WEEK;
  const reached = (steps: number) => date.plus({ [isWeek ? 'weeks' : 'days']: steps * direction });
  for (let steps = 1; steps <= LAST_STEP[type]; steps++) {
    const day = reached(steps);
    if (isWeek ? openDaysOf(day, open).length > 0 : isOpen(day, open)) return formatDate(day, 'isoDay');
  }
  return formatDate(reached(1), 'isoDay');
}

/** Where a period of another type begins: a week stays where it is, a day is the first open one, today at the earliest. */
export function anchor(ref: string, type: AgendaPeriodType, today: string, open: OpenDays): string {
  if (type === PERIOD_TYPE_WEEK) return ref;
  const refs = openDaysOf(parseDate(ref, 'isoDay'), open).map((day) => formatDate(day, 'isoDay'));
  return refs.find((day) => day >= today) ?? refs[0] ?? ref;
}
