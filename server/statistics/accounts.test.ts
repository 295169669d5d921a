/*
 * Checks the accounts without a database. Short lists of receipts, priced in cents, are turned
 * into Books by booksOf, and these go through the functions that make rows, totals and
 * comparisons. Where two Books are passed, the first is the range that is shown and the second the
 * one it is compared with. The times are mostly written in UTC while days are cut in Europe/Paris,
 * so a day in March begins at 23:00Z of the day before.
 */
import { DateTime } from 'luxon';
import { expect, it } from 'vitest';
import { comparedRange, type Sides } from './compared';
import {
  type Books,
  keyIndicators,
  paymentsByTime,
  revenueEvolution,
  revenuesByTime,
  salesRows,
  vatByTime,
} from './revenue';
import { PeriodSales } from './sales';
import { revenuesBySeller, revenuesSoldAhead } from './soldItems';
import type { TimeUnit } from './time';

const zone = 'Europe/Paris';
/**
 * A date without a time is read as midnight UTC, not as midnight in the salon.
 */
const at = (time: string) => Date.parse(`2026-${time}`);

/**
 * Each key of the periods is the time at which the register was opened, and its list holds the
 * receipts. The end is given as the first instant after the range; taking one millisecond off
 * makes it the last instant inside.
 */
function booksOf(from: string, to: string, periods: Readonly<Record<string, readonly object[]>>): Books {
  return {
    range: { start: at(from), end: at(to) - 1 },
    periods: Object.entries(periods).map(([opened, receipts]) => {
      const period = new PeriodSales(at(opened));
      // Object() returns the same receipt without its narrow type, so a test may leave fields out.
      // A receipt without createdAt counts in the hour in which its period was opened.
      for (const receipt of receipts) period.add(Object(receipt));
      return period;
    }),
  };
}

const cut = { serviceId: 'cut', title: 'Cut', price: 6000, vatRate: 0.2 };
/**
 * Prices contain the VAT: 1055 at 5.5 % is 1000 and 55 of VAT.
 */
const oil = { productId: 'oil', title: 'Oil', price: 1055, vatRate: 0.055 };

/**
 * The cut is sold and taken back, and vouchers are no revenue, so the oil and the last line
 * remain: 1055 + 1200 = 2255, with 55 + 200 = 255 of VAT.
 */
const day = booksOf('03-13T23:00Z', '03-14T23:00Z', {
  '03-14T08:00Z': [
    {
      createdAt: at('03-14T09:10Z'),
      lines: [cut, oil, { giftVoucherId: 'spa', price: 5000, vatRate: 0 }],
      paymentMethods: [
        { method: 'cash', amount: 6055 },
        { method: 'deferredPayment', amount: 6000 },
      ],
      status: 'cancelled',
    },
    {
      createdAt: at('03-14T09:40Z'),
      lines: [{ ...cut, price: -6000 }],
      // Tickets name what is no longer owed without a sign.
      paymentMethods: [{ method: 'deferredPayment', amount: 6000 }],
      status: 'cancellation',
    },
    { createdAt: at('03-14T09:50Z'), lines: [{ giftVoucherId: 'spa', price: 5000, vatRate: 0 }] },
    // Half past midnight in the salon.
    { createdAt: at('03-14T23:30Z'), lines: [{ other: true, price: 1200, vatRate: 0.2 }] },
  ],
});

it.each<[TimeUnit, string[]]>([
  ['hour', ['03-14T09:00Z', '03-14T23:00Z']],
  ['day', ['03-13T23:00Z']],
])('sums sales by %s, in the time of the salon and without vouchers', (unit, starts) => {
  const rows = salesRows([day], unit, zone);
  // By hour, the three receipts between 09:10Z and 09:50Z share one row. By day, the sale after
  // midnight joins the day on which its period was opened.
  expect(rows.map(({ start }) => start)).toEqual(starts.map(at));
  expect(keyIndicators([day])).toEqual({
    ...{ revenueWithVAT: 2255, VATValue: 255, revenueWithoutVAT: 2000 },
    // One sale was taken back, and a voucher on its own is none, which leaves one.
    averageBasket: 2255,
  });
  expect(vatByTime(rows).byVatId).toMatchObject({
    data: { 0.055: { totals: { vatAmount: 55 } }, 0.2: { totals: { vatAmount: 200 } } },
    totals: { vatAmount: 255 },
  });
  // The 6000 of the cancellation are subtracted from the 6000 owed before. The method stays listed
  // with zero.
  expect(Object.values(paymentsByTime(rows, (method) => method))[0]).toEqual({
    cash: { revenue: 6055, paymentMethodName: 'cash' },
    deferredPayment: { revenue: 0, paymentMethodName: 'deferredPayment' },
  });
  // The evening that lasts until after midnight is on the chart too.
  const evolution = revenueEvolution(day, unit, zone);
  // The day has 24 hours, and the sale at 23:30Z lies after the end of the range, which adds a
  // 25th. By day it needs no row of its own.
  expect([evolution.length, evolution.reduce((sum, { value }) => sum + value, 0)]).toEqual([
    unit === 'hour' ? 25 : 1,
    2255,
  ]);
});

