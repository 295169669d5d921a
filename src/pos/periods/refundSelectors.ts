/*
 * Works out what a cancelled receipt can give back, from its payments, lines, deferred payments,
 * cures and gift vouchers. Lines are reduced by what was already spent of the vouchers they sold,
 * unless the receipt is being deleted or has instalments. Smaller selectors give the next
 * duplicate number and the cancellations that can't be deleted. Amounts are cents.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { Map } from 'immutable';
import type { State } from '../../core/store/state';
import { CANCELLATION_RECEIPT_STATUS, DEFERRED_PAYMENT_METHOD } from '../../core/vocabulary';
import { asList } from '../../helpers/lists';
import { curesOfReceipt, emittedCuresSelector } from '../../vouchers/cures';
import { businessEmittedGiftVouchers, type EmittedGiftVoucher } from '../../vouchers/giftVouchers';
import { hasDeletablePms } from '../cancellation/receiptDeletion';
import { currentReceiptPendingDeletion } from '../cancellation/receiptDeletionState';
import { amountAlreadyPaidForDeferredPayment, amountRemainingToPayForDeferredPayment } from '../deferredPayments/state';
import { equalAmounts, type ReceiptReference, type StoredReceipt, type StoredReceiptLine } from '../receipt';
import { periodSelector } from './periodSelector';
import { canDeleteReceiptsSelector } from './receiptRights';
import { storedReceiptSelector } from './receiptSelector';

type OfReceipt = Partial<ReceiptReference>;

const sumOf = <Item>(items: readonly Item[], amount: (item: Item) => number | null | undefined): number =>
  items.reduce((sum, item) => sum + (amount(item) || 0), 0);

/**
 * The tip is within the payments and comes off: 5500 paid with a tip of 500 gives 5000.
 */
const paidTotal = (receipt: StoredReceipt | undefined): number =>
  sumOf(asList(receipt?.paymentMethods), ({ amount }) => amount) - (receipt?.tip?.amount ?? 0);

export const receiptPaidTotal = (state: State, props: OfReceipt): number =>
  paidTotal(storedReceiptSelector(state, props));

/** Older receipts name one voucher only. */
const vouchersOf = (line: StoredReceiptLine): string[] =>
  'emittedGiftVoucherId' in line && line.emittedGiftVoucherId
    ? [String(line.emittedGiftVoucherId)]
    : asList(line.emittedGiftVouchersId);

/** What was spent of each voucher that a line sold. It ends at what was paid for them: nobody owes the rest. */
export function spentOfVouchers(line: StoredReceiptLine, vouchers: Map<string, EmittedGiftVoucher>): number[] {
  const sold = vouchersOf(line);
  // Lowered voucher by voucher, so that the spent amounts don't add up to more than the line's
  // price. For a price of 8000, parts of 5000 each and balances of 1000 and 0, the first voucher
  // spent 4000 and the second just the 4000 that remain, not 5000.
  let paid = line.price || 0;
  return equalAmounts(line.priceBeforeDiscount || paid, sold.length).map((value, index) => {
    // A voucher that isn't in the map counts as wholly spent, and a negative balance as zero.
    const left = Math.max(vouchers.get(sold[index] ?? '')?.amount ?? 0, 0);
    const spent = Math.min(Math.max(value - left, 0), paid);
    paid -= spent;
    return spent;
  });
}

const refundableOf = (line: StoredReceiptLine, vouchers: Map<string, EmittedGiftVoucher>): number =>
  spentOfVouchers(line, vouchers).reduce((left, spent) => left - spent, line.price || 0);

/** What can be given back when a receipt is cancelled, in cents. */
export const refundableTotalSelector = () =>
  createSelector(
    [
      storedReceiptSelector,
      amountAlreadyPaidForDeferredPayment,
      amountRemainingToPayForDeferredPayment,
      emittedCuresSelector,
      businessEmittedGiftVouchers,
      currentReceiptPendingDeletion,
    ],
    (receipt, alreadyPaidDeferredPayment, remaining, emittedCures, vouchers, isBeingDeleted) => {
      const payments = asList(receipt?.paymentMethods);
      // A number here, which hides the exported selector of the same name.
      const receiptPaidTotal = paidTotal(receipt);
      const amountPaidExcludingDeferredPayment =
        receiptPaidTotal - sumOf(payments, ({ method, amount }) => (method === DEFERRED_PAYMENT_METHOD ? amount : 0));
      const alreadyPaidTotal = receiptPaidTotal - (remaining ?? 0);
      const { amountUsedOutsideOfReceipt } = curesOfReceipt(receipt, emittedCures);
      const hasInstalments = payments.some(({ deferredPaymentId }) => deferredPaymentId);
      // Instalments are refunded by what has come in, whatever the lines say: of 3000 by card and
      // 7000 deferred, with 5000 still owed, that is 5000. A deletion takes the whole line price,
      // even where vouchers were spent.
      const refundable = hasInstalments
        ? alreadyPaidTotal
        : sumOf(asList(receipt?.lines), (line) => (isBeingDeleted ? line.price : refundableOf(line, vouchers)));
      const refundableTotal = refundable - amountUsedOutsideOfReceipt;
      const stillValid = receiptPaidTotal - amountUsedOutsideOfReceipt;
      // With the same payments and 1000 used outside the receipt, refundableTotal is 4000,
      // stillValid 9000 and the deferred part 9000 - 3000 = 6000. With 6000 used outside,
      // refundableTotal falls to -1000 and the deferred part becomes -4000. Writing 0 - stillValid
      // keeps a zero from turning into -0.
      return {
        refundableTotal,
        alreadyPaidTotal,
        receiptPaidTotal,
        refundableDeferredPayment:
          refundableTotal < 0 ? 0 - stillValid : stillValid - amountPaidExcludingDeferredPayment,
        alreadyPaidDeferredPayment,
        amountPaidExcludingDeferredPayment,
      };
    },
  );

/**
 * A receipt that was never duplicated gives 1.
 */
export const nextReceiptDuplicateNumberSelector =
  () =>
  (state: State, props: OfReceipt): number =>
    (storedReceiptSelector(state, props)?.duplicateNumber ?? 0) + 1;

/** The id of a cancellation that may not be deleted, since the cancelled sale has left traces elsewhere. */
export const receiptCancellationUndeletableIdSelector =
  () =>
  (state: State, props: OfReceipt): string | undefined => {
    const receipt = storedReceiptSelector(state, props);
    if (!canDeleteReceiptsSelector(state) || receipt?.status !== CANCELLATION_RECEIPT_STATUS) return undefined;
    const { cancelling } = receipt;
    // The cancelled sale may lie in another period, which has to be held before the sale can be
    // looked at; until then the answer is undefined.
    if (!cancelling || !periodSelector(state, cancelling)) return undefined;
    return hasDeletablePms(storedReceiptSelector(state, cancelling)) ? props.receiptId : undefined;
  };
