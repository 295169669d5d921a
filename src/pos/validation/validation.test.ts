/*
 * Drives the validation of sales through a started store and judges it by what reaches persist and
 * by the state left behind. A test opens a register, dispatches the actions of a user or of
 * another tablet, lets the fake clock run with pass, then reads what was written. Database,
 * server, terminal and signature are mocks that read shared mutable objects when they are called,
 * so a test sets those objects before the validation that has to see them. Answers that wait on a
 * timer come when the test advances the clock.
 */
import { afterEach, beforeEach, describe, expect, it, test, vi } from 'vitest';
import { businessProductsHaveChanged } from '../../catalogue/products/state';
import { businessHasLoaded } from '../../core/business/actions';
import {
  currentBusinessChanged,
  currentDropdownChanged,
  onlineStatusChanged,
  presenceStatusChanged,
} from '../../core/globalUI/state';
import { openModal } from '../../core/modals';
import { customerHasBeenAddedOrUpdated } from '../../customers/state';
import type { PaymentIntent } from '../../data/paymentPlatform';
import { increment } from '../../data/values';
import { France } from '../../helpers/countries';
import { ed25519 } from '../../platform/ed25519';
import { startStore } from '../../shell/store.fake';
import { businessCuresHaveChanged, emittedCuresHaveChanged } from '../../vouchers/cures';
import { businessGiftVouchersHaveChanged, emittedGiftVouchersHaveChanged } from '../../vouchers/giftVouchers';
import { businessLoyaltyProgramsHaveChanged } from '../../vouchers/loyaltyPrograms';
import { currentPOSPeriodHasChanged, userRequestedPosPeriodOperation } from '../periods/actions';
import type { PosPeriod } from '../periods/records';
import type { StoredReceipt } from '../receipt';
import * as actions from '../sale/actions';
import { chosenVisit } from '../sale/visits';
import { saleSideEffects } from '../sideEffects';
import { chainFaults } from '../signature';
import { SetPaymentIntent } from '../terminal/actions';
import { receiptsSequenceSideEffects } from './numbering';

type Values = Readonly<Record<string, unknown>>;

/**
 * Vitest lifts vi.mock above the imports, so what the factories share with the tests has to be
 * created in vi.hoisted to exist by then. The objects are changed in place, never replaced,
 * because the mocks hold on to them.
 */
const { written, tablet, key, server } = vi.hoisted(() => ({
  written: [] as Values[],
  tablet: { isFull: false, reserved: 0 },
  key: { secret: '' },
  server: { left: {} as Readonly<Record<string, number>>, card: {} },
}));

/**
 * Ids count up from id1 within a test, so they are unique and the same on every run. The mocks
 * reach this variable when they are called, after the module has set it.
 */
let ids = 0;
const newIds = (count: number) =>
  Array.from({ length: count }, () => {
    ids += 1;
    return `id${ids}`;
  });
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  // One call adds one entry, so the length of written is the number of writes and not of paths. A
  // full tablet throws before the push, which leaves no entry for the failed attempt.
  persist: async (_: string, values: Values) => {
    if (tablet.isFull) throw new Error('NOT_KEPT');
    written.push(values);
  },
  pushIds: async (_: string, count: number) => newIds(count),
  pushId: async () => newIds(1)[0],
  waiting: async () => ({}),
  // Counts how often a sequence is asked for and answers after 5 ms. The delay opens a gap in
  // which the period can change before the answer is there.
  getPOSSequence: async () => {
    tablet.reserved += 1;
    await new Promise((answer) => setTimeout(answer, 5));
    return 2;
  },
}));
vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../../data/functions', () => ({ callLambda: async () => ({ left: server.left }) }));
vi.mock('../../data/paymentPlatform', async (original) => ({
  ...(await original<object>()),
  askTerminal: async () => ({ paymentIntent: server.card }),
}));
vi.mock('../../data/thisWindow', () => ({ windowName: async () => 'tablet-0' }));
vi.mock('../../core/localSettings', async (original) => ({
  ...(await original<object>()),
  getOrigin: async () => 'installation',
  clearPendingReceiptTPE: async () => undefined,
}));
// Signs with a real key instead of a fixed text, so that chainFaults can check the receipts
// against the matching public key.
vi.mock('../../platform/BVSign', () => ({ BVSign: { sign: async (text: string) => ed25519.sign(text, key.secret) } }));
vi.mock('../../customers/saved', () => ({ customerWasSaved: function* () {} }));

