import { expect, it } from 'vitest';
import type { StockBatch } from '../products/records';
import { discountedPrice, proposedPurchase } from './proposal';

const bought = (purchasePrice: number | null, discount: number | null, createdAt: number): StockBatch => ({
  purchasePrice,
  discount,
  createdAt,
});

it.each<[string, readonly StockBatch[], number | undefined, number | null, number | null]>([
  ['as the last one, before its discount', [bought(500, null, 1), bought(1080, 10, 2)], undefined, 1200, 10],
  ['with the discount of the last delivery', [bought(500, null, 1)], 20, 500, 20],
  ['without a price after a gift', [bought(0, 100, 1)], undefined, null, 100],
  ['as the shared catalogue says', [], undefined, 750, null],
])('a delivery costs %s', (_, batches, sessionDiscount, price, discount) => {
  const product = { stocks: Object.fromEntries(batches.entries()) };
  expect(proposedPurchase(product, sessionDiscount, 750)).toEqual({ price, discount });
});

it('what is shown as the price before a discount gives the paid one again', () => {
  expect(discountedPrice(1200, 10)).toBe(1080);
});
