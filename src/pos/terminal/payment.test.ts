import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { veventAddedOrUpdated } from '../../calendar/actions';
import type { Vevent } from '../../calendar/records';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessChanged, presenceStatusChanged } from '../../core/globalUI/state';
import type { IntentRefund, PaymentIntent } from '../../data/paymentPlatform';
import type { CardReaderKit, CardReaders } from '../../platform/cardReaders';
import { startStore } from '../../shell/store.fake';
import * as sale from '../sale/actions';
import { currentReceipt } from '../sale/selectors';
import { ownVisit } from '../sale/visits';
import { AbortCreatePayment, RefundPaymentsTPE, SettlePayment, StartPayment } from './actions';
import { terminalSideEffects } from './sideEffects';
import { cardPaymentsSideEffects } from './start';
import { selectIsCheckingPayment } from './state';

/** What outlasts a page, and what the payment platform knows. */
const world = vi.hoisted(() => ({
  device: new Map<string, string>(),
  intents: new Map<string, { status: string; amount: number; tip: number; refunded: number; captures: number }>(),
  /** Of the operations with these names, the work is done and the answer lost. */
  lost: new Set<string>(),
  /** Another tablet is just making the receipt. */
  isSelling: false,
  /** What the database holds at a path. */
  stored: new Map<string, unknown>(),
  readers: undefined as unknown,
}));

vi.mock('../../core/environment', () => ({
  env: { cardReaders: 'fake', localStoragePrefix: '' },
  waitEnvToBeDefined: async () => 'LAB',
}));
vi.mock('../../platform/storage', async () => {
  const { storageOn } = await import('../../platform/storage.fake');
  return { storage: storageOn(world.device) };
});
vi.mock('../validation/inHand', async (original) => ({
  ...(await original<object>()),
  takeInHand: async () => ({ inOtherHands: world.isSelling ? 'visit' : null }),
}));
vi.mock('../../platform/knownReaders', () => ({ loadCardReaders: async () => world.readers }));
vi.mock('../../data/thisWindow', () => ({ windowName: async () => 'tablet-0', isOpenElsewhere: async () => false }));
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  fetch: async (path: string) => world.stored.get(path) ?? null,
  waiting: async () => ({}),
}));

const answerOf = (id: string): PaymentIntent => {
  const { status, amount, tip, refunded } = world.intents.get(id) ?? {
    status: 'canceled',
    amount: 0,
    tip: 0,
    refunded: 0,
  };
  const charge = { id: `ch ${id}`, amount, amount_refunded: refunded };
  const data = status === 'succeeded' ? [charge as PaymentIntent['charges']['data'][number]] : [];
  return {
    id,
    status: status as PaymentIntent['status'],
    amount,
    amount_details: { tip: { amount: tip } },
    charges: { data },
  };
};

interface Asked {
  amount: number;
  paymentIntentId: string;
  paymentIntentsAmounts: readonly IntentRefund[];
}

const platform: Record<string, (request: Asked) => unknown> = {
  getOrCreateLocationId: () => 'here',
  createPaymentIntent({ amount }) {
    const id = `pi${world.intents.size}`;
    world.intents.set(id, { status: 'requires_payment_method', amount, tip: 0, refunded: 0, captures: 0 });
    return { ...answerOf(id), client_secret: id };
  },
  capturePaymentIntent({ paymentIntentId: id }) {
    const intent = world.intents.get(id);
    if (intent?.status === 'requires_capture')
      Object.assign(intent, { status: 'succeeded', captures: intent.captures + 1 });
    return { paymentIntent: answerOf(id) };
  },
  retrievePaymentIntent: ({ paymentIntentId }) => ({ paymentIntent: answerOf(paymentIntentId) }),
  cancelPaymentIntent({ paymentIntentId: id }) {
    Object.assign(world.intents.get(id) ?? {}, { status: 'canceled' });
    return { paymentIntent: answerOf(id) };
  },
  refund({ paymentIntentsAmounts }) {
    for (const { paymentIntentId, amount } of paymentIntentsAmounts) {
      Object.assign(world.intents.get(paymentIntentId) ?? {}, { refunded: amount });
    }
    return {};
  },
};
vi.mock('../../data/paymentPlatform', async (original) => ({
  ...(await original<object>()),
  askTerminal: async (type: string, _: string, request: Asked) => {
    const answer = platform[type]?.(request);
    if (world.lost.has(type)) throw new TypeError('Failed to fetch');
    return answer;
  },
}));

