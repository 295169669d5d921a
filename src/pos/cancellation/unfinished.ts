import { call, delay, put, type SagaGenerator, select, spawn, take } from 'typed-redux-saga';
import { currentBusinessId, isConnected, presenceStatusChanged, pushPromptToQueue } from '../../core/globalUI/state';
import { guarded } from '../../core/guarded';
import { clearRefundedReceipt, getRefundedReceipts, setRefundedReceipt } from '../../core/localSettings';
import { CANCELLED_RECEIPT_STATUS } from '../../core/vocabulary';
import { fetch } from '../../data/database';
import { askOnlinePayment, askTerminal, type Charge } from '../../data/paymentPlatform';
import { isOpenElsewhere, windowName } from '../../data/thisWindow';
import { isPlainRecord } from '../../helpers/records';
import type { ReceiptReference, StoredReceipt } from '../receipt';
import { receiptPrompt } from '../receipts/showReceipt';

/** A sale whose cards are about to get their money back, or may have it. It is noted until the sale is cancelled. */
interface Refunded extends ReceiptReference {
  readonly paymentIntentIds: readonly string[];
  readonly chargeId?: string | null;
  /** Of which nobody knows yet whether they are done. */
  readonly unanswered?: readonly string[];
  /** When its money was asked for. */
  readonly since?: number;
  /** The window in which it is cancelled. */
  readonly owner: string;
}

const isRefunded = (value: unknown): value is Refunded =>
  isPlainRecord(value) && typeof value['periodId'] === 'string' && Array.isArray(value['paymentIntentIds']);

export function* noteRefund(businessId: string, sale: Omit<Refunded, 'owner' | 'since'>) {
  const { receiptId } = sale;
  const refund: Refunded = { ...sale, since: Date.now(), owner: yield* call(windowName) };
  yield* call(setRefundedReceipt, { businessId, receiptId, refund });
  return refund;
}

const notedRefund = async (businessId: string, receiptId: string): Promise<Refunded | undefined> => {
  const noted = (await getRefundedReceipts({ businessId }))[receiptId];
  return isRefunded(noted) ? noted : undefined;
};

/** What earlier tries may have given back of a sale, also before the page was opened. */
export async function unansweredRefunds(businessId: string, receiptId: string): Promise<readonly string[]> {
  return (await notedRefund(businessId, receiptId))?.unanswered ?? [];
}

/** Whether an earlier try may have given this money back. */
export async function mayBeRefunded(businessId: string, receiptId: string, refundId: string): Promise<boolean> {
  const noted = await notedRefund(businessId, receiptId);
  return noted !== undefined && (noted.unanswered?.includes(refundId) ?? true);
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

/** Milliseconds after which a refund without an answer has been done, or never will be. */
const LONGEST_WORK = 60_000;

/** What is asked for without an answer can be done late, when nobody stands at the sale any more. */
export function* remindLater(businessId: string, receiptId: string): SagaGenerator<void> {
  const refund = yield* call(notedRefund, businessId, receiptId);
  yield* delay(LONGEST_WORK);
  const now = yield* call(notedRefund, businessId, receiptId);
  if ((yield* select(currentBusinessId)) !== businessId) return;
  if (now && now.since === refund?.since) yield* call(remindOfRefund, businessId, now);
}

/** The money has gone back, and the books still say that it was sold. */
function* remindOfRefund(businessId: string, refund: Refunded): SagaGenerator<void> {
  const { periodId, receiptId, unanswered = [], since = 0 } = refund;
  while (!(yield* select(isConnected))) yield* take(presenceStatusChanged);
  if (yield* call(isOpenElsewhere, refund.owner)) return;
  const isSold = yield* call(isStillSold, businessId, refund);
  if (isSold && (yield* call(hasGivenBack, businessId, refund))) {
    const sale = { periodId, receiptId };
    yield* put(pushPromptToQueue(receiptPrompt('pos/receiptCancellation/refundedNotCancelled', sale)));
  } else if (isSold && unanswered.length > 0 && Date.now() - since < LONGEST_WORK) {
    yield* spawn(guarded, remindLater, businessId, receiptId);
  } else yield* call(clearRefundedReceipt, { businessId, receiptId });
}

/** A tablet without a network can sell what a card has paid while another one gives the money back. */
export function* doubtCards({ periodId, receiptId, receipt }: ReceiptReference & { readonly receipt: StoredReceipt }) {
  const paymentIntentIds = receipt.paymentIntentIds ?? [];
  const businessId = yield* select(currentBusinessId);
  if (!businessId || paymentIntentIds.length === 0 || (yield* select(isConnected))) return;
  const refund = yield* call(noteRefund, businessId, { periodId, receiptId, paymentIntentIds, unanswered: [] });
  yield* spawn(guarded, remindOfRefund, businessId, refund);
}

/** The page closed, or the fiscal service refused, after money had been asked to go back. */
export function* remindOfRefunds(): SagaGenerator<void> {
  const businessId = yield* select(currentBusinessId);
  if (!businessId) return;
  for (const [receiptId, refund] of Object.entries(yield* call(getRefundedReceipts, { businessId }))) {
    if (isRefunded(refund)) yield* call(remindOfRefund, businessId, refund);
    else yield* call(clearRefundedReceipt, { businessId, receiptId });
  }
}
