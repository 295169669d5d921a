/*
 * Checks the tables, cash and revenues of a period on small made-up receipts. Most receipts come
 * from exampleReceipt and exampleLine, which bring defaults of their own; a test overrides the
 * fields that matter to it, so a changed default can shift the expected sums. The calendar types
 * and the deferred payment declared between the tests are shared by those below them.
 */
import { Map } from 'immutable';
import { expect, test } from 'vitest';
import type { StoredReceiptLine } from '../receipt';
import { exampleLine, exampleReceipt } from './examples.fake';
import { describeCash, operationsTable, paymentsTable, receiptsTable, revenuesOf } from './tables';

test('an empty period has tables with nothing but their last line, and the cash that it began with', () => {
  expect(receiptsTable({})).toEqual({ rows: [], footer: { isFooter: true, count: 0, total: 0 } });
  expect(describeCash({ initialAmount: 15000 }, [])).toMatchObject({ balance: 15000, cashPayments: 0 });
});

test('cash counts what sales and cancellations moved, operations by their sign, and instalments that came in', () => {
  // b is listed first although it was made later, so the expected rows show that the table sorts.
  const period = {
    createdAt: 500,
    initialAmount: 10000,
    receipts: {
      b: exampleReceipt({ createdAt: 3000, paymentMethods: [{ method: 'cash', amount: -5000 }] }),
      a: exampleReceipt({
        paymentMethods: [
          { method: 'cash', amount: 5000 },
          { method: 'creditCard', amount: 900 },
        ],
      }),
    },
    operations: {
      deposit: { type: 'deposit', amount: 1000, createdAt: 1 },
      withdrawal: { type: 'withdrawal', amount: 300, createdAt: 2 },
      adjustment: { type: 'adjustment', amount: 200, createdAt: 3 },
    },
  } as const;
  // Paid at 600, after the period began at 500, so these 700 belong to it.
  const paidInCash = { payments: { first: { amount: 700, paidAt: 600, paymentMethods: [{ method: 'cash' }] } } };
  // 10000 at the start, 1000 - 300 - 200 = 500 from operations, 5000 - 5000 = 0 from sales and 700
  // from the instalment make 11200. The 900 by card stay out.
  expect(describeCash(period, [paidInCash])).toMatchObject({
    cashEntries: 5000,
    cashExits: -5000,
    operationsBalance: 500,
    balance: 11200,
  });
  expect(operationsTable(period).footer).toMatchObject({
    total: 500,
    amounts: { deposit: 1000, withdrawal: -300, adjustment: -200 },
  });
  const { rows, footer } = paymentsTable(period);
  expect(rows.map(({ receiptId, paymentIndex, total }) => [receiptId, paymentIndex, total])).toEqual([
    ['a', 0, 5000],
    ['a', 1, 900],
    ['b', 0, -5000],
  ]);
  // The two cash payments add up to 0 but still count as 2.
  expect(footer).toMatchObject({ total: 900, amounts: { cash: 0, creditCard: 900 }, counts: { cash: 2 } });
});

const calendarTypes = Map({ lea: 'people', max: 'people', zoe: 'people', chair: 'resources' } as const);

/** Tickets name it without a sign, also when the sale is cancelled. */
const later = { method: 'deferredPayment', amount: 9000 };

// The last value is what the cancellation has to count as deferred: the whole -9000, or -6000 when
// 3000 of it are handed back in cash.
test.each([
  ['as a whole', [], -9000],
  ['but for what was paid by then', [{ method: 'cash', amount: -3000 }], -6000],
])('what is owed of a sale in instalments goes when that is cancelled, %s', (_, refunds, owed) => {
  const sale = exampleReceipt({ lines: [exampleLine({ price: 9000 })], paymentMethods: [later] });
  const lines = [exampleLine({ price: -9000 })];
  const cancellation = exampleReceipt({ status: 'cancellation', lines, paymentMethods: [later, ...refunds] });
  const period = { receipts: { sale, cancellation } };
  // The 9000 of the sale and the negative part of the cancellation leave 0 in the first case and
  // 3000 in the second. Over all methods the two receipts cancel out: 9000 - 6000 - 3000 = 0.
  expect(paymentsTable(period).footer.amounts['deferredPayment']).toBe(9000 + owed);
  expect(revenuesOf(period, calendarTypes).paymentMethodsTotal).toBe(0);
});

test.each<[string, Partial<StoredReceiptLine>, object]>([
  ['the seller of the line', { seller: 'lea' }, { lea: 1000 }],
  ['listed calendars, each for the whole', { calendars: ['lea', 'max', 'gone'] }, { lea: 1000, max: 1000 }],
  ['shares', { calendars: { lea: 0.333, max: 0.667 } }, { lea: 333, max: 667 }],
  [
    'the sellers of the steps, the last one for the rest',
    { steps: [{ seller: 'lea' }, { seller: 'max' }, { seller: 'lea' }, { seller: 'zoe' }] },
    { lea: 330, max: 330, zoe: 340 },
  ],
  ['nobody for a voucher', { seller: 'lea', serviceId: undefined, giftVoucherId: 'gift' }, {}],
])('revenue goes to %s', (_, line, people) => {
  const receipt = exampleReceipt({ lines: [exampleLine({ price: 1000, ...line })] });
  expect(revenuesOf({ receipts: { receipt } }, calendarTypes).calendars.people).toEqual(people);
});

// 1200 for the service and 5000 for the voucher make 6200, but only the 1200 are revenue: 1000
// without VAT and 200 of VAT.
test('vouchers are no revenue yet, and carry no VAT', () => {
  const lines = [exampleLine(), exampleLine({ serviceId: undefined, giftVoucherId: 'gift', price: 5000 })];
  expect(revenuesOf({ receipts: { a: exampleReceipt({ lines }) } }, calendarTypes)).toMatchObject({
    total: 6200,
    totalRevenue: 1200,
    vatExcluded: 1000,
    vatTotal: 200,
    types: { serviceId: 1200, giftVoucherId: 5000 },
    services: { brushing: 1200, gift: 5000 },
  });
});
