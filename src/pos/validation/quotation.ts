import { call, put, select } from 'typed-redux-saga';
import { closeModalNamed } from '../../core/modals';
import { persist } from '../../data/database';
import { paymentWasInterrupted, receiptErrorWasFound, userQueuedCurrentReceipt } from '../sale/actions';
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

/** The sale goes on. Above other screens than the till, it waits among the parked ones. */
function* interruptPayment() {
  const route = yield* select(({ globalUI }) => globalUI.currentRoute);
  yield* put(paymentWasInterrupted());
  yield* put(closeModalNamed('POSPayment'));
  if (route?.props?.['referer'] || !route?.props?.['leaveReceiptOnCancel']) yield* put(userQueuedCurrentReceipt());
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
