import { call, put, select } from 'typed-redux-saga';
import { isConnected } from '../../core/globalUI/state';
import { PushToastAction } from '../../core/toasts/state';
import { wasRefunded } from '../../data/paymentPlatform';
import { currentReceiptPaymentMethods } from '../sale/selectors';
import { PaymentIntentIdRefunding, type RefundPaymentsTPE, RemovePaymentIntent, SettlePayment } from './actions';
import { askInTime, dropPayment } from './settling';
import { notice } from './terminal';

export const refundSucceeded = () => notice('tpe/payment/toaster/refund/success', { type: 'success' });
export const refundFailed = () => PushToastAction({ type: 'error', title: 'notifications/general_error' });

/** Gives back one payment of the sale at hand. Its row is found by its intent, wherever it stands by then. */
export function* refundPayment({ payload: { paymentIntentId } }: ReturnType<typeof RefundPaymentsTPE>) {
  const payments = yield* select(currentReceiptPaymentMethods);
  const amount = payments.find((payment) => payment.paymentIntentId === paymentIntentId)?.amount;
  if (!amount) return;
  if (!(yield* select(isConnected))) {
    yield* put(PushToastAction({ type: 'error', title: 'noInternet/retryRefund' }));
    return;
  }
  yield* put(PaymentIntentIdRefunding({ paymentIntentId }));
  try {
    yield* askInTime('refund', { paymentIntentsAmounts: [{ paymentIntentId, amount }] });
    yield* call(dropPayment, paymentIntentId);
    yield* put(refundSucceeded());
  } catch (error) {
    console.warn('A payment by card could not be refunded.', error);
    if (wasRefunded(error)) {
      yield* call(dropPayment, paymentIntentId);
      yield* put(PushToastAction({ type: 'error', title: 'tpe/payment/toaster/refund/alreadyRefund' }));
    } else if (typeof error === 'string') {
      yield* put(refundFailed());
    } else {
      // Nobody knows whether the money went back: until the platform says so, the sale can't be stored.
      yield* put(RemovePaymentIntent({ paymentIntentId }));
      yield* put(SettlePayment({ paymentIntentId, isRefund: true }));
    }
  } finally {
    yield* put(PaymentIntentIdRefunding({ paymentIntentId: null }));
  }
}
