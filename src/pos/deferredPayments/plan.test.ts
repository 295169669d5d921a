import { DateTime } from 'luxon';
import { expect, test } from 'vitest';
import { changedPlan, type InstalmentPlan, planError, withInstalment } from './plan';

const now = DateTime.fromISO('2026-01-31T10:00');
const empty: InstalmentPlan = { total: 10_000, count: null, isCustom: false, instalments: [] };
const inThree = changedPlan(empty, { count: 3 }, now);
const amounts = ({ instalments }: InstalmentPlan) => instalments.map(({ amount }) => amount);

test('a total is shared in whole cents, from today on every month', () => {
  expect(amounts(inThree)).toEqual([3334, 3333, 3333]);
  expect(inThree.instalments.map(({ dueDate }) => dueDate.toISODate())).toEqual([
    '2026-01-31',
    '2026-02-28',
    '2026-03-31',
  ]);
});

test('the days that were agreed wait for another total', () => {
  const agreed = withInstalment(inThree, 1, { dueDate: now.plus({ weeks: 3 }) });
  const typed = changedPlan(changedPlan(agreed, { total: 0 }, now), { total: 9000 }, now);
  expect(amounts(typed)).toEqual([3000, 3000, 3000]);
  expect(typed.instalments.map(({ dueDate }) => dueDate)).toEqual(agreed.instalments.map(({ dueDate }) => dueDate));
});

test('amounts of one’s own leave the rest to the latest instalment', () => {
  const custom = changedPlan(inThree, { isCustom: true }, now);
  expect(amounts(custom)).toEqual([0, 0, 10_000]);
  const typed = withInstalment(custom, 0, { amount: 2000 });
  expect(amounts(typed)).toEqual([2000, 0, 8000]);
  const moved = withInstalment(typed, 0, { dueDate: now.plus({ months: 6 }) });
  expect(amounts(moved)).toEqual([0, 8000, 2000]);
});

test.each([
  [{ ...inThree, total: 0 }, 'cash', 'invalidTotalAmount'],
  [empty, 'cash', 'invalidNumberOfDeadlines'],
  [inThree, null, 'invalidPaymentMethod'],
  [withInstalment(inThree, 0, { amount: 9000 }), 'cash', 'invalidDeferredPayements'],
  [changedPlan(inThree, { isCustom: true }, now), 'cash', 'emptyField'],
  [inThree, 'cash', undefined],
])('says what a plan lacks (%#)', (plan, method, error) => expect(planError(plan, method)).toBe(error));
