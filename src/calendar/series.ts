import { deepEqual } from '../helpers/deepEqual';
import { atTime, dayNumber, dayOf, daysBetween, hasTime, minutesOf, moved, movedByDays, timeOf } from './floatingTime';
import { occurrencesBefore, occurrencesBetween, type StoredRule, valuesOf, WEEK_DAYS } from './recurrence';
import { type FormRule, storedRruleFromForm } from './requests';

/**
 * Edits of what repeats: visits, attendances and bindings alike. A visit has a rule for each step, which begins at the
 * step's own start; the rule of the first step stands for all. Exclusions belong to dates, whatever the time.
 */

const startOf = ({ dtStart = '' }: StoredRule): string => dtStart;

/** When a step begins on the day on which the first one does. */
export const startOnDay = (first: StoredRule, step: StoredRule, day: string): string =>
  atTime(movedByDays(day, daysBetween(startOf(first), startOf(step))), timeOf(startOf(step)));

/** The end that lets a step take place for the last time before a day. */
export const endBefore = (first: StoredRule, step: StoredRule, day: string): string =>
  moved(startOnDay(first, step, day), -1);

export const takesPlaceBefore = (first: StoredRule, day: string): boolean =>
  occurrencesBetween(first, dayOf(startOf(first)), dayOf(movedByDays(day, -1))).length > 0;

export const takesPlaceOn = (rule: StoredRule, day: string): boolean => occurrencesBetween(rule, day, day).length > 0;

/** The last day on which a series can take place. An end before its hour means the day before. */
export function lastDayOf({ dtStart = '', until }: StoredRule): string | null {
  if (!until) return null;
  return dayOf(timeOf(until) < timeOf(dtStart) ? movedByDays(until, -1) : until);
}

/** A stored rule as the forms show it. Its end is a date there. */
export function formRuleOf(stored: StoredRule): FormRule {
  const { freq = 'WEEKLY', interval, count, byDay, byMonthDay, byMonth, bySetPos } = stored;
  return {
    freq,
    interval: interval || 1,
    bySetPos: valuesOf(bySetPos)[0] ?? null,
    byDay: freq === 'WEEKLY' ? valuesOf(byDay) : valuesOf(byDay).join(','),
    byMonthDay: valuesOf(byMonthDay),
    byMonth: valuesOf(byMonth),
    count: count ?? null,
    until: lastDayOf(stored),
  };
}

/** The rule that a form asks for. What its user did not touch stays as it is stored. */
export function editedRule(edited: FormRule, loaded: FormRule, stored: StoredRule): StoredRule {
  const { dtStart, exDate, ...kept } = stored;
  const asked = storedRruleFromForm(edited);
  if (deepEqual(asked, storedRruleFromForm(loaded))) return kept;
  const { until, count, ...rule } = asked;
  const end = (edited.until || null) === (loaded.until || null) ? stored.until : until;
  const times = Number(edited.count || 0) === Number(loaded.count || 0) ? stored.count : count;
  return {
    ...rule,
    ...(end && { until: end }),
    ...(times && { count: times }),
    ...(stored.wkst && { wkst: stored.wkst }),
  };
}

const weekDayOf = (day: string): string => WEEK_DAYS[(((dayNumber(minutesOf(day)) + 3) % 7) + 7) % 7] ?? 'MO';

const replaced = (list: StoredRule['byDay'], former: string, next: string): string =>
  [...new Set(valuesOf(list).map((value) => (value === former ? next : value)))].join(',');