type Card = 'good' | 'declined' | 'unanswered' | 'none';

/** A reader at which a customer holds a card, or doesn't. */
function readerWith(card: Card, tip = 0): CardReaders {
  let giveUp: (outcome: object) => void = () => {};
  const done = async () => ({});
  const authorise = (id: string) => {
    const intent = world.intents.get(id);
    if (intent) Object.assign(intent, { status: 'requires_capture', amount: intent.amount + tip, tip });
  };
  const kit: CardReaderKit = {
    ...{
      isInitialized: true,
      connectedReader: undefined,
      initialize: async () => {},
      clearCachedCredentials: () => {},
    },
    ...{ discoverReaders: done, cancelDiscovering: done, disconnectReader: done, installAvailableUpdate: done },
    ...{ connectBluetoothReader: done, connectInternetReader: done, retrievePaymentIntent: done },
    collectPaymentMethod: () => (card === 'none' ? new Promise((resolve) => (giveUp = resolve)) : done()),
    cancelCollectPaymentMethod: async () => {
      giveUp({ error: { code: 'USER_ERROR.CANCELED' } });
      return {};
    },
    async processPayment(id) {
      if (card === 'declined') return { error: { code: 6000 } };
      authorise(id);
      return card === 'unanswered' ? { error: { code: 'TIMEOUT' } } : { paymentIntent: { id } };
    },
  };
  const yes = async () => true;
  const nothing = async () => {};
  return {
    open: () => kit,
    services: {
      ...{ locationIsOn: yes, locationIsAllowed: yes, bluetoothIsOn: yes, bluetoothIsAllowed: yes },
      ...{ askForLocation: nothing, askForBluetooth: nothing, switchBluetoothOn: yes, openSettings: nothing },
    },
  };
}

const pass = (time = 50) => vi.advanceTimersByTimeAsync(time);
const open: (() => void)[] = [];

async function openTill(card: Card, tip?: number) {
  world.readers = readerWith(card, tip);
  const { stop, ...store } = startStore();
  open.push(stop);
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessHasLoaded({ id: 'salon', isCurrent: true, business: { countryCode: 'FR' } }));
  store.dispatch(presenceStatusChanged({ connected: true }));
  const running = store.run(terminalSideEffects);
  const payments = store.run(cardPaymentsSideEffects);
  const close = () => {
    running.cancel();
    payments.cancel();
  };
  open.push(close);
  await pass();
  return {
    ...store,
    close,
    async pay(amount: number) {
      store.dispatch(StartPayment({ amount, disableTips: false }));
      await pass();
    },
    rows: () =>
      (currentReceipt(store.getState())?.paymentMethods ?? []).map(({ method, amount, tpeTip }) => [
        method,
        amount,
        tpeTip,
      ]),
    isChecking: () => selectIsCheckingPayment(store.getState()),
    prompt: () => store.getState().globalUI.promptQueue[0]?.componentProps,
    notices: () =>
      store.getState().toasts.map((told) => (told.title ?? told.body)?.replace('tpe/payment/toaster/', '')),
  };
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  for (const each of [world.device, world.intents, world.lost, world.stored]) each.clear();
});
afterEach(() => {
  for (const stop of open.splice(0)) stop();
  vi.useRealTimers();
});

const ring = sale.newReceiptWasAddedToStack({ lines: [{ serviceId: 's', price: 6890 }] });
const TERMINAL = 'stripeTPECreditCard';
const kept = () => [...world.device.values()].map((text) => JSON.parse(text).totalPrice).filter(Boolean);