const NOW = new Date('2026-03-10T18:00').getTime();
/**
 * An hour old and without closedAt. The name of this window, tablet-0, stands at index 1 of
 * sequences, which is why its sales are expected to carry sequence 1.
 */
const open: PosPeriod = {
  createdAt: NOW - 3_600_000,
  sequences: ['true', 'tablet-0'],
  lastReceiptLastPeriodSignature: 'yesterday',
};

let stop = () => {};

// The array is emptied through its length, since persist keeps pushing to that same array. The
// answers in server aren't reset here: a test that depends on them sets them itself.
beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  key.secret = ed25519.newKey();
  Object.assign(tablet, { isFull: false, reserved: 0 });
  ids = 0;
  written.length = 0;
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

/**
 * Long enough for the 5 ms that a sequence takes. The async variant also lets promises settle
 * between timers, so a saga can go on after its answer.
 */
const pass = () => vi.advanceTimersByTimeAsync(20);

/**
 * Starts the side effects before the first dispatch, so they see the business load, the connection
 * come up and the period arrive, in this order. The period comes last because the connection
 * decides how a sequence is found. The stop function is kept outside for afterEach.
 */
async function openRegister(period: PosPeriod | null, business: object = {}) {
  const store = startStore(() => receiptsSequenceSideEffects({ businessId: 'salon' }), saleSideEffects);
  stop = store.stop;
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessHasLoaded({ id: 'salon', isCurrent: true, business: { countryCode: 'FR', ...business } }));
  store.dispatch(onlineStatusChanged(true));
  store.dispatch(presenceStatusChanged({ connected: true }));
  // Plays the period as the database would tell it. An open one is called today throughout, and
  // receiptsWritten looks for its receipts under that name; null tells that there is none.
  const hold = (held: PosPeriod | null) =>
    store.dispatch(currentPOSPeriodHasChanged(held ? { periodId: 'today', period: held } : { period: null }));
  hold(period);
  await pass();
  return {
    ...store,
    hold,
    // Puts a sale on the stack, validates it and waits. Lines passed in replace the default line
    // of 5200 altogether, because the spread comes after it.
    async sell(
      sale: Partial<Parameters<typeof actions.newReceiptWasAddedToStack>[0]> = {},
      request: actions.Validation = {},
    ) {
      store.dispatch(actions.newReceiptWasAddedToStack({ lines: [{ serviceId: 's', price: 5200 }], ...sale }));
      store.dispatch(actions.userValidatedReceipt(request));
      await pass();
    },
    times: (type: string) => store.types().filter((each) => each === type).length,
  };
}

/**
 * Gathers the receipts from all writes so far, keyed by the last part of their path. Other paths
 * yield an empty list, which flatMap drops. The result has the shape of a period's receipts, so it
 * can be given back to hold.
 */
const receiptsWritten = (): Record<string, StoredReceipt> =>
  Object.fromEntries(
    written.flatMap((values) =>
      Object.entries(values).flatMap(([path, value]) =>
        path.startsWith('pos_periods/salon/today/receipts/')
          ? [[path.split('/').at(-1) ?? '', value as StoredReceipt] as const]
          : [],
      ),
    ),
  );

