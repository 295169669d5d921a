import { beforeEach, expect, test, vi } from 'vitest';
import { currentBusinessChanged, presenceStatusChanged } from '../../core/globalUI/state';
import { startStore } from '../../shell/store.fake';
import { triedCardRefunds } from './cancellationState';
import { refundCards } from './money';

const refund = vi.hoisted(() => vi.fn());
vi.mock('../../core/environment', () => ({ env: {} }));
vi.mock('./unfinished', () => ({ noteRefund: function* () {} }));
vi.mock('../../data/paymentPlatform', async (original) => ({
  ...(await original<object>()),
  askTerminal: (
    _type: string,
    _salon: string,
    { paymentIntentsAmounts: [payment] }: { paymentIntentsAmounts: [object] },
  ) => refund(payment),
}));

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  refund.mockReset();
});

const place = { periodId: 'p', receiptId: 'r' };
const row = (paymentIntentId: string, amount: number) => ({ method: 'stripeTPECreditCard', amount, paymentIntentId });
const request = { ...place, paymentMethods: [row('a', 1000), { method: 'cash', amount: 500 }, row('b', 2000)] };
const sale = { sequence: 1, number: 1, lines: [], requestedAt: 0, createdAt: 0, gdhTimestamp: '' };

async function cancel(isConnected = true) {
  const store = startStore();
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(presenceStatusChanged({ connected: isConnected }));
  const mayCancel = await store.run(() => refundCards(request, sale)).toPromise();
  return { mayCancel, tried: triedCardRefunds(store.getState(), place) };
}

test('a sale is cancelled when every card has its money back, also from an earlier try', async () => {
  refund.mockResolvedValueOnce({}).mockRejectedValueOnce('Charge ch has already been refunded.');
  expect(await cancel()).toMatchObject({ mayCancel: true, tried: { done: ['a', 'b'] } });
  expect(refund.mock.calls).toEqual([
    [{ paymentIntentId: 'a', amount: 1000 }],
    [{ paymentIntentId: 'b', amount: 2000 }],
  ]);
});

test.each([
  ['refused', 'No.', { done: ['b'], refused: ['a'] }],
  ['not answered', new TypeError('Failed to fetch'), { done: ['b'], refused: [] }],
])('a refund that is %s stops it, and only refused money may go another way', async (_, failure, tried) => {
  refund.mockRejectedValueOnce(failure).mockResolvedValueOnce({});
  expect(await cancel()).toMatchObject({ mayCancel: false, tried });
});

test('without a connection nothing is asked for', async () => {
  expect((await cancel(false)).mayCancel).toBe(false);
  expect(refund).not.toHaveBeenCalled();
});
