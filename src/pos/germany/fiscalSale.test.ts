/*
 * Runs German sales and cancellations through the sagas of the register on a fake clock, and
 * checks what the fiscal service is told, what is written and which prompt appears. The mocks
 * share a few objects: a test sets the answers in `service` and `server`, and reads the results
 * from `written` and `service.calls`. A register is opened first, then actions are dispatched, and
 * the clock must be moved on before anything is checked.
 */
import { afterEach, beforeEach, describe, expect, it, test, vi } from 'vitest';
import { businessHasLoaded } from '../../core/business/actions';
import {
  currentBusinessChanged,
  currentPromptHasChanged,
  onlineStatusChanged,
  presenceStatusChanged,
} from '../../core/globalUI/state';
import { loadLanguage } from '../../i18n/translation';
import { startStore } from '../../shell/store.fake';
import { currentPOSPeriodHasChanged } from '../periods/actions';
import type { PosPeriod } from '../periods/records';
import type { ReceiptPayment, StoredReceipt } from '../receipt';
import {
  newReceiptWasAddedToStack,
  paymentMethodWasAddedToReceipt,
  userCancelledReceipt,
  userValidatedReceipt,
} from '../sale/actions';
import { ownVisit } from '../sale/visits';
import { receiptCancellationSideEffects, saleSideEffects } from '../sideEffects';
import { WarningReceipt } from './WarningReceipt';

interface Call {
  readonly name: string;
  readonly request: { readonly dateTime: number; readonly payA: readonly object[]; readonly total: number };
}

/**
 * Vitest moves the mocks above the imports, so the objects they use must be hoisted too.
 */
const { written, service, server } = vi.hoisted(() => ({
  written: [] as Readonly<Record<string, unknown>>[],
  service: { calls: [] as Call[], answer: async (): Promise<unknown> => ({}) },
  server: { visit: async (): Promise<object | null> => null, inOtherHands: '' },
}));

vi.mock('../../data/functions', () => ({
  callLambda: async (name: string, request: Call['request']) => {
    // Answered apart and not recorded, so that `service.calls` holds the fiscal requests alone.
    if (name === 'takeInHand') return { inOtherHands: server.inOtherHands };
    service.calls.push({ name, request });
    return service.answer();
  },
}));
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  // Keeps the whole map of paths and values of one write; `stored` later picks the receipts out of
  // it.
  persist: async (_: string, values: Readonly<Record<string, unknown>>) => void written.push(values),
  pushIds: async (_: string, count: number) => Array.from({ length: count }, (__, index) => `id${index}`),
  pushId: async () => 'id',
  fetch: async () => null,
  fetchVevent: () => server.visit(),
  updateMap: async () => {},
  waiting: async () => ({}),
}));
vi.mock('../../data/accounts', () => ({ getUserToken: async () => 'token' }));
vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../../data/thisWindow', () => ({ windowName: async () => 'tablet-0' }));
vi.mock('../../core/localSettings', async (original) => ({
  ...(await original<object>()),
  getOrigin: async () => 'installation',
}));
vi.mock('../../core/deviceInformation', async (original) => ({
  ...(await original<object>()),
  getDeviceId: async () => 'tablet',
}));
vi.mock('../../platform/BVSign', () => ({ BVSign: { sign: async () => 'signature' } }));
vi.mock('../../customers/saved', () => ({ customerWasSaved: function* () {} }));

/**
 * Without a zone this is read as local time, so the hour is 18:00 wherever the tests run.
 */
const NOW = new Date('2026-03-10T18:00').getTime();
/**
 * Opened one hour before the sale, as 3,600,000 ms are an hour.
 */
const open: PosPeriod = { createdAt: NOW - 3_600_000, sequences: ['true', 'tablet-0'] };

const TAG = { Label: 'TSE', Name: 'Nr.', Value: '7' };
/**
 * Without a code this is an acceptance, since the sale is refused only when an error code is
 * there.
 */
const answer = (ErrorCode?: string) => ({
  TraC: { Result: { ErrorCode }, ESR: { TN: '7' }, Fis: { TID: 'T7', Code: 'c', Tag: { 0: TAG }, QR: 'qr' } },
});
/**
 * What must be stored of `answer()`: the values of `Tag` become a list, and `TN` becomes the
 * transaction number.
 */
const de = { transactionId: 'T7', transactionNumber: '7', code: 'c', toDisplayOnReceipt: [TAG], QR: 'qr' };

/**
 * Does nothing until a register is opened, so that the clean-up can call it in any case.
 */
