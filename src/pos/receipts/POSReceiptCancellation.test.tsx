// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen, within } from '@testing-library/react';
import { Provider } from 'react-redux';
import { takeEvery } from 'typed-redux-saga';
import { afterEach, expect, test, vi } from 'vitest';
import { veventsAreMissing } from '../../calendar/actions';
import { fetchMissingVevents } from '../../calendar/fetching';
import { currentBusinessChanged, onlineStatusChanged, presenceStatusChanged } from '../../core/globalUI/state';
import { openModal } from '../../core/modals';
import { startStore } from '../../shell/store.fake';
import { emittedCuresHaveChanged } from '../../vouchers/cures';
import { emittedGiftVouchersHaveChanged } from '../../vouchers/giftVouchers';
import { cardRefundsWereTried } from '../cancellation/cancellationState';
import { receiptDeletionWasAborted, userDeletedReceipt } from '../cancellation/receiptDeletionState';
import { businessDeferredPaymentsHaveChanged } from '../deferredPayments/state';
import { currentPOSPeriodHasChanged } from '../periods/actions';
import type { StoredReceipt } from '../receipt';
import { receiptWasCancelled, userCancelledReceipt } from '../sale/actions';
import { receiptCancellationSideEffects } from '../sideEffects';
import { POSReceiptCancellation } from './POSReceiptCancellation';

const { written, server, device } = vi.hoisted(() => ({
  written: [] as unknown[],
  server: { left: {}, visit: Promise.resolve({}) },
  device: { refunded: {} },
}));

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../../core/localSettings', async (original) => ({
  ...(await original<object>()),
  getRefundedReceipts: async () => device.refunded,
}));
vi.mock('../../data/functions', () => ({ callLambda: async () => ({ left: server.left }) }));
vi.mock('../../data/thisWindow', () => ({ windowName: async () => 'tablet-0' }));
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  fetch: async () => null,
  fetchVevent: () => server.visit,
  waiting: async () => ({}),
  persist: async (_: string, values: unknown) => void written.push(values),
}));

afterEach(cleanup);

const sale: StoredReceipt = {
  ...{ sequence: 1, number: 1, requestedAt: 1, createdAt: 1, gdhTimestamp: '' },
  lines: [
    { title: 'Bon', giftVoucherId: 'model', vatRate: 0, price: 8000, quantity: 1, emittedGiftVouchersId: ['gift'] },
  ],
  paymentMethods: [{ method: 'cash', amount: 8000 }],
};

function openForm(receipt: StoredReceipt) {
  const store = startStore(receiptCancellationSideEffects);
  const period = { createdAt: Date.now(), sequences: ['true', 'tablet-0'], receipts: { sold: receipt } };
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(onlineStatusChanged(true));
  store.dispatch(presenceStatusChanged({ connected: true }));
  store.dispatch(currentPOSPeriodHasChanged({ periodId: 'today', period }));
  const show = () => {
    render(
      <Provider store={store}>
        <POSReceiptCancellation periodId="today" receiptId="sold" />
      </Provider>,
    );
    fireEvent.click(screen.getByText('pos/receiptCancellationForm/motives/return'));
  };
  return { ...store, show };
}

test('a cancellation gives back what is left of a voucher, also when it is spent while the form is open', async () => {
  const { show, ...store } = openForm(sale);
  const hold = (amount: number) =>
    store.dispatch(emittedGiftVouchersHaveChanged({ emittedGiftVouchers: { gift: { id: 11111111, amount } } }));
  hold(8000);
  show();
  const submit = () => screen.queryByRole('button', { name: 'pos/receiptCancellation/refund' });

  // The server knows first that another tablet has spent a part.
  server.left = { gift: 4600 };
  fireEvent.click(submit() ?? document.body);
  const told = () => store.getState().globalUI.currentPrompt?.localizedText;
  await vi.waitFor(() => expect(told()).toBe('pos/receiptCancellation/hasChanged'));
  expect(written).toEqual([]);

  expect(submit()).not.toBeNull();
  act(() => void hold(4600));
  expect(submit()).toBeNull();
  fireEvent.click(screen.getAllByText(/^46,00/)[0] ?? document.body);
  expect(submit()).not.toBeNull();
  store.stop();
});

test('a tip that was left beside instalments is none of what is still to be given back', () => {
  const { show, ...store } = openForm({
    ...sale,
    lines: [{ title: 'Coupe', vatRate: 0.2, price: 3400 }],
    paymentMethods: [
      { method: 'creditCard', amount: 1700 },
      { method: 'deferredPayment', amount: 2000, deferredPaymentId: 'plan' },
    ],
    tip: { amount: 300, paymentMethod: 'creditCard' },
  });
  const instalment = { amount: 1000, paymentMethods: [{ method: 'cash', amount: 1000 }] };
  const payments = { first: { ...instalment, dueDate: 1, paidAt: 1 }, second: { ...instalment, dueDate: 2 } };
  const deferredPayments = { plan: { receiptId: 'sold', payments } };
  store.dispatch(businessDeferredPaymentsHaveChanged({ deferredPayments }));
  show();
  expect(screen.queryByRole('button', { name: 'pos/receiptCancellation/refund' })).not.toBeNull();
  store.stop();
});

