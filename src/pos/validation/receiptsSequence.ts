import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import type { StoredReceipt } from '../receipt';
import { receiptsSequenceWasSet } from '../sale/actions';

type NumberedReceipt = Pick<StoredReceipt, 'sequence' | 'number' | 'signature'>;

/** A receipt was written. The period tells of it only a moment later. */
export const receiptWasNumbered = action<{ periodId: string; receipt: NumberedReceipt }>('RECEIPT_WAS_NUMBERED');

interface ReceiptsSequence {
  readonly periodId?: string;
  readonly sequence: number | null;
  readonly lastReceipt?: NumberedReceipt;
}

/** Where this window numbers its receipts. A sequence counts in one period only. */
export const receiptsSequenceReducer = reducer<ReceiptsSequence>({ sequence: null }, (slice) =>
  slice
    .on(receiptsSequenceWasSet, (state, { sequence, periodId }) =>
      state.sequence === sequence && state.periodId === periodId ? state : { sequence, periodId },
    )
    .on(receiptWasNumbered, (_, { periodId, receipt: { sequence, number, signature } }) => ({
      periodId,
      sequence,
      lastReceipt: { sequence, number, signature },
    })),
);

/** What is known of the own sequence in a period. */
export const receiptsSequenceIn = (state: State, periodId: string | undefined): ReceiptsSequence | undefined =>
  periodId !== undefined && state.pos.receiptsSequence.periodId === periodId ? state.pos.receiptsSequence : undefined;
