import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { currentBusinessId, isConnected } from '../../core/globalUI/state';
import { PushToastAction } from '../../core/toasts/state';
import { wasRefunded } from '../../data/paymentPlatform';
import type { ReceiptAppointment } from '../sale/records';
import { currentReceiptPaymentMethods, currentReceiptVisits } from '../sale/selectors';
import { takeInHand } from '../validation/inHand';
import {
  type CardRefund,
  PaymentIntentIdRefunding,
  type RefundPaymentsTPE,
  RemovePaymentIntent,
  SettlePayment,
} from './actions';
import { cardsWithoutReceipt, receiptsOfVisit } from './keptSales';
import { dropPayment, untilAnswered } from './settling';
import { leaveSoldSale } from './soldElsewhere';
import { ask, notice } from './terminal';

export const refundSucceeded = () => notice('tpe/payment/toaster/refund/success', { type: 'success' });
export const alreadyRefunded = () =>
  PushToastAction({ type: 'error', title: 'tpe/payment/toaster/refund/alreadyRefund', duration: 10_000 });
export const refundFailed = () => PushToastAction({ type: 'error', title: 'notifications/general_error' });

const refund = (paymentIntentId: string, amount: number) =>
  ask('refund', { paymentIntentsAmounts: [{ paymentIntentId, amount }] });

/**
 * Whether another tablet is just making the receipt of the visit. From now on, none does while money goes back. One that
 * has made it has the visit in hand for a while longer.
 */
function* isBeingSold(appointment: ReceiptAppointment | null): SagaGenerator<boolean> {
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const { inOtherHands } = yield* call(takeInHand, businessId, { visit: Object.keys(appointment ?? {}) });
  return Boolean(inOtherHands) && (yield* call(receiptsOfVisit, appointment)).length === 0;
}

/** A refund without an answer may still be on its way. Asked for again, it is done once, or refused. */
export const repeatRefund = (paymentIntentId: string, { amount, appointment }: CardRefund): SagaGenerator<void> =>
  untilAnswered(function* () {
    const businessId = (yield* select(currentBusinessId)) ?? '';
    if (yield* call(isBeingSold, appointment)) throw new Error('Another tablet has the visit in hand.');
    const isOpen = (yield* call(cardsWithoutReceipt, businessId, appointment, [paymentIntentId])).length > 0;
    try {
      if (isOpen) yield* refund(paymentIntentId, amount);
    } catch (error) {
      if (typeof error !== 'string') throw error;
    }
  });

function* giveBack(paymentIntentId: string, due: CardRefund) {
  try {
    yield* refund(paymentIntentId, due.amount);
    yield* call(dropPayment, paymentIntentId);
    yield* put(refundSucceeded());
  } catch (error) {
    console.warn('A payment by card could not be refunded.', error);
    if (wasRefunded(error)) {
      yield* call(dropPayment, paymentIntentId);
      yield* put(alreadyRefunded());
    } else if (typeof error === 'string') {
      yield* put(refundFailed());
    } else {
      // Nobody knows whether the money went back: until the platform says so, the sale can't be stored.
      yield* put(RemovePaymentIntent({ paymentIntentId }));
      yield* put(SettlePayment({ paymentIntentId, refund: due }));
    }
  }
}

/** Gives back one payment of the sale at hand. Its row is found by its intent, wherever it stands by then. */
export function* refundPayment({ payload: { paymentIntentId } }: ReturnType<typeof RefundPaymentsTPE>) {
  const payments = yield* select(currentReceiptPaymentMethods);
  const amount = payments.find((payment) => payment.paymentIntentId === paymentIntentId)?.amount;
  // The receipt that is being stored tells of the payment.
  if (!amount || (yield* select((state) => state.pos.saleIsBeingStored))) return;
  if (!(yield* select(isConnected))) {
    yield* put(PushToastAction({ type: 'error', body: 'noInternet/retryRefund' }));
    return;
  }
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const appointment = yield* select(currentReceiptVisits);
  yield* put(PaymentIntentIdRefunding({ paymentIntentId }));
  try {
    if (yield* call(isBeingSold, appointment)) {
      yield* put(PushToastAction({ type: 'error', body: 'pos/validation/visitIsInHand' }));
    } else if ((yield* call(cardsWithoutReceipt, businessId, appointment, [paymentIntentId])).length > 0) {
      yield* call(giveBack, paymentIntentId, { amount, appointment });
    } else yield* call(leaveSoldSale);
  } catch (error) {
    console.warn('It is not known whether a payment stands on a receipt.', error);
    yield* put(refundFailed());
  } finally {
    yield* put(PaymentIntentIdRefunding({ paymentIntentId: null }));
  }
}
