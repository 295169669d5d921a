import { beforeEach, expect, test, vi } from 'vitest';
import { parseDate, setTimeZone } from '../helpers/dates';
import type { StoredReceipt, StoredReceiptLine } from '../pos/receipt';
import { withCurrentPeriod } from './openPeriod';
import { registerFigures } from './registerFigures';

beforeEach(() => setTimeZone('Europe/Paris'));

vi.mock('../core/environment', () => ({ env: {} }));

const at = (time: string) => parseDate(time, 'isoMinute').toMillis();
const lineOf = (line: Partial<StoredReceiptLine>): StoredReceiptLine => ({
  title: 'Coupe',
  price: 1200,
  vatRate: 0.2,
  ...line,
});
const receiptOf = (lines: readonly StoredReceiptLine[], others: Partial<StoredReceipt> = {}): StoredReceipt => ({
  number: 1,
  sequence: 1,
  createdAt: 0,
  requestedAt: 0,
  gdhTimestamp: '20250320100000',
  lines,
  ...others,
});
const periodOf = (...receipts: readonly StoredReceipt[]) => ({
  createdAt: at('2025-03-20 09:00'),
  initialAmount: 10000,
  receipts: Object.fromEntries(receipts.map((receipt, index) => [String(index), receipt])),
});

test('a sale counts by rate, kind, staff and payment, and its tip for who served', () => {
  const shared = lineOf({ serviceId: 'cut', price: 1000, calendars: { lea: 0.5, tom: 0.5 } });
  const voucher = lineOf({ giftVoucherId: 'spa', price: 5000, vatRate: 0, seller: 'tom' });
  const sale = receiptOf([shared, voucher], {
    paymentMethods: [{ method: 'cash', amount: 6200 }],
    tip: { amount: 200, calendars: { lea: 200 }, paymentMethod: 'cash' },
  });
  const period = { ...periodOf(sale), operations: { a: { type: 'withdrawal' as const, amount: 5000, createdAt: 1 } } };
  const half = { revenue: 500, vat: 83, count: 0.5 };
  expect(registerFigures('p', period, 'byMonth')).toMatchObject({
    total: { revenue: 1000, vat: 167 },
    vatRates: { '0,2': { revenue: 1000, vat: 167 } },
    revenueTypes: { serviceId: { count: 1 }, giftVoucherId: { revenue: 5000, vat: 0, count: 1 } },
    calendars: { lea: half, tom: half },
    details: { lea: { services: { cut: half } }, tom: { giftVouchers: { spa: { count: 1 } } } },
    tips: { lea: { cash: { amount: 200, count: 0.5 } } },
    periods: { p: { initialAmount: 10000, cashIn: 6200, withdrawal: 5000, finalAmount: 11200 } },
    units: { '2025-03-20': { receiptsCount: 1, successfulReceiptsCount: 1, createdAt: null } },
  });
});

test('a cancellation takes back its pieces and what was owed, and products earn what they brought beyond their batches', () => {
  const purchasePrices = { 0: { price: 200, quantity: 1 }, 1: { price: 400, quantity: 2 } };
  const sale = receiptOf([lineOf({ productId: 'oil', quantity: 3, vatRate: 0, price: 1000, purchasePrices })], {
    paymentMethods: [{ method: 'deferredPayment', amount: 1000 }],
  });
  const cancelled = receiptOf([lineOf({ productId: 'oil', quantity: 2, vatRate: 0, price: -600 })], {
    status: 'cancellation',
    paymentMethods: [{ method: 'deferredPayment', amount: 600 }],
  });
  expect(registerFigures('p', periodOf(sale, cancelled), 'byDay')).toMatchObject({
    paymentMethods: { deferredPayment: 400 },
    products: { oil: { revenue: 400, count: 1, margin: 400 } },
    successfulReceiptsCount: 1,
    receiptsCount: 2,
    units: { p: { createdAt: at('2025-03-20 09:00') } },
  });
});

test.each([
  ['the day of an open period', '2025-03-20', 'byDay', {}, 3200],
  ['another day', '2025-03-19', 'byDay', {}, 2000],
  ['a day that holds it already', '2025-03-20', 'byDay', { closedAt: 1 }, 2000],
  ['a year that does not hold it yet', '2025', 'byYear', { closedAt: 1 }, 3200],
  ['a year that holds it', '2025', 'byYear', { closedAt: 1, mergedInYear: true }, 2000],
] as const)('%s counts the current period once', (_, periodId, periodType, changes, revenue) => {
  const loaded = { total: { revenue: 2000, vat: 333 }, periods: { p: null } };
  const current = { ...periodOf(receiptOf([lineOf({ serviceId: 'cut' })])), ...changes };
  expect(withCurrentPeriod(loaded, { periodId, periodType }, 'p', current)).toMatchObject({ total: { revenue } });
});
