import { expect, it, vi } from 'vitest';
import { businessProductsHaveChanged } from '../../catalogue/products/state';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { startStore } from '../../shell/store.fake';
import {
  newReceiptWasAddedToStack,
  paymentMethodWasAddedToReceipt,
  userRequestedUpdateReceiptLineItem,
  userUpdatedReceiptLineItem,
  userUpdatedReceiptLineQuantity,
} from '../sale/actions';
import { currentReceiptLines, currentReceiptPaymentMethods } from '../sale/selectors';
import { saleSideEffects } from '../sideEffects';
import { chosenItem } from './lineItems';

vi.mock('../../core/environment', () => ({ env: {} }));

it('a product that takes the place of one of which there was none costs what it costs', () => {
  const { dispatch, getState } = startStore();
  const children = { oil: { name: 'Huile', price: 1690 }, soap: { name: 'Savon', price: 500 } };
  dispatch(currentBusinessChanged({ businessId: 'salon' }));
  dispatch(businessProductsHaveChanged({ products: { care: { children } } }));
  dispatch(newReceiptWasAddedToStack({ lines: [{ productId: 'oil', title: 'Huile', price: 1690 }] }));
  const setQuantity = (quantity: number) => dispatch(userUpdatedReceiptLineQuantity({ lineIndex: 0, quantity }));
  setQuantity(0);
  const [line = {}] = currentReceiptLines(getState());
  dispatch(
    userUpdatedReceiptLineItem({ lineIndex: 0, ...chosenItem(getState(), { key: 'productId', id: 'soap', line }) }),
  );
  expect(currentReceiptLines(getState())).toMatchObject([{ productId: 'soap', quantity: 1, price: 500 }]);
  setQuantity(2);
  expect(currentReceiptLines(getState())).toMatchObject([{ price: 1000 }]);
});

it('letters typed for whom a package is bought arrive at once, and from then on it pays nothing here', () => {
  const { dispatch, getState, stop } = startStore(saleSideEffects);
  const lines = [
    { cureId: 'five', price: 14_000, emittedCuresId: ['sold'] },
    { serviceId: 's', price: 2900 },
  ];
  const cure = { id: 'sold', quantity: 1, unitPrice: 2800, lastVisitPrice: 2800, services: { s: 1 }, lines: {} };
  dispatch(newReceiptWasAddedToStack({ lines }));
  dispatch(paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'cure', amount: 2800, cure } }));
  for (const name of ['B', 'Be', 'Ber']) {
    dispatch(userRequestedUpdateReceiptLineItem({ lineIndex: 0, cureId: 'five', cureCustomer: { name } }));
    expect(currentReceiptLines(getState())).toMatchObject([{ cureCustomer: { name }, emittedCuresId: ['sold'] }, {}]);
  }
  expect(currentReceiptPaymentMethods(getState())).toEqual([]);
  stop();
});
