import { DateTime } from 'luxon';
import { expect, test, vi } from 'vitest';
import { countriesByCode } from '../../helpers/countries';
import type { ReceiptPayment } from '../receipt';
import { EMPTY_RECEIPT } from '../sale/currentReceipt';
import type { ReceiptCustomer } from '../sale/records';
import { prepareReceipt, receiptCustomerError, withSellerShares } from './preparation';
import { computeLoyalty } from './saleLoyalty';
import { settlePayments } from './settlement';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

const cash = (amount: number): ReceiptPayment => ({ method: 'cash', amount });
const card = (amount: number): ReceiptPayment => ({ method: 'creditCard', amount });

test.each<[string, ReceiptPayment[], number, number, (string | number)[], number | undefined]>([
  [
    'cash is one row, less the change',
    [cash(3000), cash(2000), card(1000)],
    5000,
    0,
    ['cash', 4000, 'creditCard', 1000],
    1000,
  ],
  ['a tip is no change', [cash(6000)], 5000, 500, ['cash', 5500], 500],
  ['nothing is given back without cash', [card(5500)], 5000, 500, ['creditCard', 5500], undefined],
  [
    "the salon's own kind of cash gives change too",
    [{ method: 'till', amount: 12_000 }],
    10_000,
    0,
    ['till', 10_000],
    2000,
  ],
  [
    'all that is paid later is one payment',
    [{ ...cash(20), dueDate: 1 }, { ...card(30), dueDate: 2 }, cash(50)],
    100,
    0,
    ['cash', 50, 'deferredPayment', 50],
    undefined,
  ],
])('payments: %s', (_, payments, total, tip, expected, change) => {
  const methods = new Map([['till', { customNameEFSTA: 'custom0' }]]);
  const settled = settlePayments(payments, { total, tip, deferredPaymentId: 'plan' }, methods);
  expect(settled.paymentMethods.flatMap(({ method, amount }) => [method, amount])).toEqual(expected);
  expect(settled.changeGiven).toBe(change);
});

test('what keeps a receipt from its customer', () => {
  const errorOf = (customer: ReceiptCustomer | null, request = {}) =>
    receiptCustomerError(prepareReceipt({ ...EMPTY_RECEIPT, customer }, new Map(), 'new'), request);
  const phoneCountry = countriesByCode['FR'];
  expect(errorOf({ name: 'Anna', phone: '12', phoneCountry })).toBe('phoneNumber/invalid');
  expect(errorOf({ name: 'Anna' }, { sms: true })).toBe('phoneNumber/missing');
  expect(errorOf({ name: 'Anna', email: 'anna' })).toBe('email/invalid');
  expect(errorOf({ id: 'anna', name: '' })).toBe('name/missing');
  expect(errorOf(null)).toBeUndefined();
  const { customer, isNewCustomer } = prepareReceipt(
    { ...EMPTY_RECEIPT, customer: { name: 'Anna', phone: '06 12 34 56 78', phoneCountry } },
    new Map(),
    'new',
  );
  expect([customer, isNewCustomer]).toEqual([{ id: 'new', name: 'Anna', phone: '+33612345678' }, true]);
});

test('a line is shared by those who worked on it: by price, else by time', () => {
  const services = new Map([
    [
      'colour',
      { sequence: [{ serviceId: 'tint', duration: 30 }, { serviceId: 'PAUSE', duration: 40 }, { serviceId: 'cut' }] },
    ],
    ['cut', { duration: 10 }],
  ]);
  const shares = (line: Parameters<typeof withSellerShares>[0]) => withSellerShares(line, services).calendars;
  expect(shares({ price: 10, sellers: ['a', 'b'] })).toEqual({ a: 0.5, b: 0.5 });
  expect(
    shares({
      price: 100,
      steps: [
        { price: 75, seller: 'a' },
        { price: 25, sellers: ['a', 'b'] },
      ],
    }),
  ).toEqual({
    a: 0.875,
    b: 0.125,
  });
  // What a package pays of it is less than its steps cost.
  const steps = [
    { price: 30, seller: 'a' },
    { price: 20, seller: 'b' },
  ];
  expect(shares({ price: 40, paymentCureId: 'five', steps })).toEqual({ a: 0.6, b: 0.4 });
  expect(shares({ serviceId: 'colour', price: 100, steps: [{ seller: 'a' }, { seller: 'b' }] })).toEqual({
    a: 0.75,
    b: 0.25,
  });
});

test('cards after a sale, and what gives everything back', () => {
  const now = DateTime.fromISO('2026-03-10');
  const programs = new Map([
    ['visits', { type: 'visits', collects: { condition: 3, points: 5 }, reward: { condition: 5 } }],
    ['money', { type: 'amountSpent', collects: { condition: 1000, points: 1 } }],
    ['used', { type: 'visits', reward: { condition: 10 } }],
    ['deleted', { type: 'amountSpent', collects: { condition: 1000, points: 1 }, deletedAt: 1 }],
    ['late', { type: 'amountSpent', validity: { expires: true, duration: 1, renew: true } }],
  ] as const);
  const amounts = { total: 4500, services: 4500, products: 0, giftVouchers: 0 };
  const loyalty = {
    ...{ visits: { visits: 2 }, money: { points: 1 }, used: { points: 12 }, gone: { points: 9 } },
    ...{ deleted: { amount: 500 }, late: { amount: 500, createdAt: 1 } },
  };
  const money = (loyaltyId: string) =>
    ({ type: 'amount', value: 500, reward: { loyaltyId, previouslyEarned: true } }) as const;
  const reward = { loyaltyId: 'used', pointsUsed: 10, applicableValue: 1000 };
  const { newLoyalty, appliedLoyalty } = computeLoyalty({
    ...{ loyalty, programs, now, totals: { ...amounts, beforeDiscount: amounts } },
    discounts: [{ type: 'amount', value: 600, reward }, money('deleted'), money('late')],
  });
  expect(newLoyalty).toMatchObject({
    visits: { points: 5, visits: 0 },
    money: { points: 5 },
    used: { points: 2, amount: 400 },
    gone: { points: 9 },
    deleted: { points: 0, amount: 0 },
    late: { amount: 0 },
  });
  expect(appliedLoyalty).toEqual({
    visits: { points: -5, amount: null, visits: -2 },
    money: { points: -4, amount: null, visits: null },
    used: { points: 10, amount: -400, visits: null },
    deleted: { points: null, amount: 500, visits: null },
    late: { points: null, amount: 500, visits: null },
  });
});
