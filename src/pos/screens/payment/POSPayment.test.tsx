// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { businessProductsHaveChanged } from '../../../catalogue/products/state';
import { barCodeSideEffects } from '../../../catalogue/scanning/barcodes';
import { currentBusinessChanged } from '../../../core/globalUI/state';
import { customerHasBeenAddedOrUpdated } from '../../../customers/state';
import { StarPrinterEmitter } from '../../../platform/BVStarPrinter';
import { startStore } from '../../../shell/store.fake';
import { emittedCuresHaveChanged } from '../../../vouchers/cures';
import { emittedGiftVouchersHaveChanged } from '../../../vouchers/giftVouchers';
import type { ReceiptPayment } from '../../receipt';
import {
  newReceiptWasAddedToStack,
  paymentMethodWasAddedToReceipt,
  paymentMethodWasRemovedFromReceipt,
  paymentWasInterrupted,
  userAddedAmountToReceipt,
  userRemovedReceiptLine,
  userResolvedStockWarnings,
  userUpdatedReceiptCustomer,
  userValidatedReceipt,
} from '../../sale/actions';
import { saleSideEffects } from '../../sideEffects';
import { POSPayment } from './POSPayment';

vi.mock('../../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

afterEach(cleanup);

function openPayment(sale: Partial<Parameters<typeof newReceiptWasAddedToStack>[0]>, paymentMethod: ReceiptPayment) {
  const store = startStore();
  const lines = [{ serviceId: 's', title: 'Brushing', price: 5000 }];
  store.dispatch(newReceiptWasAddedToStack({ lines, ...sale }));
  store.dispatch(paymentMethodWasAddedToReceipt({ paymentMethod }));
  const dismiss = vi.fn();
  render(
    <Provider store={store}>
      <POSPayment dismiss={dismiss} />
    </Provider>,
  );
  return { ...store, dismiss };
}

it('keeps its sale at hand while that is being stored', () => {
  const { dismiss, ...store } = openPayment({}, { method: 'cash', amount: 5000 });
  act(() => void store.dispatch(userValidatedReceipt({})));
  for (const button of screen.getAllByRole('button')) fireEvent.click(button);
  expect(dismiss).not.toHaveBeenCalled();
  expect(store.getState().pos.receiptsStack.currentReceipt?.lines).toHaveLength(1);
});

it('takes back what was chosen for a dearer sale, and keeps the cash', () => {
  const oil = { productId: 'oil', title: 'Huile', price: 1690 };
  const lines = [{ serviceId: 's', title: 'Brushing', price: 5200 }, oil];
  const store = openPayment({ lines }, { method: 'cash', amount: 1000 });
  act(() => void store.dispatch(paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'cheque', amount: 5890 } })));
  const methods = () => store.getState().pos.receiptsStack.currentReceipt?.paymentMethods.map(({ method }) => method);
  const open = () =>
    render(
      <Provider store={store}>
        <POSPayment leaveReceiptOnCancel dismiss={() => undefined} />
      </Provider>,
    );
  const leave = () => fireEvent.click(screen.getAllByRole('button')[0] ?? document.body);
  cleanup();
  open();
  leave();
  cleanup();
  open();
  expect(methods()).toEqual(['cash', 'cheque']);
  leave();
  cleanup();
  store.dispatch(userRemovedReceiptLine({ lineIndex: 1 }));
  open();
  expect(methods()).toEqual(['cash']);
});

it('counts as a tip what is paid beyond the total of now', () => {
  const discounts = [{ type: 'amount', value: 500, reward: { loyaltyId: 'card', applicableValue: 500 } }] as const;
  const store = openPayment({ discounts, customer: { id: 'anna' } }, { method: 'cheque', amount: 6000 });
  // The reward was hers alone.
  act(() => void store.dispatch(userUpdatedReceiptCustomer({ customer: { id: 'berta', name: 'Berta' } })));
  fireEvent.click(screen.getByRole('button', { name: 'pos/paymentForm/submit' }));
  expect(store.passed.at(-1)).toMatchObject({ type: 'USER_VALIDATED_RECEIPT', payload: { tipAmount: 1000 } });
});

it('counts as a tip what a card pays beyond the total, though the cashier wanted none of the cash before', () => {
  const store = openPayment({}, { method: 'cash', amount: 6000 });
  fireEvent.click(screen.getByRole('checkbox', { name: 'pos/paymentForm/tip' }));
  act(() => void store.dispatch(paymentMethodWasRemovedFromReceipt({ paymentMethodIndex: 0 })));
  act(
    () =>
      void store.dispatch(paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'creditCard', amount: 5600 } })),
  );
  fireEvent.click(screen.getByRole('button', { name: 'pos/paymentForm/submit' }));
  expect(store.passed.at(-1)).toMatchObject({ payload: { tipAmount: 600, tipPaymentMethod: 'creditCard' } });
});

