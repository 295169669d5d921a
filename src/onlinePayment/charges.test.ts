import { beforeEach, expect, test, vi } from 'vitest';
import type { Vevent } from '../calendar/records';
import {
  alreadyPaid,
  type CardCharge,
  chargeCard,
  failureOf,
  forgetCharge,
  refundCharge,
  refundNames,
} from './charges';

const ask = vi.hoisted(() => vi.fn());
vi.mock('../core/environment', () => ({ env: { enable_user_pays_fees: true } }));
vi.mock('../data/paymentPlatform', () => ({ askOnlinePayment: ask }));
const windows = vi.hoisted(() => ({ own: 'one' }));
vi.mock('../data/thisWindow', () => ({
  windowName: async () => windows.own,
  isOpenElsewhere: async (name: string) => name !== windows.own,
}));
const kept = vi.hoisted(() => new Map<string, unknown>());
const nameOf = ({ visitId, reason }: { visitId: string; reason: string }) => `${visitId} ${reason}`;
vi.mock('../core/localSettings', () => ({
  getCardCharge: async (charge: Parameters<typeof nameOf>[0]) => kept.get(nameOf(charge)) ?? null,
  setCardCharge: async ({ charge, ...of }: Parameters<typeof nameOf>[0] & { charge: unknown }) =>
    void kept.set(nameOf(of), charge),
  clearCardCharge: async (charge: Parameters<typeof nameOf>[0]) => void kept.delete(nameOf(charge)),
  setChargeRefund: async () => undefined,
  clearChargeRefund: async () => undefined,
}));
beforeEach(() => {
  kept.clear();
  ask.mockReset().mockResolvedValue({ response: { amount: 5300, amount_refunded: 1000, application_fee_amount: 100 } });
});

test.each([
  [{}, 'cancellation', undefined],
  [{ isDeposit: true }, 'cancellationDeposit', undefined],
  [{ type: 'cancel', isFull: true }, 'lateCancellationPrepayment', 'prepaymentLatecancellationFullFromPro'],
  [{ type: 'noshow', isDeposit: true }, 'noShowDeposit', 'prepaymentNoshowPartialFromPro'],
] as const)('a refund %o is named', (kind, refundType, alterationType) => {
  expect(refundNames(kind)).toEqual({ refundType, ...(alterationType && { alterationType }) });
});

test('all goes back without an amount, and a refund of nothing is never sent', async () => {
  await refundCharge({ chargeId: 'ch', businessId: 'b' });
  expect(ask).toHaveBeenCalledWith(
    'charge.refund',
    'b',
    expect.objectContaining({ amount: null, noHandleFees: false }),
  );
  await expect(refundCharge({ chargeId: 'ch', businessId: 'b', amount: 0 })).rejects.toThrow();
  expect(ask).toHaveBeenCalledOnce();
});

test('what has been paid is known or a failure, never a guess', async () => {
  expect(await alreadyPaid('ch', 'b', true)).toBe(4200);
  expect(await alreadyPaid('ch', 'b', false)).toBe(4300);
  ask.mockRejectedValue(new Error('gone'));
  await expect(alreadyPaid('ch', 'b', false)).rejects.toThrow('gone');
});

const visit: Vevent = {
  ...{ id: 'v', sequence: 'v,w', start: '2026-03-10 10:00', startTime: 600, duration: 30, calendars: 'lea' },
  ...{ paymentMethod: 'pm', userPaysFees: true },
};
const charge: CardCharge = {
  ...{ businessId: 'b', connectId: 'acct', steps: [visit], reason: 'noshow', amount: 2600, knownChargeId: null },
};
const made = { response: { id: 'ch', status: 'succeeded', amount: 2600, amount_refunded: 0 } };
const asked = () => ask.mock.calls.map(([, , { idempotent, amount }]) => `${idempotent} ${amount}`);

test('a charge whose answer is lost is asked for as it was, until the visit holds it', async () => {
  ask.mockRejectedValueOnce(new TypeError('Failed to fetch')).mockRejectedValueOnce('refused').mockResolvedValue(made);
  await expect(chargeCard(charge)).rejects.toThrow();
  // The visit costs something else by now, and the platform refuses for a while.
  const changed = { ...charge, amount: 3000 };
  await expect(chargeCard(changed)).rejects.toBe('refused');
  expect(await chargeCard(changed)).toMatchObject({ id: 'ch' });
  expect(new Set(asked()).size).toBe(1);
  await forgetCharge(changed);
  await chargeCard(changed);
  expect(new Set(asked()).size).toBe(2);
});

test('of two windows that charge one visit, the second has no part in the charge of the first', async () => {
  let answer = (_: typeof made | Error): void => undefined;
  const answered = () =>
    new Promise((resolve, reject) => {
      answer = (given) => (given instanceof Error ? reject(given) : resolve(given));
    });
  ask.mockImplementationOnce(answered);
  const first = chargeCard(charge);
  await vi.waitFor(() => expect(ask).toHaveBeenCalledOnce());
  windows.own = 'other';
  try {
    expect(await chargeCard(charge).catch(failureOf)).toBe('chargedMeanwhile');
    // An answer that was lost is anybody's to ask for again.
    answer(new TypeError('Failed to fetch'));
    await expect(first).rejects.toThrow();
    ask.mockResolvedValueOnce(made);
    expect(await chargeCard(charge)).toMatchObject({ id: 'ch' });
  } finally {
    windows.own = 'one';
  }
  expect(new Set(asked()).size).toBe(1);
});

test.each([
  ['declined', () => ask.mockResolvedValueOnce({ response: { status: 'failed' } }), 'cardDeclined'],
  ['refused', () => ask.mockRejectedValueOnce('There is no account.'), 'cardRefused'],
  [
    'done by a colleague',
    () => ask.mockRejectedValueOnce('This visit has been charged meanwhile.'),
    'chargedMeanwhile',
  ],
])('a charge that was %s is begun anew', async (_, answer, failure) => {
  answer();
  ask.mockResolvedValueOnce(made);
  expect(await chargeCard(charge).catch(failureOf)).toBe(failure);
  await chargeCard(charge);
  expect(new Set(asked()).size).toBe(2);
});

test('money that has gone back since pays for nothing: the card is charged anew', async () => {
  ask.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await expect(chargeCard(charge)).rejects.toThrow();
  ask.mockResolvedValueOnce({ response: { ...made.response, amount_refunded: 2600 } }).mockResolvedValueOnce(made);
  expect(await chargeCard(charge)).toMatchObject({ amount_refunded: 0 });
  expect(new Set(asked()).size).toBe(2);
});
