import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import type { ReceiptPayment } from '../receipt';
import {
  type Cancellation,
  receiptCancellationWasAborted,
  receiptWasCancelled,
  userCancelledReceipt,
} from '../sale/actions';

interface CardRefunds {
  readonly receiptId: string;
  /** Payments whose money has gone back: it can't go back a second time, another way. */
  readonly done: readonly string[];
  /** Payments that the platform doesn't give back: their money may go back another way. */
  readonly refused: readonly string[];
  /** Payments whose money may have gone back. */
  readonly unanswered: readonly string[];
}

export const cardRefundsWereTried = action<CardRefunds>('CARD_REFUNDS_WERE_TRIED');

/** All that was paid online is one charge. */
export const cardRefundId = ({ paymentIntentId, method }: Pick<ReceiptPayment, 'paymentIntentId' | 'method'>): string =>
  paymentIntentId || method;

interface ReceiptCancellation {
  /** A sale is being cancelled: the form waits. A deletion has a state of its own. */
  readonly isPending: boolean;
  /** Of the last try. */
  readonly cardRefunds?: CardRefunds;
}

const idle: ReceiptCancellation = { isPending: false };

export const receiptCancellation = reducer(idle, (slice) =>
  slice
    .on(userCancelledReceipt, (state, { cancelAndDelete }) => ({ ...state, isPending: !cancelAndDelete }))
    .on(cardRefundsWereTried, (state, cardRefunds) => ({ ...state, cardRefunds }))
    .on(receiptCancellationWasAborted, (state) => ({ ...state, isPending: false }))
    .on(receiptWasCancelled, () => idle),
);

export const isCancellingReceipt = (state: State): boolean => state.pos.receiptCancellation.isPending;
const NO_REFUNDS = { done: [], refused: [], unanswered: [] } as const;

export const triedCardRefunds = (
  state: State,
  { receiptId }: Pick<Cancellation, 'receiptId'>,
): Omit<CardRefunds, 'receiptId'> => {
  const { cardRefunds } = state.pos.receiptCancellation;
  return cardRefunds?.receiptId === receiptId ? cardRefunds : NO_REFUNDS;
};
