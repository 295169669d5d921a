import { describe, expect, it, test, vi } from 'vitest';
import { businessProductsHaveChanged } from '../../../catalogue/products/state';
import { currentBusinessChanged } from '../../../core/globalUI/state';
import type { Action } from '../../../core/store/action';
import { customerHasBeenAddedOrUpdated } from '../../../customers/state';
import { increment } from '../../../data/values';
import { isPlainRecord } from '../../../helpers/records';
import { stateAfter } from '../../../shell/store.fake';
import { businessCuresHaveChanged, emittedCuresHaveChanged } from '../../../vouchers/cures';
import { emittedGiftVouchersHaveChanged } from '../../../vouchers/giftVouchers';
import { currentPOSPeriodHasChanged } from '../../periods/actions';
import { exampleReceipt } from '../../periods/examples.fake';
import type { StoredReceipt } from '../../receipt';
import type { Cancellation } from '../../sale/actions';
import { EMPTY_RECEIPT } from '../../sale/currentReceipt';
import { type PreparedReceipt, soldLines } from '../preparation';
import { cancellationNoted } from './journal';
import { consequencesOf, undoingsOf } from './list';
import type { SaleAtHand } from './sale';
import { joinedValues } from './values';
import { visitReopened } from './visit';

vi.mock('../../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

const AT = 1_773_140_400_000;

const ids = () => {
  let count = 0;
  return () => {
    count += 1;
    return `id${count}`;
  };
};

const salon: readonly Action[] = [
  currentBusinessChanged({ businessId: 'salon' }),
  customerHasBeenAddedOrUpdated({
    businessId: 'salon',
    customerId: 'anna',
    customer: {
      name: 'Anna',
      comment: 'Allergie au latex',
      cures: { cure: { quantity: 2 } },
      formerIds: { anne: true },
    },
  }),
  businessProductsHaveChanged({
    products: {
      set: {
        children: {
          oil: { stocks: { b: { quantity: 5, createdAt: 2 }, a: { quantity: 2, createdAt: 1, purchasePrice: 300 } } },
        },
      },
    },
  }),
  businessCuresHaveChanged({ cures: { model: { quantity: 5, name: 'Cinq brushings' } } }),
  emittedCuresHaveChanged({
    emittedCures: {
      cure: { modelId: 'model', customerId: 'anna', quantity: 2, unitPrice: 2900, remainingAmount: 5800 },
    },
  }),
  emittedGiftVouchersHaveChanged({ emittedGiftVouchers: { gift: { id: 12345678, amount: 5000 } } }),
];

const stored = (...more: readonly Action[]) => ({
  ...{ businessId: 'salon', periodId: 'period', receiptId: 'receipt', at: AT, origin: 'installation' },
  state: stateAfter(...salon, ...more),
  newId: ids(),
});

function consequences(changes: Partial<PreparedReceipt>) {
  const receipt: PreparedReceipt = {
    ...{ ...EMPTY_RECEIPT, isNewCustomer: false, appointment: null, onlineCharge: null },
    ...changes,
  };
  const sale: SaleAtHand = {
    ...stored(),
    ...{ request: {}, receipt, lines: soldLines(receipt, 'FR'), loyalty: null, deferredPaymentId: 'plan' },
  };
  return consequencesOf(sale);
}

function undoings(sale: Partial<StoredReceipt>, request: Partial<Cancellation> = {}, ...more: readonly Action[]) {
  const cancellation = {
    ...stored(...more),
    request: { periodId: 'period', receiptId: 'receipt', paymentMethods: [], ...request },
    sale: exampleReceipt(sale),
    paymentMethods: [],
    keptCures: [],
    keepsCharge: false,
  };
  return { ...undoingsOf(cancellation), ...visitReopened(cancellation), ...cancellationNoted(cancellation) };
}

describe('values that are written together', () => {
  it('name no path twice, and none within another', () => {
    expect(
      joinedValues([
        { 'products/oil/stock': increment(-1), 'customers/anna/cures/x': { quantity: 5 } },
        { 'products/oil/stock': increment(-2), 'customers/anna': { name: 'Anna' }, 'customers/annabelle': 1 },
      ]),
    ).toEqual({
      'products/oil/stock': increment(-3),
      'customers/anna': { name: 'Anna', cures: { x: { quantity: 5 } } },
      'customers/annabelle': 1,
    });
  });
});

test('products leave the oldest batch first, and come back to where they were', () => {
  const { values, lines } = consequences({
    lines: [
      { productId: 'oil', price: 100, quantity: 1 },
      { productId: 'oil', price: 800, quantity: 8 },
      { productId: 'gone', price: 100 },
    ],
  });
  const batches = 'business_products/salon/set/children/oil/stocks';
  expect(values).toMatchObject({ [`${batches}/a/quantity`]: increment(-2), [`${batches}/b/quantity`]: increment(-7) });
  expect(lines[1]?.purchasePrices).toEqual({ a: { quantity: 1, price: 300 }, b: { quantity: 7 } });
  const movements = Object.entries(values).filter(([path]) => path.startsWith('business_stock_movements'));
  expect(movements.map(([, movement]) => movement)).toEqual([{ type: 'sale', createdAt: AT, quantity: 9 }]);

  const sold = lines.map(({ appointmentId: _, ...line }) => line);
  expect(undoings({ lines: sold })).toMatchObject({
    [`${batches}/a/quantity`]: increment(2),
    [`${batches}/b/quantity`]: increment(7),
  });
  expect(undoings({ lines: [{ productId: 'oil', title: '', price: 1, vatRate: 0, quantity: 3 }] })).toMatchObject({
    [`${batches}/a/quantity`]: increment(3),
  });
});

/** What is left of the balances, as the database would count. */
const balance = (path: string, held: number, ...writes: readonly Readonly<Record<string, unknown>>[]) =>
  writes.reduce((sum, values) => {
    const value = values[path];
    const step = isPlainRecord(value) && isPlainRecord(value['.sv']) ? Number(value['.sv']['increment']) : 0;
    return sum + step;
  }, held);

test('vouchers and packages that pay lose just that, also when two tablets use them together, and get it back', () => {
  const voucher = 'business_emitted_gift_vouchers/salon/gift';
  const copies = ['business_emitted_cures/salon/cure', 'business_customers/salon/anna/cures/cure'];
  const paymentMethods = [
    { method: 'giftVoucher', amount: 2000, giftVoucherId: 'gift' },
    { method: 'giftVoucher', amount: 1000, giftVoucherId: 'gift' },
    { method: 'cure', amount: 5800, emittedCureId: 'cure', usedCureQuantity: 2, cureId: 'model' },
  ];
  const { values, prompts } = consequences({ paymentMethods });
  expect(balance(`${voucher}/amount`, 5000, values)).toBe(2000);
  expect(balance(`${voucher}/amount`, 5000, values, values)).toBe(-1000);
  expect(values[`${voucher}/expiredAt`]).toBeUndefined();
  expect(
    consequences({ paymentMethods: [{ method: 'giftVoucher', amount: 5000, giftVoucherId: 'gift' }] }).values,
  ).toMatchObject({ [`${voucher}/expiredAt`]: AT });
  for (const copy of copies) {
    expect(balance(`${copy}/quantity`, 2, values)).toBe(0);
    expect(values[`${copy}/deletedAt`]).toBe(AT);
  }
  expect(prompts.map(({ localizedText }) => localizedText)).toEqual([
    'pos/giftVoucher/showVoucherRandomKey',
    'pos/cure/cureNullQuantity',
  ]);

  const undone = undoings(
    { paymentMethods },
    { paymentMethods: [{ method: 'giftVoucher', amount: 3000, giftVoucherId: 'gift' }] },
  );
  expect(balance(`${voucher}/amount`, 5000, values, undone)).toBe(5000);
  for (const copy of copies) {
    expect(balance(`${copy}/remainingAmount`, 5800, values, undone)).toBe(5800);
    expect(undone[`${copy}/deletedAt`]).toBe(0);
  }
});

test('a package for somebody else changes of her file only what was typed for her, also when she was merged since', () => {
  const chosen = { id: 'anne', name: 'Anna', comment: '', email: 'anna@example.org' };
  const line = {
    cureId: 'model',
    price: 100,
    emittedCuresId: ['sold'],
    cureCustomerId: 'anne',
    cureCustomerWas: chosen,
  };
  const { values } = consequences({
    lines: [{ ...line, cureCustomer: { ...chosen, email: 'anne@example.org', comment: 'Frange' } }],
  });
  const file = 'business_customers/salon/anna';
  const cure = expect.objectContaining({ customerId: 'anna', cureCustomerId: 'anna', customerName: 'Anna' });
  expect(values).toEqual({
    [`${file}/email`]: 'anne@example.org',
    [`${file}/comment`]: 'Allergie au latex\nFrange',
    [`${file}/cures/sold`]: cure,
    'business_emitted_cures/salon/sold': cure,
  });
});

test.each([
  ['carries the receipt that stays', {}, { periodId: 'period', id: 'other' }],
  ['can be cashed again when both are cancelled', { status: 'cancelled' as const }, null],
])('a visit that was cashed twice %s', (_, state, carried) => {
  const sale = { appointment: { visit: ['lea'] } };
  const receipts = { receipt: exampleReceipt(sale), other: exampleReceipt({ ...sale, ...state }) };
  const known = currentPOSPeriodHasChanged({ periodId: 'period', period: { createdAt: 1, receipts } });
  expect(undoings(sale, {}, known)).toMatchObject({ 'calendar_vevents/lea/visit/r': carried });
});

test('what a cancelled sale had sold is worth nothing, and its customer and visit are as before', () => {
  const undone = undoings(
    {
      customer: { id: 'anna' },
      appliedLoyalty: { card: { points: -3, amount: null, visits: 1 } },
      appointment: { visit: ['lea'] },
    },
    { purchasedGiftVouchers: [{ id: 'gift', amount: 0 }], purchasedCures: [{ id: 'cure', amount: 0 }] },
  );
  expect(undone).toMatchObject({
    'business_emitted_gift_vouchers/salon/gift/amount': 0,
    'business_emitted_cures/salon/cure/quantity': 0,
    'business_customers/salon/anna/cures/cure/remainingAmount': 0,
    'business_customers/salon/anna/loyalty/card/points': increment(-3),
    'business_customers/salon/anna/loyalty/card/visits': increment(-1),
    'calendar_vevents/lea/visit/r': null,
  });
  const events = Object.entries(undone).filter(([path]) => path.startsWith('business_pos_technical_events'));
  expect(events.map(([, event]) => event)).toMatchObject([{ code: 190, payload: { receiptId: 'receipt' } }]);
});

test('instalments are planned with the sale, for the customer as she is known by then: what is due until today is paid', () => {
  const { values } = consequences({
    customer: { id: 'anne', name: 'Anna' },
    paymentMethods: [
      // Chosen before midnight.
      { method: 'cash', amount: 3333, dueDate: AT - 86_400_000 },
      { method: 'cash', amount: 3334, dueDate: AT + 1000 },
      { method: 'creditCard', amount: 3333, dueDate: AT + 40 * 86_400_000 },
    ],
  });
  const plan = values['business_deferred_payments/salon/plan'];
  expect(plan).toMatchObject({ receiptId: 'receipt', periodId: 'period', customer: { id: 'anna', name: 'Anna' } });
  const payments = isPlainRecord(plan) && isPlainRecord(plan['payments']) ? Object.values(plan['payments']) : [];
  expect(payments).toMatchObject([
    { paidAt: AT },
    { paidAt: AT },
    { paidAt: null, paymentMethods: [{ method: 'creditCard' }] },
  ]);
});
