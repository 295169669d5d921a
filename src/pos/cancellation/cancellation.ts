import { call, put, type SagaGenerator, select, spawn } from 'typed-redux-saga';
import { checkUserCanDoAction } from '../../auth/access';
import { tellPastVisits } from '../../calendar/writing';
import { currentBusinessId, currentPromptHasChanged, isConnected, pushPromptToQueue } from '../../core/globalUI/state';
import { attempt } from '../../core/guarded';
import { clearRefundedReceipt, getOrigin } from '../../core/localSettings';
import { closeModalNamed, openModal } from '../../core/modals';
import { PushToastAction } from '../../core/toasts/state';
import { CANCELLED_RECEIPT_STATUS, RECEIPT_TYPES } from '../../core/vocabulary';
import { NOT_KEPT, type WriteOptions } from '../../data/database';
import { below } from '../../helpers/records';
import { BVSign } from '../../platform/BVSign';
import { askFiscalServiceToCancel } from '../germany/fiscalCancellation';
import { askForConnection, type FiscalRecord } from '../germany/fiscalSale';
import { updateReceiptStatus } from '../periods/actions';
import { canDeleteReceiptsSelector } from '../periods/receiptRights';
import { storedReceiptSelector } from '../periods/receiptSelector';
import type { ReceiptReference, StoredReceipt } from '../receipt';
import {
  type Cancellation,
  newReceiptWasAddedToStack,
  receiptCancellationWasAborted,
  receiptWasCancelled,
} from '../sale/actions';
import { receiptSignature } from '../signature';
import { cancellationNoted } from '../validation/consequences/journal';
import { undoingsOf } from '../validation/consequences/list';
import type { CancellationAtHand } from '../validation/consequences/sale';
import { joinedValues } from '../validation/consequences/values';
import { visitReopened } from '../validation/consequences/visit';
import { oneAtATime } from '../validation/oneAtATime';
import { getNextReceiptData, readyReceipt } from '../validation/openPeriod';
import { idsFor, storeReceipt } from '../validation/storing';
import { printTicket, salonTranslator } from '../validation/transmission';
import { cancellationPrompts } from './cancellationPrompts';
import { buildCancellationRecord } from './cancellationRecord';
import { isMoreCharged, refundCards } from './money';
import { ALREADY_CANCELLED, obstacleTo, refundableOf } from './obstacles';
import { receiptDeletionWasAborted, userDeletedReceipt } from './receiptDeletionState';
import { reopenedSale } from './reopenedSale';

const pathOf = (businessId: string, { periodId, receiptId }: ReceiptReference): string =>
  `pos_periods/${businessId}/${periodId}/receipts/${receiptId}`;

/** What people must answer or know before a sale is cancelled. */
function* mayCancel(request: Cancellation): SagaGenerator<boolean> {
  const offered = yield* select(refundableOf, request);
  const mayDelete = yield* select(canDeleteReceiptsSelector);
  if (mayDelete && request.cancelAndDelete && !(yield* checkUserCanDoAction('canDeleteReceipt'))) return false;
  if (!(yield* askForConnection())) return false;
  if (mayDelete && !(yield* select(isConnected))) {
    yield* put(currentPromptHasChanged({ localizedText: 'pos/receipt/deleteReceiptNoInternet' }));
  }
  if (!(yield* getNextReceiptData('cancelling'))) return false;
  const obstacle = yield* call(obstacleTo, request, offered);
  if (obstacle === ALREADY_CANCELLED) {
    const { periodId, receiptId } = request;
    yield* put(updateReceiptStatus({ periodId, receiptId, status: CANCELLED_RECEIPT_STATUS }));
  }
  if (obstacle) yield* put(currentPromptHasChanged({ localizedText: obstacle }));
  return !obstacle;
}

/**
 * The cancelled sale points to its cancellation, and gives back what it had taken. When another tablet was first, nothing
 * is given back twice.
 */
function changesOfSale(cancellation: CancellationAtHand, cancelledBy: ReceiptReference): WriteOptions['followedBy'] {
  const { businessId, periodId, receiptId, at } = cancellation;
  const status = CANCELLED_RECEIPT_STATUS;
  const mark = below(pathOf(businessId, { periodId, receiptId }), { status, cancelledBy, cancelledAt: at });
  return [
    {
      values: joinedValues([mark, undoingsOf(cancellation)]),
      whenLate: pushPromptToQueue({ localizedText: ALREADY_CANCELLED }),
    },
    { values: visitReopened(cancellation), whenLate: updateReceiptStatus({ periodId, receiptId, status }) },
  ];
}

interface StoredCancellation {
  readonly reference: ReceiptReference;
  readonly receipt: StoredReceipt;
  readonly cancellation: CancellationAtHand;
}

