import { call, put, type SagaGenerator, select, spawn } from 'typed-redux-saga';
import { currentBusinessCountryCode } from '../../core/business/selectors';
import { attempt } from '../../core/guarded';
import { STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD } from '../../core/vocabulary';
import type { PaymentIntent } from '../../data/paymentPlatform';
import { KIT_ERRORS } from '../../platform/cardReaders';
import { askedForTipWasAddedToReceiptTPE, paymentMethodWasAddedToReceipt } from '../sale/actions';
import {
  currentReceiptCustomerSelector,
  currentReceiptVisits,
  selectCurrentReceiptCustomerNameSelector,
} from '../sale/selectors';
import { checkVisitsAtTill } from '../validation/questions';
import { type CardRefund, SetPaymentRunning, SettlePayment, type StartPayment } from './actions';
import { keepSale } from './keptSales';
import { alreadyRefunded, refundFailed, refundSucceeded, repeatRefund } from './refunding';
import { askForServices } from './services';
import { applyPayment, dropPayment, settleLater } from './settling';
import { selectDiscoveringMethod } from './state';
import { ask, checked, codeOf, notice, type Terminal } from './terminal';

const FAILURES: Readonly<Record<string | number, string>> = {
  [KIT_ERRORS.cancelled]: 'abort/success',
  [KIT_ERRORS.declined]: 'approuved/declined',
  [KIT_ERRORS.noInternet]: 'approuved/noInternet',
};

/** Why no money was taken. */
function tellFailure(error: unknown) {
  const reason = FAILURES[codeOf(error) ?? ''] ?? 'approuved/error';
  const hasDescription = reason.startsWith('approuved');
  return put(notice(`tpe/payment/toaster/${reason}`, { type: 'error', ...(hasDescription && { bodyArgs: {} }) }));
}

function* tellSuccess({ amount_details }: PaymentIntent) {
  if (amount_details?.tip?.amount) {
    const customerName = yield* select(selectCurrentReceiptCustomerNameSelector);
    yield* put(
      customerName
        ? notice('tpe/payment/toaster/tipsWithName/success', { type: 'success', titleArgs: { customerName } })
        : notice('tpe/payment/toaster/tips/success', { type: 'success' }),
    );
  }
  yield* put(notice('tpe/payment/toaster/approuved/success', { type: 'success' }));
}

/** Until a card is processed, nobody has paid: the attempt ends without a trace, also at the platform. */
function* giveUp(paymentIntentId: string, error: unknown) {
  console.warn('No card was charged.', error);
  yield* call(dropPayment, paymentIntentId);
  yield* tellFailure(error);
  yield* spawn(attempt, () => ask('cancelPaymentIntent', { paymentIntentId }));
}

/** Refunds without an answer. Whoever rings up the visit again asks what became of its payment, which may be on its way back. */
const onTheirWay = new Map<string, CardRefund>();

/** A payment, or a refund, of which the answer was missing. */
export function* settlePayment({ payload }: ReturnType<typeof SettlePayment>) {
  const { paymentIntentId, refund = onTheirWay.get(paymentIntentId) } = payload;
  const appointment = refund ? refund.appointment : yield* select(currentReceiptVisits);
  if (refund) {
    onTheirWay.set(paymentIntentId, refund);
    yield* call(repeatRefund, paymentIntentId, refund);
    onTheirWay.delete(paymentIntentId);
  }
  const { paid, isAtHand } = yield* call(settleLater, paymentIntentId, appointment);
  if (refund) yield* put(paid ? refundFailed() : refundSucceeded());
  else if (isAtHand && paid === 0) yield* put(alreadyRefunded());
  else if (isAtHand && !paid) yield* tellFailure(undefined);
}

/** The payment as the platform knows it, with the sale's row and its entry on the device, before a card is asked for. */
function* prepare(amount: number): SagaGenerator<{ id: string; client_secret: string }> {
  const intent = yield* ask('createPaymentIntent', {
    amount,
    customer: (yield* select(currentReceiptCustomerSelector)) ?? null,
    countryCode: yield* select(currentBusinessCountryCode),
    tpeType: yield* select(selectDiscoveringMethod),
  });
  const method = STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD;
  yield* put(paymentMethodWasAddedToReceipt({ paymentMethod: { amount, method, paymentIntentId: intent.id } }));
  yield* call(keepSale);
  return intent;
}

function* pay(terminal: Terminal, { amount, disableTips }: ReturnType<typeof StartPayment>['payload']) {
  const { kit, services } = terminal;
  if (!(yield* call(askForServices, yield* select(selectDiscoveringMethod), services))) return;
  if (yield* call(checkVisitsAtTill)) return;
  const { id, client_secret } = yield* call(prepare, amount);
  try {
    checked(yield* call(kit.retrievePaymentIntent, client_secret));
    checked(yield* call(kit.collectPaymentMethod, { paymentIntentId: id, skipTipping: disableTips }));
  } catch (error) {
    return yield* call(giveUp, id, error);
  }
  try {
    checked(yield* call(kit.processPayment, id));
  } catch (error) {
    if (codeOf(error) === KIT_ERRORS.declined) return yield* call(giveUp, id, error);
    console.warn('It is not known whether a card was charged.', error);
    return yield* put(SettlePayment({ paymentIntentId: id }));
  }
  try {
    const appointment = yield* select(currentReceiptVisits);
    const { paymentIntent } = yield* ask('capturePaymentIntent', { paymentIntentId: id, appointment });
    yield* call(applyPayment, paymentIntent);
    yield* call(tellSuccess, paymentIntent);
  } catch (error) {
    // The card has paid: whatever failed, only the platform says what became of it.
    console.warn('The answer to a payment by card is missing.', error);
    yield* put(SettlePayment({ paymentIntentId: id }));
  }
}

/** Takes a payment on the connected reader. The window that tells of it shows while this runs. */
export function* startPayment(terminal: Terminal, { payload }: ReturnType<typeof StartPayment>) {
  yield* put(SetPaymentRunning({ paymentRunning: true }));
  yield* put(askedForTipWasAddedToReceiptTPE({ askedForTip: !payload.disableTips }));
  try {
    yield* call(pay, terminal, payload);
  } catch (error) {
    console.warn('A payment by card could not be begun.', error);
    yield* tellFailure(error);
  } finally {
    yield* put(SetPaymentRunning({ paymentRunning: false }));
  }
}

/** The cashier gives up while the reader waits for a card: the payment then ends by itself. */
export function* abortCreatePayment({ kit }: Terminal) {
  try {
    checked(yield* call(kit.cancelCollectPaymentMethod));
  } catch (error) {
    console.warn('A payment by card could not be stopped.', error);
    yield* put(notice('tpe/payment/toaster/abort/error', { type: 'error', bodyArgs: {} }));
  }
}
