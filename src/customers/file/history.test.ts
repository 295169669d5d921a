import { expect, it, vi } from 'vitest';
import { boughtProducts } from './history';

vi.mock('../../core/environment', () => ({ env: {} }));

it('the products of a customer, newest first, without what was taken back', () => {
  const receipt = (createdAt: number, ...lines: readonly object[]) => ({
    receiptId: String(createdAt),
    posPeriodId: 'day',
    createdAt,
    lines: lines.map((line) => ({ price: 500, ...line })),
  });
  const receipts = [
    receipt(9, { productId: 'wax', price: -700 }),
    receipt(
      8,
      { serviceId: 'cut' },
      { productId: 'oil', title: 'Oil 2', price: 600 },
      { productId: 'wax', price: 700 },
    ),
    receipt(7, { productId: 'oil', title: 'Oil 1' }, { productId: 'comb', title: 'Comb' }),
  ];
  expect(boughtProducts(receipts)).toEqual([
    { productId: 'oil', title: 'Oil 2', lastSale: 8, spent: 1100, sales: 2 },
    { productId: 'comb', title: 'Comb', lastSale: 7, spent: 500, sales: 1 },
  ]);
});
