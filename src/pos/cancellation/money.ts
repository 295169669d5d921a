import { call, put, type SagaGenerator, select, spawn } from 'typed-redux-saga';
import { stepsOfVisit } from '../../calendar/state';
import { currentBusinessId, currentPromptHasChanged, isConnected } from '../../core/globalUI/state';
import { guarded } from '../../core/guarded';
import { clearRefundedReceipt } from '../../core/localSettings';
import { PushToastAction } from '../../core/toasts/state';
import { ONLINE_PAIEMENT_METHOD, STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD } from '../../core/vocabulary';
import { askOnlinePayment, askTerminal, type Charge, wasRefunded } from '../../data/paymentPlatform';
import { ifPossible } from '../../helpers/errors';
import { amountOf } from '../../helpers/sums';
import { paidBy } from '../../onlinePayment/charges';
import { otherSales } from '../periods/receiptSelector';
import type { ReceiptPayment, StoredReceipt } from '../receipt';
import type { Cancellation } from '../sale/actions';
import { cardRefundId, cardRefundsWereTried } from './cancellationState';
import { mayBeRefunded, noteRefund, remindLater } from './unfinished';

/** Money that goes back by itself when a sale is cancelled. */
interface CardRefund {
  /** Of its payment: see `cardRefundId`. */
  readonly id: string;
  /** Asks the payment platform. It names the receipt, so that a further try moves nothing twice. */
  readonly refund: (businessId: string) => Promise<unknown>;
  /** Asks how much the platform could still give back. */
  readonly left: (businessId: string) => Promise<number>;
  readonly amount: number;
  /** Whether a payment on another receipt is the same one. */
  readonly isSame: (payment: ReceiptPayment, receipt: StoredReceipt) => boolean;
}

const leftOf = (charges: readonly Charge[]): number =>
  charges.reduce((sum, { amount, amount_refunded }) => sum + amount - amount_refunded, 0);

type RefundsOf = (request: Cancellation, sale: StoredReceipt) => readonly CardRefund[];

/** One by one, since the platform may refuse some of them. */
const terminalRefunds: RefundsOf = ({ paymentMethods, periodId, receiptId }) =>
  paymentMethods.flatMap((payment): CardRefund[] => {
    const { method, paymentIntentId, amount } = payment;
    if (method !== STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD || !paymentIntentId || amount <= 0) return [];
    const request = { paymentIntentsAmounts: [{ paymentIntentId, amount }], periodId, receiptId };
    const refund = (businessId: string) => askTerminal('refund', businessId, request);
    const left = async (businessId: string) =>
      leftOf((await askTerminal('retrievePaymentIntent', businessId, { paymentIntentId })).paymentIntent.charges.data);
    const isSame = (other: ReceiptPayment) => other.paymentIntentId === paymentIntentId;
    return [{ id: cardRefundId(payment), refund, left, amount, isSame }];
  });

const paidOnline = ({ paymentMethods }: Pick<StoredReceipt, 'paymentMethods'>): number =>
  (paymentMethods ?? []).reduce(
    (sum, { method, amount }) => (method === ONLINE_PAIEMENT_METHOD ? sum + amount : sum),
    0,
  );

const onlineRefunds: RefundsOf = (request, { customer }) => {
  const { chargeId, isPrePayment, periodId, receiptId, cancellationMotive } = request;
  const amount = paidOnline(request);
  if (!chargeId || amount <= 0) return [];
  const isOrder = request.clickAndCollectOrderId || request.clickAndShopOrderId;
  const refund = {
    ...{ chargeId, amount, periodId, receiptId, cancellationMotive, noHandleFees: Boolean(isPrePayment) },
    ...{ customerId: customer?.id, customerName: customer?.name },
    refundType: isOrder ? 'onlineShop' : isPrePayment ? 'prepayment' : 'classicOnlinePayment',
  };
  const id = cardRefundId({ method: ONLINE_PAIEMENT_METHOD });
  const left = async (businessId: string) =>
    leftOf([(await askOnlinePayment('charge.retrieve', businessId, { chargeId })).response]);
  const isSame: CardRefund['isSame'] = ({ method }, sale) =>
    method === ONLINE_PAIEMENT_METHOD && sale.chargeId === chargeId;
  return [{ id, refund: (businessId) => askOnlinePayment('charge.refund', businessId, refund), left, amount, isSame }];
};

/** What goes back to cards, one line each. */
const REFUNDS: readonly RefundsOf[] = [terminalRefunds, onlineRefunds];

/**
 * A tablet without a network can have cashed a visit once more, with the one payment that its card has made. That money
 * goes back with the last of the receipts that tell of it.
 */
