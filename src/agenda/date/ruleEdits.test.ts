import { DateTime } from 'luxon';
import { expect, it } from 'vitest';
import type { FormRule } from '../../calendar/requests';
import { editedRule, movedRule } from './ruleEdits';

const weekly: FormRule = { freq: 'WEEKLY', interval: 1, byDay: ['MO', 'TH'] };
const monthly: FormRule = { freq: 'MONTHLY', byMonthDay: ['15'], byDay: null };

it.each<[string, FormRule, Partial<FormRule>, Partial<FormRule>]>([
  ['another frequency forgets the days', weekly, { freq: 'MONTHLY' }, { freq: 'MONTHLY', byDay: null }],
  ['the same frequency keeps them', weekly, { freq: 'WEEKLY' }, { byDay: ['MO', 'TH'] }],
  ['days stand in the order of the week', weekly, { byDay: ['SU', 'TU', 'MO'] }, { byDay: ['MO', 'TU', 'SU'] }],
  ['a set of days is a list', monthly, { byDay: 'SA,SU' }, { byDay: ['SA', 'SU'] }],
  ['days of the month ascend by number', monthly, { byMonthDay: ['15', '2', '10'] }, { byMonthDay: ['2', '10', '15'] }],
])('%s', (_, rule, change, expected) => {
  expect(editedRule(rule, change)).toMatchObject(expected);
});

const tuesday = DateTime.local(2026, 3, 3, 10);

it.each<[string, FormRule, string]>([
  ['the only day of the week follows the date', { freq: 'WEEKLY', byDay: ['TU'] }, 'FR'],
  ['several days stay', { freq: 'WEEKLY', byDay: ['TU', 'TH'] }, 'TU,TH'],
  ['a day that was chosen for itself stays', { freq: 'WEEKLY', byDay: ['MO'] }, 'MO'],
  ['the days of a month stay', { freq: 'MONTHLY', byDay: ['TU'], bySetPos: '1' }, 'TU'],
])('when a visit moves to another day, %s', (_, rule, days) => {
  expect([movedRule(rule, tuesday, tuesday.plus({ days: 3 })).byDay].flat().join()).toBe(days);
});
