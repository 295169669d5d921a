// @vitest-environment happy-dom
import { renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { calendarLoadingRefHasBeenSet } from '../agenda/actions';
import { userRequestedVeventReceipt, veventAddedOrUpdated } from '../calendar/actions';
import { veventsSelector } from '../calendar/state';
import { businessProducts } from '../catalogue/products/state';
import { openModal } from '../core/modals';
import type { State } from '../core/store/state';
import { customersSelector } from '../customers/state';
import { deepEqual } from '../helpers/deepEqual';
import { random } from '../helpers/random.fake';
import { amountOf } from '../helpers/sums';
import { loadLanguage } from '../i18n/translation';
import { emittedCuresSelector } from '../vouchers/cures';
import { emittedGiftVouchersSelector } from '../vouchers/giftVouchers';
import { cashier } from './cashier.fake';
import { currentPOSPeriod } from './periods/selectors';
import type { StoredReceipt } from './receipt';
import { proposedRefunds } from './receipts/proposedRefunds';
import { useRefund } from './receipts/useRefund';
import { paymentMethodWasAddedToReceipt, userCancelledReceipt } from './sale/actions';
import {
  currentReceipt,
  currentReceiptAccountedForAmount,
  currentReceiptDiscounts,
  currentReceiptLines,
} from './sale/selectors';
import { NOW, openTill, type Till } from './till.fake';

vi.mock('../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../platform/settings', () => ({
  readSettings: async () => ({ databases: { default: 'salon', vevents: Array(4).fill('salon'), timeclock: 'salon' } }),
}));
vi.mock('../platform/storage', async () => {
  const { storageOn } = await import('../platform/storage.fake');
  return { storage: storageOn(new Map()) };
});
vi.mock('../data/functions', () => ({ callLambda: async () => ({}) }));
vi.mock('../data/thisWindow', () => ({ windowName: async () => 'tablet' }));
vi.mock('../customers/saved', () => ({ customerWasSaved: function* () {} }));

beforeEach(async () => {
  await loadLanguage('fr');
  vi.useFakeTimers({ now: NOW });
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
});

/** What sales use up and cancellations give back, by what it is. */
function holdings(state: State): Readonly<Record<string, unknown>> {
  const cards = customersSelector(state)
    ?.entrySeq()
    .flatMap(([customerId, { loyalty = {} }]) =>
      Object.entries(loyalty).map(([id, { points = 0, amount = 0, visits = 0 }]) => [
        `card ${id} of ${customerId}`,
        { points, amount, visits },
      ]),
    );
  return Object.fromEntries([
    ...(cards ?? []),
    ...businessProducts(state)
      .map(({ stock }, id) => [`stock of ${id}`, stock])
      .values(),
    ...emittedGiftVouchersSelector(state)
      .map(({ amount }, id) => [`voucher ${id}`, amount])
      .values(),
    ...emittedCuresSelector(state)
      .map((cure, id) => [`package ${id}`, [cure.quantity, cure.remainingAmount]])
      .values(),
    ...veventsSelector(state)
      .map(({ receipt }, id) => [`receipt of ${id}`, receipt?.id])
      .values(),
  ]);
}

const receiptsOf = (state: State) => currentPOSPeriod(state)?.receipts ?? {};

const storedAmounts = ({ lines, paymentMethods, tip, changeGiven, customer }: StoredReceipt) => ({
  ...{ total: lines.reduce((sum, { price }) => sum + price, 0), paid: amountOf(paymentMethods ?? []) },
  ...{ tip: tip?.amount ?? 0, givenBack: changeGiven ?? 0, customer: customer?.name },
});

function shownAmounts({ total, tip, showsTip, givenBack, customer }: Required<ReturnType<Till['screen']>>['payment']) {
  const tipAmount = showsTip && tip.userPaysTip ? (tip.tipAmount ?? 0) : 0;
  return { total, paid: total + tipAmount, tip: tipAmount, givenBack, customer: customer?.name };
}

/** What didn't add up while somebody worked at the till; the first fault ends the walk. */
async function faultsOf(seed: number, steps: number): Promise<readonly string[]> {
  const till = await openTill();
  const { getState, dispatch, settle } = till;
  const drawn = random(seed);
  const { fromAgenda, nextStep } = cashier(till, drawn);
  const done: string[] = [];
  const faults: string[] = [];
  const check = (what: string, found: unknown, right: unknown) => {
    if (deepEqual(found, right)) return;
    faults.push(`${what}: ${JSON.stringify(found)} in place of ${JSON.stringify(right)}`);
  };

  async function cancel(receiptId: string, receipt: StoredReceipt) {
    const sale = { periodId: 'today', receiptId };
    const refund = renderHook(() => useRefund(sale, receipt), { wrapper: till.wrapper }).result.current;
    const { amountDiff, purchasedCures, purchasedGiftVouchers } = refund;
    const paymentMethods = proposedRefunds(receipt, refund);
    check('given back', amountOf(paymentMethods), refund.total);
    dispatch(userCancelledReceipt({ ...sale, paymentMethods, amountDiff, purchasedCures, purchasedGiftVouchers }));
    await settle();
  }

  for (let step = 0; step < steps && faults.length === 0; step += 1) {
    const { payment } = till.screen();
    const before = getState();
    const [name, press] = nextStep();
    done.push(name);
    await press();
    await settle();

    const [sold] = Object.entries(receiptsOf(getState())).filter(([id]) => !(id in receiptsOf(before)));
    if (sold && payment) {
      const [receiptId, receipt] = sold;
      check('the receipt', storedAmounts(receipt), shownAmounts(payment));
      const services = receipt.lines.map(({ serviceId }) => serviceId);
      const paysAnyVisit = ['cut', 'brushing'].some((service) => services.includes(service));
      for (const service of ['colour', 'perm']) {
        const visits = veventsSelector(getState())
          .valueSeq()
          .filter((visit) => visit.service === service);
        const standing = visits.filter(({ deletedAt }) => !deletedAt).toArray();
        const isCashed = standing.some(({ receipt: cashedBy }) => cashedBy?.id === receiptId);
        const isMeant = services.includes(service) || (isCashed && paysAnyVisit && fromAgenda.has(service));
        check(`the ${service} is cashed`, isCashed, isMeant);
      }
      check('the sale at hand after it', currentReceipt(getState()), undefined);
      if (drawn.next() < 0.6) {
        done.push('cancel');
        await cancel(receiptId, receipt);
        const [held, left] = [holdings(before), holdings(getState())];
        for (const what of Object.keys(held)) check(`${what} after the cancellation`, left[what], held[what]);
      }
    }
    if (currentReceiptLines(getState()).length === 0) {
      check('paid for nothing', currentReceiptAccountedForAmount(getState()), 0);
      check('discounts on nothing', currentReceiptDiscounts(getState()), []);
    }
  }
  till.close();
  return faults.map((fault) => `${fault} (seed ${seed}: ${done.join(' → ')})`);
}

/** Walks that have found something once, each something else. */
const SEEDS = [2, 3, 4, 6, 8, 15, 16, 27, 32, 37, 55, 72, 86, 98, 126];

it('nothing of one sale reaches the next, whatever people do at the till', async () => {
  const faults: string[] = [];
  for (const seed of SEEDS) faults.push(...(await faultsOf(seed, 60)));
  expect(faults).toEqual([]);
});

it('the visit of a day that is not followed any more is cashed, and cashed anew once its ticket is corrected', async () => {
  const { dispatch, getState, settle, screen, close } = await openTill();
  dispatch(calendarLoadingRefHasBeenSet({ ref: '2026-03-02' }));
  const vevent = {
    id: 'past',
    sequence: 'past',
    start: '2026-02-20 10:00',
    duration: 30,
    calendars: 'lea',
    service: 'cut',
  };
  dispatch(veventAddedOrUpdated({ veventId: 'past', calendarId: 'lea', vevent }));
  const cashedBy = () => veventsSelector(getState()).get('past')?.receipt?.id;
  const pay = async () => {
    dispatch(openModal('POSPayment', {}));
    await settle();
    dispatch(paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'cash', amount: 3400 } }));
    await settle();
    screen().payment?.submit({});
    await settle();
    return Object.keys(receiptsOf(getState())).at(-1);
  };
  const steps = [{ serviceId: 'cut', price: 3400, comingFromAppointment: true }];
  dispatch(userRequestedVeventReceipt({ steps, appointment: { past: ['lea'] }, customer: null }));
  await settle();
  const sold = (await pay()) ?? '';
  expect(cashedBy()).toBe(sold);
  const paymentMethods = [{ method: 'cash', amount: 3400 }];
  dispatch(userCancelledReceipt({ periodId: 'today', receiptId: sold, paymentMethods, edit: true }));
  await settle();
  expect(cashedBy()).toBeUndefined();
  const corrected = await pay();
  expect(corrected).not.toBe(sold);
  expect(cashedBy()).toBe(corrected);
  close();
});