it('keeps the two hours apart that have the same name when the clocks go back', () => {
  // Both receipts are made at 02:30 on the clock of the salon, first in summer time and then in
  // winter time. Rows keyed by local hour would merge them.
  const night = booksOf('10-24T22:00Z', '10-25T23:00Z', {
    '10-24T22:30Z': ['10-25T00:30Z', '10-25T01:30Z'].map((time) => ({ createdAt: at(time), lines: [cut] })),
  });
  expect(salesRows([night], 'hour', zone).map(({ start }) => start)).toEqual([at('10-25T00:00Z'), at('10-25T01:00Z')]);
  // The day itself lasts 25 hours here; no sale lies outside it.
  expect(revenueEvolution(night, 'hour', zone)).toHaveLength(25);
});

it('compares the first day with the first, and lists every day of the longer range', () => {
  const sale = { lines: [oil], paymentMethods: [{ method: 'cash', amount: 1055 }] };
  // Two days are compared with three. The sales have no time of their own, so the opening of each
  // period places them.
  const now = booksOf('03-01T23:00Z', '03-03T23:00Z', { '03-02T08:00Z': [sale, sale], '03-03T08:00Z': [sale] });
  const before = booksOf('02-01T23:00Z', '02-04T23:00Z', { '02-02T08:00Z': [sale], '02-04T08:00Z': [sale] });
  // Rows pair the days by their position, not by their date: 2 March stands beside 2 February.
  const rows = salesRows([now, before], 'day', zone);
  const found = Object.entries(revenuesByTime(rows).PRODUCT);
  expect(found.map(([start]) => Number(start))).toEqual(['03-01T23:00Z', '03-02T23:00Z', '03-03T23:00Z'].map(at));
  // The second day has nothing to compare with, and its change is then 0 instead of a division by
  // zero. The third lies after the shown range and has only an earlier side.
  expect(found.map(([, figures]) => figures)).toMatchObject([
    { revenueWithVAT: 2110, previousRevenueWithVAT: 1055, revenueEvol: 100 },
    { revenueWithVAT: 1055, previousRevenueWithVAT: 0, revenueEvol: 0 },
    { revenueWithVAT: 0, previousRevenueWithVAT: 1055, revenueEvol: -100 },
  ]);
  // Three oils against two: 3 × 55 = 165 and 2 × 55 = 110, which is 50 % more.
  expect(keyIndicators([now, before])).toMatchObject({ VATValue: 165, previousVATValue: 110, VATEvol: 50 });
  expect(vatByTime(rows).byVatId.totals).toEqual({ vatAmount: 165, previousVatAmount: 110, vatAmountEvol: 50 });
  expect(Object.values(paymentsByTime(rows, () => 'Cash'))[2]).toEqual({
    cash: { revenue: 0, previousRevenue: 1055, revenueEvol: -100, paymentMethodName: 'Cash' },
  });
});

// The last column holds the first day of the expected range and the first day after it. A day is
// matched by its weekday: 14 March 2026 and 15 March 2025 are both Saturdays.
it.each([
  // The first week of 2026 begins in December, and so does that of 2025.
  ['byWeek', '2025-12-29', '2026-01-05', ['2024-12-30', '2025-01-06']],
  ['byDay', '2026-03-14', '2026-03-15', ['2025-03-15', '2025-03-16']],
  ['byMonth', '2026-02-01', '2026-03-01', ['2025-02-01', '2025-03-01']],
  ['byCustomDate', '2026-03-01', '2026-03-08', ['2026-02-22', '2026-03-01']],
])('compares a period %s with the one that belongs beside it', (interval, from, to, expected) => {
  const local = (day: string) => DateTime.fromISO(day, { zone }).toMillis();
  // These days are sent with every interval, but only byCustomDate may use them.
  const chosen = { previousGte: local('2026-02-22'), previousLte: local('2026-03-01') - 1 };
  const request = { gte: local(from), lte: local(to) - 1, interval, numberOfYearsBefore: 1, ...chosen };
  const [first = '', next = ''] = expected;
  expect(comparedRange(request, zone)).toEqual({ start: local(first), end: local(next) - 1 });
});

const catalogue = {
  services: { hair: { name: 'Hair', children: { cut: { name: 'Haircut', color: '#abc' } } }, nails: { name: 'Nails' } },
  products: { care: { name: 'Care', children: { oil: { name: 'Argan oil' } } } },
  calendars: {
    cabins: { system: 'resources', sort: 0, children: { sauna: { name: 'Sauna' } } },
    people: {
      system: 'people',
      sort: 1,
      children: { ben: { name: 'Ben', sort: 2 }, anna: { name: 'Anna', sort: 1, color: '#123456', deletedAt: 5 } },
    },
  },
};

