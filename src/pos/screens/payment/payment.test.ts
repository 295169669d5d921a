import { DateTime } from 'luxon';
import { describe, expect, it } from 'vitest';
import type { EmittedGiftVoucher } from '../../../vouchers/giftVouchers';
import { paymentError } from './paymentChecks';
import { derivedTip, isTipTyped, NO_TIP, type Paid, sellersOfSale, shownReceiver, toggledTip } from './tip';
import { voucherUse } from './voucherAmount';

const customPaymentMethods = new Map([['tokens', { customNameEFSTA: 'custom0' }]]);
const paid = (method: string, amount: number, others: Partial<Paid> = {}): Paid => ({
  ...{ payments: [{ method, amount }], change: amount - 10_000, terminalTips: 0, customPaymentMethods },
  ...others,
});

describe('money beyond the total', () => {
  it('is a tip when it was not cash', () => {
    expect(derivedTip(NO_TIP, paid('cheque', 12_000))).toMatchObject({ tipAmount: 2000, tipPaymentMethod: 'cheque' });
    const byTerminal = paid('stripeTPECreditCard', 10_500, { change: 0, terminalTips: 500 });
    expect(derivedTip(NO_TIP, byTerminal)).toMatchObject({ tipAmount: 500, tipPaymentMethod: 'stripeTPECreditCard' });
    const bySavedCard = paid('online', 10_500);
    expect(derivedTip(NO_TIP, bySavedCard)).toMatchObject({ tipAmount: 500, tipPaymentMethod: 'online' });
  });

  it.each([
    ['a voucher', { method: 'giftVoucher', amount: 1600, giftVoucherId: 'gift' }],
    ['a package', { method: 'cure', amount: 1600, emittedCureId: 'five' }],
    ['an instalment', { method: 'creditCard', amount: 1600, dueDate: 1 }],
    ['an instalment in cash', { method: 'cash', amount: 1600, dueDate: 1 }],
    ['money that was paid online', { method: 'online', amount: 1600 }],
  ])('is never the tip of %s, which pays no more than is owed', (_, exact) => {
    const given = paid('cheque', 0, { payments: [exact, { method: 'cheque', amount: 1200 }], change: 200 });
    expect(derivedTip(NO_TIP, given)).toMatchObject({ tipAmount: 200, tipPaymentMethod: 'cheque' });
  });

  it('is none where nothing was paid', () => {
    const nothing = { ...paid('cheque', 0), payments: [], change: 1000 };
    for (const tip of [derivedTip(NO_TIP, nothing), toggledTip({ ...NO_TIP, userPaysTip: false }, nothing)]) {
      expect(tip).toMatchObject({ tipAmount: 0, tipPaymentMethod: null });
    }
  });

  it.each(['cash', 'tokens'])('goes back when it was %s, unless somebody says how much stays', (method) => {
    const given = paid(method, 12_000);
    expect(isTipTyped(given)).toBe(true);
    expect(derivedTip({ ...NO_TIP, tipAmount: 500 }, given).tipAmount).toBeNull();
    expect(toggledTip(NO_TIP, given)).toMatchObject({ userPaysTip: false, tipAmount: null });
  });

  it('is for everybody who sold something, until one person is chosen', () => {
    const sellers = sellersOfSale([{ seller: 'a' }, { steps: [{ seller: 'b' }, { seller: 'a' }] }]);
    expect(sellers).toEqual(['a', 'b']);
    expect(shownReceiver(NO_TIP, sellers)).toBe('wholeTeam');
    expect(shownReceiver({ ...NO_TIP, tipCalendars: ['b'] }, sellers)).toBe('b');
    expect(shownReceiver(NO_TIP, ['a'])).toBe('a');
  });
});

it('asks for what a sale needs before it is stored', () => {
  const rules = { birthdayIsMandatory: false, collectsClientInfo: false };
  const sale = { lines: [{ giftVoucherId: 'fifty' }], customer: null, hasInstalments: true };
  expect(paymentError(sale, rules, {})).toBe('no_deferred_payment_with_gift_voucher');
  expect(paymentError({ ...sale, lines: [] }, rules, {})).toBe('missingCustomer');
  expect(paymentError({ ...sale, hasInstalments: false }, rules, { email: true })).toBe('email/missing');
  expect(paymentError({ ...sale, hasInstalments: false }, rules, { print: true })).toBeNull();
});

describe('a voucher pays', () => {
  const end = DateTime.local(2027, 12, 31, 10);
  const now = end.set({ hour: 15 }).toMillis();
  const sale = { totals: { total: 4000, products: 1500, services: 2500 }, leftToPay: 4000, usedVouchers: ['spent'] };
  const voucher: EmittedGiftVoucher = { id: 12_345_678, amount: 5000 };
  it.each([
    ['what is left to pay', { ...voucher }, { amount: 4000 }],
    ['no more than it holds', { ...voucher, amount: 1000 }, { amount: 1000 }],
    ['only what it is for', { ...voucher, restrict: 'products' }, { amount: 1500 }],
    ['nothing once it is empty, or overdrawn', { ...voucher, amount: -200 }, { error: 'amount' }],
    ['until the end of its last day', { ...voucher, expires: end.toMillis() }, { amount: 4000 }],
    [
      'nothing from the next day on',
      { ...voucher, expires: end.minus({ days: 1 }).toMillis() },
      { error: 'isExpired' },
    ],
    ['nothing when it has left the list', undefined, { error: 'noneSelected' }],
  ] as const)('%s', (_, given, use) => expect(voucherUse('new', given, sale, now)).toEqual(use));

  it('once a sale, and not for what is not sold', () => {
    expect(voucherUse('spent', voucher, sale, now)).toEqual({ error: 'alreadyUsed' });
    const services = { ...sale, totals: { ...sale.totals, products: 0 } };
    expect(voucherUse('new', { ...voucher, restrict: 'products' }, services, now)).toEqual({
      error: 'restrict/products',
    });
    expect(voucherUse('new', voucher, { ...sale, leftToPay: 0 }, now)).toEqual({ error: null });
  });
});
