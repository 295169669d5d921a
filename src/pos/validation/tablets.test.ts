import { getApps } from 'firebase/app';
import { inMemoryPersistence } from 'firebase/auth';
import { getDatabase, goOffline, goOnline } from 'firebase/database';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { calendarsIn } from '../../../server/database/calendars';
import { startTestServer, type TestServer } from '../../../server/server.fake';
import { businessProducts } from '../../catalogue/products/state';
import { productStock } from '../../catalogue/products/stock';
import type { State } from '../../core/store/state';
import type { FirebaseClient } from '../../platform/firebase/client';
import { type Settings, withHost } from '../../platform/settings';
import { storageOn } from '../../platform/storage.fake';
import type { PosPeriod } from '../periods/records';
import type { ReceiptPayment, StoredReceipt } from '../receipt';
import { ownVisit } from '../sale/visits';
import { chainFaults } from '../signature';

/** Tablets of one salon with a real server between them, and pages that are closed at any moment. */

// Whole pages with their server need their time where many tests run at once.
let server: TestServer;
let settings: Settings;
let pages = 0;
const open: { close: () => Promise<void> }[] = [];

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  server = await startTestServer();
  const page = new URL(server.address);
  settings = withHost(await (await fetch(new URL('settings.json', page))).json(), page);
});
afterEach(async () => {
  await Promise.all(open.splice(0).map((page) => page.close()));
});
afterAll(() => server.close());

/** What outlasts a page. */
type Device = Map<string, string>;

const productsOf = ({ pos }: State): string[] =>
  Object.values(pos.products).flatMap(({ children }) => Object.keys(children ?? {}));

const never = new Promise<never>(() => {});