/** Numbers, signs and stores a cancellation with all that it gives back. Nothing when the register was just closed. */
const storeCancellation = (
  request: Cancellation,
  sale: StoredReceipt,
  keepsCharge: boolean,
  fiscal?: FiscalRecord,
): SagaGenerator<StoredCancellation | undefined> =>
  oneAtATime(function* () {
    const place = yield* call(readyReceipt, fiscal?.place);
    if (!place) return undefined;
    const { sequence, number, lastSignature } = place;
    const newId = yield* call(idsFor, sale);
    const translate = yield* call(salonTranslator);
    const origin = yield* call(getOrigin);
    const state = yield* select();
    const at = fiscal?.at ?? Date.now();
    const { record, keptCures } = buildCancellationRecord({ state, at, request, sale, translate }, request);
    const numbered = { ...record, sequence, number };
    // Unlike a sale, it doesn't follow the period before.
    const signature = yield* call(receiptSignature, numbered, lastSignature, BVSign.sign);
    const cancellation: CancellationAtHand = {
      ...{ state, at, origin, newId, request, sale, keepsCharge, keptCures },
      businessId: currentBusinessId(state) ?? '',
      periodId: request.periodId,
      receiptId: request.receiptId,
      paymentMethods: record.paymentMethods ?? [],
    };
    const reference = { periodId: place.periodId, receiptId: newId() };
    const signed = { ...numbered, ...fiscal?.fields, signature, isFirstSignature: lastSignature ? null : true };
    const changes = changesOfSale(cancellation, reference);
    yield* call(storeReceipt, cancellation.businessId, reference, signed, cancellationNoted(cancellation), changes);
    yield* call(tellPastVisits, Object.keys(sale.appointment ?? {}), visitReopened(cancellation));
    return { reference, receipt: signed, cancellation };
  });

/** Leads to what was to follow: nothing, the same sale once more, or the deletion of both receipts. */
function* goOn({ reference, cancellation }: StoredCancellation) {
  const { request, sale, periodId, receiptId } = cancellation;
  const dismiss = closeModalNamed('POSReceiptCancellation');
  if (request.cancelAndDelete) {
    yield* put(
      userDeletedReceipt({
        ...{ receipt: sale, posPeriodId: periodId, receiptId, dismiss, authorizationWasChecked: true },
        cancelledByPosPeriodId: reference.periodId,
        cancelledByReceiptId: reference.receiptId,
      }),
    );
  } else if (request.edit) {
    yield* put(newReceiptWasAddedToStack(reopenedSale(cancellation)));
    yield* put(openModal('POSCurrentSale', { asRoute: true }));
  } else {
    yield* put(dismiss);
  }
}

function* stop() {
  yield* put(receiptCancellationWasAborted());
  yield* put(receiptDeletionWasAborted());
}

function* cancel(request: Cancellation) {
  const { periodId, receiptId, cancelAndDelete } = request;
  if (!(yield* call(mayCancel, request))) return yield* call(stop);
  const sale = yield* select(storedReceiptSelector, request);
  if (!sale) return yield* call(stop);
  if (cancelAndDelete) {
    yield* put(userDeletedReceipt({ isHandled: true, posPeriodId: periodId, receiptId, receipt: sale }));
  }
  if (!(yield* call(refundCards, request, sale))) return yield* call(stop);
  const answers = yield* askFiscalServiceToCancel(request, sale);
  if (!answers) return yield* call(stop);
  const keepsCharge = yield* call(isMoreCharged, request, sale);
  let stored = yield* storeCancellation(request, sale, keepsCharge, answers.fiscal);
  while (!stored) {
    // The register was closed meanwhile: only that is asked once more.
    if (!(yield* getNextReceiptData('cancelling'))) return yield* call(stop);
    stored = yield* storeCancellation(request, sale, keepsCharge, answers.fiscal);
  }
  const businessId = yield* select(currentBusinessId);
  if (businessId) yield* call(attempt, clearRefundedReceipt, { businessId, receiptId });
  if (answers.fiscal) yield* spawn(attempt, printTicket, stored.receipt, RECEIPT_TYPES.CANCEL);
  if (!cancelAndDelete) yield* put(receiptWasCancelled({ periodId, receiptId }));
  yield* call(goOn, stored);
  for (const prompt of cancellationPrompts(stored.cancellation)) yield* put(pushPromptToQueue(prompt));
}

/** Cancels a sale by a signed receipt of its own. It is cancelled with all that followed from it, or not at all. */
export function* cancelReceipt({ payload }: { payload: Cancellation }) {
  try {
    yield* call(cancel, payload);
  } catch (error) {
    console.error('The sale could not be cancelled.', error);
    const isFull = error instanceof Error && error.message === NOT_KEPT;
    const title = isFull ? 'pos/receiptCancellation/notKept' : 'pos/receiptCancellation/failed';
    yield* put(PushToastAction({ type: 'error', title }));
    yield* call(stop);
  }
}