function* isOnOtherReceipt({ isSame, left, amount }: CardRefund, businessId: string, receiptId: string) {
  const payments = (yield* select(otherSales, { receiptId })).flatMap(({ receipt }) =>
    (receipt.paymentMethods ?? []).filter((payment) => isSame(payment, receipt)),
  );
  const told = amountOf(payments);
  return told > 0 && (yield* call(left, businessId)) < told + amount;
}

function* tell(reason: string) {
  const localizedText = `pos/receiptCancellation/${reason}`;
  yield* put(currentPromptHasChanged({ localizedText, actions: [{ localizedText: 'actions/ok' }] }));
}

type Outcome = 'done' | 'refused' | 'unanswered';

/** Only a refusal comes as a text. After a try without an answer it counts as long as the money is still there. */
async function outcomeOf(
  { refund, left, amount }: CardRefund,
  businessId: string,
  wasTried: boolean,
): Promise<Outcome> {
  try {
    await refund(businessId);
    return 'done';
  } catch (error) {
    console.warn('A payment by card could not be refunded.', error);
    if (wasRefunded(error)) return 'done';
    if (typeof error !== 'string') return 'unanswered';
  }
  if (!wasTried) return 'refused';
  const isThere = await ifPossible(left(businessId).then((held) => held >= amount));
  return isThere === undefined ? 'unanswered' : isThere ? 'refused' : 'done';
}

/**
 * Whether the visit's card has paid more than its receipt told, as where only a fee was kept, or where another tablet has
 * charged it: the visit must go on naming the charge.
 */
export function* isMoreCharged(request: Cancellation, sale: StoredReceipt): SagaGenerator<boolean> {
  const { chargeId, userPaysFees } = request;
  const businessId = yield* select(currentBusinessId);
  const steps = yield* select(stepsOfVisit, Object.keys(sale.appointment ?? {}));
  if (steps.some((step) => step.chargeId && step.chargeId !== chargeId)) return true;
  if (!chargeId || !sale.appointment || !businessId || !(yield* select(isConnected))) return false;
  const answer = yield* call(() => ifPossible(askOnlinePayment('charge.retrieve', businessId, { chargeId })));
  const givenBackOtherwise = paidOnline(sale) - paidOnline(request);
  return answer !== undefined && paidBy(answer.response, Boolean(userPaysFees)) > givenBackOtherwise;
}

/** Gives back what was paid by card, before anything is stored. False when a part is still due: the reason was told. */
export function* refundCards(request: Cancellation, sale: StoredReceipt): SagaGenerator<boolean> {
  const asked = REFUNDS.flatMap((refundsOf) => refundsOf(request, sale));
  if (asked.length === 0) return true;
  const businessId = yield* select(currentBusinessId);
  if (!businessId || !(yield* select(isConnected))) {
    yield* call(tell, 'cardNeedsConnection');
    return false;
  }
  const { periodId, receiptId, chargeId, paymentMethods } = request;
  const due: CardRefund[] = [];
  for (const each of asked) if (!(yield* isOnOtherReceipt(each, businessId, receiptId))) due.push(each);
  if (due.length < asked.length) {
    yield* put(PushToastAction({ type: 'info', body: 'pos/receiptCancellation/paidOnce', duration: 10_000 }));
  }
  if (due.length === 0) return true;
  const paymentIntentIds = paymentMethods.flatMap(({ paymentIntentId }) => paymentIntentId || []);
  const note = { periodId, receiptId, chargeId, paymentIntentIds };
  const outcomes: Record<Outcome, string[]> = { done: [], refused: [], unanswered: [] };
  const tried = yield* call(() => Promise.all(due.map(({ id }) => mayBeRefunded(businessId, receiptId, id))));
  yield* call(noteRefund, businessId, { ...note, unanswered: due.map(({ id }) => id) });
  for (const [index, each] of due.entries()) {
    outcomes[yield* call(outcomeOf, each, businessId, tried[index] === true)].push(each.id);
  }
  const { done, refused, unanswered } = outcomes;
  // When all of them were refused, nothing has moved, and the next try is a first one.
  if (refused.length === due.length) yield* call(clearRefundedReceipt, { businessId, receiptId });
  else yield* call(noteRefund, businessId, { ...note, unanswered });
  yield* put(cardRefundsWereTried({ receiptId, ...outcomes }));
  if (done.length === due.length) return true;
  if (unanswered.length > 0) yield* spawn(guarded, remindLater, businessId, receiptId);
  yield* call(tell, refused.length > 0 ? 'cardRefused' : 'cardUnanswered');
  return false;
}
