// @vitest-environment happy-dom
import { cleanup, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { openModal } from '../../core/modals';
import type { Action } from '../../core/store/action';
import { startStore } from '../../shell/store.fake';
import {
  newReceiptWasAddedToStack,
  paymentMethodWasAddedToReceipt,
  userAddedServiceToReceipt,
  userUpdatedReceiptCustomer,
} from '../sale/actions';
import { CurrentSale } from './CurrentSale';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

afterEach(cleanup);

const haircut = { serviceId: 'cut', title: 'Brushing', price: 5000 };
const sale = newReceiptWasAddedToStack({ lines: [haircut] });
const byCard = { method: 'stripeTPECreditCard', amount: 5000, paymentIntentId: 'intent' };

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
  const { unmount } = render(
    <Provider store={store}>
      <CurrentSale />
    </Provider>,
  );
  for (const action of actions) store.dispatch(action);
  unmount();
  const { stack, currentReceipt } = store.getState().pos.receiptsStack;
  expect({ parked: stack.length, isAtHand: currentReceipt !== undefined }).toEqual(expected);
});
