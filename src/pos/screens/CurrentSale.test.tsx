// @vitest-environment happy-dom
import { act, cleanup, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { closeModal, openModal } from '../../core/modals';
import type { Action } from '../../core/store/action';
import { startStore } from '../../shell/store.fake';
import {
  newReceiptWasAddedToStack,
  paymentMethodWasAddedToReceipt,
  receiptWasRemovedFromStack,
  userAddedServiceToReceipt,
  userFocusedOnReceipt,
  userLeftTill,
  userQueuedCurrentReceipt,
  userRemovedReceiptLine,
  userUpdatedReceiptCustomer,
} from '../sale/actions';
import { ownVisit } from '../sale/visits';
import { CurrentSale } from './CurrentSale';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

afterEach(cleanup);

const haircut = { serviceId: 'cut', title: 'Brushing', price: 5000 };
const visits = [ownVisit({ appointment: { visit: ['lea'] } })];
const sale = newReceiptWasAddedToStack({ lines: [haircut], visits });
const byCard = { method: 'stripeTPECreditCard', amount: 5000, paymentIntentId: 'intent' };

const openTill = (store: ReturnType<typeof startStore>) =>
  render(
    <Provider store={store}>
      <CurrentSale />
    </Provider>,
  );

it.each<[string, readonly Action[], { parked: number; isAtHand: boolean }]>([
  ['a sale waits among the parked ones', [sale], { parked: 1, isAtHand: false }],
  ['one for which nothing was chosen is dropped', [userAddedServiceToReceipt({})], { parked: 0, isAtHand: false }],
  [
    'so is one with a customer alone',
    [userUpdatedReceiptCustomer({ customer: { name: 'Anna' } })],
    { parked: 0, isAtHand: false },
  ],
  [
    'one for which a card was read stays at hand',
    [sale, paymentMethodWasAddedToReceipt({ paymentMethod: byCard })],
    { parked: 0, isAtHand: true },
  ],
  ['the payment above goes on with its sale', [sale, openModal('POSPayment', {})], { parked: 0, isAtHand: true }],
])('whoever leaves the menu entry: %s', (_, actions, expected) => {
  const store = startStore();
  const { unmount } = openTill(store);
  for (const action of actions) store.dispatch(action);
  unmount();
  const { stack, currentReceipt } = store.getState().pos.receiptsStack;
  expect({ parked: stack.length, isAtHand: currentReceipt !== undefined }).toEqual(expected);
});

it.each<[string, readonly Action[], string | undefined]>([
  ['finds the sale', [], 'Brushing'],
  [
    'finds it though its visit was nearly cashed from the agenda',
    [newReceiptWasAddedToStack({ lines: [haircut], visits }), receiptWasRemovedFromStack({})],
    'Brushing',
  ],
  ['not when it was deleted', [receiptWasRemovedFromStack({ index: 0 })], undefined],
  ['not when it was parked by hand', [userFocusedOnReceipt({ index: 0 }), userQueuedCurrentReceipt()], undefined],
])('whoever comes back to the menu entry %s', (_, actions, title) => {
  const store = startStore();
  const { unmount } = openTill(store);
  store.dispatch(sale);
  unmount();
  for (const action of actions) store.dispatch(action);
  openTill(store);
  expect(store.getState().pos.receiptsStack.currentReceipt?.lines[0]?.title).toBe(title);
});

it('finds the sale at hand again after a visit was paid in another screen above it', () => {
  const store = startStore();
  openTill(store);
  act(() => {
    store.dispatch(sale);
    store.dispatch(openModal('POSPayment', {}));
    for (const action of [userLeftTill(), newReceiptWasAddedToStack({ lines: [{ title: 'Couleur', price: 100 }] })])
      store.dispatch(action);
  });
  expect(store.getState().pos.receiptsStack.currentReceipt?.lines[0]?.title).toBe('Couleur');
  act(() => {
    store.dispatch(closeModal());
    store.dispatch(receiptWasRemovedFromStack({}));
  });
  const { stack, currentReceipt } = store.getState().pos.receiptsStack;
  expect([stack, currentReceipt?.lines[0]?.title]).toEqual([[], 'Brushing']);
});

it('shows for whom a package is, also when the line above was deleted', () => {
  const store = startStore();
  const berta = { id: 'berta', name: 'Berta' };
  const lines = [{ cureId: 'five' }, { cureId: 'ten', cureCustomer: berta }];
  store.dispatch(newReceiptWasAddedToStack({ lines }));
  openTill(store);
  act(() => void store.dispatch(userRemovedReceiptLine({ lineIndex: 0 })));
  screen.getByRole('checkbox', { name: /otherCureCustomer/, checked: true });
});
