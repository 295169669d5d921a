import { call, put, type SagaGenerator, select, spawn } from 'typed-redux-saga';
import { highlightVevents } from '../../calendar/writing';
import { businessOrderedAllServicesIncludingHidden } from '../../catalogue/services/skills';
import { currentBusinessId, pushPromptToQueue } from '../../core/globalUI/state';
import { attempt } from '../../core/guarded';
import { closeModalNamed } from '../../core/modals';
import { PushToastAction } from '../../core/toasts/state';
import { customerWasSaved } from '../../customers/saved';
import { NOT_KEPT, pushId } from '../../data/database';
import { doubtCards } from '../cancellation/unfinished';
import {
  receiptErrorWasFound,
  receiptValidationWasAborted,
  receiptWasValidated,
  type Validation,
} from '../sale/actions';
import { currentReceipt, currentReceiptLines, visitsOfSale } from '../sale/selectors';
import { totalsOf } from '../sale/totals';
import { handOverCardTickets } from '../terminal/handingOver';
import { profileOf } from './consequences/customer';
import { takeBackMoney } from './money';
import { type PreparedReceipt, prepareReceipt, receiptCustomerError } from './preparation';
import { type Answers, askAll, askForPeriod } from './questions';
import { type StoredSale, storeSale } from './storing';
import { printTicket } from './transmission';

/** The sale at hand, ready to be stored, or nothing. */
export function* preparedReceipt(): SagaGenerator<PreparedReceipt | undefined> {
  const receipt = yield* select(currentReceipt);
  if (!receipt) return undefined;
  const newCustomerId = yield* call(pushId, `business_customers/${yield* select(currentBusinessId)}`);
  const services = yield* select(businessOrderedAllServicesIncludingHidden);
  const lines = yield* select(currentReceiptLines);
  const prepared = prepareReceipt({ ...receipt, lines }, services, newCustomerId);
  return { ...prepared, appointment: yield* select(visitsOfSale, prepared) };
}

/** What follows when the sale is stored holds up no next one, and is lost without harm when the page closes. */
function* tell(request: Validation, prepared: PreparedReceipt, sale: StoredSale) {
  const { receipt, prompts } = sale;
  const { customer, customerWas } = prepared;
  if (request.print) yield* call(attempt, printTicket, receipt);
  yield* call(attempt, doubtCards, sale);
  yield* call(attempt, handOverCardTickets, request, prepared);
  for (const prompt of prompts) yield* put(pushPromptToQueue(prompt));
  const businessId = yield* select(currentBusinessId);
  if (!customer?.id || !businessId) return;
  const saved = {
    ...{ businessId, customerId: customer.id, customer: profileOf(customer) },
    customerWas: customerWas && profileOf(customerWas),
  };
  yield* call(attempt, customerWasSaved, saved);
}

function* stop(error?: string): SagaGenerator<false> {
  if (error) yield* put(receiptErrorWasFound({ error }));
  yield* put(receiptValidationWasAborted({ error }));
  return false;
}

function* storeAnswered(
  request: Validation,
  receipt: PreparedReceipt,
  answers: Answers,
): SagaGenerator<StoredSale | undefined> {
  let sale: StoredSale | undefined;
  try {
    // The register was closed meanwhile: only that is asked once more.
    do sale = yield* storeSale(request, receipt, answers);
    while (!sale && (yield* call(askForPeriod)));
    return sale;
  } finally {
    if (!sale) yield* call(takeBackMoney, answers);
  }
}

function* sell(request: Validation): SagaGenerator<boolean> {
  const receipt = yield* call(preparedReceipt);
  if (!receipt?.lines.length) return yield* call(stop);
  const error = totalsOf(receipt).total < 0 ? 'belowZero' : receiptCustomerError(receipt, request);
  if (error) return yield* call(stop, error);

  const answers = yield* call(askAll, receipt, request);
  const sale = answers && (yield* call(storeAnswered, request, receipt, answers));
  if (!sale) return yield* call(stop);
  const { periodId, receiptId } = sale;
  yield* put(receiptWasValidated({ periodId, receiptId, receipt: sale.receipt }));
  yield* put(closeModalNamed('POSPayment'));
  if (sale.receipt.appointment) yield* spawn(highlightVevents, Object.keys(sale.receipt.appointment));
  yield* spawn(tell, request, receipt, sale);
  return true;
}

/** Turns the sale at hand into a numbered and signed receipt. Answers whether it is one. */
export function* validateReceipt({ payload }: { payload: Validation }): SagaGenerator<boolean> {
  try {
    return yield* call(sell, payload);
  } catch (error) {
    console.error('The sale could not be stored.', error);
    const isFull = error instanceof Error && error.message === NOT_KEPT;
    yield* put(PushToastAction({ type: 'error', title: isFull ? 'pos/validation/notKept' : 'pos/validation/failed' }));
    return yield* call(stop);
  }
}
