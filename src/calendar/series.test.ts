/*
 * Checks how series edits shift dates, ends, counts and cancelled days. Most tests start from one
 * Friday series with two steps, open its 26 March occurrence and edit it for all dates or for the
 * following ones. The resulting plan is laid out over the steps and expanded into actual dates, so
 * the tests compare what takes place and not just the rule text.
 */
import { expect, it } from 'vitest';
import { moved } from './floatingTime';
import { occurrencesBetween, type StoredRule } from './recurrence';
import type { FormRule } from './requests';
import {
  continuedSeries,
  editedRule,
  endBefore,
  formRuleOf,
  rewrittenSeries,
  ruleOfStep,
  type SeriesPlan,
  startOnDay,
  takesPlaceBefore,
} from './series';

/** Every Friday since 5 March, half an hour at 10:00 and another step at 10:40; 12 March and 9 April are cancelled. */
const exDate = (time: string) => ({ [`2027-03-12 ${time}`]: true, [`2027-04-09 ${time}`]: true });
const first: StoredRule = { freq: 'WEEKLY', byDay: 'FR', dtStart: '2027-03-05 10:00', exDate: exDate('10:00') };
/**
 * Exclusions are keyed by the step's own start, hence 10:40 here for the same two days.
 */
const second: StoredRule = { ...first, dtStart: '2027-03-05 10:40', exDate: exDate('10:40') };

const opened = '2027-03-26';

/**
 * Lays the plan out over two steps, the second 40 minutes after the first, and lists the dates of
 * each up to the given day.
 */
const datesOf = (plan: SeriesPlan, to = '2027-04-20') =>
  [plan.start, moved(plan.start, 40)].map((start) => occurrencesBetween(ruleOfStep(plan, start), '2027-03-01', to));

const change = (start: string, rule: StoredRule = first) => {
  // The asked rule comes without start and exclusions, the shape that editedRule returns. Both are
  // taken from the stored rule instead.
  const { dtStart, exDate: excluded, ...asked } = rule;
  return { stored: first, rule: asked, day: opened, start };
};

it('a new time for all keeps the first date and what was cancelled', () => {
  const [a, b] = datesOf(rewrittenSeries(change('2027-03-26 11:00')));
  expect(a).toEqual(
    ['05', '19', '26'].map((day) => `2027-03-${day} 11:00`).concat('2027-04-02 11:00', '2027-04-16 11:00'),
  );
  expect(b?.slice(0, 2)).toEqual(['2027-03-05 11:40', '2027-03-19 11:40']);
});

it('another day for all moves every date, cancelled ones too', () => {
  // One day later turns FR into SA and 5 March into 6 March. The cancelled days become 13 March
  // and 10 April, which is why those two are missing below.
  const plan = rewrittenSeries(change('2027-03-27 10:00'));
  expect(plan).toMatchObject({ start: '2027-03-06 10:00', rule: { byDay: 'SA' } });
  expect(datesOf(plan)[0]).toEqual(['03-06', '03-20', '03-27', '04-03', '04-17'].map((day) => `2027-${day} 10:00`));
});

it('another day for this and all following ends the series before it', () => {
  expect([first, second].map((step) => endBefore(first, step, opened))).toEqual([
    '2027-03-26 09:59',
    '2027-03-26 10:39',
  ]);
  // The cancelled 12 March lies before the cut and is dropped; 9 April moves to 10 April and stays
  // excluded.
  expect(datesOf(continuedSeries(change('2027-03-27 10:00')))[0]).toEqual(
    ['03-27', '04-03', '04-17'].map((day) => `2027-${day} 10:00`),
  );
});

it('one date is left out of every step at its own start', () => {
  expect([first, second].map((step) => startOnDay(first, step, opened))).toEqual([
    '2027-03-26 10:00',
    '2027-03-26 10:40',
  ]);
  // This step begins 40 minutes after the first but on the next calendar day, so for 26 March it
  // must land on the 27th.
  const night = { ...first, dtStart: '2027-03-06 00:10' };
  expect(startOnDay({ ...first, dtStart: '2027-03-05 23:30' }, night, opened)).toBe('2027-03-27 00:10');
});

it('nothing is left of a series before its first date', () => {
  // For the first date itself the range would run from 5 to 4 March, which is empty, so the answer
  // is false.
  expect([opened, '2027-03-12', '2027-03-05'].map((day) => takesPlaceBefore(first, day))).toEqual([true, true, false]);
});

