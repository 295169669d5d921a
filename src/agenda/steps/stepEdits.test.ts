import { expect, it } from 'vitest';
import type { StepRecord, SubStep } from './records';
import { withPart } from './stepEdits';

const part = (duration: number, price?: string): SubStep => ({ service: 'cut', duration, price, calendars: ['ana'] });
const step = (...steps: SubStep[]): StepRecord => ({
  service: 'package',
  duration: 30,
  price: '35',
  calendars: [],
  steps,
});

it.each<[string, StepRecord, SubStep, Partial<StepRecord>]>([
  ['a longer part makes the whole longer', step(part(10), part(20)), part(25), { duration: 35, price: '35' }],
  ['the whole costs the sum of its parts', step(part(10, '5'), part(20, '30')), part(20, '32,50'), { price: '37,50' }],
  ['an emptied price counts as nothing', step(part(10, '5'), part(20, '30')), part(20, ''), { price: '5' }],
  [
    'a discount on the whole outlives a new duration',
    step(part(10, '9'), part(20, '30')),
    part(5, '30'),
    { price: '35' },
  ],
])('%s', (_, whole, changed, expected) => {
  expect(withPart(whole, changed, 1)).toMatchObject(expected);
});
