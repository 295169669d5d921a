import { call, put, select } from 'typed-redux-saga';
import { closeModalNamed } from '../../core/modals';
import { persist } from '../../data/database';
import {
  hideCuresWarning,
  paymentMethodWasRemovedFromReceipt,
  paymentWasInterrupted,
  receiptErrorWasFound,
} from '../sale/actions';
import { currentReceiptPaymentMethods, currentReceiptTotalPrice } from '../sale/selectors';
import { receiptCustomerError } from './preparation';
import { buildReceiptRecord } from './receiptRecord';
import { saleAtHand } from './storing';
import { digitalReceiptRequest, printTicket } from './transmission';
import { preparedReceipt } from './validation';

interface Transmission {
  readonly print?: boolean;
  readonly email?: boolean;
  readonly sms?: boolean;
}

/** The sale goes on, and may change: packages are proposed anew for what it sells by then. */
function* interruptPayment() {
  const payments = yield* select(currentReceiptPaymentMethods);
  const paymentMethodIndexes = payments.flatMap(({ emittedCureId }, index) => (emittedCureId ? [index] : []));
  yield* put(closeModalNamed('POSPayment'));
  yield* put(hideCuresWarning({ hideCuresWarning: false }));
  yield* put(paymentMethodWasRemovedFromReceipt({ paymentMethodIndexes }));
  yield* put(paymentWasInterrupted({ total: yield* select(currentReceiptTotalPrice) }));
}

/** Prints or sends what the sale at hand would cost. Nothing is sold, numbered or signed. */
export function* makeQuotation(request: Transmission) {
  const receipt = yield* call(preparedReceipt);
  if (!receipt) return;
  const error = receiptCustomerError(receipt, request);
  if (error) {
    yield* put(receiptErrorWasFound({ error }));
    return;
  }
  const { sale, appliedLoyalty } = yield* call(saleAtHand, request, receipt);
  const {
    sequence: _,
    number: __,
    ...record
  } = buildReceiptRecord(sale, { sequence: 0, number: 0 }, { appliedLoyalty });
  const quotation = { ...record, isQuotation: true };
  yield* interruptPayment();
  if (request.print) {
    yield* call(printTicket, quotation);
    return;
  }
  const sent = { periodId: null, receiptId: null, receipt: quotation };
  yield* call(persist, '/', digitalReceiptRequest(sale, request, receipt.customer, sent));
}