it('a count goes on in the new series with what is left of it', () => {
  const counted = { ...first, count: 6 };
  const plan = continuedSeries({ ...change('2027-03-26 10:00', counted), stored: counted });
  // Three dates come before 26 March: the 5th, the cancelled 12th and the 19th. A cancelled date
  // uses up the count too, so 6 - 3 = 3.
  expect(plan.rule.count).toBe(3);
  // Of the three that are left, 9 April is cancelled, so two take place.
  expect(datesOf(plan, '2027-12-31')[0]).toEqual(['2027-03-26 10:00', '2027-04-02 10:00']);
});

it.each([
  ['2027-03-26 09:59', '2027-03-25'],
  ['2027-03-26', '2027-03-25'],
  ['2027-03-26 23:59', '2027-03-26'],
])('an end before the hour means the day before: until %s the last day is %s', (until, expected) => {
  expect(formRuleOf({ ...first, until }).until).toBe(expected);
});

it('a series that was cut does not get its next date back at an earlier time', () => {
  // Ends one minute before 26 March at 10:00. At 08:00 that date would fit in again, so the end
  // has to move to 07:59, and to 08:39 for the second step.
  const cut = { ...first, until: '2027-03-26 09:59' };
  const plan = rewrittenSeries({ ...change('2027-03-19 08:00', cut), stored: cut, day: '2027-03-19' });
  expect(datesOf(plan).map((dates) => dates.at(-1))).toEqual(['2027-03-19 08:00', '2027-03-19 08:40']);
});

it('of several weekdays only the moved one changes', () => {
  const stored: StoredRule = { freq: 'WEEKLY', byDay: 'MO,FR', dtStart: '2027-03-01 10:00' };
  const { dtStart, ...rule } = stored;
  const plan = rewrittenSeries({ stored, rule, day: opened, start: '2027-03-27 10:00' });
  // Only Friday becomes Saturday. The series began on a Monday, so its first date stays 1 March.
  expect(datesOf(plan, '2027-03-14')[0]).toEqual(['01', '06', '08', '13'].map((day) => `2027-03-${day} 10:00`));
});

it.each<[string, Partial<FormRule>, StoredRule]>([
  ['nothing', {}, { freq: 'WEEKLY', byDay: 'FR', until: '2027-05-14 09:59' }],
  ['the interval', { interval: 2 }, { freq: 'WEEKLY', interval: 2, byDay: 'FR', until: '2027-05-14 09:59' }],
  ['the end', { until: '2027-06-01' }, { freq: 'WEEKLY', byDay: 'FR', until: '2027-06-01 23:59' }],
  ['the end for a count', { until: null, count: 4 }, { freq: 'WEEKLY', byDay: 'FR', count: 4 }],
])('a form that changed %s leaves the rest of the rule as it is stored', (_, edit, expected) => {
  const stored = { ...first, until: '2027-05-14 09:59' };
  // The form shows the end as 13 May, since 09:59 lies before the hour. Unless that field is
  // edited, the stored end with its time must come back unchanged.
  const loaded = formRuleOf(stored);
  expect(editedRule({ ...loaded, ...edit }, loaded, stored)).toEqual(expected);
});

it.each<[string, StoredRule, string, string, string]>([
  [
    'once a year follows into the next month',
    { freq: 'YEARLY', byMonth: '3' },
    '2027-03-31',
    '2027-04-01',
    '2028-04-01',
  ],
  [
    'the last day of the month stays the last, also when it is a Monday',
    { freq: 'MONTHLY', bySetPos: -1, byDay: 'MO,TU,WE,TH,FR,SA,SU' },
    '2026-08-31',
    '2026-08-30',
    '2026-11-30',
  ],
])('after one date was moved for all, %s', (_, repeated, day, to, expected) => {
  const stored = { ...repeated, dtStart: '2026-03-31 10:00' };
  // In the second case all seven weekdays are listed, so none may be renamed. Turning MO into SU
  // would drop Mondays and give 29 November in place of Monday the 30th.
  const { start, rule } = rewrittenSeries({ stored, rule: repeated, day, start: `${to} 10:00` });
  const month = expected.slice(0, 7);
  // Both expected months, April and November, have 30 days, so this range covers them whole and
  // would reveal an extra date.
  expect(occurrencesBetween({ ...rule, dtStart: start }, `${month}-01`, `${month}-30`)).toEqual([`${expected} 10:00`]);
});
