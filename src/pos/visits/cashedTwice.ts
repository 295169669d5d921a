import { buffers } from 'redux-saga';
import { actionChannel, call, put, select, take } from 'typed-redux-saga';
import { calendarsHaveLoaded, passedDaysHaveLoaded, veventAddedOrUpdated } from '../../calendar/actions';
import { veventsSelector } from '../../calendar/state';
import { presenceStatusChanged, pushPromptToQueue } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { CANCELLED_RECEIPT_STATUS } from '../../core/vocabulary';
import { fetch } from '../../data/database';
import { windowName } from '../../data/thisWindow';
import { ifPossible } from '../../helpers/errors';
import { currentPOSPeriodHasChanged } from '../periods/actions';
import { periodsSelector } from '../periods/selectors';
import type { ReceiptReference, StoredReceipt } from '../receipt';
import { receiptPrompt } from '../receipts/showReceipt';
import { sequenceOf } from '../validation/numbering';

/** What a window has sold of visits that carry another receipt now. */
function replacedSales(state: State, window: string): readonly ReceiptReference[] {
  const vevents = veventsSelector(state);
  return [...periodsSelector(state)].flatMap(([periodId, period]) => {
    const sequence = sequenceOf(period, window);
    if (sequence === undefined) return [];
    return Object.entries(period.receipts ?? {}).flatMap(([receiptId, receipt]) => {
      if (receipt.sequence !== sequence || receipt.status === CANCELLED_RECEIPT_STATUS) return [];
      const onVisits = Object.keys(receipt.appointment ?? {}).map((id) => vevents.get(id)?.receipt?.id ?? receiptId);
      return onVisits.some((id) => id !== receiptId) ? [{ periodId, receiptId }] : [];
    });
  });
}

const CHANGES = [
  calendarsHaveLoaded,
  currentPOSPeriodHasChanged,
  passedDaysHaveLoaded,
  presenceStatusChanged,
  veventAddedOrUpdated,
];

/**
 * A tablet without a network can't know that another one cashes the same visit. When its sale arrives, the visit carries
 * that one, and whoever made the other receipt is told.
 */
export function* cashedTwiceSideEffects({ businessId }: { businessId: string }): Generator {
  const window = yield* call(windowName);
  const changes = yield* actionChannel(CHANGES, buffers.sliding(1));
  const known = new Set<string>();
  while (true) {
    for (const sale of yield* select(replacedSales, window)) {
      const { periodId, receiptId } = sale;
      if (known.has(receiptId)) continue;
      // It may have been cancelled a moment ago: the visit tells of the next receipt first.
      const path = `pos_periods/${businessId}/${periodId}/receipts/${receiptId}`;
      const receipt = yield* call(() => ifPossible(fetch<StoredReceipt>(path)));
      if (receipt === undefined) continue;
      known.add(receiptId);
      if (!receipt || receipt.status === CANCELLED_RECEIPT_STATUS) continue;
      yield* put(pushPromptToQueue(receiptPrompt('pos/validation/visitIsCashedTwice', sale)));
    }
    yield* take(changes);
  }
}
