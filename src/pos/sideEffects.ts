import { call, fork, put, type SagaGenerator, select, takeEvery, takeLatest, takeLeading } from 'typed-redux-saga';
import { userRequestedVeventPayment, userRequestedVeventReceipt } from '../calendar/actions';
import { currentBusiness } from '../core/business/selectors';
import { currentBusinessId } from '../core/globalUI/state';
import { attempt, guarded } from '../core/guarded';
import { openModal } from '../core/modals';
import type { State } from '../core/store/state';
import { pushIds } from '../data/database';
import { cancelReceipt } from './cancellation/cancellation';
import { deleteCancelledReceipt } from './cancellation/deletion';
import { userDeletedReceipt } from './cancellation/receiptDeletionState';
import { remindOfRefunds } from './cancellation/unfinished';
import { printGiftVoucher } from './printer/bridge';
import { loadRequestedReceipt, printReceiptDuplicate } from './receipts/duplicates';
import {
  paymentMethodWasRemovedFromReceipt,
  userCameBackToTill,
  userCancelledReceipt,
  userChoseReceiptLineAppointment,
  userFocusedOnReceipt,
  userRequestedPrintedGiftVoucher,
  userRequestedQuotation,
  userRequestedReceipt,
  userRequestedReceiptDuplicatePrint,
  userRequestedUpdateReceiptLineItem,
  userRequestedUpdateReceiptLineQuantity,
  userResolvedStockWarnings,
  userUpdatedReceiptLineItem,
  userUpdatedReceiptLineQuantity,
  userValidatedReceipt,
} from './sale/actions';
import { giftVoucherTicket } from './sale/itemPrompts';
import type { CurrentReceiptLine } from './sale/records';
import { currentReceiptLines, currentReceiptTotalPrice } from './sale/selectors';
import { needlessPayments } from './screens/payment/outdatedPayments';
import { checkVisitsAtTill } from './validation/questions';
import { makeQuotation } from './validation/quotation';
import { salonTranslator } from './validation/transmission';
import { validateReceipt } from './validation/validation';
import { chooseLineAppointment, openAppointmentSale, payAppointment } from './visits/cashing';

/** Packages have their ids before they are sold, so that the same sale can already use them. A line keeps those that it has. */
function* cureIds(line: CurrentReceiptLine | undefined, quantity: number): SagaGenerator<readonly string[]> {
  const held = (line?.emittedCuresId ?? []).slice(0, quantity);
  const missing = quantity - held.length;
  if (missing <= 0) return held;
  const path = `business_emitted_cures/${yield* select(currentBusinessId)}`;
  return [...held, ...(yield* call(pushIds, path, missing))];
}

const lineOf = (state: State, { index, lineIndex }: { readonly index?: number; readonly lineIndex: number }) =>
  (index === undefined ? currentReceiptLines(state) : state.pos.receiptsStack.stack[index]?.lines)?.[lineIndex];

function* requestLineItemUpdate({ payload }: ReturnType<typeof userRequestedUpdateReceiptLineItem>) {
  const { cureId, quantity = 1 } = payload;
  const line = yield* select(lineOf, payload);
  const emittedCuresId = cureId
    ? yield* call(cureIds, line?.cureId === cureId ? line : undefined, quantity)
    : undefined;
  yield* put(userUpdatedReceiptLineItem({ ...payload, ...(emittedCuresId && { emittedCuresId }) }));
}

function* requestLineQuantityUpdate({ payload }: ReturnType<typeof userRequestedUpdateReceiptLineQuantity>) {
  const line = yield* select(lineOf, payload);
  const emittedCuresId = line?.cureId ? yield* call(cureIds, line, payload.quantity) : undefined;
  yield* put(userUpdatedReceiptLineQuantity({ ...payload, ...(emittedCuresId && { emittedCuresId }) }));
}

/** The cashier kept the sale as it was: then it is paid. What is taken off while it is paid leaves no payment that is too much. */
function* resolveStockWarnings({ payload }: ReturnType<typeof userResolvedStockWarnings>) {
  const { receiptOps, paymentRouteProps, paidTotal = 0 } = payload;
  if ((yield* select(currentReceiptLines)).length === 0) return;
  if (receiptOps.length === 0) {
    yield* put(openModal('POSPayment', { ...paymentRouteProps }));
  } else if ((yield* select(currentReceiptTotalPrice)) < paidTotal) {
    const paymentMethodIndexes = yield* select(needlessPayments);
    if (paymentMethodIndexes.length > 0) yield* put(paymentMethodWasRemovedFromReceipt({ paymentMethodIndexes }));
  }
}

function* printGiftVoucherTicket({ payload }: ReturnType<typeof userRequestedPrintedGiftVoucher>) {
  const business = yield* select(currentBusiness);
  if (!business) return;
  const texts = giftVoucherTicket(payload.giftVoucher, business, yield* call(salonTranslator));
  yield* call(printGiftVoucher, business.name ?? '', texts);
}

/** The tasks of a sale. One that is being stored is never interrupted: a second tap does nothing. */
export function* saleSideEffects(): Generator {
  yield* takeLeading(userValidatedReceipt, validateReceipt);
  yield* takeLatest(userRequestedVeventPayment, (request) => attempt(payAppointment, request));
  yield* takeLatest(userRequestedVeventReceipt, (request) => attempt(openAppointmentSale, request));
  yield* takeLatest(userChoseReceiptLineAppointment, (request) => attempt(chooseLineAppointment, request));
  yield* takeEvery([userCameBackToTill, userFocusedOnReceipt], () => attempt(checkVisitsAtTill));
  yield* takeLatest(userRequestedQuotation, ({ payload }) => attempt(makeQuotation, payload));
  yield* takeLatest(userResolvedStockWarnings, resolveStockWarnings);
  yield* takeEvery(userRequestedUpdateReceiptLineItem, (request) => attempt(requestLineItemUpdate, request));
  yield* takeEvery(userRequestedUpdateReceiptLineQuantity, (request) => attempt(requestLineQuantityUpdate, request));
  yield* takeEvery(userRequestedPrintedGiftVoucher, (request) => attempt(printGiftVoucherTicket, request));
  yield* takeLeading(userRequestedReceiptDuplicatePrint, (request) => attempt(printReceiptDuplicate, request));
  yield* takeLatest(userRequestedReceipt, (request) => attempt(loadRequestedReceipt, request));
}

/** What undoes a sale. Neither is interrupted by a second tap. */
export function* receiptCancellationSideEffects(): Generator {
  yield* takeLeading(userCancelledReceipt, cancelReceipt);
  yield* takeLeading(userDeletedReceipt, deleteCancelledReceipt);
  yield* fork(guarded, remindOfRefunds);
}