describe('a card at the till', () => {
  it('pays, with its tip apart', async () => {
    const till = await openTill('good', 500);
    till.dispatch(ring);
    await till.pay(6890);
    expect(till.rows()).toEqual([[TERMINAL, 7390, 500]]);
    expect([till.isChecking(), till.getState().tpe.paymentRunning, kept()]).toEqual([false, false, [7390]]);
  });

  it.each([
    ['declined', 'approuved/declined/title'],
    ['none', 'abort/success/title'],
  ] as const)('that is %s leaves no row, nothing on the device and nothing blocked', async (card, notice) => {
    const till = await openTill(card);
    till.dispatch(ring);
    await till.pay(6890);
    till.dispatch(AbortCreatePayment());
    await pass();
    expect([till.rows(), kept(), till.notices()]).toEqual([[], [], [notice]]);
    expect([...world.intents.values()].map(({ status }) => status)).toEqual(['canceled']);
  });

  it.each<[string, Partial<Vevent>]>([
    ['visitIsCashed', { receipt: { periodId: 'p', id: 'r' } }],
    ['visitIsReplaced', { deletedAt: 5 }],
  ])('is not asked for once a colleague has changed the visit: %s', async (problem, change) => {
    const till = await openTill('good');
    const visit = { service: 's', start: '2026-03-10 10:00', duration: 30, sequence: 'v', calendars: 'lea' };
    for (const [veventId, vevent] of Object.entries({ v: { ...visit, ...change }, pasted: visit })) {
      till.dispatch(veventAddedOrUpdated({ veventId, calendarId: 'lea', vevent }));
    }
    const visits = [ownVisit({ appointment: { v: ['lea'] } })];
    till.dispatch(sale.newReceiptWasAddedToStack({ lines: [{ serviceId: 's', price: 6890 }], visits }));
    await till.pay(6890);
    expect(till.getState().globalUI.currentPrompt?.localizedText).toBe(`pos/validation/${problem}`);
    expect([world.intents.size, till.rows()]).toEqual([0, []]);
  });

  it.each([
    ['the reader’s answer', 'unanswered', []],
    ['the answer to the capture', 'good', ['capturePaymentIntent']],
  ] as const)('has paid once when %s is lost, and until that is known no sale is made', async (_, card, lost) => {
    const till = await openTill(card);
    till.dispatch(ring);
    for (const type of [...lost, 'retrievePaymentIntent']) world.lost.add(type);
    await till.pay(6890);
    expect([till.rows(), till.isChecking()]).toEqual([[[TERMINAL, 6890, 0]], true]);
    world.lost.clear();
    await pass(20_000);
    expect([till.rows(), till.isChecking()]).toEqual([[[TERMINAL, 6890, 0]], false]);
    expect([...world.intents.values()].map(({ captures }) => captures)).toEqual([1]);
  });

  it('that has no answer is asked once more for its refund, which is done once', async () => {
    const till = await openTill('good');
    till.dispatch(ring);
    await till.pay(6890);
    world.lost.add('refund');
    till.dispatch(RefundPaymentsTPE({ paymentIntentId: 'pi0' }));
    await pass();
    expect([till.rows(), till.isChecking()]).toEqual([[[TERMINAL, 6890, 0]], true]);
    world.lost.clear();
    await pass(20_000);
    expect([till.rows(), till.notices().at(-1)]).toEqual([[], 'refund/success/title']);
    expect([...world.intents.values()].map(({ refunded }) => refunded)).toEqual([6890]);
  });

  it('that never paid is told of only while its sale is at hand', async () => {
    const till = await openTill('good');
    till.dispatch(ring);
    world.lost.add('capturePaymentIntent').add('retrievePaymentIntent');
    await till.pay(6890);
    till.dispatch(sale.receiptWasRemovedFromStack({}));
    Object.assign(world.intents.get('pi0') ?? {}, { status: 'canceled' });
    world.lost.clear();
    await pass(20_000);
    expect(till.notices()).toEqual([]);
  });

  it('that may be on its way back pays no sale that is begun anew meanwhile', async () => {
    const till = await openTill('good');
    till.dispatch(ring);
    await till.pay(6890);
    const refund = vi.spyOn(platform, 'refund').mockImplementation(() => {
      throw new Error('The request ended before its work was done.');
    });
    till.dispatch(RefundPaymentsTPE({ paymentIntentId: 'pi0' }));
    await pass();
    till.dispatch(sale.receiptWasRemovedFromStack({}));
    till.dispatch(ring);
    const paymentMethod = { method: TERMINAL, amount: 0, paymentIntentId: 'pi0' };
    till.dispatch(sale.paymentMethodWasAddedToReceipt({ paymentMethod }));
    till.dispatch(SettlePayment({ paymentIntentId: 'pi0' }));
    await pass();
    expect(till.isChecking()).toBe(true);
    refund.mockRestore();
    await pass(20_000);
    expect([till.rows(), world.intents.get('pi0')?.refunded]).toEqual([[], 6890]);
  });

  it('gets its money back by its own row, wherever that stands by then', async () => {
    const till = await openTill('good');
    till.dispatch(ring);
    till.dispatch(sale.paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'cash', amount: 1000 } }));
    await till.pay(2000);
    await till.pay(3890);
    till.dispatch(RefundPaymentsTPE({ paymentIntentId: 'pi0' }));
    till.dispatch(sale.paymentMethodWasRemovedFromReceipt({ paymentMethodIndex: 0 }));
    await pass();
    expect([till.rows(), kept()]).toEqual([[[TERMINAL, 3890, 0]], [3890]]);
  });
});

