import { currentDropdownChanged } from '../../core/globalUI/state';
import { lazyComponent } from '../../core/lazyComponent';
import type { ReceiptReference } from '../receipt';

export const POSReceipt = lazyComponent(() => import('./POSReceipt'), 'POSReceipt');

/** Shows a receipt above the screen that is open, which stays as it is. */
export const showReceipt = (receipt: ReceiptReference) =>
  currentDropdownChanged({ component: POSReceipt, props: { ...receipt, skipPositionning: true } });
