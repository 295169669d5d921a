/*
 * Feeds one working period of three receipts to SalesByTime, once by hour and once by day, and
 * expects the same sums from both. Receipt b takes back the haircut of receipt a, whose oil and
 * voucher stay sold.
 */
import { expect, it } from 'vitest';
import type { PosPeriod } from '../../src/pos/periods/records';
import { SalesByTime, sumOf } from './sales';

const at = (time: string) => Date.parse(`2026-03-${time}`);

const period: PosPeriod = {
  createdAt: at('14T08:00Z'),
  receipts: Object({
    a: {
      createdAt: at('14T09:10Z'),
      lines: [
        { serviceId: 'cut', price: 6000, vatRate: 0.2 },
        { productId: 'oil', price: 1055, vatRate: 0.055 },
        { giftVoucherId: 'spa', price: 5000, vatRate: 0 },
      ],
      paymentMethods: [{ method: 'cash', amount: 12_055 }],
      status: 'cancelled',
    },
    b: {
      createdAt: at('14T09:40Z'),
      lines: [{ serviceId: 'cut', price: -6000, vatRate: 0.2 }],
      paymentMethods: [{ method: 'cash', amount: -6000 }],
      status: 'cancellation',
    },
    // Half past midnight in the salon.
    c: { createdAt: at('14T23:30Z'), lines: [{ other: true, price: 1200, vatRate: 0.2 }], paymentMethods: null },
  }),
};

it.each([
  ['hour' as const, ['14T09:00Z', '14T23:00Z']],
  ['day' as const, ['13T23:00Z']],
])('sums sales by %s, in the time of the salon and without vouchers', (unit, starts) => {
  const sales = new SalesByTime(unit, 'Europe/Paris');
  sales.add(period);
  const slots = sales.slots();
  // The day starts at midnight in Paris, 23:00 UTC on the 13th, and keeps receipt c although that
  // one falls on the 15th there.
  expect(slots.map(([start]) => start)).toEqual(starts.map(at));
  const all = slots.map(([, slot]) => slot);
  // 6000 + 1055 - 6000 + 1200 makes 2255, and the VAT is 1000 + 55 - 1000 + 200.
  expect(sumOf(all.flatMap(({ revenue }) => [...revenue.values()]))).toEqual({ withVAT: 2255, vat: 255 });
  expect(all[0]?.rates.get(0.055)).toEqual({ withVAT: 1055, vat: 55 });
  // Payments do include the voucher: 12055 - 6000.
  expect(all[0]?.payments.get('cash')).toBe(6055);
  // Only receipt c has no status.
  expect(all.reduce((sum, { paidReceipts }) => sum + paidReceipts, 0)).toBe(1);
});
