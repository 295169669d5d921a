import { type SagaGenerator, select } from 'typed-redux-saga';
import type { State } from '../../core/store/state';
import { CANCELLED_RECEIPT_STATUS } from '../../core/vocabulary';
import { fetch } from '../../data/database';
import { storedReceiptSelector } from '../periods/receiptSelector';
import { refundableTotalSelector } from '../periods/refundSelectors';
import type { StoredReceipt } from '../receipt';
import type { Cancellation } from '../sale/actions';
import { heardInTime, knownLeft, takeInHand } from '../validation/inHand';

export const ALREADY_CANCELLED = 'pos/receipt/alreadyRefund';

const idsOf = (records: readonly { readonly id: string }[] = []) => records.map(({ id }) => id);

/** What is to be given back, as far as this tablet knows. */
export const refundableOf = (state: State, request: Cancellation): number =>
  refundableTotalSelector()(state, request).refundableTotal;

/** Another tablet may have cancelled the sale a moment ago. Without an answer, what this one knows counts. */
async function askServer(businessId: string, request: Cancellation) {
  const { periodId, receiptId, paymentMethods, purchasedGiftVouchers, purchasedCures } = request;
  const path = `pos_periods/${businessId}/${periodId}/receipts/${receiptId}/status`;
  const used = {
    sale: [receiptId],
    voucher: [...idsOf(purchasedGiftVouchers), ...paymentMethods.flatMap(({ giftVoucherId }) => giftVoucherId || [])],
    package: [...idsOf(purchasedCures), ...paymentMethods.flatMap(({ emittedCureId }) => emittedCureId || [])],
  };
  const status = fetch<StoredReceipt['status']>(path).catch(() => null);
  return { ...(await takeInHand(businessId, used)), status: await status };
}

/** Why a sale can't be cancelled as it was asked for: the key of a text. Another tablet may stand at the same things. */
export function* obstacleTo(request: Cancellation, offered: number): SagaGenerator<string | undefined> {
  const { status, inOtherHands, left = {} } = (yield* heardInTime((id) => askServer(id, request))) ?? {};
  const state = yield* select();
  const held = storedReceiptSelector(state, request)?.status;
  if ((status ?? held) === CANCELLED_RECEIPT_STATUS) return ALREADY_CANCELLED;
  if (inOtherHands === 'sale') return 'pos/receiptCancellation/isInHand';
  if (inOtherHands) return `pos/validation/${inOtherHands}IsInHand`;
  const sold = [...idsOf(request.purchasedGiftVouchers), ...idsOf(request.purchasedCures)];
  const isSpent = sold.some((id) => id in left && (left[id] ?? undefined) !== knownLeft(state, id));
  return isSpent || refundableOf(state, request) !== offered ? 'pos/receiptCancellation/hasChanged' : undefined;
}
