import { takeEvery } from 'typed-redux-saga';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { deleteVevent, settleVisit, updateVeventHonoredStatus, veventAddedOrUpdated } from '../calendar/actions';
import { payVisit } from '../calendar/charging';
import type { Vevent } from '../calendar/records';
import { stepsOfVisit } from '../calendar/state';
import { businessHasLoaded } from '../core/business/actions';
import { currentBusinessChanged, onlineStatusChanged, presenceStatusChanged } from '../core/globalUI/state';
import { closeModalNamed, openModal } from '../core/modals';
import type { Charge } from '../data/paymentPlatform';
import { announceErrorsWith } from '../helpers/errors';
import { startStore } from '../shell/store.fake';
import { onlinePaymentSideEffects } from './sideEffects';

/** A payment platform that does its work, and whose next answers can be lost. */
const platform = vi.hoisted(() => ({
  charge: { id: 'ch', status: 'succeeded', amount: 0, amount_refunded: 0, metadata: {} },
  visit: { chargeId: null } as { chargeId: string | null } & Partial<Omit<Vevent, 'chargeId'>>,
  receipt: null as object | null,
  lost: [] as string[],
  charged: 0,
  /** What another tablet has in hand, since it makes the receipt. */
  inOtherHands: null as 'visit' | 'charge' | null,
  keys: new Set<string>(),
  /** Lets a request arrive that was "late": nobody waits for its answer any more. */
  arrive: async (): Promise<unknown> => undefined,
}));
vi.mock('../pos/validation/inHand', async (original) => ({
  ...(await original<object>()),
  takeInHand: async () => ({ inOtherHands: platform.inOtherHands === 'visit' ? 'visit' : null }),
}));
vi.mock('../data/thisWindow', () => ({ windowName: async () => 'one', isOpenElsewhere: async () => false }));
vi.mock('../data/paymentPlatform', async (original) => ({
  ...(await original<object>()),
  askOnlinePayment: async function ask(
    type: string,
    _: string,
    request: { amount?: number; idempotent?: string; refundedBefore?: number; tablet?: string },
  ) {
    const { charge, visit, lost, keys } = platform;
    if (lost[0] === `late ${type}` && lost.shift()) {
      platform.arrive = () => ask(type, _, request);
      throw new TypeError('Timed out');
    }
    if (request.tablet && platform.inOtherHands === 'charge') throw 'It is being cashed on another tablet.';
    if (type === 'charge.refund') {
      if (request.refundedBefore !== charge.amount_refunded) throw 'It has already been refunded.';
      charge.amount_refunded += request.amount ?? charge.amount - charge.amount_refunded;
    }
    if (type === 'charge.create' && !keys.has(request.idempotent ?? '')) {
      keys.add(request.idempotent ?? '');
      platform.charged += request.amount ?? 0;
      Object.assign(charge, { amount: request.amount, amount_refunded: 0 });
      visit.chargeId = charge.id;
    }
    if (lost[0] === type && lost.shift()) throw new TypeError('Failed to fetch');
    return { response: { ...charge } };
  },
}));
vi.mock('../data/database', async (original) => ({
  ...(await original<object>()),
  fetchVevent: async () => ({ ...platform.visit }),
  fetch: async () => platform.receipt,
  waiting: async () => ({}),
}));
const device = vi.hoisted(() => new Map<string, unknown>());
vi.mock('../core/localSettings', async (original) => ({
  ...(await original<object>()),
  getKeptFees: async () => device.get('fees') ?? {},
  clearKeptFee: async () => void device.delete('fees'),
  getCardCharge: async ({ reason }: { reason: string }) => device.get(reason) ?? null,
  setCardCharge: async ({ reason, charge }: { reason: string; charge: unknown }) => void device.set(reason, charge),
  clearCardCharge: async ({ reason }: { reason: string }) => void device.delete(reason),
  getChargeRefund: async () => device.get('refund') ?? null,
  setChargeRefund: async ({ refund }: { refund: unknown }) => void device.set('refund', refund),
  clearChargeRefund: async () => void device.delete('refund'),
  setKeptFee: async ({ visitId, fee }: { visitId: string; fee: unknown }) =>
    void device.set('fees', { [visitId]: fee }),
}));
vi.mock('../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

const receipts: number[] = [];
vi.mock('../pos/visits/prepaymentRefund', () => ({
  keepReceipt: async ({ kept }: { kept: number }) => void receipts.push(kept),
}));

const written: unknown[] = [];
function* calendar() {
  yield* takeEvery([deleteVevent, updateVeventHonoredStatus], ({ type, payload }) => {
    written.push([type, payload.chargeId]);
    payload.onSucceed?.();
  });
}

let stop = () => {};
beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  device.clear();
  written.length = 0;
  receipts.length = 0;
  Object.assign(platform, { lost: [], charged: 0, receipt: null, inOtherHands: null });
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

function openSalon(chargeId: string | null, countryCode = 'FR') {
  platform.visit.chargeId = chargeId;
  Object.assign(platform.charge, { amount: chargeId ? 5200 : 0, amount_refunded: 0 });
  const store = startStore(calendar, onlinePaymentSideEffects);
  stop = store.stop;
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(
    businessHasLoaded({ id: 'salon', isCurrent: true, business: { countryCode, modules: { pos: true } } }),
  );
  store.dispatch(onlineStatusChanged(true));
  store.dispatch(presenceStatusChanged({ connected: true }));
  const vevent = {
    ...{ sequence: 'v', start: '2026-03-10 10:00', duration: 30, calendars: 'lea', service: 'cut', price: 5200 },
    ...{ paymentMethod: 'pm', cancelRate: 30, noshowRate: 50, chargeId },
  };
  store.dispatch(veventAddedOrUpdated({ veventId: 'v', calendarId: 'lea', vevent }));
  const steps = stepsOfVisit(store.getState(), ['v']);
  const settle = (why: 'cancel' | 'noshow', keepsFee: boolean) =>
    new Promise<string>((onFailed) => {
      const onSucceed = () => onFailed('done');
      // What the form showed when it was decided.
      const charge = chargeId ? ({ ...platform.charge } as Charge) : undefined;
      store.dispatch(settleVisit({ why, ids: ['v'], chargeId, charge, steps, keepsFee, onSucceed, onFailed }));
    });
  /** The sale says that so much is paid online, and that so much was paid when it was opened. */
  const pay = (amount: number, paidBefore: number): Promise<unknown> => {
    const order = { businessId: 'salon', connectId: null, steps: stepsOfVisit(store.getState(), ['v']), amount };
    const known = { reason: 'visit' as const, knownChargeId: chargeId, paidBefore };
    return store.run(() => payVisit({ ...order, ...known }, () => undefined)).toPromise();
  };
  return Object.assign(settle, { pay, store });
}

it('what has gone back without an answer goes back once, and only then the visit is deleted', async () => {
  const settle = openSalon('ch');
  platform.lost = ['charge.refund'];
  expect(await settle('cancel', true)).toBe('cardUnanswered');
  expect(written).toEqual([]);
  expect(await settle('cancel', true)).toBe('done');
  expect(platform.charge.amount_refunded).toBe(3640);
  expect(written).toEqual([[deleteVevent.type, undefined]]);
});

it('a fee that was charged without an answer is charged once, and noted with the mark', async () => {
  const settle = openSalon(null);
  platform.lost = ['charge.create', 'charge.create'];
  expect([await settle('noshow', true), await settle('noshow', true)]).toEqual(['cardUnanswered', 'cardUnanswered']);
  expect(await settle('noshow', true)).toBe('done');
  expect(platform.charged).toBe(2600);
  expect(written).toEqual([[updateVeventHonoredStatus.type, 'ch']]);
});

it.each(['charge.create', 'late charge.create'])('whoever then asks for no fee keeps none: %s', async (lost) => {
  const settle = openSalon(null);
  platform.lost = [lost];
  await settle('noshow', true);
  expect(await settle('noshow', false)).toBe('done');
  await platform.arrive();
  expect(platform.charge).toMatchObject({ amount: 2600, amount_refunded: 2600 });
});

it.each([
  ['a fee', true],
  ['no fee', false],
])('a visit that a colleague has settled meanwhile is left alone by whoever wants %s', async (_, keeps) => {
  const settle = openSalon(null);
  platform.visit.chargeId = 'other';
  expect(await settle('cancel', keeps)).toBe('chargedMeanwhile');
  expect([platform.charged, written]).toEqual([0, []]);
});

it.each([null, 'ch'])('the fee that was shown is kept, though the visit costs more by now (charge: %s)', async (id) => {
  const settle = openSalon(id);
  const [visit] = stepsOfVisit(settle.store.getState(), ['v']);
  settle.store.dispatch(
    veventAddedOrUpdated({ veventId: 'v', calendarId: 'lea', vevent: { ...visit, price: 10_000 } }),
  );
  expect(await settle('noshow', true)).toBe('done');
  expect(platform.charge.amount - platform.charge.amount_refunded).toBe(2600);
});

it.each([
  ['charged', null, 'late charge.create', true],
  ['charged', null, 'charge.create', false],
  ['given back', 'ch', 'late charge.refund', true],
])(
  'nothing is %s behind the receipt that a colleague has made meanwhile (%s, %s)',
  async (_, chargeId, lost, keeps) => {
    const settle = openSalon(chargeId);
    platform.lost = [lost];
    await settle('noshow', true);
    const before = [platform.charged, platform.charge.amount_refunded];
    platform.receipt = { periodId: 'p', id: 'r' };
    expect(await settle('noshow', keeps)).toBe('chargedMeanwhile');
    expect([platform.charged, platform.charge.amount_refunded]).toEqual(before);
    expect(written).toEqual([]);
  },
);

it.each([
  ['charge', 'ch', 'FR'],
  ['charge', 'ch', 'DE'],
  ['visit', 'ch', 'FR'],
  ['visit', null, 'FR'],
] as const)('no money moves while a colleague makes the receipt (%s, %s, %s)', async (thing, chargeId, country) => {
  const settle = openSalon(chargeId, country);
  platform.inOtherHands = thing;
  expect(await settle('noshow', !chargeId)).toBe('chargeIsInHand');
  expect([platform.charged, platform.charge.amount_refunded, written]).toEqual([0, 0, []]);
});

it.each([
  ['late charge.refund', 'chargedMeanwhile'],
  ['charge.refund', 'done'],
])('no receipt tells of a fee whose money is on its way back: %s', async (lost, answer) => {
  const settle = openSalon('ch', 'DE');
  platform.lost = [lost];
  expect(await settle('noshow', false)).toBe('cardUnanswered');
  expect(await settle('noshow', true)).toBe(answer);
  await platform.arrive().catch(() => undefined);
  expect([platform.charge.amount_refunded, receipts]).toEqual([5200, []]);
});

it.each([
  ['once the connection is back', () => presenceStatusChanged({ connected: true }), 0],
  ['when nothing has been asked for a while', () => undefined, 60_000],
])('what a receipt doesn’t tell of goes back %s, unless somebody is still at it', async (_, happens, time) => {
  vi.useFakeTimers();
  const settle = openSalon('ch', 'DE');
  const announce = vi.fn();
  announceErrorsWith(announce);
  platform.visit = { ...stepsOfVisit(settle.store.getState(), ['v'])[0], chargeId: 'ch' };
  platform.lost = ['late charge.refund', 'late charge.refund'];
  settle.store.dispatch(openModal('Fee', { type: 'noshow', ids: ['v'] }));
  expect(await settle('noshow', true)).toBe('cardUnanswered');
  platform.receipt = { periodId: 'p', id: 'r' };
  const wait = async () => {
    const action = happens();
    if (action) settle.store.dispatch(action);
    await vi.advanceTimersByTimeAsync(time + 10);
  };
  await wait();
  expect(platform.charge.amount_refunded).toBe(0);
  settle.store.dispatch(closeModalNamed('Fee'));
  await wait();
  expect([platform.lost, platform.charge.amount_refunded]).toEqual([[], 0]);
  await wait();
  expect([receipts, platform.charge.amount_refunded]).toEqual([[2600], 2600]);
  // Nobody has asked for it, and it is tried until it is done.
  expect(announce).not.toHaveBeenCalled();
  expect(written).toEqual([[updateVeventHonoredStatus.type, undefined]]);
});

it('a sale gives back what was paid too much, and never charges again what has gone back since', async () => {
  const { pay } = openSalon('ch');
  await pay(4000, 5200);
  await pay(4000, 5200);
  expect(platform.charge.amount_refunded).toBe(1200);
  platform.charge.amount_refunded = 5200;
  await expect(pay(4000, 5200)).rejects.toThrow('gone back');
  expect(platform.charged).toBe(0);
});
