import { DateTime } from 'luxon';
import { expect, it, vi } from 'vitest';
import type { StoredReceipt } from '../pos/receipt';
import { stateAfter } from '../shell/store.fake';
import { curesOfReceipt, emittedCuresHaveChanged, emittedCuresSelector } from './cures';
import {
  businessAllDiscounts,
  businessDiscounts,
  businessDiscountsHaveChanged,
  businessHasDeletedDiscounts,
  businessUsesDiscounts,
} from './discounts';
import { emittedGiftVouchersHaveChanged, emittedGiftVouchersSelector, giftVouchersOfReceipt } from './giftVouchers';
import { expiryOf } from './validity';

vi.mock('../core/environment', () => ({ env: {} }));

it('definitions stand in the order of the salon; deleted ones are still known', () => {
  const discounts = { a: { sort: 2 }, b: { sort: 1 }, c: { sort: 3, deletedAt: 5 } };
  const state = stateAfter(businessDiscountsHaveChanged({ discounts }));
  expect([...businessAllDiscounts(state).keys()]).toEqual(['b', 'a', 'c']);
  expect([...businessDiscounts(state).keys()]).toEqual(['b', 'a']);
  expect([businessHasDeletedDiscounts(state), businessUsesDiscounts(state)]).toEqual([true, true]);
  expect(businessUsesDiscounts(stateAfter(businessDiscountsHaveChanged({ discounts: { c: discounts.c } })))).toBe(
    false,
  );
});

const receipt = (lines: readonly object[], paymentMethods: readonly object[] = []) =>
  ({ lines, paymentMethods }) as unknown as StoredReceipt;

it('the packages of a receipt count as used by what is left of them', () => {
  const cure = { modelId: 'm', price: 10_000, unitPrice: 3333, lastVisitPrice: 3334 };
  const emittedCures = {
    used: { ...cure, quantity: 2, remainingAmount: 6667 },
    empty: { ...cure, quantity: 0, remainingAmount: 0 },
  };
  const emitted = emittedCuresSelector(stateAfter(emittedCuresHaveChanged({ emittedCures })));
  const sold = receipt(
    [{ price: 30_000, quantity: 3, emittedCuresId: ['used', 'empty', 'gone'] }],
    [{ emittedCureId: 'used', amount: 3333 }],
  );
  expect(curesOfReceipt(sold, emitted)).toEqual({
    purchasedCures: [
      { id: 'used', amount: 3333, modelId: 'm' },
      { id: 'empty', amount: 10_000, modelId: 'm' },
      { id: 'gone', amount: 0, modelId: undefined },
    ],
    cureUsedAmount: 13_333,
    cureUsedInCurrentReceiptAmount: 3333,
    amountUsedOutsideOfReceipt: 10_000,
    curePrice: 10_000,
  });
  expect(curesOfReceipt(undefined, emitted)).toMatchObject({ purchasedCures: [], cureUsedAmount: 0 });
});

it('the vouchers of a receipt: those that it sold, old ones too, and what vouchers paid', () => {
  const emittedGiftVouchers = { a: { id: 12345678, modelId: 'm' } };
  const emitted = emittedGiftVouchersSelector(stateAfter(emittedGiftVouchersHaveChanged({ emittedGiftVouchers })));
  const sold = receipt(
    [
      { price: 3000, quantity: 3, emittedGiftVouchersId: ['a', 'b', 'c'] },
      { price: 500, emittedGiftVoucherId: 'old' },
    ],
    [
      { giftVoucherId: 'x', amount: 1500 },
      { giftVoucherId: 'y', amount: 500 },
      { method: 'cash', amount: 9 },
    ],
  );
  const { purchasedGiftVouchers, usedGiftVoucherAmount } = giftVouchersOfReceipt(sold, emitted);
  expect(purchasedGiftVouchers.map(({ id, amount }) => [id, amount])).toEqual([
    ['a', 1000],
    ['b', 1000],
    ['c', 1000],
    ['old', 500],
  ]);
  expect(usedGiftVoucherAmount).toBe(2000);
});

it('what is sold ends by the calendar, on a whole second', () => {
  const soldAt = DateTime.fromISO('2026-01-31T10:00:00.500', { zone: 'Europe/Paris' });
  const end = expiryOf({ validity: { expires: true, duration: 1, unit: 'months' } }, soldAt);
  expect(DateTime.fromMillis(end ?? 0, { zone: 'Europe/Paris' }).toISO()).toContain('2026-02-28T10:00:00.000');
  expect(expiryOf({ validity: { expires: false } }, soldAt)).toBeUndefined();
});
