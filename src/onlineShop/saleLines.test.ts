import { expect, it } from 'vitest';
import { linesOfOrder } from './saleLines';

it('makes one line of each ordered one, also of the same product, and one of the delivery', () => {
  const soap = { id: 'soap', name: 'Soap', price: 1500, vatRate: 0.2 };
  const orders = [
    { ...soap, quantity: 2 },
    { ...soap, quantity: 1 },
  ];
  const order = { orders, chargeId: 'ch', shippingFees: 590 };
  const pricesOf = (isSent: boolean) =>
    linesOfOrder(order, isSent, (text) => text).map(({ price, quantity, seller }) => [price, quantity, seller]);
  const products = [
    [3000, 2, 'ClickAndCollect'],
    [1500, 1, 'ClickAndCollect'],
  ];
  expect(pricesOf(false)).toEqual(products);
  expect(pricesOf(true)).toEqual([...products, [590, undefined, 'ClickAndCollect']]);
});
