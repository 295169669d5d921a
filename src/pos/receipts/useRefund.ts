import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import type { State } from '../../core/store/state';
import { asList } from '../../helpers/lists';
import { curesOfReceipt, emittedCuresSelector } from '../../vouchers/cures';
import { businessEmittedGiftVouchers, giftVouchersOfReceipt } from '../../vouchers/giftVouchers';
import { getDeferredPayment } from '../deferredPayments/state';
import { refundableTotalSelector } from '../periods/refundSelectors';
import type { ReceiptReference, StoredReceipt } from '../receipt';

/** What a sale is still worth when it is cancelled, and what became of the things that it had sold. */
export function useRefund({ periodId, receiptId }: ReceiptReference, receipt: StoredReceipt) {
  const select = useMemo(refundableTotalSelector, []);
  const amounts = useSelector((state: State) => select(state, { periodId, receiptId }));
  const emittedCures = useSelector(emittedCuresSelector);
  const emittedVouchers = useSelector(businessEmittedGiftVouchers);
  const plan = useSelector((state: State) => getDeferredPayment(state, { receiptId }));

  const cures = curesOfReceipt(receipt, emittedCures);
  const vouchers = giftVouchersOfReceipt(receipt, emittedVouchers);
  const isInInstalments = asList(receipt.paymentMethods).some(({ deferredPaymentId }) => deferredPaymentId);
  // The parcel was on its way already: its delivery stays paid, as the cancellation's own lines say.
  const delivery = receipt.isClickAndShop ? receipt.lines.find(({ isDeliveryFees }) => isDeliveryFees)?.price : 0;
  return {
    ...{ ...amounts, ...cures, ...vouchers, plan, isInInstalments },
    total: Math.round(amounts.refundableTotal) - (delivery ?? 0),
    amountDiff: isInInstalments ? 0 : amounts.receiptPaidTotal - amounts.refundableTotal,
    soldCures: receipt.lines.some(({ emittedCuresId }) => emittedCuresId),
    /** More was used than paid: the customer still owes something. */
    isOwing: isInInstalments && cures.amountUsedOutsideOfReceipt > amounts.alreadyPaidTotal,
  };
}

export type Refund = ReturnType<typeof useRefund>;
