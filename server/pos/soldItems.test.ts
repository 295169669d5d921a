/*
 * Collects three receipts in SoldItems and checks both reports made from them: revenue by set and
 * seller, and vouchers sold ahead. The lines cover a shared service, an item the catalogue no
 * longer has, a cancellation and a sale without a seller.
 */
import { expect, it } from 'vitest';
import { revenuesBySeller, revenuesSoldAhead, SoldItems } from './soldItems';

it('tells what everybody sold, by the sets of the catalogue and in whole cents', () => {
  const sold = new SoldItems();
  sold.add({
    receipts: Object({
      a: {
        lines: [
          {
            serviceId: 'cut',
            title: 'Cut',
            price: 1001,
            priceBeforeDiscount: 1201,
            calendars: { anna: 0.5, ben: 0.5 },
          },
          { serviceId: 'gone', title: 'Perm', price: 3000, calendars: { anna: 1 } },
          {
            productId: 'oil',
            title: 'Oil',
            price: 1200,
            vatRate: 0.2,
            quantity: 2,
            seller: 'ben',
            purchasePrices: { first: { quantity: 2, price: 400 } },
          },
          { giftVoucherId: 'spa', title: 'Spa', price: 5000, seller: 'ben' },
        ],
      },
      b: {
        status: 'cancellation',
        lines: [{ serviceId: 'gone', title: 'Perm', price: -3000, calendars: { anna: 1 } }],
      },
      c: { lines: [{ other: true, title: 'Tea', price: 300 }] },
    }),
  });
  const found = revenuesBySeller(sold.all(), {
    services: { hair: { name: 'Hair', children: { cut: { name: 'Haircut' } } }, nails: { name: 'Nails' } },
    products: { care: { name: 'Care', children: { oil: { name: 'Argan oil' } } } },
    calendars: { people: { children: { ben: { name: 'Ben', sort: 2 }, anna: { name: 'Anna', sort: 1 } } } },
  });
  // Revenue is 1001 + 3000 - 3000 + 1200 + 300, without the voucher. The margin comes from the oil
  // alone, the one line with purchase prices: 1000 without VAT less 400.
  expect(found.totals).toEqual({ totalRevenue: 2501, totalAmount: 4, totalDiscount: 200, totalMargin: 600 });
  // Nails sold nothing and is left out. The perm is in no set, so it goes to Other under the title
  // of its line, with sale and cancellation adding up to 0.
  expect(Object.values(found.byService.data).map(({ name, children }) => [name, children])).toEqual([
    ['Hair', [{ name: 'Haircut', bucketId: 'cut', revenue: 1001, amount: 1, discount: 200, margin: 0 }]],
    ['Other', [{ name: 'Perm', bucketId: 'gone', revenue: 0, amount: 0, discount: 0, margin: 0 }]],
  ]);
  // Half of 1001 rounds to 501 for Anna; Ben gets the remaining 500 and the oil's 1200.
  expect(found.bySeller.map(({ sellerName, totals }) => [sellerName, totals.totalRevenue])).toEqual([
    ['Anna', 501],
    ['Ben', 1700],
    ['NOT_ATTRIBUTED', 300],
  ]);

  const ahead = revenuesSoldAhead(sold.all(), { giftVouchers: { spa: { name: 'Spa day' } }, cures: null });
  expect(Object.values(ahead.byGiftVoucher.data)).toEqual([
    { elementName: 'Spa day', revenue: 5000, amount: 1, discount: 0, margin: 0 },
  ]);
  // A catalogue without cures gives zero totals.
  expect(ahead.byCure.totals.totalRevenue).toBe(0);
});
