import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import {
  type Cancellation,
  receiptCancellationWasAborted,
  receiptWasCancelled,
  userCancelledReceipt,
} from '../sale/actions';

/** The payment platform gives nothing back to the card: it may go back another way. */
export const cardRefundWasRefused = action<Pick<Cancellation, 'receiptId'>>('CARD_REFUND_WAS_REFUSED');

interface ReceiptCancellation {
  /** A sale is being cancelled: the form waits. A deletion has a state of its own. */
  readonly isPending: boolean;
  /** The sale whose card refused its money at the last try. */
  readonly refusedReceiptId?: string;
}

const idle: ReceiptCancellation = { isPending: false };

export const receiptCancellation = reducer(idle, (slice) =>
  slice
    .on(userCancelledReceipt, (_, { cancelAndDelete }) => ({ isPending: !cancelAndDelete }))
    .on(cardRefundWasRefused, (state, { receiptId }) => ({ ...state, refusedReceiptId: receiptId }))
    .on(receiptCancellationWasAborted, (state) => ({ ...state, isPending: false }))
    .on(receiptWasCancelled, () => idle),
);

export const isCancellingReceipt = (state: State): boolean => state.pos.receiptCancellation.isPending;
export const refusedCardReceiptId = (state: State): string | undefined =>
  state.pos.receiptCancellation.refusedReceiptId;
