import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import { receiptsSequenceWasSet } from './actions';

interface ReceiptsSequence {
  readonly periodId?: string;
  readonly sequence: number | null;
}

/** Where this window numbers its receipts. A sequence counts in one period only. */
export const receiptsSequenceReducer = reducer<ReceiptsSequence>({ sequence: null }, (slice) =>
  slice.on(receiptsSequenceWasSet, (state, { sequence, periodId }) =>
    state.sequence === sequence && state.periodId === periodId ? state : { sequence, periodId },
  ),
);

export const receiptsSequence = (state: State): ReceiptsSequence => state.pos.receiptsSequence;
