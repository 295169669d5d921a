import { useEffect } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { WarningModal } from '../../components/layers/WarningModal';
import { openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import { hasPendingDeferredPayments } from './state';

/** Tells that a customer has an instalment to pay, and leads to it. */
export function PaymentPendingModal({ customerId, dismiss }: { customerId?: string | null; dismiss?: () => void }) {
  const dispatch = useDispatch();
  const isPending = useSelector((state: State) => hasPendingDeferredPayments(state, customerId));
  const hasNothingToSay = !isPending || !customerId;
  // A colleague may have cashed it meanwhile: an empty layer would take the next touch.
  useEffect(() => {
    if (hasNothingToSay) dismiss?.();
  }, [hasNothingToSay, dismiss]);
  if (hasNothingToSay) return null;
  return (
    <WarningModal
      displayDismissBtn
      localizedTitle="pos/deferredPayments/pendingPayment"
      bodyText="pos/deferredPayments/pendingPaymentMessage"
      submitButtonText="pos/deferredPayments/seeDetail"
      cancelButtonText="actions/ignore"
      onSubmit={() => dispatch(openModal('CustomerForm', { customerId, selectedTab: 6 }))}
      dismiss={dismiss}
    />
  );
}