/** The page is closed before the step after the given number of steps of its platform; nothing that comes later happens. */
async function openPage(device: Device) {
  pages += 1;
  const name = `page ${pages}`;
  let stepsLeft = Number.POSITIVE_INFINITY;
  const isClosed = () => stepsLeft <= 0;
  const step = async <Result>(work: () => Result): Promise<Result> => {
    stepsLeft -= 1;
    return isClosed() ? never : work();
  };

  vi.resetModules();
  const inSteps = Object.entries(storageOn(device)).map(([name, work]) => [
    name,
    (...given: unknown[]) => step(() => Reflect.apply(work, undefined, given)),
  ]);
  vi.doMock('../../platform/storage', () => ({ storage: Object.fromEntries(inSteps) }));
  vi.doMock('../../platform/windowPlace', () => ({ takePlace: async () => 0 }));
  vi.doMock('../../platform/scanner', () => ({ onScan: () => () => undefined }));
  // A tablet without card readers.
  vi.doMock('../../platform/knownReaders', () => ({ loadCardReaders: async () => undefined }));
  vi.doMock('../../platform/settings', () => ({ readSettings: async () => settings }));
  vi.doMock('../../platform/BVEnv', () => ({
    BVEnv: {
      getEnv: (callback: (environment: string, env: object) => void) => callback('LAB', settings.env),
    },
  }));

  const { BVFirebaseManager } = await import('../../platform/firebase/BVFirebaseManager');
  const { FirebaseClient: Client } = await import('../../platform/firebase/client');
  const { serve } = await import('../../platform/firebase/serve');
  let client: FirebaseClient | undefined;
  BVFirebaseManager.startWith(async (receive) => {
    const carryOut = serve(
      async (tell) => {
        client = new Client(settings, inMemoryPersistence, tell, name);
        return client;
      },
      (message) => !isClosed() && receive(message),
    );
    return (message) => step(() => carryOut(message));
  });

  const { startStore } = await import('../../shell/store.fake');
  const { posModuleSideEffects } = await import('../../shell/businessTasks');
  const { openBusiness } = await import('../../shell/openBusiness');
  const { FirebaseEmitter } = await import('../../data/events');
  const data = {
    ...(await import('../../data/accounts')),
    ...(await import('../../data/monitors')),
    ...(await import('../../data/database')),
  };
  const actions = await import('../sale/actions');
  const { userRequestedPosPeriodOperation, userRequestedPosPeriodOperations } = await import('../periods/actions');
  const store = startStore(posModuleSideEffects);
  FirebaseEmitter.addListener('FIREBASE_EVENT', (event) => !isClosed() && store.dispatch(event));
  await data.monitorAuth();
  await data.monitorPresence();
  await data.authWithEmailAndPassword(server.demo.email, server.demo.password);
  const uid = await vi.waitFor(() => {
    const found = store.passed.find(({ type, payload }) => type === 'AUTH_STATUS_CHANGED' && Object(payload).uid);
    if (!found) throw new Error('Nobody is signed in.');
    return String(Object(found.payload).uid);
  });
  const [salon = ''] = Object.keys((await data.fetch(`pros_acls/${uid}`)).businesses);
  await store.run(() => openBusiness(salon)).toPromise();

  const databases = () => {
    const { url, default: main, vevents, timeclock } = settings.databases;
    const app = getApps().find((each) => each.name === name);
    const names = [...new Set([main, ...vevents, timeclock])];
    return app ? names.map((each) => getDatabase(app, url.replace('{name}', each))) : [];
  };
  const times = (type: string) => store.types().filter((each) => each === type).length;
  await vi.waitFor(() => expect(productsOf(store.getState())).not.toEqual([]), 5000);
  const page = {
    salon,
    /** One that the salon sells. */
    product: productsOf(store.getState())[0] ?? '',
    fetch: data.fetch,
    state: store.getState,
    actions,
    dispatch: store.dispatch,
    times,
    async openDay() {
      store.dispatch(userRequestedPosPeriodOperation({ type: 'opening', amount: 0 }));
      await vi.waitFor(() => expect(store.getState().pos.receiptsSequence.sequence).not.toBeNull(), 5000);
    },
    /** Closes the day and goes on in a new one. */
    async openNextDay(periodId = store.getState().pos.currentPeriod.period?.id) {
      const operations = [
        { type: 'validation', amount: 0, periodId },
        { type: 'opening', amount: 0 },
      ] as const;
      store.dispatch(userRequestedPosPeriodOperations({ operations }));
      await vi.waitFor(() => {
        const { currentPeriod, receiptsSequence } = store.getState().pos;
        expect(currentPeriod.period?.id).not.toBe(periodId);
        expect(receiptsSequence).toMatchObject({ periodId: currentPeriod.period?.id, sequence: expect.any(Number) });
      }, 5000);
    },
    async sell(
      sale: Partial<Parameters<typeof actions.newReceiptWasAddedToStack>[0]> = {},
      payments: readonly ReceiptPayment[] = [],
    ) {
      const before = times('RECEIPT_WAS_VALIDATED');
      store.dispatch(actions.newReceiptWasAddedToStack({ lines: [{ title: 'Brushing', price: 2900 }], ...sale }));
      for (const paymentMethod of payments) store.dispatch(actions.paymentMethodWasAddedToReceipt({ paymentMethod }));
      store.dispatch(actions.userValidatedReceipt({}));
      await vi.waitFor(() => expect(times('RECEIPT_WAS_VALIDATED')).toBe(before + 1), 5000);
    },
    cut: () => databases().forEach((database) => void goOffline(database)),
    reconnect: () => databases().forEach((database) => void goOnline(database)),
    closeAfter(steps: number) {
      stepsLeft = steps + 1;
    },
    async close() {
      stepsLeft = 0;
      store.stop();
      const running = client;
      client = undefined;
      await running?.close();
    },
  };
  open.push(page);
  return page;
}

type Page = Awaited<ReturnType<typeof openPage>>;

async function currentPeriod({ fetch: read, salon, state }: Page) {
  const period: PosPeriod = (await read(`pos_periods/${salon}/${state().pos.currentPeriod.period?.id}`)) ?? {};
  const receipts = Object.values(period.receipts ?? {});
  const events: { payload?: { publicKey?: string } }[] = Object.values(
    (await read(`business_pos_technical_events/${salon}`)) ?? {},
  );
  const keys = events.flatMap(({ payload }) => payload?.publicKey ?? []);
  return {
    receipts,
    places: receipts.map(({ sequence, number }) => [sequence, number]),
    faults: chainFaults(period, keys),
  };
}