const RECEIPT = 'pos_periods/salon/p/receipts/r';

/** Another tablet has cashed the visit, with these cards or in another way. */
function cashElsewhere(paymentIntentIds?: readonly string[]) {
  world.stored.set('calendar_vevents/lea/visit/r', { periodId: 'p', id: 'r' });
  if (paymentIntentIds) world.stored.set(`${RECEIPT}/paymentIntentIds`, paymentIntentIds);
}

describe('a visit that another tablet has cashed meanwhile', () => {
  const ringVisit = sale.newReceiptWasAddedToStack({
    lines: [{ serviceId: 's', price: 6890 }],
    visits: [ownVisit({ appointment: { visit: ['lea'] } })],
  });

  it.each([
    ['was only blocked is freed', 'unanswered', undefined, ['canceled', undefined]],
    ['was taken is offered again', 'good', undefined, ['succeeded', 6890]],
    ['stands on its receipt is settled', 'good', ['pi0'], ['succeeded', undefined]],
  ] as const)('what a card %s', async (_, card, onReceipt, [status, offered]) => {
    const before = await openTill(card);
    before.dispatch(ringVisit);
    for (const type of ['retrievePaymentIntent']) world.lost.add(type);
    await before.pay(6890);
    before.close();
    world.lost.clear();
    cashElsewhere(onReceipt);
    const till = await openTill('good');
    expect([world.intents.get('pi0')?.status, till.prompt()?.['totalPrice']]).toEqual([status, offered]);
  });

  it.each([
    ['before this tablet hears of it', false],
    ['in the moment in which this tablet hears of it', true],
  ])('leaves the till with the cards of its receipt, and gives nothing back %s', async (_, isHeard) => {
    const till = await openTill('good');
    // It also waits at the till that somebody has left for the agenda.
    for (const action of [ringVisit, sale.userLeftTill(), ringVisit]) till.dispatch(action);
    await till.pay(6890);
    cashElsewhere(['pi0']);
    till.dispatch(RefundPaymentsTPE({ paymentIntentId: 'pi0' }));
    const vevent = { id: 'visit', receipt: { periodId: 'p', id: 'r' } } as Vevent;
    if (isHeard) {
      till.dispatch(veventAddedOrUpdated({ veventId: 'visit', calendarId: 'lea', vevent }));
    }
    await pass();
    expect([till.getState().pos.receiptsStack, kept()]).toEqual([{ stack: [] }, []]);
    expect(till.notices()).toContain('pos/validation/soldElsewhere');
    expect(world.intents.get('pi0')?.refunded).toBe(0);
  });

  it('gives nothing back behind its receipt, also when a refund was asked for before', async () => {
    const till = await openTill('good');
    till.dispatch(ringVisit);
    await till.pay(6890);
    const timeout = new Promise((_, reject) => setTimeout(reject, 15_000, new Error('No answer came in time.')));
    const refund = vi.spyOn(platform, 'refund').mockReturnValueOnce(timeout);
    till.dispatch(RefundPaymentsTPE({ paymentIntentId: 'pi0' }));
    await pass();
    cashElsewhere(['pi0']);
    till.dispatch(sale.receiptWasRemovedFromStack({}));
    await pass(20_000);
    expect([refund.mock.calls.length, world.intents.get('pi0')?.refunded]).toEqual([1, 0]);
  });

  it('gives nothing back while the other tablet is making the receipt, and all once that is there', async () => {
    const till = await openTill('good');
    till.dispatch(ringVisit);
    await till.pay(6890);
    world.isSelling = true;
    till.dispatch(RefundPaymentsTPE({ paymentIntentId: 'pi0' }));
    await pass();
    expect([till.rows(), till.notices().at(-1)]).toEqual([[[TERMINAL, 6890, 0]], 'pos/validation/visitIsInHand']);
    expect(world.intents.get('pi0')?.refunded).toBe(0);
    cashElsewhere();
    till.dispatch(RefundPaymentsTPE({ paymentIntentId: 'pi0' }));
    await pass();
    world.isSelling = false;
    expect([till.rows(), world.intents.get('pi0')?.refunded]).toEqual([[], 6890]);
  });

  it.each([
    ['all', 6890, []],
    ['a part', 2000, [[TERMINAL, 4890, 0]]],
  ])('is paid by what is left when another tablet has given back %s', async (_, refunded, left) => {
    const till = await openTill('good');
    till.dispatch(ringVisit);
    await till.pay(6890);
    const tell = (tpeChargeIds?: string) => {
      const vevent = { start: '2026-03-10 10:00', sequence: 'visit', calendars: 'lea', tpeChargeIds };
      till.dispatch(veventAddedOrUpdated({ veventId: 'visit', calendarId: 'lea', vevent }));
    };
    tell('pi0');
    expect(till.isChecking()).toBe(false);
    Object.assign(world.intents.get('pi0') ?? {}, { refunded });
    world.lost.add('retrievePaymentIntent');
    tell();
    await pass();
    expect([till.rows(), till.isChecking()]).toEqual([[[TERMINAL, 6890, 0]], true]);
    world.lost.clear();
    await pass(20_000);
    expect([till.rows(), till.isChecking()]).toEqual([left, false]);
    expect(till.notices().includes('refund/alreadyRefund')).toBe(left.length === 0);
  });

  it('closes the form as soon as this tablet hears of it', async () => {
    const till = await openTill('good');
    till.dispatch(ringVisit);
    await till.pay(6890);
    cashElsewhere(['pi0']);
    const vevent = { id: 'visit', receipt: { periodId: 'p', id: 'r' } } as Vevent;
    till.dispatch(veventAddedOrUpdated({ veventId: 'visit', calendarId: 'lea', vevent }));
    await pass();
    expect(currentReceipt(till.getState())).toBeUndefined();
  });
});

