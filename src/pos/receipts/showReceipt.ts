import type { PromptRecord } from '../../core/globalUI/records';
import { currentDropdownChanged } from '../../core/globalUI/state';
import { lazyComponent } from '../../core/lazyComponent';
import { openModal } from '../../core/modals';
import type { ReceiptReference } from '../receipt';

export const POSReceipt = lazyComponent(() => import('./POSReceipt'), 'POSReceipt');

/** Shows a receipt above the screen that is open, which stays as it is. */
export const showReceipt = (receipt: ReceiptReference) =>
  currentDropdownChanged({ component: POSReceipt, props: { ...receipt, skipPositionning: true } });

/** Tells something about a receipt, and leads to it. */
export const receiptPrompt = (localizedText: string, { periodId, receiptId }: ReceiptReference): PromptRecord => ({
  localizedText,
  actions: [
    { localizedText: 'actions/close' },
    {
      localizedText: 'pos/receiptCancellation/showRefunded',
      captureDismiss: true,
      onPress: (dismiss, dispatch) => {
        dismiss();
        dispatch(openModal('POSReceipt', { periodId, receiptId, asRoute: true }));
      },
    },
  ],
});
