/*
 * Checks what is owed when a visit is cancelled or nobody comes, and how the fee adds up. The
 * clock is fixed, and the cases vary a few fields of one default step, so lateness follows from
 * the start alone.
 */
import { DateTime } from 'luxon';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { duesOf, feeOfVisit } from './agreement';
import type { Vevent } from './records';

beforeEach(() => {
  vi.useFakeTimers({ now: DateTime.fromISO('2026-03-10T08:00').toMillis() });
});
afterEach(() => {
  vi.useRealTimers();
});

/**
 * By default the visit starts two hours from now with a delay of 24, so cancelling is late and
 * costs 30 percent of 5200, that is 1560.
 */
const step = (changes: Partial<Vevent>): Vevent => ({
  ...{ id: 'v', sequence: 'v', startTime: 600, duration: 30, calendars: 'lea', service: 'cut', price: 5200 },
  ...{ start: '2026-03-10 10:00', lateCancellationDelay: 24, cancelRate: 30, noshowRate: 50, paymentMethod: 'pm' },
  ...changes,
});
/**
 * Fifty hours ahead, well outside the delay.
 */
const inTime = { start: '2026-03-12 10:00' };
const free = { cancelRate: 0, noshowRate: 0 };
const paid = { chargeId: 'ch' };

// At the very end of the delay exactly 24 hours are left, which already counts as late.
it.each([
  ['a saved card, in time', inTime, 'none'],
  ['a saved card, late', {}, 'fee'],
  ['a saved card, late and free', free, 'none'],
  ['a prepayment, in time', { ...paid, ...inTime }, 'refund'],
  ['a prepayment, at the very end of the delay', { ...paid, start: '2026-03-11 08:00' }, 'fee'],
  ['a prepayment, late and free', { ...paid, ...free }, 'refund'],
  ['a visit without a card', { paymentMethod: null }, 'none'],
  ['a visit that has its receipt', { ...paid, receipt: { periodId: 'p', id: 'r' } }, 'none'],
  ['a visit whose fee was settled when nobody came', { ...paid, honored: false }, 'none'],
])('when a visit is cancelled, %s leads to "%s"', (_, changes, dues) => {
  expect(duesOf([step(changes)], 'cancel')).toBe(dues);
});

it('whoever does not come owes the fee whatever the delay was, once', () => {
  expect(duesOf([step({ lateCancellationDelay: null })], 'noshow')).toBe('fee');
  expect(duesOf([step({ honored: false })], 'noshow')).toBe('none');
});

// The first step is 23 hours away and the second 36. The first makes the visit late although it
// costs nothing itself; the fee comes from the second.
it('the first step tells whether it is late', () => {
  const evening = step({ id: 'w', start: '2026-03-11 20:00' });
  expect(duesOf([step({ start: '2026-03-11 07:00', price: 0 }), evening], 'cancel')).toBe('fee');
});

// 1001 at 50 percent is 500.5, rounded to 501. Both composite steps belong to one service, so its
// own price of 3333 counts once, at 10 percent: 333.
it('a fee takes the rate of each service, in whole cents', () => {
  const composite = { serviceOrigin: 'ritual', serviceOriginPrice: 3333, price: 100, cancelRate: 10 };
  const steps = [
    step({ price: 1001, cancelRate: 50 }),
    step({ ...composite, serviceOriginIndex: 1 }),
    step({ ...composite, serviceOriginIndex: 2 }),
  ];
  expect(feeOfVisit(steps, 'cancel')).toBe(501 + 333);
});