let stop = () => {};

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Emptied in place, because the mocks hold on to this very array.
  written.length = 0;
  service.calls.length = 0;
  service.answer = async () => answer();
});
afterEach(() => {
  // The store is stopped while the clock is still fake, so its sagas don't go on with real timers.
  stop();
  vi.useRealTimers();
});

/**
 * The async form also lets promises settle between timers, which the chain of mocked calls needs.
 */
const pass = () => vi.advanceTimersByTimeAsync(20);

/**
 * The German country code is what makes the sagas ask the fiscal service; with `connected` false
 * the sale should end before that.
 */
function openRegister(period = open, connected = true) {
  const store = startStore(saleSideEffects, receiptCancellationSideEffects);
  stop = store.stop;
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessHasLoaded({ id: 'salon', isCurrent: true, business: { countryCode: 'DE', taxId: 'DE1' } }));
  store.dispatch(onlineStatusChanged(connected));
  store.dispatch(presenceStatusChanged({ connected }));
  store.dispatch(currentPOSPeriodHasChanged({ periodId: 'today', period }));
  return store;
}

/**
 * By default 6000 is given for a sale of 5500, so the tests also see that the change of 500 is not
 * reported as paid.
 */
async function sell(payments: readonly ReceiptPayment[] = [{ method: 'cash', amount: 6000 }], connected?: boolean) {
  const store = openRegister(open, connected);
  store.dispatch(newReceiptWasAddedToStack({ lines: [{ price: 5500 }] }));
  for (const paymentMethod of payments) store.dispatch(paymentMethodWasAddedToReceipt({ paymentMethod }));
  store.dispatch(userValidatedReceipt({}));
  await pass();
  return store;
}

/**
 * A write can hold other paths as well; only those under `pos_periods/` are receipts.
 */
const stored = (): [string, StoredReceipt][] =>
  written.flatMap((values) =>
    Object.entries(values).flatMap(([path, value]) =>
      path.startsWith('pos_periods/') ? [[path, value as StoredReceipt] satisfies [string, StoredReceipt]] : [],
    ),
  );