// The payment window is opened with different origins, and the last column is the number of sales
// expected on the stack afterwards: 0 leaves the sale at hand, 1 parks it.
it.each([
  ['at the till it stays at hand', { leaveReceiptOnCancel: true }, 0],
  ['above the parked sales it is parked', { leaveReceiptOnCancel: true, referer: { name: 'POSCurrentSale' } }, 1],
  ['above the agenda, too', { referer: { name: 'VeventForm' } }, 1],
] as const)('after a quotation the sale costs what it did without packages; %s', async (_, payment, parked) => {
  const register = await openRegister(open);
  register.dispatch(openModal('POSPayment', payment));
  register.dispatch(actions.newReceiptWasAddedToStack({ lines: [{ serviceId: 'brushing', price: 5200 }] }));
  // One visit of the package, worth 2900, is put against a line of 5200. Once the quotation is
  // made the payment is gone, and both the line and the interrupted total stand at 5200, not at
  // 2900.
  const use = { quantity: 1, lines: { 0: { quantity: 1 } }, services: { brushing: 1 } };
  const cure = { ...use, id: 'five', unitPrice: 2900, lastVisitPrice: 2900 };
  register.dispatch(actions.paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'cure', amount: 2900, cure } }));
  register.dispatch(actions.userRequestedQuotation({ email: false }));
  await pass();
  const { currentReceipt, stack } = register.getState().pos.receiptsStack;
  expect(stack).toHaveLength(parked);
  // The sale is either at hand or the first one parked, depending on the case, and has to look the
  // same in both places.
  expect(currentReceipt ?? stack[0]).toMatchObject({
    ...{ lines: [{ price: 5200 }], paymentMethods: [], interruptedTotal: 5200 },
  });
});

describe('sales', () => {
  // The first two sales are made while the held period has no receipts, so number 2 can't come
  // from the period. Then the period brings both, and the third has to become 3: they must be
  // neither forgotten nor counted twice.
  it('follow each other without a gap, also before the period tells of them', async () => {
    const register = await openRegister(open);
    await register.sell();
    await register.sell();
    register.hold({ ...open, receipts: receiptsWritten() });
    await register.sell();
    const receipts = receiptsWritten();
    expect(Object.values(receipts).map(({ sequence, number }) => [sequence, number])).toEqual([
      [1, 1],
      [1, 2],
      [1, 3],
    ]);
    // The period goes in with the signature from the day before, and an empty list means that
    // chainFaults found nothing to object to in the three receipts.
    expect(chainFaults({ ...open, receipts }, [ed25519.publicKey(key.secret)])).toEqual([]);
    expect(register.times('RECEIPT_WAS_VALIDATED')).toBe(3);
    expect(register.getState().pos.receiptsStack.currentReceipt).toBeUndefined();
  });

  it('are made once, however often the button is pressed', async () => {
    const register = await openRegister(open);
    register.dispatch(actions.newReceiptWasAddedToStack({ lines: [{ price: 100 }] }));
    // The three presses are dispatched without waiting in between, so the later ones arrive while
    // the first validation is still under way.
    for (let tap = 0; tap < 3; tap += 1) register.dispatch(actions.userValidatedReceipt({}));
    await pass();
    expect(written).toHaveLength(1);
  });

  // Two changes meet on one card. At the till it goes from 0 to 2 points, which is 2 typed;
  // meanwhile the stored card moves to 5 points and 0 visits. The receipt must show 5 + 2 = 7
  // points and 0 + 1 = 1 visit. Counting from the old 2 visits would reach the condition of 3 and
  // grant 5 points a second time.
  it('count points from the card as it is by then, with what was typed at the till', async () => {
    const register = await openRegister(open);
    const tenth = { type: 'visits', collects: { condition: 3, points: 5 } } as const;
    register.dispatch(businessLoyaltyProgramsHaveChanged({ loyaltyPrograms: { tenth } }));
    const anna = (points: number, visits: number) => ({
      ...{ id: 'anna', name: 'Anna' },
      loyalty: { tenth: { points, amount: 0, visits, createdAt: 1 } },
    });
    const lines = [{ serviceId: 's', price: 5200 }];
    register.dispatch(actions.newReceiptWasAddedToStack({ lines, customer: anna(0, 2) }));
    register.dispatch(actions.userUpdatedReceiptCustomer({ customer: anna(2, 2) }));
    // A colleague sells her third visit.
    const { id: customerId, ...customer } = anna(5, 0);
    register.dispatch(customerHasBeenAddedOrUpdated({ businessId: 'salon', customerId, customer }));
    register.dispatch(actions.userValidatedReceipt({}));
    await pass();
    expect(Object.values(receiptsWritten())).toMatchObject([
      { customer: { loyalty: { tenth: { points: 7, visits: 1 } } }, appliedLoyalty: { tenth: { visits: 1 } } },
    ]);
    const card = 'business_customers/salon/anna/loyalty/tenth';
    // The card is written as differences, 2 points and 1 visit, and not as the totals 7 and 1, so
    // that changes from elsewhere add up instead of being overwritten.
    expect(written[0]).toMatchObject({ [`${card}/points`]: increment(2), [`${card}/visits`]: increment(1) });
  });

  it('carry a sequence that nobody else has: without a connection a random one', async () => {
    // Index 1 belongs to another window here and tablet-0 isn't in the list, so a sequence has to
    // be reserved: one request, answered with 2.
    const foreign = { ...open, sequences: ['true', 'other-0'] };
    const register = await openRegister(foreign);
    await register.sell();
    expect([tablet.reserved, Object.values(receiptsWritten())[0]?.sequence]).toEqual([1, 2]);

    // The register is closed and opened again elsewhere before the server answers for the day before.
    for (const periodId of ['next', 'last']) {
      // The periods follow each other 1 ms apart while an answer takes 5 ms, so the answer for
      // next arrives when last is already current. Both answers are 2, so it is the periodId that
      // shows which one was kept.
      register.dispatch(currentPOSPeriodHasChanged({ periodId, period: foreign }));
      await vi.advanceTimersByTimeAsync(1);
    }
    await pass();
    expect(register.getState().pos.receiptsSequence).toMatchObject({ periodId: 'last', sequence: 2 });
    // A second register is opened in the same test and overwrites the shared stop function, so the
    // first has to be stopped by hand or it would go on listening. Emptying written makes the
    // offline receipt the first one found.
    register.stop();
    written.length = 0;

    // Opened without a period and disconnected before one arrives, so that no sequence is reserved
    // while the connection is still up. The random one lies above 99,999, far from low numbers
    // such as the 1 and 2 seen here.
    const offline = await openRegister(null);
    offline.dispatch(presenceStatusChanged({ connected: false }));
    offline.hold(foreign);
    await pass();
    await offline.sell();
    expect(Object.values(receiptsWritten())[0]?.sequence).toBeGreaterThan(99_999);
  });
});