it('gives a card back to the cashier when a package pays in its place, and no cash', () => {
  const store = openPayment({}, { method: 'cash', amount: 1000 });
  const cures = { five: { quantity: 5, unitPrice: 4000, services: { s: true } } } as const;
  store.dispatch(emittedCuresHaveChanged({ emittedCures: cures }));
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  const anna = { businessId: 'salon', customerId: 'anna', customer: { name: 'Anna', cures } };
  store.dispatch(customerHasBeenAddedOrUpdated(anna));
  act(
    () =>
      void store.dispatch(paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'creditCard', amount: 4000 } })),
  );
  act(() => void store.dispatch(userUpdatedReceiptCustomer({ customer: { id: 'anna', name: 'Anna' } })));
  fireEvent.click(screen.getByText('pos/cureWarnings/buttons/apply', { exact: false }));
  const { paymentMethods = [] } = store.getState().pos.receiptsStack.currentReceipt ?? {};
  expect(paymentMethods.map(({ method }) => method)).toEqual(['cash', 'cure']);
});

/** There is none of it. */
function sellOil(store: ReturnType<typeof openPayment>) {
  store.run(barCodeSideEffects);
  const children = { oil: { name: 'Huile', price: 1690, eanCode: '3017620422003' } };
  store.dispatch(businessProductsHaveChanged({ products: { care: { children } } }));
}

const scan = () =>
  act(async () => {
    StarPrinterEmitter.emit('STAR_PRINTER_RECEIVED_BARCODE', { barCodes: ['3017620422003'] });
  });

it('adds what is scanned to the sale, until a card has paid', async () => {
  const store = openPayment({}, { method: 'cash', amount: 5000 });
  sellOil(store);
  await scan();
  expect(screen.getByText('pos/paymentForm/remaining', { exact: false }).parentElement?.textContent).toContain('16,90');
  const card = { method: 'stripeTPECreditCard', amount: 1690, paymentIntentId: 'card' };
  act(() => void store.dispatch(paymentMethodWasAddedToReceipt({ paymentMethod: card })));
  await scan();
  const { globalUI, pos, toasts } = store.getState();
  expect(pos.receiptsStack.currentReceipt?.lines).toMatchObject([{}, { productId: 'oil', quantity: 1 }]);
  expect(toasts).toMatchObject([
    { title: 'pos/eanCode/added', titleArgs: { name: 'Huile', quantity: 1 } },
    { title: 'pos/eanCode/notAdded' },
  ]);
  expect(globalUI.currentRoute).toBeNull();
});

it('makes no tip of what was chosen to pay for a product that is taken off', async () => {
  const lines = [
    { serviceId: 's', title: 'Brushing', price: 5200 },
    { productId: 'oil', title: 'Huile', price: 3980, quantity: 2 },
  ];
  const store = openPayment({ lines }, { method: 'online', amount: 2000 });
  store.run(saleSideEffects);
  const methods = () => store.getState().pos.receiptsStack.currentReceipt?.paymentMethods.map(({ method }) => method);
  const resolve = (receiptOps: Parameters<typeof userResolvedStockWarnings>[0]['receiptOps']) =>
    act(async () => void store.dispatch(userResolvedStockWarnings({ receiptOps, paidTotal: 7190 })));
  act(() => void store.dispatch(paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'cash', amount: 1000 } })));
  act(
    () =>
      void store.dispatch(paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'creditCard', amount: 4190 } })),
  );
  // One more was scanned, and taken off again: the sale costs what it did.
  await resolve([{ lineIndex: 1, quantity: 1 }]);
  expect(methods()).toEqual(['online', 'cash', 'creditCard']);
  await resolve([{ lineIndex: 1, quantity: 0 }]);
  expect(methods()).toEqual(['online', 'cash']);
});

it('leaves a card with its tip when what was scanned twice is taken off', async () => {
  const store = openPayment({}, { method: 'creditCard', amount: 5600 });
  store.run(saleSideEffects);
  sellOil(store);
  await scan();
  await scan();
  const { props } = store.getState().globalUI.currentDropdown ?? {};
  const receiptOps = [{ lineIndex: 1, quantity: 0 }];
  act(() => void store.dispatch(userResolvedStockWarnings({ ...props, receiptOps })));
  expect(store.getState().pos.receiptsStack.currentReceipt).toMatchObject({ paymentMethods: [{ amount: 5600 }] });
});

it('takes a voucher off that is not for what is sold now', () => {
  const store = openPayment({}, { method: 'giftVoucher', amount: 5000, giftVoucherId: 'gift' });
  store.dispatch(
    emittedGiftVouchersHaveChanged({ emittedGiftVouchers: { gift: { id: 1, restrict: 'services', amount: 5000 } } }),
  );
  act(() => void store.dispatch(paymentWasInterrupted()));
  cleanup();
  store.dispatch(userAddedAmountToReceipt({ amount: 5000 }));
  store.dispatch(userRemovedReceiptLine({ lineIndex: 0 }));
  render(
    <Provider store={store}>
      <POSPayment dismiss={() => undefined} />
    </Provider>,
  );
  expect(store.getState().pos.receiptsStack.currentReceipt?.paymentMethods).toEqual([]);
});

it('shows at each try what keeps the ticket from being sent', () => {
  const scroll = vi.spyOn(Element.prototype, 'scroll').mockReturnValue(undefined);
  openPayment({}, { method: 'cash', amount: 5000 });
  for (const tries of [1, 2]) {
    fireEvent.click(screen.getByRole('button', { name: 'pos/paymentForm/submitWithEmail' }));
    expect(scroll).toHaveBeenCalledTimes(tries);
  }
});
