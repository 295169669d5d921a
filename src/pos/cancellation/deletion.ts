import { call, delay, put, type SagaGenerator, select } from 'typed-redux-saga';
import { checkUserCanDoAction } from '../../auth/access';
import { patiently } from '../../core/connection/patience';
import { currentBusinessId, currentPromptHasChanged, isConnected } from '../../core/globalUI/state';
import type { Action } from '../../core/store/action';
import { PushToastAction } from '../../core/toasts/state';
import { getUserToken } from '../../data/accounts';
import { waiting } from '../../data/database';
import { callLambda } from '../../data/functions';
import { asList } from '../../helpers/lists';
import { isPlainRecord } from '../../helpers/records';
import type { StoredReceipt } from '../receipt';
import { getNextReceiptData } from '../validation/openPeriod';
import { hasDeletablePms } from './receiptDeletion';
import {
  receiptDeletionErrorWasFound,
  receiptDeletionWasAborted,
  receiptWasDeleted,
  type userDeletedReceipt,
} from './receiptDeletionState';

type Deletion = ReturnType<typeof userDeletedReceipt>['payload'];

/** Whether a receipt must stay, since its payments or what it has sold have left traces elsewhere. */
export async function isForbiddenDeletion({
  receipt,
  businessId,
}: {
  receipt: StoredReceipt;
  businessId: string;
}): Promise<boolean> {
  if (hasDeletablePms(receipt)) return true;
  const sold = asList(receipt.lines).filter(({ cureId, giftVoucherId }) => cureId || giftVoucherId);
  if (sold.length === 0) return false;
  const answer = await callLambda('deleteReceipt', {
    userToken: await getUserToken(),
    businessId,
    cureIds: sold.flatMap(({ emittedCuresId }) => asList(emittedCuresId)),
    giftVoucherIds: sold.flatMap(({ emittedGiftVouchersId }) => asList(emittedGiftVouchersId)),
    checkSales: true,
  });
  return answer !== 'DELETION_ALLOWED';
}

const PAUSE = 100;

/** The server can only delete what it has. */
function* untilSent(path: string): SagaGenerator<void> {
  while (Object.keys(yield* call(waiting, path)).length > 0) yield* delay(PAUSE);
}

const isAction = (value: unknown): value is Action => isPlainRecord(value) && typeof value['type'] === 'string';

function* deletePair({ posPeriodId, receiptId, cancelledByPosPeriodId, cancelledByReceiptId, ...request }: Deletion) {
  const businessId = yield* select(currentBusinessId);
  if (!(yield* select(isConnected))) {
    yield* put(currentPromptHasChanged({ localizedText: 'pos/receipt/deleteReceiptNoInternet' }));
    return false;
  }
  if (!request.authorizationWasChecked && !(yield* checkUserCanDoAction('canDeleteReceipt'))) return false;
  const place = yield* getNextReceiptData('cancelling');
  if (!place) return false;
  const pair = { posPeriodId, receiptId, cancelledByPosPeriodId, cancelledByReceiptId };
  yield* patiently<void>(() => untilSent(`pos_periods/${businessId}`));
  const userToken = yield* call(getUserToken);
  yield* call(callLambda, 'deleteReceipt', { userToken, businessId, currentPosPeriodId: place.periodId, ...pair });
  const { dismiss } = request;
  if (typeof dismiss === 'function') dismiss();
  else if (isAction(dismiss)) yield* put(dismiss);
  yield* put(receiptWasDeleted(pair));
  return true;
}

/** Has a cancelled sale and its cancellation deleted together. */
export function* deleteCancelledReceipt({ payload }: { payload: Deletion }) {
  if (payload.isHandled) return;
  try {
    if (!(yield* call(deletePair, payload))) yield* put(receiptDeletionWasAborted());
  } catch (error) {
    console.warn('A cancelled sale could not be deleted.', error);
    yield* put(receiptDeletionErrorWasFound({ error }));
    yield* put(PushToastAction({ type: 'error', title: 'pos/receipt/deletionFailed' }));
  }
}