// One sale touches stock, vouchers, a package, a new customer and the agenda. Everything has to
// arrive in a single persist, so that it is kept as a whole or not at all.
it('all that belongs to a sale is written together', async () => {
  const register = await openRegister(open);
  register.dispatch(businessProductsHaveChanged({ products: { set: { children: { oil: { stock: 3 } } } } }));
  register.dispatch(businessGiftVouchersHaveChanged({ giftVouchers: { gift: { restrict: 'services' } } }));
  register.dispatch(emittedGiftVouchersHaveChanged({ emittedGiftVouchers: { old: { id: 11111111, amount: 5000 } } }));
  register.dispatch(businessCuresHaveChanged({ cures: { five: { quantity: 5, services: { s: true } } } }));
  await register.sell(
    {
      lines: [
        { serviceId: 's', price: 5200, visit: 'visit' },
        { productId: 'oil', price: 1690 },
        { giftVoucherId: 'gift', price: 10_000, quantity: 3 },
        { cureId: 'five', price: 14_500, emittedCuresId: ['cure'] },
      ],
      customer: { name: 'Anna', phone: '+33612345678' },
      visits: [chosenVisit({ appointment: { visit: ['lea'], second: ['max'] } })],
    },
    { email: false },
  );
  // A second write would land in others and fail the test, even if its content were right.
  const [values = {}, ...others] = written;
  expect(others).toEqual([]);
  const pathsWith = (part: string) => Object.keys(values).filter((path) => path.startsWith(part));
  const [customer = ''] = pathsWith('business_customers/');
  // The customer came without an id, so a record is created, and the last part of its path must be
  // the customerId that the package refers to. Five visits for 14,500 make 2,900 each.
  expect(values[customer]).toMatchObject({ name: 'Anna', cures: { cure: { quantity: 5, unitPrice: 2900 } } });
  // Stock goes down by a server-side increment of -1 and isn't written as 2, so sales on several
  // tablets can be added up.
  expect(values).toMatchObject({
    'business_products/salon/set/children/oil/stock': { '.sv': { increment: -1 } },
    'calendar_vevents/lea/visit/r': { periodId: 'today' },
    'business_emitted_cures/salon/cure': { customerId: customer.split('/').at(-1) },
  });
  expect(pathsWith('business_stock_movements/salon/oil/')).toHaveLength(1);
  const vouchers = pathsWith('business_emitted_gift_vouchers/').map((path) => values[path]);
  // 10,000 shared among three vouchers doesn't divide evenly: 3333 + 3333 leaves 3334 for the
  // last, and the sum stays what the customer paid.
  expect(vouchers).toMatchObject([{ amount: 3333 }, { amount: 3333 }, { amount: 3334 }]);
  const [service, , voucher] = Object.values(receiptsWritten())[0]?.lines ?? [];
  expect(voucher?.emittedGiftVouchersId).toHaveLength(3);
  // The line named one visit, but the appointment consists of two, with lea and with max. The
  // receipt line refers to both, joined by a comma.
  expect(service?.visit).toBe('visit,second');
});

