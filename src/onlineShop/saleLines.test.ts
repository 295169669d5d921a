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
    linesOfOrder(order, isSent, (text) => text, 0).map((line) => [
      line.price,
      line.quantity,
      line.vatRate,
      line.seller,
    ]);
  const products = [
    [3000, 2, 0.2, 'ClickAndCollect'],
    [1500, 1, 0.2, 'ClickAndCollect'],
  ];
  expect(pricesOf(false)).toEqual(products);
  expect(pricesOf(true)).toEqual([...products, [590, undefined, 0, 'ClickAndCollect']]);
});
