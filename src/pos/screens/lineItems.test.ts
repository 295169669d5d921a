import { expect, it, vi } from 'vitest';
import { businessProductsHaveChanged } from '../../catalogue/products/state';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { startStore } from '../../shell/store.fake';
import { newReceiptWasAddedToStack, userUpdatedReceiptLineItem, userUpdatedReceiptLineQuantity } from '../sale/actions';
import { currentReceiptLines } from '../sale/selectors';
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
