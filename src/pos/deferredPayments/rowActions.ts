import { useDispatch } from 'react-redux';
import { openModal } from '../../core/modals';
import { formatPrice } from '../../helpers/prices';
import type { EnhancedDeferredPayment } from './records';

type Sold = Pick<EnhancedDeferredPayment, 'receiptId' | 'periodId' | 'customer'>;

/** What can be done about a payment in instalments, from every list that shows it. */
export function useInstalmentActions() {
  const dispatch = useDispatch();
  return {
    pay: (deferredPayment: EnhancedDeferredPayment) => dispatch(openModal('PayDeadline', { deferredPayment })),
    giveUp: ({ id, customer, remainingToPay }: EnhancedDeferredPayment) =>
      dispatch(openModal('Unpaid', { id, customer: customer?.name, amount: formatPrice(remainingToPay) })),
    /** From the file of a customer, the receipt doesn't lead back to it. */
    showReceipt: ({ receiptId, periodId, customer }: Sold, customerPreview = false) => {
      if (!receiptId || !periodId) return;
      const shown = { receiptId, periodId, customerId: customer?.id };
      dispatch(openModal('POSReceipt', { ...shown, asRoute: true, customerPreview }));
    },
  };
}