// A line set to quantity 0 and a line added without a service both have to disappear before
// anything is derived from the lines. That leaves linesCount at 1 and no stock path for the oil.
it('what was not sold after all leaves no trace', async () => {
  const register = await openRegister(open);
  register.dispatch(businessProductsHaveChanged({ products: { set: { children: { oil: { stock: 3 } } } } }));
  const lines = [
    { productId: 'oil', price: 1690 },
    { serviceId: 's', price: 5200 },
  ];
  register.dispatch(actions.newReceiptWasAddedToStack({ lines }));
  register.dispatch(actions.userUpdatedReceiptLineQuantity({ lineIndex: 0, quantity: 0 }));
  register.dispatch(actions.userAddedServiceToReceipt());
  register.dispatch(actions.userValidatedReceipt({}));
  await pass();
  expect(Object.values(receiptsWritten())).toMatchObject([{ lines: [{ serviceId: 's', price: 5200 }], linesCount: 1 }]);
  expect(Object.keys(written[0] ?? {}).filter((path) => path.includes('stock'))).toEqual([]);
  // With nothing but an empty line no sale is left, so the count stays at the one write from
  // before.
  await register.sell({ lines: [{ serviceId: null }] });
  expect(written).toHaveLength(1);
});

/**
 * Two visits at 800 make 1600, the same amount as the voucher payment below, so both kinds can
 * share one test and one sale.
 */
const twoVisits = {
  ...{ id: 'five', quantity: 2, unitPrice: 800, lastVisitPrice: 800, services: { s: 2 } },
  lines: { 0: { quantity: 2 } },
};

