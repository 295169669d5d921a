import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { currentBusinessId, currentPromptHasChanged, isConnected } from '../../core/globalUI/state';
import { ONLINE_PAIEMENT_METHOD, STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD } from '../../core/vocabulary';
import { askOnlinePayment, askTerminal, type IntentRefund, wasRefunded } from '../../data/paymentPlatform';
import type { StoredReceipt } from '../receipt';
import type { Cancellation } from '../sale/actions';
import { cardRefundWasRefused } from './cancellationState';

/** Money that goes back by itself when a sale is cancelled. */
interface CardRefund {
  /** Asks the payment platform. It names the receipt, so that a further try moves nothing twice. */
  readonly refund: (businessId: string) => Promise<unknown>;
}

/** Nothing when the sale has no such payment. */
type RefundOf = (request: Cancellation, sale: StoredReceipt) => CardRefund | undefined;

function terminalRefund({ paymentMethods, periodId, receiptId }: Cancellation): CardRefund | undefined {
  const paymentIntentsAmounts = paymentMethods.flatMap(({ method, paymentIntentId, amount }): IntentRefund[] =>
    method === STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD && paymentIntentId && amount > 0
      ? [{ paymentIntentId, amount }]
      : [],
  );
  if (paymentIntentsAmounts.length === 0) return undefined;
  return { refund: (businessId) => askTerminal('refund', businessId, { paymentIntentsAmounts, periodId, receiptId }) };
}

function onlineRefund(request: Cancellation, { customer }: StoredReceipt): CardRefund | undefined {
  const { chargeId, paymentMethods, isPrePayment, periodId, receiptId, cancellationMotive } = request;
  const amount = paymentMethods.reduce(
    (sum, payment) => (payment.method === ONLINE_PAIEMENT_METHOD ? sum + payment.amount : sum),
    0,
  );
  if (!chargeId || amount <= 0) return undefined;
  const isOrder = request.clickAndCollectOrderId || request.clickAndShopOrderId;
  const refund = {
    ...{ chargeId, amount, periodId, receiptId, cancellationMotive, noHandleFees: Boolean(isPrePayment) },
    ...{ customerId: customer?.id, customerName: customer?.name },
    refundType: isOrder ? 'onlineShop' : isPrePayment ? 'prepayment' : 'classicOnlinePayment',
  };
  return { refund: (businessId) => askOnlinePayment('charge.refund', businessId, refund) };
}

/** What goes back to cards, one line each. */
const REFUNDS: readonly RefundOf[] = [terminalRefund, onlineRefund];

function* tell(reason: string) {
  const localizedText = `pos/receiptCancellation/${reason}`;
  yield* put(currentPromptHasChanged({ localizedText, actions: [{ localizedText: 'actions/ok' }] }));
}

/** Gives back what was paid by card, before anything is stored. False when a part is still due: the reason was told. */
export function* refundCards(request: Cancellation, sale: StoredReceipt): SagaGenerator<boolean> {
  const due = REFUNDS.flatMap((refundOf) => refundOf(request, sale) ?? []);
  if (due.length === 0) return true;
  const businessId = yield* select(currentBusinessId);
  if (!businessId || !(yield* select(isConnected))) {
    yield* call(tell, 'cardNeedsConnection');
    return false;
  }
  for (const { refund } of due) {
    try {
      yield* call(refund, businessId);
    } catch (error) {
      if (wasRefunded(error)) continue;
      console.warn('A payment by card could not be refunded.', error);
      // Only a refusal comes as a text: without an answer, the money may have gone back.
      const isRefusal = typeof error === 'string';
      if (isRefusal) yield* put(cardRefundWasRefused(request));
      yield* call(tell, isRefusal ? 'cardRefused' : 'cardUnanswered');
      return false;
    }
  }
  return true;
}
