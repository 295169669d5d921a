import { DateTime } from 'luxon';
import { describe, expect, it } from 'vitest';
import { cashFromInstalments, enhanceDeferredPayment, instalmentRows } from './instalments';
import type { DeferredPayment, Instalment } from './records';

const today = DateTime.fromISO('2026-03-10');
const inDays = (days: number): number => today.plus({ days, hours: 12 }).toMillis();
const due = (days: number, amount = 1000, paid?: number, method = 'cash'): Instalment => ({
  amount,
  dueDate: inDays(days),
  paidAt: paid === undefined ? null : inDays(paid),
  paymentMethods: [{ amount, method }],
});
const enhanced = (record: DeferredPayment) => enhanceDeferredPayment(record, 'plan', today);

it.each<[string, DeferredPayment, string]>([
  ['due in two days', { payments: { a: due(2) } }, 'coming'],
  ['due tomorrow', { payments: { a: due(1), b: due(40) } }, 'cashIn'],
  ['due a week ago', { payments: { a: due(-7) } }, 'cashIn'],
  ['due eight days ago', { payments: { a: due(-8) } }, 'outdated'],
  ['paid, though given up before', { payments: { a: due(0, 1000, 0) }, unpaidAt: 1 }, 'paid'],
  ['given up', { payments: { a: due(-20) }, unpaidAt: 1 }, 'unpaid'],
  ['cancelled', { payments: { a: due(-20) }, cancelledAt: 1 }, 'cancelled'],
  ['without a date', { payments: { a: { amount: 5 } } }, 'error'],
])('a plan that is %s', (_, record, status) => {
  expect(enhanced(record).status).toBe(status);
});

it('tells what is left, and what comes next', () => {
  const payments = { b: due(30, 3333), a: due(0, 3334, 0), c: due(60, 3333) };
  expect(enhanced({ payments })).toMatchObject({
    totalAmount: 10_000,
    remainingToPay: 6666,
    remainingDeadlines: 2,
    nextDeadline: inDays(30),
    nextAmountDeadline: 3333,
  });
  expect(enhanced({ payments, cancelledAt: 1 })).toMatchObject({ remainingToPay: 0, remainingDeadlines: 0 });
});

describe('a cancelled plan', () => {
  const payments = { a: due(0, 4000, 0), b: due(30, 3000, 1), c: due(60, 3000) };
  const rows = (record: DeferredPayment) =>
    enhanced(record).payments.map(([, { status, amount }]) => `${status} ${amount}`);

  it('shows what was kept, given back and never due', () => {
    const refundMethods = [
      { method: 'deferredPayment', amount: -3000 },
      { method: 'cash', amount: -5000 },
    ];
    const cancelled = { payments, cancelledAt: inDays(2), refundableDeferredPayment: 3000, refundMethods };
    expect(rows(cancelled)).toEqual(['paid 2000', 'refund 5000', 'cancelled 3000']);
    expect(rows({ ...cancelled, refundMethods: [{ method: 'cash', amount: -1000 }] })).toEqual([
      'paid 4000',
      'paid 2000',
      'refund 1000',
      'cancelled 3000',
    ]);
  });

  it('splits the instalment of which a part was owed', () => {
    const refundMethods = [{ method: 'cash', amount: 1000 }];
    expect(rows({ payments, cancelledAt: inDays(2), refundableDeferredPayment: -2000, refundMethods })).toEqual([
      'paid 4000',
      'paid 3000',
      'paid 1000',
      'cancelled 2000',
    ]);
  });
});

it('instalments belong to the period in which they were paid', () => {
  const records: DeferredPayment[] = [
    { payments: { a: due(0, 500, 0), b: due(0, 300, 0, 'creditCard'), c: due(9, 200) } },
    { payments: { d: due(-9, 900, -9) }, cancelledAt: 1 },
  ];
  const period = { createdAt: inDays(-1), closedAt: inDays(1) };
  expect(cashFromInstalments(records, period)).toBe(500);
  expect(cashFromInstalments(records, { createdAt: inDays(0) })).toBe(0);
  expect(cashFromInstalments(records, undefined)).toBe(0);
  expect(instalmentRows(records, period)?.footer).toMatchObject({
    total: 800,
    amounts: { cash: 500, creditCard: 300 },
  });
  expect(instalmentRows(records, { createdAt: inDays(5) })).toBeNull();
});