describe('a page that has closed', () => {
  it.each([
    ['after the card was read', ['capturePaymentIntent', 'retrievePaymentIntent']],
    ['after it was paid', []],
  ])('%s offers the sale again, with its lines and its payment', async (_, lost) => {
    const before = await openTill('good');
    before.dispatch(ring);
    for (const type of lost) world.lost.add(type);
    await before.pay(6890);
    before.close();
    world.lost.clear();

    const till = await openTill('good');
    expect(till.prompt()).toMatchObject({ totalPrice: 6890 });
    till.dispatch(sale.openPendingReceiptTPE({ saleId: String(till.prompt()?.['saleId']) }));
    await pass();
    expect([till.rows(), till.isChecking()]).toEqual([[[TERMINAL, 6890, 0]], false]);
    expect(currentReceipt(till.getState())?.lines).toMatchObject([{ serviceId: 's', price: 6890 }]);
    expect([...world.intents.values()].map(({ captures }) => captures)).toEqual([1]);
  });

  it('tells once of a visit that was rung up twice, when its card gets its money back', async () => {
    const before = await openTill('good');
    before.dispatch(ring);
    await before.pay(6890);
    before.close();
    const [[key = '', text = ''] = []] = world.device;
    world.device.set(`${key}again`, text);
    const till = await openTill('good');
    till.dispatch(sale.openPendingReceiptTPE({ saleId: String(till.prompt()?.['saleId']) }));
    await pass();
    till.dispatch(RefundPaymentsTPE({ paymentIntentId: 'pi0' }));
    await pass();
    till.dispatch(sale.receiptWasRemovedFromStack({}));
    await pass();
    expect([world.intents.get('pi0')?.refunded, kept(), till.getState().globalUI.promptQueue.length]).toEqual([
      6890,
      [],
      1,
    ]);
  });

  it('before a card was read has nothing to offer, and no card can pay it any more', async () => {
    const before = await openTill('none');
    before.dispatch(ring);
    await before.pay(6890);
    before.close();
    const till = await openTill('good');
    expect([till.prompt(), kept()]).toEqual([undefined, []]);
    expect([...world.intents.values()].map(({ status }) => status)).toEqual(['canceled']);
  });

  it('while its receipt was stored makes no second one', async () => {
    const before = await openTill('good');
    before.dispatch(ring);
    await before.pay(6890);
    before.close();
    const [[key = '', text = ''] = []] = world.device;
    world.device.set(key, JSON.stringify({ ...JSON.parse(text), storedAs: { periodId: 'p', receiptId: 'r' } }));
    world.stored.set('pos_periods/salon/p/receipts/r/number', 1);
    const till = await openTill('good');
    expect([till.prompt(), kept()]).toEqual([undefined, []]);
  });
});
