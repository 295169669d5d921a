import { CASH_PAIEMENT_METHOD, DEFERRED_PAYMENT_METHOD, ONLINE_PAIEMENT_METHOD } from '../../core/vocabulary';
import { amountOf } from '../../helpers/sums';
import { placeOfChange, type ReceiptPayment } from '../receipt';

interface CustomPaymentMethods {
  get(id: string): { readonly customNameEFSTA?: string | null } | undefined;
}

/** All that is paid later stands as one payment. */
function withDeferredPayment(
  payments: readonly ReceiptPayment[],
  deferredPaymentId: string,
): readonly ReceiptPayment[] {
  const later = payments.filter(({ dueDate }) => dueDate);
  if (later.length === 0) return payments;
  return [
    ...payments.filter(({ dueDate }) => !dueDate),
    { method: DEFERRED_PAYMENT_METHOD, amount: amountOf(later), deferredPaymentId },
  ];
}

const MERGED: readonly string[] = [CASH_PAIEMENT_METHOD, ONLINE_PAIEMENT_METHOD];

/** Money that came in several times in the same way stands in one row, where the first of it stood. */
const merged = (payments: readonly ReceiptPayment[]): readonly ReceiptPayment[] =>
  payments.flatMap((payment, index) => {
    if (!MERGED.includes(payment.method)) return [payment];
    const alike = payments.filter(({ method }) => method === payment.method);
    return payments.indexOf(alike[0] ?? payment) === index ? [{ ...payment, amount: amountOf(alike) }] : [];
  });

interface Settled {
  readonly paymentMethods: readonly ReceiptPayment[];
  /** Cash that went back to the customer. */
  readonly changeGiven?: number;
}

/** The payments as they are stored: together they make the total and the tip. */
export function settlePayments(
  payments: readonly ReceiptPayment[],
  { total, tip, deferredPaymentId }: { total: number; tip: number; deferredPaymentId: string },
  customPaymentMethods: CustomPaymentMethods,
): Settled {
  const settled = merged(withDeferredPayment(payments, deferredPaymentId));
  const changeGiven = amountOf(settled) - total - tip;
  const place = placeOfChange(settled, customPaymentMethods);
  const cash = settled[place];
  if (changeGiven <= 0 || !cash) return { paymentMethods: settled };
  return { paymentMethods: settled.with(place, { ...cash, amount: cash.amount - changeGiven }), changeGiven };
}