test('who has used more of a package than was paid pays the rest in the way that is chosen', () => {
  const { show, ...store } = openForm({
    ...sale,
    lines: [{ title: 'Forfait', vatRate: 0.2, price: 14_500, quantity: 1, emittedCuresId: ['package'] }],
    paymentMethods: [{ method: 'deferredPayment', amount: 14_500, deferredPaymentId: 'plan' }],
  });
  const pay = (amount: number, method: string) => ({ amount, paymentMethods: [{ method, amount }] });
  const payments = {
    first: { ...pay(2900, 'creditCard'), dueDate: 1, paidAt: 1 },
    second: { ...pay(11_600, 'cash'), dueDate: 2 },
  };
  store.dispatch(businessDeferredPaymentsHaveChanged({ deferredPayments: { plan: { receiptId: 'sold', payments } } }));
  const used = { price: 14_500, quantity: 3, unitPrice: 2900, lastVisitPrice: 2900, remainingAmount: 8700 };
  store.dispatch(emittedCuresHaveChanged({ emittedCures: { package: used } }));
  show();
  fireEvent.click(screen.getByRole('button', { name: 'actions/delete' }));
  const settle = () => screen.queryByRole('button', { name: 'pos/receiptCancellation/regularize' });
  expect(settle()).toBeNull();
  fireEvent.click(within(screen.getByRole('group', { name: /cash$/ })).getByText(/^29,00/));
  fireEvent.click(settle() ?? document.body);
  const cancelled = store.passed.find(({ type }) => type === userCancelledReceipt.type);
  expect(cancelled?.payload).toMatchObject({ paymentMethods: [{ method: 'cash', amount: -2900 }] });
  store.stop();
});

test('money that may have gone back to a card goes back no other way', async () => {
  const { show, dispatch, stop } = openForm({
    ...sale,
    lines: [{ title: 'Brushing', vatRate: 0.2, price: 5200 }],
    paymentMethods: [{ method: 'online', amount: 5200 }],
  });
  show();
  const remove = () => screen.queryByRole('button', { name: 'actions/delete' });
  expect(remove()).not.toBeNull();
  const tried = { receiptId: 'sold', done: [], refused: [], unanswered: [] };
  act(() => void dispatch(cardRefundsWereTried({ ...tried, unanswered: ['online'] })));
  expect(remove()).toBeNull();
  act(() => void dispatch(cardRefundsWereTried({ ...tried, refused: ['online'] })));
  expect(remove()).not.toBeNull();

  // The page was closed before the answer came.
  cleanup();
  dispatch(receiptWasCancelled({ periodId: 'today', receiptId: 'other' }));
  device.refunded = { sold: { periodId: 'today', paymentIntentIds: [], unanswered: ['online'] } };
  show();
  await vi.waitFor(() => expect(remove()).toBeNull());
  stop();
});

test('a sale can be refunded once it is known whether its visit was paid in advance', async () => {
  const { show, run, stop } = openForm({
    ...sale,
    lines: [{ title: 'Brushing', vatRate: 0.2, price: 5200 }],
    paymentMethods: [{ method: 'online', amount: 5200 }],
    appointment: { visit: ['lea'] },
  });
  run(function* () {
    yield* takeEvery(veventsAreMissing, fetchMissingVevents);
  });
  let answer = (_: object) => {};
  server.visit = new Promise((resolve) => {
    answer = resolve;
  });
  show();
  const submit = () => screen.getByRole('button', { name: 'pos/receiptCancellation/refund' });
  expect(submit().getAttribute('aria-disabled')).toBe('true');
  // It may be gone, too.
  await act(async () => answer({}));
  await vi.waitFor(() => expect(submit().getAttribute('aria-disabled')).toBeNull());
  stop();
});

const cancelled = { sold: { ...sale, status: 'cancelled' as const } };
test.each([
  ['another tablet has cancelled the sale', cancelled, false, 'pos/receipt/alreadyRefund'],
  ['another tablet has deleted it', {}, false, 'pos/receipt/alreadyRefund'],
  ['it was cancelled here, and says nothing more where it can’t be deleted', cancelled, true, undefined],
])('the form closes once %s', (_, receipts, isDoneHere, told) => {
  const { show, ...store } = openForm(sale);
  store.dispatch(openModal('POSReceiptCancellation', { periodId: 'today', receiptId: 'sold' }));
  show();
  const shown = () => {
    const { currentRoute, currentPrompt } = store.getState().globalUI;
    return [currentRoute?.name, currentPrompt?.localizedText];
  };
  expect(shown()).toEqual(['POSReceiptCancellation', undefined]);
  const period = { createdAt: Date.now(), receipts };
  const deletion = { posPeriodId: 'today', receiptId: 'sold', receipt: sale, isHandled: true };
  if (isDoneHere) act(() => void store.dispatch(userDeletedReceipt(deletion)));
  act(() => void store.dispatch(currentPOSPeriodHasChanged({ periodId: 'today', period })));
  if (isDoneHere) act(() => void store.dispatch(receiptDeletionWasAborted()));
  expect(shown()).toEqual([undefined, told]);
  store.stop();
});
