import { valuesOf, WEEK_DAYS } from '../../calendar/recurrence';
import type { FormRule } from '../../calendar/requests';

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

/** A list with an entry more, or without it when it was there. */
export const toggled = (listed: FormRule['byMonth'], entry: string): string[] => {
  const entries = valuesOf(listed);
  return entries.includes(entry) ? entries.filter((each) => each !== entry) : [...entries, entry];
};
