import { expect, test, vi } from 'vitest';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { customerHasBeenAddedOrUpdated } from '../../customers/state';
import { stateAfter } from '../../shell/store.fake';
import { emittedCuresHaveChanged } from '../../vouchers/cures';
import { emittedGiftVouchersHaveChanged } from '../../vouchers/giftVouchers';
import type { ReceiptPayment, StoredReceipt, StoredReceiptLine } from '../receipt';
import type { Cancellation } from '../sale/actions';
import { buildCancellationRecord } from './cancellationRecord';
import { isReversedBy } from './reversal';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

const state = stateAfter(
  emittedCuresHaveChanged({ emittedCures: { five: { modelId: 'm', price: 14_500, quantity: 3, seller: 'lea' } } }),
  emittedGiftVouchersHaveChanged({
    emittedGiftVouchers: { a: { id: 1, amount: 5000 }, b: { id: 2, amount: 1000 }, spent: { id: 3, amount: 0 } },
  }),
);

const line = (fields: Partial<StoredReceiptLine>): StoredReceiptLine => ({
  ...{ title: 'Brushing', price: 2900, vatRate: 0.2, quantity: 1 },
  ...fields,
});

const cancel = (
  lines: readonly StoredReceiptLine[],
  paid: readonly ReceiptPayment[],
  refunded: readonly ReceiptPayment[],
  request: Partial<Cancellation> = {},
) => {
  const sale: StoredReceipt = {
    ...{ sequence: 1, number: 1, requestedAt: 1, createdAt: 1, gdhTimestamp: '' },
    ...{ lines, paymentMethods: paid },
  };
  const reference = { periodId: 'p', receiptId: 'r' };
  const { record, keptCures } = buildCancellationRecord(
    { state, at: 1, sale, translate: (key) => key, request: { ...reference, paymentMethods: refunded, ...request } },
    reference,
  );
  const paidBack = (record.paymentMethods ?? []).reduce((sum, { amount }) => sum + amount, 0);
  // The server takes no other one.
  expect(isReversedBy(sale, record)).toBe(true);
  return { total: record.vatIncludedTotal, paidBack, keptCures, lines: record.lines };
};

const cash = (amount: number) => ({ method: 'cash', amount });
const visit = { method: 'cure', amount: 2900, emittedCureId: 'five', usedCureQuantity: 1 };

test.each<[string, ReturnType<typeof cancel>, number]>([
  ['a plain sale', cancel([line({})], [cash(2900)], [cash(2900)]), -2900],
  [
    'a package of which one visit paid this sale, and another one a later sale',
    cancel(
      [line({ cureId: 'm', price: 14_500, vatRate: 0, emittedCuresId: ['five'] }), line({ paymentCureId: 'five' })],
      [cash(14_500), visit],
      [cash(11_600), visit],
      { amountDiff: 2900, purchasedCures: [{ id: 'five', amount: 5800, modelId: 'm' }] },
    ),
    -14_500,
  ],
  [
    'two vouchers, 40,00 spent of one of them',
    cancel(
      [line({ giftVoucherId: 'v', price: 10_000, vatRate: 0, quantity: 2, emittedGiftVouchersId: ['a', 'b'] })],
      [cash(10_000)],
      [cash(6000)],
      {
        amountDiff: 4000,
        purchasedGiftVouchers: [
          { id: 'a', amount: 5000 },
          { id: 'b', amount: 5000 },
        ],
      },
    ),
    -6000,
  ],
  [
    'a voucher of 50,00 that was sold for 40,00, and is used up',
    cancel(
      [
        line({
          giftVoucherId: 'v',
          price: 4000,
          priceBeforeDiscount: 5000,
          vatRate: 0,
          emittedGiftVouchersId: ['spent'],
        }),
      ],
      [cash(4000)],
      [],
      { amountDiff: 4000 },
    ),
    0,
  ],
  [
    'a visit that its package does not get back',
    cancel([line({ paymentCureId: 'five' })], [visit], [cash(2900)]),
    -5800,
  ],
])('the payments of a cancellation make its total: %s', (_, { total, paidBack }, expected) => {
  expect([total, paidBack]).toEqual([expected, expected]);
});

test('delivery that was made stays paid, and a visit that is not given back stays used', () => {
  const { keptCures } = cancel([line({ paymentCureId: 'five' })], [visit], [cash(2900)]);
  expect(keptCures).toEqual(['five']);
});

test('the ticket of a cancellation tells what the cards of the customer hold without the sale', () => {
  const anna = { name: 'Anna', loyalty: { card: { points: 12, visits: 3 } } };
  const sale = {
    ...{ sequence: 1, number: 1, requestedAt: 1, createdAt: 1, gdhTimestamp: '', lines: [line({})] },
    customer: { id: 'anna', name: 'Anna', loyalty: { card: { points: 10, visits: 2 } } },
    appliedLoyalty: { card: { points: -10, amount: null, visits: 1 } },
  };
  const reference = { periodId: 'p', receiptId: 'r' };
  const { record } = buildCancellationRecord(
    {
      ...{ at: 1, sale, translate: (key) => key, request: { ...reference, paymentMethods: [] } },
      state: stateAfter(
        currentBusinessChanged({ businessId: 'salon' }),
        customerHasBeenAddedOrUpdated({ businessId: 'salon', customerId: 'anna', customer: anna }),
      ),
    },
    reference,
  );
  expect(record.customer?.loyalty?.['card']).toMatchObject({ points: 2, visits: 2 });
});