describe('a German sale', () => {
  it('is stored as the fiscal service was told, with its answer', async () => {
    await sell();
    const [call] = service.calls;
    expect(call).toMatchObject({
      name: 'signReceiptWithEFSTA',
      request: { taxId: 'DE1', total: 5500, payA: [{ description: 'cash', amount: 5500 }] },
    });
    // The stored time must equal the time that was sent, as the receipt is to be kept just as it
    // was reported.
    expect(stored().map(([, receipt]) => receipt)).toMatchObject([
      { requestedAt: call?.request.dateTime, number: 1, signature: 'signature', receiptAdditionnalData: { de } },
    ]);
  });

  it('stays in the period that was open, though another tablet closes it before the answer', async () => {
    let reply = (_: unknown): void => undefined;
    // The answer is held back until `reply` is called, which leaves time to change the period
    // while the sale waits.
    service.answer = () =>
      new Promise((resolve) => {
        reply = resolve;
      });
    const store = await sell();
    const closed = { ...open, closedAt: NOW };
    store.dispatch(currentPOSPeriodHasChanged({ periodId: 'today', period: closed }));
    store.dispatch(currentPOSPeriodHasChanged({ periodId: 'next', period: { ...open, createdAt: NOW + 1 } }));
    reply(answer());
    await pass();
    // The third part of the path is the id of the period: still "today", though "next" is open by
    // now.
    expect(stored().map(([path]) => path.split('/')[2])).toEqual(['today']);
    expect(store.getState().globalUI.currentDropdown).toBeNull();
  });

  it('tells what is due later as one open amount', async () => {
    // 40 days ahead, so this part can't count as paid with the sale, while the one due at `NOW`
    // does.
    const later = NOW + 40 * 86_400_000;
    await sell([
      { method: 'cash', amount: 2000, dueDate: NOW },
      { method: 'cash', amount: 3500, dueDate: later },
    ]);
    // The open amount comes first: 3500 due later, then the 2000 paid by cash.
    expect(service.calls[0]?.request.payA).toMatchObject([
      { description: 'open', amount: 3500 },
      { description: 'cash', amount: 2000 },
    ]);
    expect(stored()[0]?.[1].receiptAdditionnalData).toMatchObject({
      totalUnpaid: 3500,
      deferredPayment: { paymentMethod: { method: 'cash', amount: 2000 } },
    });
  });

  // The rejection is a plain string and no refusal by the service, so its code becomes
  // `UNKNOWN_ERROR`; without a connection the warning has its own code.
  test.each([
    ['a refusal', '#REFUSED', true, async () => answer('#REFUSED')],
    ['a failure', 'UNKNOWN_ERROR', true, async () => Promise.reject('Internal error')],
    ['no connection', 'NO_INTERNET_ERROR', false, async () => answer()],
  ])('is not made after %s, and people see why', async (_, errorCode, connected, reply) => {
    service.answer = reply;
    const store = await sell(undefined, connected);
    expect(written).toEqual([]);
    expect(store.getState().globalUI.currentPrompt).toMatchObject({
      component: WarningReceipt,
      componentProps: { errorCode },
    });
    expect(store.types()).toContain('RECEIPT_VALIDATION_WAS_ABORTED');
    store.dispatch(currentPromptHasChanged(null));
    // Once the prompt is closed, the receipt still has its line, so the sale can be tried again.
    expect(store.getState().pos.receiptsStack.currentReceipt?.lines).toHaveLength(1);
  });

  // The third value is the key of the expected message; undefined means that the sale goes
  // through. One visit never answers and one fails, and neither may hold up the sale.
  test.each([
    ['not made when another tablet has cashed the visit', async () => ({ receipt: { id: 'other' } }), 'visitIsCashed'],
    ['not made while another tablet cashes the visit', async () => ({}), 'visitIsInHand'],
    ['made though nobody tells of the visit', () => new Promise<null>(() => {}), undefined],
    ['made though the visit cannot be read', () => Promise.reject(new Error('late')), undefined],
  ])('is %s', async (_, visit, problem) => {
    server.visit = visit;
    // Set in each case, because `beforeEach` doesn't reset `server`.
    server.inOtherHands = problem === 'visitIsInHand' ? 'visit' : '';
    const store = openRegister();
    store.dispatch(
      newReceiptWasAddedToStack({
        lines: [{ price: 5500 }],
        visits: [ownVisit({ appointment: { visit: ['chair'] } })],
      }),
    );
    store.dispatch(userValidatedReceipt({}));
    // Longer than `pass`, so that the wait for the visit that never answers can run out.
    await vi.advanceTimersByTimeAsync(5000);
    const count = problem ? 0 : 1;
    // A blocked sale must neither be reported nor stored, and one that is made does both exactly
    // once.
    expect([service.calls.length, stored().length]).toEqual([count, count]);
    const text = problem && `pos/validation/${problem}`;
    expect(store.getState().globalUI.currentPrompt?.localizedText).toBe(text);
  });

  it('is made when only the security device of the service fails', async () => {
    // This is the one error code that is let through, and the fiscal data is stored as after an
    // acceptance.
    service.answer = async () => answer('#TSE_ERROR');
    await sell();
    expect(stored()[0]?.[1].receiptAdditionnalData).toEqual({ de });
  });
});

describe('a German cancellation', () => {
  // Its transaction number "3" differs from the "7" of the answer, which shows which of them ends
  // up where.
  const sale: StoredReceipt = {
    ...{ sequence: 1, number: 1, requestedAt: NOW, createdAt: NOW, gdhTimestamp: '20260310180000' },
    lines: [{ title: 'Schnitt', price: 5500, vatRate: 0.19 }],
    paymentMethods: [{ method: 'cash', amount: 5500 }],
    receiptAdditionnalData: { de: { transactionNumber: '3' } },
  };

  async function cancel() {
    await loadLanguage('fr');
    // The sale must lie in the open period under the id that the request names.
    const store = openRegister({ ...open, receipts: { sold: sale } });
    const paymentMethods = [{ method: 'cash', amount: 5500 }];
    store.dispatch(userCancelledReceipt({ periodId: 'today', receiptId: 'sold', paymentMethods }));
    await pass();
    return store;
  }

  it('names the transaction that it cancels, and keeps its own', async () => {
    await cancel();
    // The request names the old transaction 3 and turns 5500 into -5500, in the total and in the
    // payment.
    expect(service.calls).toMatchObject([
      {
        name: 'cancelReceiptWithEFSTA',
        request: { transactionNumber: '3', total: -5500, payA: [{ description: 'cash', amount: -5500 }] },
      },
    ]);
    // Number 2 follows the sale's 1, and `de` holds the new transaction 7.
    expect(stored()[0]?.[1]).toMatchObject({ status: 'cancellation', number: 2, receiptAdditionnalData: { de } });
  });

  it('is not made when the fiscal service refuses it', async () => {
    service.answer = async () => answer('#REFUSED');
    const store = await cancel();
    // The refusal comes before the write, so the sale stays as it was.
    expect(written).toEqual([]);
    expect(store.getState().globalUI.currentPrompt).toMatchObject({ componentProps: { errorCode: '#REFUSED' } });
  });
});