const soon = (check: () => unknown) => vi.waitFor(check, { interval: 100 });

const stockOf = ({ state, product }: Page): number => productStock(businessProducts(state()).get(product));

async function cutOff(page: Page) {
  page.cut();
  await soon(() => expect(page.state().globalUI.connected).toBe(false));
}

test('sales without a connection outlive the page, arrive once, and the next one follows them', async () => {
  const tablet: Device = new Map();
  const page = await openPage(tablet);
  await page.openDay();
  await page.sell();
  const stock = stockOf(page);
  const plans = (of: Page) => of.state().pos.deferredPayments.size;
  const plansBefore = plans(page);
  await cutOff(page);
  await page.sell({ lines: [{ productId: page.product, title: 'Huile', price: 1690, quantity: 2 }] });
  await page.sell();
  await page.sell({}, [
    { method: 'cash', amount: 1000, dueDate: Date.now() },
    { method: 'cash', amount: 1900, dueDate: Date.now() + 40 * 86_400_000 },
  ]);
  await page.close();

  const next = await openPage(tablet);
  await soon(async () => expect((await currentPeriod(next)).receipts).toHaveLength(4));
  await next.sell();
  const { places, faults } = await currentPeriod(next);
  expect(places).toEqual([1, 2, 3, 4, 5].map((number) => [1, number]));
  expect(faults).toEqual([]);
  await soon(() => expect([stockOf(next), plans(next)]).toEqual([stock - 2, plansBefore + 1]));
});

test('two tablets sell side by side, one of them cut off, and no number is given twice or left out', async () => {
  const [one, other] = [await openPage(new Map()), await openPage(new Map())];
  await soon(() => expect(other.state().pos.receiptsSequence.sequence).not.toBeNull());
  const before = (await currentPeriod(one)).receipts.length;
  await cutOff(other);
  const SALES = 20;
  const sellMany = async (page: Page) => {
    for (let sale = 0; sale < SALES; sale += 1) await page.sell();
  };
  await Promise.all([sellMany(one), sellMany(other)]);
  other.reconnect();
  await soon(async () => expect((await currentPeriod(one)).receipts).toHaveLength(before + 2 * SALES));
  const { places, faults } = await currentPeriod(one);
  expect(new Set(places.map(String)).size).toBe(before + 2 * SALES);
  expect(faults).toEqual([]);
});

test('two tablets that close the day and open the next one at the same moment share the new one', async () => {
  const [one, other] = [await openPage(new Map()), await openPage(new Map())];
  await one.openDay();
  const stored = async (): Promise<readonly PosPeriod[]> =>
    Object.values((await one.fetch(`pos_periods/${one.salon}`)) ?? {});
  const before = (await stored()).length;
  const MORNINGS = 20;
  const idOf = ({ state }: Page) => state().pos.currentPeriod.period?.id;
  for (let morning = 0; morning < MORNINGS; morning += 1) {
    await soon(() => expect(idOf(one)).toBe(idOf(other)));
    const yesterday = idOf(one);
    const later = async () => {
      await new Promise((resolve) => setTimeout(resolve, morning * 2));
      await other.openNextDay(yesterday);
    };
    await Promise.all([one.openNextDay(yesterday), later()]);
  }
  await Promise.all([one.sell(), other.sell()]);
  await soon(async () => expect((await currentPeriod(one)).receipts).toHaveLength(2));
  const all = await stored();
  expect([all.length, all.filter(({ closedAt }) => !closedAt).length]).toEqual([before + MORNINGS, 1]);
});

