import { DateTime } from 'luxon';
import { expect, test } from 'vitest';
import { applicableReward, customerLoyaltyIsValid, pointsFromVisit } from '../vouchers/loyalty';
import { adjustConsciousDiscounts, applyDiscountWithDetails } from './discounts';
import { addDeferredPayment } from './fiscalPayments';
import type { ReceiptDiscount } from './receipt';
import { splitTip } from './tips';

const service = (price: number, more: object = {}) => ({ serviceId: 's', price, ...more });
const product = (price: number) => ({ productId: 'p', price });

test.each<[string, readonly object[], readonly ReceiptDiscount[], (number | undefined)[], Record<string, number>]>([
  [
    'an amount is spread by price, and the last line takes the rest',
    [service(1000), service(1000), service(1001)],
    [{ type: 'amount', value: 1000, discountId: 'd' }],
    [333, 333, 334],
    { d: 1000 },
  ],
  [
    'what is given away takes no cent of it',
    [service(1000), service(1000), service(1000), service(0)],
    [{ type: 'amount', value: 1000 }],
    [333, 333, 334, 0],
    { free: 1000 },
  ],
  [
    'on a line the amounts come first, then percentages of what is left',
    [service(10_000), product(500)],
    [
      { lines: { 0: { type: 'percent', value: 10, discountId: 'a' } } },
      { lines: { 0: { type: 'amount', value: 500 }, 1: { type: 'amount', value: 100, skip: true } } },
    ],
    [1450, 0],
    { free: 500, a: 950 },
  ],
  [
    'two percentages follow each other',
    [service(10_000)],
    [
      { type: 'percent', value: 10, discountId: 'a' },
      { type: 'percent', value: 10, discountId: 'b' },
    ],
    [1900],
    { a: 1000, b: 900 },
  ],
  [
    'a reward for products leaves services alone',
    [service(1000), product(1000)],
    [{ type: 'percent', value: 10, reward: { restrict: 'products' } }],
    [0, 100],
    { free: 100 },
  ],
  [
    'an amount takes no more than what a package leaves',
    [service(5000, { paymentCureId: 'c' }), product(300)],
    [{ type: 'amount', value: 1000 }],
    [undefined, 300],
    { free: 1000 },
  ],
  [
    'an amount on a line that costs nothing takes nothing',
    [service(0), product(300)],
    [{ lines: { 0: { type: 'amount', value: 100 } } }],
    [0, 0],
    {},
  ],
  [
    'what a package pays is never discounted',
    [service(1000, { paymentCureId: 'c' })],
    [{ type: 'percent', value: 50 }],
    [undefined],
    {},
  ],
])('discounts: %s', (_, lines, discounts, expected, details) => {
  const { discountedLines, amountByDiscounts } = applyDiscountWithDetails({ lines, discounts });
  expect(discountedLines.map(({ discount }) => discount)).toEqual(expected);
  expect(amountByDiscounts).toEqual(details);
});

test('rewards take what is left of the total, in their order, and never more than they are worth', () => {
  const reward = { type: 'amount', value: 0, reward: { applicableValue: 1000 } } as const;
  const values = (total: number) =>
    adjustConsciousDiscounts(total, [0, 2], [reward, { type: 'amount', value: 5 }, reward]).map(({ value }) => value);
  expect(values(1500)).toEqual([1000, 5, 500]);
  expect(values(5000)).toEqual([1000, 5, 1000]);
  expect(values(0)).toEqual([0, 5, 0]);
});

test.each<[string, number, Parameters<typeof splitTip>[1], Set<string> | undefined, Record<string, number>]>([
  [
    'by what each sold',
    1000,
    [
      { price: 3000, calendars: { a: 0.5, b: 0.5 } },
      { price: 1000, seller: 'c' },
    ],
    undefined,
    { a: 375, b: 375, c: 250 },
  ],
  ['to the cent', 100, [{ price: 10, calendars: ['c', 'b', 'a'] }], undefined, { a: 33, b: 33, c: 34 }],
  ['only among those to keep', 100, [{ price: 10, calendars: ['a', 'b'] }], new Set(['b']), { b: 100 }],
  ['among all when none is to keep', 100, [{ price: 10, calendars: ['a'] }], new Set(['b']), { a: 100 }],
  ['equally when all was free', 101, [{ price: 0, calendars: ['a', 'b'] }], undefined, { a: 50, b: 51 }],
])('a tip is split %s', (_, tip, lines, keep, expected) => {
  expect(splitTip(tip, lines, keep)).toEqual(expected);
});

const totals = (total: number, products = 0) => {
  const amounts = { total, services: total - products, products, giftVouchers: 0 };
  return { totals: { ...amounts, beforeDiscount: amounts } };
};

test('a membership ends after its time, which each change can begin again', () => {
  const now = DateTime.fromISO('2026-03-15');
  const monthsAgo = (months: number) => now.minus({ months }).toMillis();
  const entry = { createdAt: monthsAgo(20), updatedAt: monthsAgo(11) };
  const program = (renew: boolean) => ({ validity: { expires: true, duration: 12, unit: 'months', renew } }) as const;
  expect(customerLoyaltyIsValid(program(true), entry, now)).toBe(true);
  expect(customerLoyaltyIsValid(program(true), { ...entry, updatedAt: monthsAgo(13) }, now)).toBe(false);
  expect(customerLoyaltyIsValid(program(false), entry, now)).toBe(false);
  const evening = now.endOf('day');
  expect(customerLoyaltyIsValid(program(true), { ...entry, updatedAt: monthsAgo(12) }, evening)).toBe(true);
  expect(customerLoyaltyIsValid({}, { deletedAt: 5 }, now)).toBe(false);
});

test('points are earned by visits or money, and buy rewards', () => {
  const visits = {
    type: 'visits',
    collects: { condition: 3, points: 2 },
    reward: { condition: 10, discountType: 'amount', amount: 500 },
  } as const;
  const spending = { type: 'amountSpent', collects: { condition: 1000, points: 1 } } as const;
  expect([0, 1, 2].map((count) => pointsFromVisit(visits, { visits: count }, totals(100)))).toEqual([null, null, 2]);
  expect(pointsFromVisit(spending, {}, totals(4500))).toBe(4);
  expect(pointsFromVisit({ ...spending, restrict: 'products' }, {}, totals(4500))).toBeNull();

  expect(applicableReward(visits, { points: 25 }, totals(100))).toMatchObject({ quantity: 2, pointsUsed: 20 });
  expect(applicableReward(visits, { points: 9 }, totals(100))).toBeNull();
  const percent = { ...visits, reward: { ...visits.reward, discountType: 'percent', applyImmediately: true } } as const;
  expect(applicableReward(percent, { points: 25 }, totals(100))).toMatchObject({ quantity: 1, pointsUsed: 10 });
  expect(applicableReward(percent, { points: 8, visits: 2 }, totals(100))).toMatchObject({ quantity: 1 });
  expect(applicableReward({ ...visits, restrict: 'products' }, { points: 25 }, totals(100))).toBeNull();
});

test('the fiscal service gets what is still open first, then what is paid today', () => {
  const paymentMethods = [
    { method: 'cash', amount: 3000, dueDate: Date.now() },
    { method: 'cheque', amount: 7000, dueDate: DateTime.now().plus({ months: 1 }).toMillis() },
  ];
  expect(addDeferredPayment({ paymentMethods }).paymentMethods).toEqual([
    { method: 'open', amount: 7000, paymentMethodType: 'open' },
    { method: 'cash', amount: 3000, paymentMethodType: 'cash' },
  ]);
});