/** A rule that names the day of an occurrence names its new day when that is moved. */
function followed(rule: StoredRule, from: string, to: string): StoredRule {
  const dayOfMonth = (day: string) => String(Number(day.slice(8, 10)));
  const monthOf = (day: string) => String(Number(day.slice(5, 7)));
  // The last working day of a month is no day of its own.
  const namesDay = rule.freq === 'WEEKLY' || valuesOf(rule.byDay).length === 1;
  return {
    ...rule,
    ...(rule.byMonth && { byMonth: replaced(rule.byMonth, monthOf(from), monthOf(to)) }),
    ...(rule.byDay && namesDay && { byDay: replaced(rule.byDay, weekDayOf(from), weekDayOf(to)) }),
    ...(rule.byMonthDay && { byMonthDay: replaced(rule.byMonthDay, dayOfMonth(from), dayOfMonth(to)) }),
  };
}

interface Change {
  /** Of the first step, as it is stored. */
  readonly stored: StoredRule;
  /** The rule that is asked for, see `editedRule`. */
  readonly rule: StoredRule;
  /** The occurrence that was opened, "2026-03-26", and the start that it gets. */
  readonly day: string;
  readonly start: string;
}

/** A series before it is laid out over its steps. */
export interface SeriesPlan {
  /** Of the first step. */
  readonly start: string;
  readonly rule: StoredRule;
  readonly excludedDays: readonly string[];
}

/** Where a move of one occurrence leads the other dates of the series. */
function movement({ stored, rule, day, start }: Change) {
  const days = daysBetween(day, start);
  const keepsDays = deepEqual(valuesOf(rule.byDay), valuesOf(stored.byDay));
  const hasSeveralWeekDays = stored.freq === 'WEEKLY' && valuesOf(stored.byDay).length > 1;
  const moves = (date: string) => !hasSeveralWeekDays || weekDayOf(date) === weekDayOf(day);
  const until =
    rule.until && rule.until === stored.until ? movedEnd(rule.until, startOf(stored), start, days) : rule.until;
  return {
    dayAfter: (date: string): string => dayOf(moves(date) ? movedByDays(date, days) : date),
    rule: { ...(days !== 0 && keepsDays ? followed(rule, day, start) : rule), ...(until && { until }) },
  };
}

/** An end lets the same dates take place as before, though they have moved. */
function movedEnd(until: string, former: string, next: string, days: number): string {
  const day = dayOf(movedByDays(until, days));
  if (!hasTime(until)) return day;
  const isCut = timeOf(until) < timeOf(former);
  return isCut ? moved(atTime(day, timeOf(next)), -1) : atTime(day, Math.max(timeOf(until), timeOf(next)));
}

const excludedDaysOf = ({ exDate }: StoredRule): string[] => Object.keys(exDate ?? {}).map(dayOf);

/** The whole series after one of its dates was changed. It goes on beginning where it began. */
export function rewrittenSeries(change: Change): SeriesPlan {
  const { dayAfter, rule } = movement(change);
  return {
    start: atTime(dayAfter(startOf(change.stored)), timeOf(change.start)),
    rule,
    excludedDays: excludedDaysOf(change.stored).map(dayAfter),
  };
}

/** The series that takes over from a changed date on. */
export function continuedSeries(change: Change): SeriesPlan {
  const { stored, day, start } = change;
  const { dayAfter, rule } = movement(change);
  const isCounted = rule.count && rule.count === stored.count;
  return {
    start,
    rule: isCounted ? { ...rule, count: Math.max(1, Number(rule.count) - occurrencesBefore(stored, day)) } : rule,
    excludedDays: excludedDaysOf(stored)
      .filter((date) => date > day)
      .map(dayAfter),
  };
}

/** The rule of a step that begins at the given start. */
export function ruleOfStep({ start: first, rule, excludedDays }: SeriesPlan, start: string): StoredRule {
  const { until } = rule;
  const isCut = until && hasTime(until) && timeOf(until) < timeOf(first);
  const onDay = (day: string) => atTime(movedByDays(day, daysBetween(first, start)), timeOf(start));
  return {
    ...rule,
    ...(isCut && { until: moved(onDay(until), -1) }),
    dtStart: start,
    ...(excludedDays.length > 0 && { exDate: Object.fromEntries(excludedDays.map((day) => [onDay(day), true])) }),
  };
}