test('a voucher that two tablets spend together shows that too much was spent', async () => {
  const [one, other] = [await openPage(new Map()), await openPage(new Map())];
  const voucher = { giftVoucherId: Object.keys(one.state().pos.giftVouchers.toObject())[0], title: 'Bon', price: 5000 };
  const known = new Set(one.state().pos.emittedGiftVouchers.keys());
  await one.sell({ lines: [voucher] });
  const soldOn = (page: Page) => [...page.state().pos.emittedGiftVouchers.keys()].find((key) => !known.has(key)) ?? '';
  await soon(() => expect(soldOn(other)).not.toBe(''));
  const giftVoucherId = soldOn(other);
  await cutOff(other);
  const pay = (page: Page) => page.sell({}, [{ method: 'giftVoucher', amount: 2900, giftVoucherId }]);
  await Promise.all([pay(one), pay(other)]);
  other.reconnect();
  const left = (page: Page) => page.state().pos.emittedGiftVouchers.get(giftVoucherId)?.amount;
  await soon(() => expect([left(one), left(other)]).toEqual([-800, -800]));
});

test('a page that closes while a sale is stored leaves all of it, or nothing', async () => {
  const tablet: Device = new Map();
  const MOMENTS = 30;
  let page = await openPage(tablet);
  const giftVoucherId = Object.keys(page.state().pos.giftVouchers.toObject())[0];
  for (let moment = 0; moment < MOMENTS; moment += 1) {
    const { actions, dispatch, product } = page;
    dispatch(
      actions.newReceiptWasAddedToStack({
        lines: [
          { productId: product, title: 'Huile', price: 1690 },
          { giftVoucherId, title: 'Bon', price: 5000 },
        ],
        customer: { name: `Client ${moment}` },
      }),
    );
    page.closeAfter(moment);
    dispatch(actions.userValidatedReceipt({}));
    await new Promise((resolve) => setTimeout(resolve, 100));
    await page.close();
    page = await openPage(tablet);
  }
  await page.sell();
  const { receipts, faults, places } = await currentPeriod(page);
  const buyers = receipts.flatMap(({ customer }) => (customer?.name?.startsWith('Client ') ? customer.name : []));
  const vouchers = page
    .state()
    .pos.emittedGiftVouchers.valueSeq()
    .map(({ customer }) => customer);
  const customers = [...(page.state().customers.get(page.salon)?.values() ?? [])].map(({ name }) => name);
  const ofMoments = (names: Iterable<string | null | undefined>) =>
    [...names].filter((name) => name?.startsWith('Client ')).sort();
  expect(ofMoments(vouchers)).toEqual([...buyers].sort());
  expect(ofMoments(customers)).toEqual([...buyers].sort());
  expect(buyers.length).toBeGreaterThan(0);
  expect(buyers.length).toBeLessThan(MOMENTS);
  expect(new Set(places.map(String)).size).toBe(places.length);
  expect(faults).toEqual([]);
});

test('a page that closes while a sale of an earlier day is cancelled leaves it cancelled, or as it was', async () => {
  const tablet: Device = new Map();
  const MOMENTS = 30;
  let page = await openPage(tablet);
  const soldIn = page.state().pos.currentPeriod.period?.id ?? '';
  const known = new Set(Object.keys(page.state().pos.currentPeriod.period?.receipts ?? {}));
  for (let sale = 0; sale < MOMENTS; sale += 1) await page.sell();
  const sales = () =>
    Object.keys(page.state().pos.currentPeriod.period?.receipts ?? {}).filter((receiptId) => !known.has(receiptId));
  await soon(() => expect(sales()).toHaveLength(MOMENTS));
  const sold = sales();
  await page.openNextDay();

  for (const [moment, receiptId] of sold.entries()) {
    const { actions, dispatch, state } = page;
    const receipt = { periodId: soldIn, receiptId };
    dispatch(actions.userRequestedReceipt(receipt));
    await soon(() => expect(state().pos.periods.get(soldIn)?.receipts?.[receiptId]).toBeDefined());
    page.closeAfter(moment);
    dispatch(actions.userCancelledReceipt({ ...receipt, paymentMethods: [{ method: 'cash', amount: 2900 }] }));
    await new Promise((resolve) => setTimeout(resolve, 60));
    await page.close();
    page = await openPage(tablet);
  }
  await page.sell();
  const { receipts, faults } = await currentPeriod(page);
  const cancelled = receipts.flatMap(({ cancelling }) => cancelling?.receiptId ?? []);
  const stored: PosPeriod | null = await page.fetch(`pos_periods/${page.salon}/${soldIn}`);
  const marked = sold.filter((receiptId) => stored?.receipts?.[receiptId]?.status === 'cancelled');
  expect([...cancelled].sort()).toEqual([...marked].sort());
  expect(cancelled.length).toBeGreaterThan(0);
  expect(cancelled.length).toBeLessThan(MOMENTS);
  expect(faults).toEqual([]);
});

