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

interface Doubt extends ReceiptReference {
  readonly mistake: 'visitIsCashedTwice' | 'visitIsAlsoCharged';
}

/** A charge of which another sale tells goes back with that one: then its window is asked to cancel, and no other. */
const isToldOf = (state: State, chargeId: string): boolean =>
  [...periodsSelector(state).values()].some(({ receipts }) =>
    Object.values(receipts ?? {}).some((receipt) => receipt.chargeId === chargeId),
  );

/** What a window has sold of visits that carry another receipt now, or whose card has paid something that it doesn't tell. */
function doubtfulSales(state: State, window: string): readonly Doubt[] {
  const vevents = veventsSelector(state);
  return [...periodsSelector(state)].flatMap(([periodId, period]) => {
    const sequence = sequenceOf(period, window);
    if (sequence === undefined) return [];
    return Object.entries(period.receipts ?? {}).flatMap(([receiptId, receipt]): Doubt[] => {
      if (receipt.sequence !== sequence || receipt.status === CANCELLED_RECEIPT_STATUS) return [];
      const visits = Object.keys(receipt.appointment ?? {}).flatMap((id) => vevents.get(id) ?? []);
      const sale = { periodId, receiptId };
      if (visits.some((visit) => visit.receipt && visit.receipt.id !== receiptId)) {
        return [{ ...sale, mistake: 'visitIsCashedTwice' }];
      }
      const isCharged = visits.some(
        ({ receipt: held, chargeId }) =>
          held && chargeId && chargeId !== receipt.chargeId && !isToldOf(state, chargeId),
      );
      return isCharged ? [{ ...sale, mistake: 'visitIsAlsoCharged' }] : [];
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
 * A tablet without a network can't know that another one cashes the same visit, or charges the card that was left with it.
 * When its sale arrives, whoever made the receipt that is now in doubt is told.
 */
export function* cashedTwiceSideEffects({ businessId }: { businessId: string }): Generator {
  const window = yield* call(windowName);
  const changes = yield* actionChannel(CHANGES, buffers.sliding(1));
  const known = new Set<string>();
  while (true) {
    for (const sale of yield* select(doubtfulSales, window)) {
      const { periodId, receiptId, mistake } = sale;
      if (known.has(receiptId)) continue;
      // It may have been cancelled a moment ago: the visit tells of the next receipt first.
      const path = `pos_periods/${businessId}/${periodId}/receipts/${receiptId}`;
      const receipt = yield* call(() => ifPossible(fetch<StoredReceipt>(path)));
      if (receipt === undefined) continue;
      // By now this tablet has heard what others have sold while it had no network.
      if (!(yield* select(doubtfulSales, window)).some((each) => each.receiptId === receiptId)) continue;
      known.add(receiptId);
      if (!receipt || receipt.status === CANCELLED_RECEIPT_STATUS) continue;
      yield* put(pushPromptToQueue(receiptPrompt(`pos/validation/${mistake}`, sale)));
    }
    yield* take(changes);
  }
}
