import { call, put, type SagaGenerator, select, take } from 'typed-redux-saga';
import { currentBusinessId, isConnected, presenceStatusChanged, pushPromptToQueue } from '../../core/globalUI/state';
import { clearRefundedReceipt, getRefundedReceipts, setRefundedReceipt } from '../../core/localSettings';
import { CANCELLED_RECEIPT_STATUS } from '../../core/vocabulary';
import { fetch } from '../../data/database';
import { askOnlinePayment, askTerminal, type Charge } from '../../data/paymentPlatform';
import { isOpenElsewhere, windowName } from '../../data/thisWindow';
import { isPlainRecord } from '../../helpers/records';
import type { ReceiptReference } from '../receipt';
import { receiptPrompt } from '../receipts/showReceipt';

/** A sale whose cards are about to get their money back. It is noted until the sale is cancelled. */
interface Refunded extends ReceiptReference {
  readonly paymentIntentIds: readonly string[];
  readonly chargeId?: string | null;
  /** Of which nobody knows yet whether they are done. */
  readonly unanswered?: readonly string[];
  /** The window in which it is cancelled. */
  readonly owner: string;
}

const isRefunded = (value: unknown): value is Refunded =>
  isPlainRecord(value) && typeof value['periodId'] === 'string' && Array.isArray(value['paymentIntentIds']);

export function* noteRefund(businessId: string, sale: Omit<Refunded, 'owner'>) {
  const { receiptId } = sale;
  const refund: Refunded = { ...sale, owner: yield* call(windowName) };
  yield* call(setRefundedReceipt, { businessId, receiptId, refund });
}

/** What earlier tries may have given back of a sale, also before the page was opened. */
export async function unansweredRefunds(businessId: string, receiptId: string): Promise<readonly string[]> {
  const noted = (await getRefundedReceipts({ businessId }))[receiptId];
  return (isRefunded(noted) && noted.unanswered) || [];
}

/** Whether an earlier try may have given this money back. */
export async function mayBeRefunded(businessId: string, receiptId: string, refundId: string): Promise<boolean> {
  const noted = (await getRefundedReceipts({ businessId }))[receiptId];
  return isRefunded(noted) && (noted.unanswered?.includes(refundId) ?? true);
}

async function hasGivenBack(businessId: string, { paymentIntentIds, chargeId }: Refunded): Promise<boolean> {
  const charges: Charge[] = [];
  for (const paymentIntentId of paymentIntentIds) {
    const { paymentIntent } = await askTerminal('retrievePaymentIntent', businessId, { paymentIntentId });
    charges.push(...paymentIntent.charges.data);
  }
  if (chargeId) charges.push((await askOnlinePayment('charge.retrieve', businessId, { chargeId })).response);
  return charges.some(({ amount_refunded }) => amount_refunded > 0);
}

async function isStillSold(businessId: string, { periodId, receiptId }: ReceiptReference): Promise<boolean> {
  const status = await fetch(`pos_periods/${businessId}/${periodId}/receipts/${receiptId}/status`);
  return status !== CANCELLED_RECEIPT_STATUS;
}

/** The page closed, or the fiscal service refused, after the money had gone back: the books still say that it was sold. */
export function* remindOfRefunds(): SagaGenerator<void> {
  const businessId = yield* select(currentBusinessId);
  if (!businessId) return;
  const noted = Object.entries(yield* call(getRefundedReceipts, { businessId }));
  while (noted.length > 0 && !(yield* select(isConnected))) yield* take(presenceStatusChanged);
  for (const [receiptId, refund] of noted) {
    if (isRefunded(refund) && (yield* call(isOpenElsewhere, refund.owner))) continue;
    const isDue =
      isRefunded(refund) &&
      (yield* call(isStillSold, businessId, refund)) &&
      (yield* call(hasGivenBack, businessId, refund));
    if (!isDue) {
      yield* call(clearRefundedReceipt, { businessId, receiptId });
      continue;
    }
    const sale = { periodId: refund.periodId, receiptId };
    yield* put(pushPromptToQueue(receiptPrompt('pos/receiptCancellation/refundedNotCancelled', sale)));
  }
}