test('a cancelled sale gives back what it took, on both tablets and only once', async () => {
  const [one, other] = [await openPage(new Map()), await openPage(new Map())];
  const stock = stockOf(one);
  await one.sell({ lines: [{ productId: one.product, title: 'Huile', price: 1690, quantity: 2 }] }, [
    { method: 'cash', amount: 2000 },
  ]);
  const soldOn = ({ state, product }: Page) =>
    Object.entries(state().pos.currentPeriod.period?.receipts ?? {}).findLast(
      ([, { lines, status }]) =>
        lines[0]?.productId === product && lines[0].quantity === 2 && status !== 'cancellation',
    );
  await soon(() => expect([stockOf(other), soldOn(other)?.[1].status]).toEqual([stock - 2, undefined]));
  const request = {
    periodId: one.state().pos.currentPeriod.period?.id ?? '',
    receiptId: soldOn(one)?.[0] ?? '',
    paymentMethods: [{ method: 'cash', amount: 1690 }],
    cancellationMotive: 'Retour',
  };
  const before = (await currentPeriod(one)).receipts.length;
  one.dispatch(one.actions.userCancelledReceipt(request));
  await soon(() => expect([stockOf(other), soldOn(other)?.[1].status]).toEqual([stock, 'cancelled']));

  other.dispatch(other.actions.userCancelledReceipt(request));
  await soon(() => expect(other.times('RECEIPT_CANCELLATION_WAS_ABORTED')).toBe(1));
  const { receipts, faults } = await currentPeriod(one);
  expect(receipts).toHaveLength(before + 1);
  expect(receipts.find(({ cancelling }) => cancelling?.receiptId === request.receiptId)).toMatchObject({
    status: 'cancellation',
    vatIncludedTotal: -1690,
    paymentMethods: [{ method: 'cash', amount: -1690 }],
  });
  expect(faults).toEqual([]);
});

test('a sale that two tablets cancel, one of them cut off, gives back once, and its visit keeps a newer receipt', async () => {
  const [one, other] = [await openPage(new Map()), await openPage(new Map())];
  const voucher = one.state().pos.emittedGiftVouchers.findKey(({ amount }) => (amount ?? 0) >= 2900) ?? '';
  const left = () => one.state().pos.emittedGiftVouchers.get(voucher)?.amount;
  const before = [left(), stockOf(one)];
  const [calendarId = ''] = calendarsIn(await one.fetch(`businesses/${one.salon}/calendars`));
  const visits = [ownVisit({ appointment: { visit: [calendarId] } })];
  const visit = { serviceId: 's', title: 'Brushing', price: 900 };
  const lines = [{ productId: one.product, title: 'Huile', price: 2000 }, visit];
  await one.sell({ lines, visits }, [{ method: 'giftVoucher', amount: 2900, giftVoucherId: voucher }]);
  const receiptOfVisit = async () => (await one.fetch<{ id: string }>(`calendar_vevents/${calendarId}/visit/r`))?.id;
  const request = {
    periodId: one.state().pos.currentPeriod.period?.id ?? '',
    receiptId: (await receiptOfVisit()) ?? '',
    paymentMethods: [{ method: 'giftVoucher', amount: 2900, giftVoucherId: voucher }],
  };
  const isKnown = () => Boolean(other.state().pos.currentPeriod.period?.receipts?.[request.receiptId]);
  await soon(() => expect(isKnown()).toBe(true));
  await cutOff(other);

  const cancel = async ({ dispatch, actions, times }: Page) => {
    dispatch(actions.userCancelledReceipt(request));
    await soon(() => expect(times('RECEIPT_WAS_CANCELLED')).toBe(1));
  };
  await cancel(one);
  await one.sell({ lines: [visit], visits });
  const newer = await receiptOfVisit();
  await cancel(other);
  other.reconnect();
  const told = () => other.state().globalUI.promptQueue.at(-1)?.localizedText;
  await soon(() => expect(told()).toBe('pos/receipt/alreadyRefund'));
  const { receipts, faults } = await currentPeriod(one);
  expect(receipts.filter(({ cancelling }) => cancelling?.receiptId === request.receiptId)).toHaveLength(2);
  expect([left(), stockOf(one)]).toEqual(before);
  expect([await receiptOfVisit(), newer === request.receiptId]).toEqual([newer, false]);
  expect(faults).toEqual([]);
});

