import type { DateTime } from 'luxon';
import { valuesOf, WEEK_DAYS } from '../../calendar/recurrence';
import type { FormRule } from '../../calendar/requests';
import { formatDate, parseDate } from '../../helpers/dates';

/** What a frequency leaves behind when another one is chosen. */
const LEFT: Readonly<Record<FormRule['freq'], Partial<FormRule>>> = {
  DAILY: {},
  WEEKLY: { byDay: null },
  MONTHLY: { byMonthDay: null, bySetPos: null, byDay: null },
  YEARLY: { byMonth: null, bySetPos: null, byDay: null },
};

const ascending = (listed: FormRule['byMonth']): string[] | null =>
  listed ? valuesOf(listed).sort((a, b) => Number(a) - Number(b)) : null;

/** A rule with one of its parts changed, its lists in their natural order. */
export function editedRule(rule: FormRule, change: Partial<FormRule>): FormRule {
  const left = change.freq && change.freq !== rule.freq ? LEFT[rule.freq] : {};
  const edited = { ...rule, ...left, ...change };
  const days = valuesOf(edited.byDay);
  return {
    ...edited,
    byDay: edited.byDay ? WEEK_DAYS.filter((day) => days.includes(day)) : null,
    byMonthDay: ascending(edited.byMonthDay),
    byMonth: ascending(edited.byMonth),
  };
}

const weekDayOf = (date: DateTime): string => WEEK_DAYS[date.weekday - 1] ?? 'MO';

/** What comes every week on its own day goes on to do so when it gets another day. */
export const movedRule = (rule: FormRule, former: DateTime, next: DateTime): FormRule =>
  rule.freq === 'WEEKLY' && valuesOf(rule.byDay).join() === weekDayOf(former)
    ? { ...rule, byDay: [weekDayOf(next)] }
    : rule;

/** Such a repetition has no date at all. */
export const endsBeforeStart = ({ until }: Pick<FormRule, 'until'>, start: DateTime): boolean =>
  Boolean(until && until.slice(0, 10) < formatDate(start, 'isoDay'));

/** What the text about such an end names. */
export const endArgs = (rule: Pick<FormRule, 'until'> | null) =>
  rule?.until ? { until: formatDate(parseDate(rule.until.slice(0, 10), 'isoDay'), 'weekdayLongMonth') } : undefined;

/** A list with an entry more, or without it when it was there. */
export const toggled = (listed: FormRule['byMonth'], entry: string): string[] => {
  const entries = valuesOf(listed);
  return entries.includes(entry) ? entries.filter((each) => each !== entry) : [...entries, entry];
};
