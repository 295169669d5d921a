import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import type { StoredReceipt } from '../receipt';

/** A cancelled receipt and the one that cancelled it are deleted together. */
interface DeletedPair {
  readonly posPeriodId: string;
  readonly receiptId: string;
  readonly cancelledByPosPeriodId?: string | null;
  readonly cancelledByReceiptId?: string | null;
}

export const userDeletedReceipt = action<
  DeletedPair & {
    /** The record on screen. */
    receipt?: StoredReceipt | null;
    /** Closes the screen: an action, or a function. */
    dismiss?: unknown;
    /** Only marks the deletion, which is asked for later. */
    isHandled?: boolean;
    authorizationWasChecked?: boolean;
  }
>('USER_DELETED_RECEIPT');
export const receiptDeletionErrorWasFound = action<{ error?: unknown }>('RECEIPT_DELETION_ERROR_WAS_FOUND');
export const receiptDeletionWasAborted = action('RECEIPT_DELETION_WAS_ABORTED');
export const receiptWasDeleted = action<Partial<DeletedPair>>('RECEIPT_WAS_DELETED');

interface ReceiptDeletion {
  readonly receiptId: string | null;
  readonly receipt: StoredReceipt | null;
  readonly pending: boolean;
  readonly error: unknown;
}

const idle: ReceiptDeletion = { receiptId: null, receipt: null, pending: false, error: null };

export const receiptDeletion = reducer(idle, (slice) =>
  slice
    .on(userDeletedReceipt, (_, { receiptId, receipt = null }) => ({ receiptId, receipt, pending: true, error: null }))
    .on(receiptDeletionErrorWasFound, (state, { error = null }) => ({ ...state, pending: false, error }))
    .on(receiptDeletionWasAborted, () => idle)
    .on(receiptWasDeleted, () => idle),
);

export const currentReceiptDeletion = (state: State): ReceiptDeletion => state.pos.receiptDeletion;
export const currentReceiptPendingDeletion = (state: State): boolean => currentReceiptDeletion(state).pending;
