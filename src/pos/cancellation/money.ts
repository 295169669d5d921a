import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { currentBusinessId, currentPromptHasChanged, isConnected } from '../../core/globalUI/state';
import { ONLINE_PAIEMENT_METHOD, STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD } from '../../core/vocabulary';
import { askOnlinePayment, askTerminal, wasRefunded } from '../../data/paymentPlatform';
import type { StoredReceipt } from '../receipt';
import type { Cancellation } from '../sale/actions';
import { cardRefundId, cardRefundsWereTried } from './cancellationState';
import { noteRefund } from './unfinished';

/** Money that goes back by itself when a sale is cancelled. */
interface CardRefund {
  /** Of its payment: see `cardRefundId`. */
  readonly id: string;
  /** Asks the payment platform. It names the receipt, so that a further try moves nothing twice. */
  readonly refund: (businessId: string) => Promise<unknown>;
}

type RefundsOf = (request: Cancellation, sale: StoredReceipt) => readonly CardRefund[];

/** One by one, since the platform may refuse some of them. */
const terminalRefunds: RefundsOf = ({ paymentMethods, periodId, receiptId }) =>
  paymentMethods.flatMap((payment): CardRefund[] => {
    const { method, paymentIntentId, amount } = payment;
    if (method !== STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD || !paymentIntentId || amount <= 0) return [];
    const request = { paymentIntentsAmounts: [{ paymentIntentId, amount }], periodId, receiptId };
    return [{ id: cardRefundId(payment), refund: (businessId) => askTerminal('refund', businessId, request) }];
  });

const onlineRefunds: RefundsOf = (request, { customer }) => {
  const { chargeId, paymentMethods, isPrePayment, periodId, receiptId, cancellationMotive } = request;
  const amount = paymentMethods.reduce(
    (sum, payment) => (payment.method === ONLINE_PAIEMENT_METHOD ? sum + payment.amount : sum),
    0,
  );
  if (!chargeId || amount <= 0) return [];
  const isOrder = request.clickAndCollectOrderId || request.clickAndShopOrderId;
  const refund = {
    ...{ chargeId, amount, periodId, receiptId, cancellationMotive, noHandleFees: Boolean(isPrePayment) },
    ...{ customerId: customer?.id, customerName: customer?.name },
    refundType: isOrder ? 'onlineShop' : isPrePayment ? 'prepayment' : 'classicOnlinePayment',
  };
  const id = cardRefundId({ method: ONLINE_PAIEMENT_METHOD });
  return [{ id, refund: (businessId) => askOnlinePayment('charge.refund', businessId, refund) }];
};

/** What goes back to cards, one line each. */
const REFUNDS: readonly RefundsOf[] = [terminalRefunds, onlineRefunds];

function* tell(reason: string) {
  const localizedText = `pos/receiptCancellation/${reason}`;
  yield* put(currentPromptHasChanged({ localizedText, actions: [{ localizedText: 'actions/ok' }] }));
}

/** Gives back what was paid by card, before anything is stored. False when a part is still due: the reason was told. */
export function* refundCards(request: Cancellation, sale: StoredReceipt): SagaGenerator<boolean> {
  const due = REFUNDS.flatMap((refundsOf) => refundsOf(request, sale));
  if (due.length === 0) return true;
  const businessId = yield* select(currentBusinessId);
  if (!businessId || !(yield* select(isConnected))) {
    yield* call(tell, 'cardNeedsConnection');
    return false;
  }
  const { periodId, receiptId, chargeId, paymentMethods } = request;
  const paymentIntentIds = paymentMethods.flatMap(({ paymentIntentId }) => paymentIntentId || []);
  yield* call(noteRefund, businessId, { periodId, receiptId, chargeId, paymentIntentIds });
  const [done, refused]: [string[], string[]] = [[], []];
  for (const { id, refund } of due) {
    try {
      yield* call(refund, businessId);
      done.push(id);
    } catch (error) {
      if (wasRefunded(error)) done.push(id);
      // Only a refusal comes as a text: without an answer, the money may have gone back.
      else if (typeof error === 'string') refused.push(id);
      console.warn('A payment by card could not be refunded.', error);
    }
  }
  yield* put(cardRefundsWereTried({ receiptId, done, refused }));
  if (done.length === due.length) return true;
  yield* call(tell, refused.length > 0 ? 'cardRefused' : 'cardUnanswered');
  return false;
}
