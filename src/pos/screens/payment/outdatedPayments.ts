import { businessAllCustomPaymentMethods } from '../../../catalogue/paymentMethods/state';
import type { State } from '../../../core/store/state';
import { ONLINE_PAIEMENT_METHOD, STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD } from '../../../core/vocabulary';
import { businessEmittedGiftVouchers } from '../../../vouchers/giftVouchers';
import { isCashMethod, type ReceiptPayment } from '../../receipt';
import {
  currentReceipt,
  currentReceiptLeftToPay,
  currentReceiptPaymentMethods,
  currentReceiptTotalPrice,
  currentReceiptTotals,
} from '../../sale/selectors';
import { payableWith } from './voucherAmount';

const placesOf = (state: State, isMeant: (payment: ReceiptPayment) => boolean): readonly number[] =>
  currentReceiptPaymentMethods(state).flatMap((payment, index) => (isMeant(payment) ? [index] : []));

/** Cash gives change, a reader has charged what it has, and a package pays its own lines: the others were chosen anew. */
function isChosenForTotal(state: State) {
  const customMethods = businessAllCustomPaymentMethods(state);
  return ({ method, dueDate, emittedCureId }: ReceiptPayment): boolean =>
    !emittedCureId &&
    method !== STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD &&
    (Boolean(dueDate) || !isCashMethod(method, customMethods));
}

/**
 * Payments that are too much once a package pays for a part of the sale, or a part isn't sold after all: neither change nor a
 * tip was meant. What was paid online stays paid.
 */
export function needlessPayments(state: State): readonly number[] {
  if (currentReceiptLeftToPay(state) >= 0) return [];
  const isOfTotal = isChosenForTotal(state);
  return placesOf(state, (payment) => payment.method !== ONLINE_PAIEMENT_METHOD && isOfTotal(payment));
}

/** Payments that were chosen for a sale which has changed since: what it cost more then, and what it doesn't sell any more. */
export function outdatedPayments(state: State): readonly number[] {
  const { interruptedTotal } = currentReceipt(state) ?? {};
  if (interruptedTotal === undefined) return [];
  const isCheaper = currentReceiptTotalPrice(state) < interruptedTotal;
  const isOfTotal = isChosenForTotal(state);
  const totals = currentReceiptTotals(state);
  const vouchers = businessEmittedGiftVouchers(state);
  return placesOf(state, (payment) => {
    // What was paid online is looked up anew.
    if (payment.method === ONLINE_PAIEMENT_METHOD) return true;
    const voucher = vouchers.get(payment.giftVoucherId ?? '');
    return (
      (isCheaper && isOfTotal(payment)) || (voucher !== undefined && payment.amount > payableWith(voucher, totals))
    );
  });
}