describe('a sale that was not made', () => {
  // The receipt is still at hand with its line, so the user can correct it and validate again.
  const isKept = ({ getState }: Awaited<ReturnType<typeof openRegister>>) =>
    getState().pos.receiptsStack.currentReceipt?.lines.length === 1;

  // Closing the question has to end the waiting validation with an abort. The second press shows
  // that it really ended: the question comes up again instead of the press being swallowed.
  it('gives the form its buttons back when the question to open the day is closed', async () => {
    const register = await openRegister(null);
    await register.sell();
    expect(register.getState().globalUI.currentDropdown).toBeTruthy();
    register.dispatch(currentDropdownChanged(null));
    await pass();
    expect([register.times('RECEIPT_VALIDATION_WAS_ABORTED'), written, isKept(register)]).toEqual([1, [], true]);
    register.dispatch(actions.userValidatedReceipt({}));
    await pass();
    expect(register.getState().globalUI.currentDropdown).toBeTruthy();
  });

  // A period with closedAt doesn't take sales. On this tablet the dropdown closes because the
  // opening was requested, and unlike in the test above that must not give up the sale. In the
  // other case it stays until the period arrives. Either way the sale then goes through without
  // another press.
  test.each([
    ['this tablet', true],
    ['another one', false],
  ])('waits for the day to open, by %s', async (_, isAsked) => {
    const register = await openRegister({ ...open, closedAt: NOW - 1 });
    await register.sell();
    if (isAsked) {
      register.dispatch(userRequestedPosPeriodOperation({ type: 'opening', amount: 0 }));
      register.dispatch(currentDropdownChanged(null));
      await pass();
    }
    expect(written).toEqual([]);
    register.hold(open);
    await pass();
    expect(written).toHaveLength(1);
    expect(register.getState().globalUI.currentDropdown).toBeNull();
  });

  const voucher = { method: 'giftVoucher', giftVoucherId: 'gift', amount: 1600 };
  const cure = { method: 'cure', cure: twoVisits, amount: 1600 };
  // The payment needs 1600 or 2 visits. In the first two cases the store already knows that less
  // is left, 1500 or 1 visit. In the last two the store still shows enough and the answer of the
  // server is what refuses.
  test.each([
    ['voucher', voucher, { amount: 1500, visits: 2 }, {}],
    ['package', cure, { amount: 1600, visits: 1 }, {}],
    // The server knows it first.
    ['voucher', voucher, { amount: 1600, visits: 2 }, { gift: 1500 }],
    ['package', cure, { amount: 1600, visits: 2 }, { five: 1 }],
  ] as const)('tells that another tablet has spent the %s', async (kind, paymentMethod, left, onServer) => {
    server.left = onServer;
    const register = await openRegister(open);
    const hold = ({ amount, visits }: { amount: number; visits: number }) => {
      register.dispatch(emittedGiftVouchersHaveChanged({ emittedGiftVouchers: { gift: { id: 11111111, amount } } }));
      register.dispatch(emittedCuresHaveChanged({ emittedCures: { five: { id: 'five', quantity: visits } } }));
    };
    hold(left);
    register.dispatch(actions.newReceiptWasAddedToStack({ lines: [{ serviceId: 's', price: 1600, quantity: 2 }] }));
    register.dispatch(actions.paymentMethodWasAddedToReceipt({ paymentMethod }));
    register.dispatch(actions.userValidatedReceipt({}));
    await pass();
    expect([written, isKept(register)]).toEqual([[], true]);
    expect(register.getState().globalUI.currentPrompt?.localizedText).toBe(`pos/validation/${kind}IsSpent`);
    // Store and server are both put right, since either can refuse. The same receipt, with its
    // payment untouched, then passes.
    hold({ amount: 1600, visits: 2 });
    server.left = {};
    register.dispatch(actions.userValidatedReceipt({}));
    await pass();
    expect(written).toHaveLength(1);
  });

  // The receipt carries the card as it was when the sale began, 10 points and 500, while the
  // stored card has dropped to 9 and 400. The reward needs 10 points or 500, so the stored card
  // must decide; when it is back at 10 and 500 the same sale is made.
  it.each([
    ['points', { type: 'percent', value: 20, reward: { loyaltyId: 'card', pointsUsed: 10 } }],
    [
      'money',
      { type: 'amount', value: 500, reward: { loyaltyId: 'card', previouslyEarned: true, applicableValue: 500 } },
    ],
  ] as const)('is refused while it takes %s that another sale has used', async (_, discount) => {
    const register = await openRegister(open);
    const hold = (points: number, amount: number) => {
      const customer = { name: 'Anna', loyalty: { card: { points, amount } } };
      register.dispatch(customerHasBeenAddedOrUpdated({ businessId: 'salon', customerId: 'anna', customer }));
    };
    hold(9, 400);
    const customer = { id: 'anna', name: 'Anna', loyalty: { card: { points: 10, amount: 500 } } };
    await register.sell({ customer, discounts: [discount] });
    expect([written, register.getState().globalUI.currentPrompt?.localizedText]).toEqual([
      [],
      'pos/validation/rewardIsSpent',
    ]);
    hold(10, 500);
    register.dispatch(actions.userValidatedReceipt({}));
    await pass();
    expect(written).toHaveLength(1);
  });

  // The stored card has 0 points, but 10 were typed at the till. The typed difference counts
  // towards the reward, 0 + 10 against the 10 used, although the store alone would refuse it.
  it('is made with a reward whose points were typed at the till', async () => {
    const register = await openRegister(open);
    const anna = (points: number) => ({ id: 'anna', name: 'Anna', loyalty: { card: { points } } });
    register.dispatch(customerHasBeenAddedOrUpdated({ businessId: 'salon', customerId: 'anna', customer: anna(0) }));
    const discount = { type: 'percent', value: 20, reward: { loyaltyId: 'card', pointsUsed: 10 } } as const;
    const lines = [{ serviceId: 's', price: 5200 }];
    register.dispatch(actions.newReceiptWasAddedToStack({ lines, customer: anna(0) }));
    register.dispatch(actions.userUpdatedReceiptCustomer({ customer: anna(10) }));
    register.dispatch(actions.userAddedDiscountsToReceipt({ discounts: [discount] }));
    register.dispatch(actions.userValidatedReceipt({}));
    await pass();
    expect(written).toHaveLength(1);
  });

  // The payment intent in the store shows nothing refunded, while the terminal answers with 5200
  // of 5200. The till can learn of it by asking alone. The payment is taken off, and the sale
  // stays at hand to be paid again.
  it('loses a card that has its money back from another tablet', async () => {
    const cardWith = (amount_refunded: number) =>
      ({ id: 'pi', amount: 5200, charges: { data: [{ amount_refunded }] } }) as unknown as PaymentIntent;
    server.card = cardWith(5200);
    const register = await openRegister(open);
    register.dispatch(actions.newReceiptWasAddedToStack({ lines: [{ serviceId: 's', price: 5200 }] }));
    const paymentMethod = { method: 'stripeTPECreditCard', amount: 5200, paymentIntentId: 'pi' };
    register.dispatch(actions.paymentMethodWasAddedToReceipt({ paymentMethod }));
    register.dispatch(SetPaymentIntent({ paymentIntent: cardWith(0) }));
    register.dispatch(actions.userValidatedReceipt({}));
    await pass();
    expect([written, isKept(register)]).toEqual([[], true]);
    expect(register.getState().pos.receiptsStack.currentReceipt?.paymentMethods).toEqual([]);
    expect(register.getState().toasts.map(({ title }) => title)).toEqual(['tpe/payment/toaster/refund/alreadyRefund']);
  });

  // The missing address matters because an e-mail is requested; the invalid phone number and the
  // negative total are refused without any such request. The reason is kept on the receipt itself.
  it.each<[string, Parameters<typeof actions.newReceiptWasAddedToStack>[0], actions.Validation]>([
    ['email/missing', { lines: [{ price: 5200 }], customer: { name: 'Anna' } }, { email: true }],
    ['phoneNumber/invalid', { lines: [{ price: 5200 }], customer: { phone: '06399', phoneCountry: France } }, {}],
    ['belowZero', { lines: [{ price: -1000 }] }, {}],
  ])('says why: %s', async (error, sale, request) => {
    const register = await openRegister(open);
    await register.sell(sale, request);
    expect([register.getState().pos.receiptsStack.currentReceipt?.error, written]).toEqual([error, []]);
  });

  // The first attempt fails for want of an address, the second because nothing can be kept, which
  // makes two aborts but one toast. The third succeeds and gets number 1: a failed write must not
  // use up a number, or the receipts would have a gap.
  it('says that the tablet is full', async () => {
    const register = await openRegister(open);
    await register.sell({ customer: { name: 'Anna' } }, { email: true });
    tablet.isFull = true;
    vi.spyOn(console, 'error').mockImplementation(() => {});
    register.dispatch(actions.userValidatedReceipt({}));
    await pass();
    expect(register.times('[TOASTS] PUSH_TOAST')).toBe(1);
    expect([register.times('RECEIPT_VALIDATION_WAS_ABORTED'), isKept(register)]).toEqual([2, true]);
    tablet.isFull = false;
    register.dispatch(actions.userValidatedReceipt({}));
    await pass();
    expect(Object.values(receiptsWritten()).map(({ number }) => number)).toEqual([1]);
  });

  // This sale has no customer, so with customStats on the validation stops to ask. Closing the
  // question writes nothing and keeps the sale; on the second attempt the answer lets it go on,
  // and the gender ends up on the receipt.
  it('waits for the gender of somebody who passes by, where the salon counts them', async () => {
    const register = await openRegister(open, { settings: { pos: { customStats: true } } });
    await register.sell();
    register.dispatch(currentDropdownChanged(null));
    await pass();
    expect([written, isKept(register)]).toEqual([[], true]);
    register.dispatch(actions.userValidatedReceipt({}));
    await pass();
    register.dispatch(actions.userHasSetGenderForPassingCustomer({ gender: 'female' }));
    await pass();
    expect(Object.values(receiptsWritten())).toMatchObject([{ customerGender: 'female' }]);
  });
});
