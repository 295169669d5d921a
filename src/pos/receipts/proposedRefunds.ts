import {
  CURE_PAIEMENT_METHOD,
  DEFERRED_PAYMENT_METHOD,
  GIFT_VOUCHER_PAIEMENT_METHOD,
  ONLINE_PAIEMENT_METHOD,
  STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD,
} from '../../core/vocabulary';
import { amountOf } from '../../helpers/sums';
import type { ReceiptPayment, StoredReceipt, Tip } from '../receipt';

export interface Refundable {
  /** Cents; below 0 when more was used than paid. */
  readonly total: number;
  /** What was paid and is no longer there to be given back. */
  readonly amountDiff: number;
  readonly refundableDeferredPayment: number;
  readonly amountPaidExcludingDeferredPayment: number;
  readonly cureUsedInCurrentReceiptAmount: number;
  /** With which the first instalment is paid. */
  readonly instalmentMethod?: string;
}

type Change = (payment: ReceiptPayment) => ReceiptPayment | undefined;

/** Takes an amount off the first payment that it is meant for and that can bear it. */
function takenOff(amount: number, isMeant: (payment: ReceiptPayment) => boolean = () => true): Change {
  let isTaken = amount === 0;
  return (payment) => {
    if (isTaken || !isMeant(payment) || payment.amount < amount) return undefined;
    isTaken = true;
    return { ...payment, amount: payment.amount - amount };
  };
}

/** The card that left the tip on the reader, else the last payment of its kind: before that one, something was owed. */
const withTip = (payments: readonly ReceiptPayment[], tip: Tip | null | undefined): ReceiptPayment | undefined =>
  payments.findLast(({ tpeTip }) => tpeTip) ??
  payments.findLast(({ method, amount }) => method === tip?.paymentMethod && amount >= tip.amount);

const isPackage = ({ method }: ReceiptPayment): boolean => method.toLowerCase() === CURE_PAIEMENT_METHOD;

/** Visits go back to their package whole; the other payments end at what is due. */
function withinDue(refunds: readonly ReceiptPayment[], total: number): readonly ReceiptPayment[] {
  let left = total - amountOf(refunds.filter(isPackage));
  return refunds.map((refund) => {
    if (isPackage(refund)) return refund;
    const amount = Math.max(Math.min(refund.amount, left), 0);
    left -= amount;
    return { ...refund, amount };
  });
}

/** How money goes back unless the cashier chooses otherwise: the way it came. */
export function proposedRefunds(receipt: StoredReceipt, refundable: Refundable): readonly ReceiptPayment[] {
  const { total, amountDiff, instalmentMethod = DEFERRED_PAYMENT_METHOD } = refundable;
  const payments = receipt.paymentMethods ?? [];
  const isOf = (name: string) => (payment: ReceiptPayment) => payment.method === name;
  const hasTerminal = payments.some(isOf(STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD));
  const fee = receipt.lines.find(({ isDeliveryFees }) => isDeliveryFees)?.price ?? 0;

  if (payments.some(isOf(DEFERRED_PAYMENT_METHOD))) {
    const onVoucher = total - refundable.cureUsedInCurrentReceiptAmount;
    const credited = payments
      .filter((payment) => isPackage(payment) || payment.method === GIFT_VOUCHER_PAIEMENT_METHOD)
      .map((payment) =>
        payment.giftVoucherId ? { ...payment, amount: Math.min(payment.amount, onVoucher) } : payment,
      );
    if (total > 0 && credited.length > 0) return credited;
    if (total < 0) return [{ amount: total, method: instalmentMethod }];
    if (total === 0) return [];
  }

  const tipped = withTip(payments, receipt.tip);
  const paidBefore = refundable.amountPaidExcludingDeferredPayment;
  const instalments: Change = (payment) => {
    if (payment.method !== DEFERRED_PAYMENT_METHOD) return undefined;
    const isPartial = paidBefore !== 0 || total < refundable.refundableDeferredPayment;
    const amount = isPartial ? total - paidBefore : refundable.refundableDeferredPayment;
    return { ...payment, method: instalmentMethod, amount };
  };
  const changes = [
    takenOff(hasTerminal ? amountDiff : 0),
    takenOff(receipt.tip?.amount ?? 0, (payment) => payment === tipped),
    takenOff(fee),
    instalments,
  ];
  const proposed = payments.map((payment) => {
    for (const change of changes) {
      const changed = change(payment);
      if (changed) return changed;
    }
    return payment;
  });
  if (amountDiff === 0 || fee || hasTerminal) {
    const offered = receipt.fromFees ? proposed.filter(({ method }) => method !== ONLINE_PAIEMENT_METHOD) : proposed;
    return withinDue(offered, total);
  }
  const credited = proposed.filter(({ emittedCureId, giftVoucherId }) => emittedCureId || giftVoucherId);
  return withinDue(credited, total);
}
