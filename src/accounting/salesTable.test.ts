import { expect, it } from 'vitest';
import { paymentsTable, revenueTable, totalsOf, vatTable } from './salesTable';

it('puts revenue, VAT and payments into columns, with their totals', () => {
  const revenue = (withVAT: number, withoutVAT: number) => ({ revenueWithVAT: withVAT, revenueWithoutVAT: withoutVAT });
  const revenues = revenueTable(
    { SERVICE: { 10: revenue(120, 100), 20: revenue(0, 0) }, PRODUCT: { 20: revenue(24, 20) } },
    ['Services', 'Products', 'Other', 'Without VAT', 'Total'],
  );
  expect(revenues.rows).toEqual([
    { start: 10, amounts: [120, 0, 0, 100, 120] },
    { start: 20, amounts: [0, 24, 0, 20, 24] },
  ]);
  expect(totalsOf(revenues)).toEqual([120, 24, 0, 120, 144]);

  const vat = vatTable(
    {
      byVatId: { data: { '0.2': { data: { 10: { vatAmount: 20 } } }, '0.055': { data: { 20: { vatAmount: 1 } } } } },
      byPeriod: { data: { 10: { vatAmount: 20 }, 20: { vatAmount: 1 } } },
    },
    (rate) => rate,
    'Total',
  );
  expect([vat.titles, totalsOf(vat)]).toEqual([
    ['0.055', '0.2', 'Total'],
    [1, 20, 21],
  ]);

  const cash = { revenue: 50, paymentMethodName: 'cash' };
  const payments = paymentsTable(
    { 10: { cash }, 20: { cash, house: { revenue: 7, paymentMethodName: 'House' } } },
    (name) => name,
    'Total',
  );
  expect([payments.titles, totalsOf(payments)]).toEqual([
    ['cash', 'House', 'Total'],
    [100, 7, 107],
  ]);
});
