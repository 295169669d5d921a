import { expect, test } from 'vitest';
import type { StoredReceipt } from '../receipt';
import { proposedRefunds, type Refundable } from './proposedRefunds';

const line = { title: '', price: 0, vatRate: 0.2 };
const sale = (fields: Partial<StoredReceipt>): StoredReceipt => ({
  ...{ sequence: 1, number: 1, requestedAt: 1, createdAt: 1, gdhTimestamp: '', lines: [line] },
  ...fields,
});
const refundable = (fields: Partial<Refundable>): Refundable => ({
  ...{ total: 0, amountDiff: 0, refundableDeferredPayment: 0, amountPaidExcludingDeferredPayment: 0 },
  ...{ cureUsedInCurrentReceiptAmount: 0, instalmentMethod: 'cheque' },
  ...fields,
});
const cash = (amount: number) => ({ method: 'cash', amount });
const online = (amount: number) => ({ method: 'online', amount });
const terminal = (amount: number) => ({ method: 'stripeTPECreditCard', amount });
const voucher = (amount: number) => ({ method: 'giftVoucher', amount, giftVoucherId: 'gift' });
const visits = { method: 'cure', amount: 2900, emittedCureId: 'five' };
const later = { method: 'deferredPayment', amount: 10_000, deferredPaymentId: 'plan' };

test.each<[string, StoredReceipt, Partial<Refundable>, readonly object[]]>([
  [
    'a tip is kept',
    sale({ paymentMethods: [cash(3500)], tip: { amount: 500, paymentMethod: 'cash' } }),
    { total: 3000 },
    [cash(3000)],
  ],
  [
    'a tip that was left on the second card',
    sale({
      paymentMethods: [terminal(5000), { ...terminal(5300), tpeTip: 300 }, terminal(2000)],
      tip: { amount: 300, paymentMethod: 'stripeTPECreditCard' },
    }),
    { total: 12_000 },
    [terminal(5000), { ...terminal(5000), tpeTip: 300 }, terminal(2000)],
  ],
  [
    'a tip that was typed with the last card',
    sale({
      paymentMethods: [terminal(5000), terminal(5300)],
      tip: { amount: 300, paymentMethod: 'stripeTPECreditCard' },
    }),
    { total: 10_000 },
    [terminal(5000), terminal(5000)],
  ],
  [
    'a delivery is charged once',
    sale({ lines: [line, { ...line, price: 490, isDeliveryFees: true }], paymentMethods: [online(1500), online(990)] }),
    { total: 2490 },
    [online(1010), online(990)],
  ],
  [
    'what was spent of a voucher comes off the card',
    sale({ paymentMethods: [cash(1000), terminal(5000)] }),
    { total: 4000, amountDiff: 2000 },
    [cash(1000), terminal(3000)],
  ],
  [
    'and is left to the cashier without a card',
    sale({ paymentMethods: [cash(6000)] }),
    { total: 4000, amountDiff: 2000 },
    [],
  ],
  [
    'a voucher that paid for another one, of which a part is spent',
    sale({ paymentMethods: [voucher(5000)] }),
    { total: 1600, amountDiff: 3400 },
    [voucher(1600)],
  ],
  [
    'of a card and cash, none of which can bear alone what is spent',
    sale({ paymentMethods: [cash(2000), terminal(3000)] }),
    { total: 1600, amountDiff: 3400 },
    [cash(1600), terminal(0)],
  ],
  [
    'visits go back whole, whatever is spent of the rest',
    sale({ paymentMethods: [voucher(5000), visits] }),
    { total: 4500, amountDiff: 3400 },
    [voucher(1600), visits],
  ],
  [
    'an instalment that was paid',
    sale({ paymentMethods: [later] }),
    { total: 3334, refundableDeferredPayment: 10_000 },
    [{ ...later, method: 'cheque', amount: 3334 }],
  ],
  ['nothing of a plan was paid', sale({ paymentMethods: [later] }), { total: 0 }, []],
  [
    'more was used than paid',
    sale({ paymentMethods: [later] }),
    { total: -2000 },
    [{ method: 'cheque', amount: -2000 }],
  ],
  ['fees that were taken online', sale({ fromFees: true, paymentMethods: [online(1000)] }), { total: 1000 }, []],
])('%s', (_, receipt, fields, expected) => expect(proposedRefunds(receipt, refundable(fields))).toEqual(expected));
