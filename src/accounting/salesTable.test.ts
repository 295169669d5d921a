import { expect, it } from 'vitest';
import { paymentsTable, revenueTable, type SalesTable, vatTable } from './salesTable';

const valuesOf = ({ titles, rows, totals }: SalesTable) => ({
  titles,
  rows: rows.map(({ start, figures }) => [start, ...figures.map(({ value }) => value)]),
  totals: totals.map(({ value }) => value),
});

it('puts revenue, VAT and payments into columns, with their totals', () => {
  const revenue = (withVAT: number, withoutVAT: number) => ({ revenueWithVAT: withVAT, revenueWithoutVAT: withoutVAT });
  const revenues = revenueTable(
    { SERVICE: { 10: revenue(120, 100), 20: revenue(0, 0) }, PRODUCT: { 20: revenue(24, 20) }, OTHER: {} },
    ['Services', 'Products', 'Other', 'Without VAT', 'Total'],
  );
  expect(valuesOf(revenues)).toMatchObject({
    rows: [
      [10, 120, 0, 0, 100, 120],
      [20, 0, 24, 0, 20, 24],
    ],
    totals: [120, 24, 0, 120, 144],
  });

  const vat = (vatAmount: number) => ({ vatAmount });
  const rates = vatTable(
    {
      byVatId: {
        data: {
          '0.055': { data: { 10: vat(0), 20: vat(1) }, totals: vat(1) },
          '0.2': { data: { 10: vat(20), 20: vat(0) }, totals: vat(20) },
        },
        totals: vat(21),
      },
      byPeriod: { data: { 10: vat(20), 20: vat(1) } },
    },
    (rate) => rate,
    'Total',
  );
  expect(valuesOf(rates)).toEqual({
    titles: ['0.055', '0.2', 'Total'],
    rows: [
      [10, 0, 20, 20],
      [20, 1, 0, 1],
    ],
    totals: [1, 20, 21],
  });

  const cash = { revenue: 50, paymentMethodName: 'cash' };
  const payments = paymentsTable(
    { 10: { cash }, 20: { cash, house: { revenue: 7, paymentMethodName: 'House' } } },
    (name) => name,
    'Total',
  );
  expect(valuesOf(payments)).toEqual({
    titles: ['cash', 'House', 'Total'],
    rows: [
      [10, 50, 0, 50],
      [20, 50, 7, 57],
    ],
    totals: [100, 7, 107],
  });
});

it('works the change of sums out of the sums', () => {
  const month = (revenueWithVAT: number, previousRevenueWithVAT: number) => ({
    revenueWithVAT,
    previousRevenueWithVAT,
    revenueWithoutVAT: 0,
    revenueEvol: 1,
  });
  const { rows, totals } = revenueTable(
    { SERVICE: { 10: month(9000, 8000), 20: month(200, 0) }, PRODUCT: {}, OTHER: {} },
    ['Services', 'Products', 'Other', 'Without VAT', 'Total'],
  );
  expect(rows.map(({ figures }) => [figures[0]?.evolution, figures[4]?.evolution])).toEqual([
    [1, 12.5],
    [1, 0],
  ]);
  expect(totals[0]).toEqual({ value: 9200, previous: 8000, evolution: 15 });
});