test('of two tablets that spend a voucher or cancel its sale in one moment, one does, and the other says why', async () => {
  const [one, other] = [await openPage(new Map()), await openPage(new Map())];
  const pages = [one, other];
  const model = Object.keys(one.state().pos.giftVouchers.toObject())[0];
  const known = new Set(one.state().pos.emittedGiftVouchers.keys());
  await one.sell({ lines: [{ giftVoucherId: model, title: 'Bon', price: 5000 }] });
  const soldOn = ({ state }: Page) => state().pos.emittedGiftVouchers.findKey((_, key) => !known.has(key));
  await soon(() => expect(soldOn(other)).toBeDefined());
  const giftVoucherId = soldOn(other) ?? '';
  const receipts = () => Object.entries(other.state().pos.currentPeriod.period?.receipts ?? {});
  const sells = ({ lines }: StoredReceipt) => lines.some((line) => line.emittedGiftVouchersId?.includes(giftVoucherId));
  const receiptId = receipts().find(([, receipt]) => sells(receipt))?.[0] ?? '';
  const before = receipts().length;
  const told = () => pages.flatMap(({ state }) => state().globalUI.currentPrompt?.localizedText ?? []);
  const times = (type: string) => one.times(type) + other.times(type);

  const paymentMethod = { method: 'giftVoucher', amount: 2900, giftVoucherId };
  for (const { dispatch, actions } of pages) {
    dispatch(actions.newReceiptWasAddedToStack({ lines: [{ title: 'Brushing', price: 2900 }] }));
    dispatch(actions.paymentMethodWasAddedToReceipt({ paymentMethod }));
  }
  for (const { dispatch, actions } of pages) dispatch(actions.userValidatedReceipt({}));
  await soon(() => expect(times('RECEIPT_VALIDATION_WAS_ABORTED')).toBe(1));
  expect(told()).toEqual([expect.stringMatching(/voucherIs(InHand|Spent)$/)]);
  const left = ({ state }: Page) => state().pos.emittedGiftVouchers.get(giftVoucherId)?.amount;
  await soon(() => expect([pages.map(left), receipts().length]).toEqual([[2100, 2100], before + 1]));

  const request = {
    ...{ periodId: one.state().pos.currentPeriod.period?.id ?? '', receiptId, amountDiff: 2900 },
    paymentMethods: [{ method: 'cash', amount: 2100 }],
    purchasedGiftVouchers: [{ id: giftVoucherId, amount: 5000 }],
  };
  for (const { dispatch, actions } of pages) dispatch(actions.userCancelledReceipt(request));
  await soon(() => expect(times('RECEIPT_CANCELLATION_WAS_ABORTED')).toBe(1));
  expect(told()).toContainEqual(expect.stringMatching(/receiptCancellation\/isInHand|alreadyRefund/));
  await soon(() => expect([pages.map(left), receipts().length]).toEqual([[0, 0], before + 2]));
});
