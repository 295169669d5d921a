import { expect, it } from 'vitest';
import type { FormRule } from '../../calendar/requests';
import { editedRule } from './ruleEdits';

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
