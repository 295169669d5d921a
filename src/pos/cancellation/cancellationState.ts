import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import { receiptCancellationWasAborted, receiptWasCancelled, userCancelledReceipt } from '../sale/actions';

interface ReceiptCancellation {
  /** A sale is being cancelled: the form waits. A deletion has a state of its own. */
  readonly isPending: boolean;
}

const idle: ReceiptCancellation = { isPending: false };

export const receiptCancellation = reducer(idle, (slice) =>
  slice
    .on(userCancelledReceipt, (_, { cancelAndDelete }) => ({ isPending: !cancelAndDelete }))
    .on(receiptCancellationWasAborted, () => idle)
    .on(receiptWasCancelled, () => idle),
);

export const isCancellingReceipt = (state: State): boolean => state.pos.receiptCancellation.isPending;
