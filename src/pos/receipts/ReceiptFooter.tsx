import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Link } from '../../components/buttons/Link';
import { WarningIcon } from '../../components/indicators/WarningIcon';
import { WarningModal } from '../../components/layers/WarningModal';
import { Message } from '../../components/messages/Message';
import { currentDropdownChanged } from '../../core/globalUI/state';
import { canOpen, openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import { CANCELLED_RECEIPT_STATUS, PAID_RECEIPT_STATUS } from '../../core/vocabulary';
import { currentReceiptPendingDeletion, userDeletedReceipt } from '../cancellation/receiptDeletionState';
import type { EnhancedDeferredPayment } from '../deferredPayments/records';
import { canDeleteReceiptsSelector } from '../periods/receiptRights';
import type { ShownReceipt } from '../periods/receiptSelector';
import { nextReceiptDuplicateNumberSelector } from '../periods/refundSelectors';
import type { ReceiptReference } from '../receipt';
import { userRequestedReceiptDuplicatePrint } from '../sale/actions';
import { useDeletability } from './useDeletability';

interface ReceiptFooterProps extends ReceiptReference {
  receipt: ShownReceipt;
  plan?: EnhancedDeferredPayment | null;
  customerId?: string;
  customerPreview?: boolean;
  dismiss?: () => void;
}

/** What can still be done about a stored receipt. */
export function ReceiptFooter(props: ReceiptFooterProps) {
  const { receipt, plan, periodId, receiptId, customerPreview, dismiss } = props;
  const dispatch = useDispatch();
  const mayDelete = useSelector(canDeleteReceiptsSelector);
  const isDeleting = useSelector(currentReceiptPendingDeletion);
  const selectNumber = useMemo(nextReceiptDuplicateNumberSelector, []);
  const number = useSelector((state: State) => selectNumber(state, { periodId, receiptId }));
  const isDeletable = useDeletability(props);

  const { status } = receipt;
  const isPaid = status === PAID_RECEIPT_STATUS;
  const isCancelled = status === CANCELLED_RECEIPT_STATUS;
  const customerId = props.customerId ?? receipt.customer?.id;
  const canPay = Boolean(!customerPreview && !isCancelled && plan?.nextDeadline && !plan.unpaidAt && customerId);
  const canDelete = !isPaid && mayDelete;
  if (isCancelled && !mayDelete) return null;

  const leaveFor = (screen: ReturnType<typeof openModal>) => {
    dismiss?.();
    dispatch(screen);
  };
  const deletePair = () => {
    const own = { periodId, receiptId };
    const [sale, cancellation] = isCancelled ? [own, receipt.cancelledBy] : [receipt.cancelling, own];
    if (!sale) return;
    dispatch(
      userDeletedReceipt({
        ...{ receipt, dismiss },
        posPeriodId: sale.periodId,
        receiptId: sale.receiptId,
        cancelledByPosPeriodId: cancellation?.periodId,
        cancelledByReceiptId: cancellation?.receiptId,
      }),
    );
  };
  const confirmDeletion = () => {
    const card = {
      ...{ skipPositionning: true, displayDismissBtn: true, icon: WarningIcon, onSubmit: deletePair },
      localizedTitle: 'refund/confirmDelete/title',
      bodyText: 'refund/confirmDelete/mainText',
      submitButtonText: 'refund/confirmDelete/deleteDefinitivelyButton',
      cancelButtonText: 'actions/cancel',
    };
    dispatch(currentDropdownChanged({ component: WarningModal, props: card }));
  };

  return (
    <View style={styles.footer}>
      {canDelete && isDeletable === false && (
        <Message localizedText="pos/receiptCancellationForm/paiementMethodError" />
      )}
      <View style={styles.row}>
        {canPay && customerId && (
          <Link
            text="pos/receipt/payDeadline"
            onPress={() => leaveFor(openModal('CustomerForm', { customerId, selectedTab: 6 }))}
          />
        )}
        <View style={styles.buttons}>
          {isPaid && canOpen('POSReceiptCancellation') && (
            <Button
              secondary
              text="pos/receipt/cancel"
              onPress={() => leaveFor(openModal('POSReceiptCancellation', { periodId, receiptId }))}
            />
          )}
          {canDelete && (
            <Button
              secondary
              text="pos/receipt/delete"
              pending={isDeleting}
              disabled={isDeleting || !isDeletable}
              onPress={confirmDeletion}
            />
          )}
          {!isCancelled && (
            <Button
              text="pos/receipt/printDuplicate"
              textArgs={{ number }}
              onPress={() => dispatch(userRequestedReceiptDuplicatePrint({ periodId, receiptId }))}
            />
          )}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { gap: 12, paddingVertical: 16, paddingHorizontal: 24 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', flexGrow: 1, gap: 12 },
});