it('tells what everybody sold, by the sets of the catalogue and in whole cents', async () => {
  // No set of the catalogue contains this service, so it has to appear under Other with the title
  // from its receipt.
  const perm = { serviceId: 'gone', title: 'Perm', price: 3000, calendars: { anna: 1 } };
  const halves = { calendars: { anna: 0.5, ben: 0.5 } };
  const books = booksOf('03-01', '03-02', {
    '03-01T08:00Z': [
      {
        lines: [
          { ...cut, price: 1001, priceBeforeDiscount: 1201, ...halves },
          perm,
          {
            ...oil,
            vatRate: 0.2,
            price: 1200,
            quantity: 2,
            seller: 'ben',
            purchasePrices: { a: { quantity: 2, price: 400 } },
          },
          { giftVoucherId: 'spa', title: 'Spa', price: 5000, seller: 'ben' },
        ],
      },
      { status: 'cancellation', lines: [{ ...perm, price: -3000 }] },
      { isClickAndCollect: true, seller: 'ben', lines: [{ other: true, title: 'Delivery', price: 500 }] },
      {
        lines: [
          { other: true, title: 'Tea', price: 300 },
          { ...cut, calendars: { unknown: 1 } },
        ],
      },
    ],
  });
  // The voucher is left out: 1001 + 3000 + 1200 - 3000 + 500 + 300 + 6000 = 9001. The pieces are 1
  // + 1 + 2 - 1 + 1 + 1 + 1 = 6.
  const found = await revenuesBySeller([books], catalogue);
  expect(found.totals).toEqual({
    ...{ totalRevenue: 9001, totalAmount: 6, totalDiscount: 200, totalMargin: 600 },
    totalPriceWithVAT: 9001,
  });
  expect(Object.values(found.byService.data).map(({ name, children }) => [name, children])).toEqual([
    ['Hair', [{ name: 'Haircut', color: '#abc', bucketId: 'cut', revenue: 7001, amount: 2, discount: 200, margin: 0 }]],
    ['Other', [{ name: 'Perm', bucketId: 'gone', revenue: 0, amount: 0, discount: 0, margin: 0 }]],
  ]);
  // Half of 1001 is rounded to 501 for Anna, and Ben, the last, takes the remaining 500, so no
  // cent is lost. An online order goes to the shop although its receipt names Ben. The unknown
  // calendar is added to NOT_ATTRIBUTED: 300 + 6000.
  expect(
    found.bySeller.map(({ sellerName, sellerColor, totals }) => [sellerName, sellerColor, totals.totalRevenue]),
  ).toEqual([
    ['Anna', '#123456', 501],
    ['Ben', null, 1700],
    ['ClickAndCollect', null, 500],
    ['NOT_ATTRIBUTED', null, 6300],
  ]);

  const models = { giftVouchers: { spa: { name: 'Spa day' } }, cures: null, calendars: catalogue.calendars };
  const ahead = await revenuesSoldAhead([books], models, 'giftVoucherId');
  // The name from the model wins over the title on the receipt, which is Spa.
  const spa = { spa: { elementName: 'Spa day', revenue: 5000, amount: 1, discount: 0 } };
  expect([ahead.byGiftVoucher.data, ahead.byCure.totals.totalRevenue]).toEqual([spa, 0]);
  expect(ahead.bySeller).toMatchObject([{ sellerName: 'Ben', totals: { totalAmount: 1 }, data: spa }]);
  expect((await revenuesSoldAhead([books], models, 'cureId')).bySeller).toEqual([]);
});

it('compares what was sold of each item, also of those that nobody buys any more', async () => {
  const sold = (...lines: object[]): Books => booksOf('03-01', '03-02', { '03-01T08:00Z': [{ lines }] });
  const voucher = { giftVoucherId: 'spa', title: 'Spa', price: 5000, seller: 'ben' };
  // Each side has an item and a seller that the other lacks; only the voucher is on both.
  const sides: Sides<Books> = [
    sold({ ...cut, seller: 'ben' }, voucher, voucher),
    sold({ ...oil, seller: 'anna' }, voucher),
  ];
  const { byProduct, byService, bySeller } = await revenuesBySeller(sides, catalogue);
  expect(byProduct.data['care']?.children).toMatchObject([{ revenue: 0, previousRevenue: 1055, revenueEvol: -100 }]);
  expect(byProduct.totals).toMatchObject({ previousTotalMargin: 0, totalMaringEvol: 0, previousTotalRevenue: 1055 });
  expect(byService.data['hair']?.categoryTotals).toMatchObject({
    ...{ totalRevenueCategory: 6000, previousTotalRevenueCategory: 0, totalRevenueCategoryEvol: 0 },
  });
  // Anna sold only in the earlier range and still gets her entry. Ben's vouchers do not count
  // here.
  expect(bySeller.map(({ totals }) => [totals.totalRevenue, totals.previousTotalRevenue])).toEqual([
    [0, 1055],
    [6000, 0],
  ]);
  // Without models the title on the receipt gives the name.
  const models = { giftVouchers: null, cures: null, calendars: null };
  expect((await revenuesSoldAhead(sides, models, 'giftVoucherId')).byGiftVoucher.data['spa']).toEqual({
    ...{ elementName: 'Spa', revenue: 10_000, previousRevenue: 5000, revenueEvol: 100 },
    ...{ amount: 2, previousQuantity: 1, quantityEvol: 100, discount: 0, previousDiscount: 0, discountEvol: 0 },
  });
});
