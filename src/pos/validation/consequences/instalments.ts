/*
 * Stores the payments of a sale that have a due date as one plan, and marks that plan as cancelled
 * along with the sale. The receipt id saved in the plan is what leads back to it at cancellation.
 */
import { currentCustomerId } from '../../../customers/state';
import { below } from '../../../helpers/records';
import { isPaidWithSale } from '../../deferredPayments/instalments';
import type { DeferredPayment } from '../../deferredPayments/records';
import { getDeferredPayment } from '../../deferredPayments/state';
import type { CancellationAtHand, Consequence, SaleAtHand } from './sale';
import type { Values } from './values';

const pathOf = (businessId: string, id: string): string => `business_deferred_payments/${businessId}/${id}`;

/** What is paid later, with what is paid of it today. */
export function instalmentsPlanned(sale: SaleAtHand): Consequence {
  const { businessId, at, state, newId, receipt, periodId, receiptId, deferredPaymentId } = sale;
  // A sale without due dates creates no plan, so its cancellation finds none to change.
  const later = receipt.paymentMethods.filter(({ dueDate }) => dueDate);
  if (later.length === 0) return { values: {} };
  const { id, name, email, phone } = receipt.customer ?? {};
  const plan: DeferredPayment = {
    createdAt: at,
    periodId,
    receiptId,
    customer: { id: currentCustomerId(state, { customerId: id }) ?? id ?? undefined, name, email, phone },
    payments: Object.fromEntries(
      later.map(({ amount, method, dueDate }) => {
        // An instalment that counts as paid with the sale gets the time of the sale, the others
        // null.
        const paidAt = isPaidWithSale({ dueDate }, at) ? at : null;
        return [newId(), { amount, dueDate: dueDate ?? undefined, paidAt, paymentMethods: [{ amount, method }] }];
      }),
    ),
  };
  return { values: { [pathOf(businessId, deferredPaymentId)]: plan } };
}

export function instalmentsCancelled(cancellation: CancellationAtHand): Values {
  const { businessId, at, state, receiptId, request, paymentMethods } = cancellation;
  const plan = getDeferredPayment(state, { receiptId });
  if (!plan) return {};
  // Only these fields are written, and the instalments of the plan stay as they were.
  return below(pathOf(businessId, plan.id), {
    cancelledAt: at,
    refundableDeferredPayment: request.refundableDeferredPayment ?? 0,
    refundMethods: paymentMethods,
  });
}
