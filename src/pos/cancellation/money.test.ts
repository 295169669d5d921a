import { beforeEach, expect, test, vi } from 'vitest';
import { currentBusinessChanged, presenceStatusChanged } from '../../core/globalUI/state';
import { startStore } from '../../shell/store.fake';
import { currentPOSPeriodHasChanged } from '../periods/actions';
import { exampleReceipt } from '../periods/examples.fake';
import type { StoredReceipt } from '../receipt';
import { triedCardRefunds } from './cancellationState';
import { isMoreCharged, refundCards } from './money';

const refund = vi.hoisted(() => vi.fn());
/** What this device has kept, and what is left of each charge. */
const world = vi.hoisted(() => ({ device: new Map<string, string>(), left: new Map<string, number>() }));
vi.mock('../../core/environment', () => ({ env: { localStoragePrefix: '' } }));
vi.mock('../../platform/storage', async () => {
  const { storageOn } = await import('../../platform/storage.fake');
  return { storage: storageOn(world.device) };
});
vi.mock('../../data/thisWindow', () => ({ windowName: async () => 'tablet-0', isOpenElsewhere: async () => false }));
vi.mock('../../data/paymentPlatform', async (original) => ({
  ...(await original<object>()),
  askOnlinePayment: async () => ({ response: { amount: 5500, amount_refunded: 5500 - (world.left.get('ch') ?? 0) } }),
  askTerminal: async (
    type: string,
    _salon: string,
    request: { paymentIntentId: string; paymentIntentsAmounts: [object] },
  ) => {
    if (type === 'refund') return refund(request.paymentIntentsAmounts[0]);
    const amount = world.left.get(request.paymentIntentId);
    if (amount === undefined) throw 'No.';
    return { paymentIntent: { charges: { data: [{ amount, amount_refunded: 0 }] } } };
  },
}));

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  refund.mockReset();
  world.device.clear();
  world.left.clear();
});

const place = { periodId: 'p', receiptId: 'r' };
const row = (paymentIntentId: string, amount: number) => ({ method: 'stripeTPECreditCard', amount, paymentIntentId });
const request = { ...place, paymentMethods: [row('a', 1000), { method: 'cash', amount: 500 }, row('b', 2000)] };
const sale = { sequence: 1, number: 1, lines: [], requestedAt: 0, createdAt: 0, gdhTimestamp: '' };

async function cancel(isConnected = true, others: Readonly<Record<string, StoredReceipt>> = {}) {
  const store = startStore();
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(presenceStatusChanged({ connected: isConnected }));
  store.dispatch(currentPOSPeriodHasChanged({ periodId: 'p', period: { createdAt: 1, receipts: others } }));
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
  ['valid', {}, 1000, ['b']],
  ['cancelled', { status: 'cancelled' as const }, 1000, ['a', 'b']],
  ['valid, and the card has paid both', {}, 2000, ['a', 'b']],
])('a payment that another receipt tells of stays with that one: it is %s', async (_, state, left, givenBack) => {
  world.left.set('a', left);
  refund.mockResolvedValue({});
  const receipts = {
    r: exampleReceipt({ paymentMethods: request.paymentMethods }),
    other: exampleReceipt({ ...state, paymentMethods: [row('a', 1000)] }),
  };
  expect((await cancel(true, receipts)).mayCancel).toBe(true);
  expect(refund.mock.calls.map(([{ paymentIntentId }]) => paymentIntentId)).toEqual(givenBack);
});

test.each([
  ['refused', 'No.', { done: ['b'], refused: ['a'] }],
  ['not answered', new TypeError('Failed to fetch'), { done: ['b'], refused: [] }],
])('a refund that is %s stops it, and only refused money may go another way', async (_, failure, tried) => {
  refund.mockRejectedValueOnce(failure).mockResolvedValueOnce({});
  expect(await cancel()).toMatchObject({ mayCancel: false, tried });
});

test.each([
  ['gone: it went back without an answer', 0, { done: ['a', 'b'], refused: [] }],
  ['there', 1000, { done: ['b'], refused: ['a'] }],
  ['not known', undefined, { done: ['b'], refused: [] }],
])('a refusal after a lost answer counts by the money, which is %s', async (_, left, tried) => {
  refund.mockRejectedValueOnce(new TypeError('Failed to fetch')).mockResolvedValueOnce({});
  await cancel();
  if (left !== undefined) world.left.set('a', left);
  refund.mockRejectedValueOnce('No.').mockResolvedValueOnce({});
  expect(await cancel()).toMatchObject({ mayCancel: tried.done.length === 2, tried });
});

test('where every card was refused, no refund is left to be told of', async () => {
  refund.mockRejectedValue('No.');
  expect(await cancel()).toMatchObject({ mayCancel: false, tried: { done: [], refused: ['a', 'b'] } });
  expect(world.device.size).toBe(0);
});

test.each([
  ['all of it went back', 2750, 2750, 0, false],
  ['only a fee was kept: the rest is still to go back', 2750, 2750, 2750, true],
  ['the card was refused, and cash given instead', 5500, 0, 5500, false],
])('a visit names its charge until it holds no more money: %s', async (_, sold, givenBack, left, isNamed) => {
  world.left.set('ch', left);
  const store = startStore();
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(presenceStatusChanged({ connected: true }));
  const online = (amount: number) => [{ method: 'online', amount }];
  const of = { ...sale, appointment: { visit: ['lea'] }, paymentMethods: online(sold) };
  const cancellation = { ...place, chargeId: 'ch', paymentMethods: online(givenBack) };
  expect(await store.run(() => isMoreCharged(cancellation, of)).toPromise()).toBe(isNamed);
});

test('without a connection nothing is asked for', async () => {
  expect((await cancel(false)).mayCancel).toBe(false);
  expect(refund).not.toHaveBeenCalled();
});
