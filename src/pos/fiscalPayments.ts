import { DEFERRED_PAYMENT_METHOD } from '../core/vocabulary';
import { amountOf } from '../helpers/sums';
import { isPaidWithSale } from './deferredPayments/instalments';
import type { ReceiptPayment, StoredReceipt } from './receipt';

/** A payment as the German fiscal service takes it. */
export interface FiscalPayment {
  readonly method: string;
  readonly amount: number;
  readonly paymentMethodType: string;
}

/** What is due later. */
export const OPEN = 'open';

const presented = ({ method, amount }: { readonly method: string; readonly amount: number }): FiscalPayment => ({
  method,
  amount,
  paymentMethodType: method,
});

interface CustomPaymentMethods {
  get(id: string): { readonly customNameEFSTA?: string | null } | undefined;
}

/** The salon's own payment methods under the names that the fiscal service has for their groups. */
export const addCustomPaymentMethods = <
  Receipt extends { readonly paymentMethods?: readonly { readonly method: string }[] | null },
>(
  receipt: Receipt,
  customPaymentMethods: CustomPaymentMethods,
) => ({
  ...receipt,
  paymentMethods: (receipt.paymentMethods ?? []).map((payment) => {
    const custom = customPaymentMethods.get(payment.method);
    return custom ? { ...payment, method: custom.customNameEFSTA ?? null } : payment;
  }),
});

/** What is paid with the sale stands by its method, and everything else as one open amount before it. */
export function addDeferredPayment({ paymentMethods }: { readonly paymentMethods: readonly ReceiptPayment[] }): {
  paymentMethods: FiscalPayment[];
} {
  const now = Date.now();
  const isPaid = (payment: ReceiptPayment) => isPaidWithSale(payment, now);
  const open = amountOf(paymentMethods.filter((payment) => !isPaid(payment)));
  return {
    paymentMethods: [presented({ method: OPEN, amount: open }), ...paymentMethods.filter(isPaid).map(presented)],
  };
}

/** The payments of a cancellation: what was given back by its method, and as open what had never come in. */
export function addRefundDeferredPayment({
  paymentMethods,
  vatIncludedTotal = 0,
}: Pick<StoredReceipt, 'paymentMethods' | 'vatIncludedTotal'>) {
  const payments = paymentMethods ?? [];
  const refunds = payments.filter(({ method }) => method !== DEFERRED_PAYMENT_METHOD);
  if (refunds.length === payments.length) return { paymentMethods: payments };
  const open = vatIncludedTotal - amountOf(refunds);
  return { paymentMethods: [presented({ method: OPEN, amount: open }), ...refunds] };
}
