import { DateTime } from 'luxon';
import { call, put, select } from 'typed-redux-saga';
import {
  currentBusinessId,
  currentDropdownChanged,
  currentPromptHasChanged,
  isConnected,
} from '../../core/globalUI/state';
import { closeModalNamed } from '../../core/modals';
import { CANCELLATION_RECEIPT_STATUS, RECEIPT_TYPES } from '../../core/vocabulary';
import { fetch, fetchNChildren, persist, pushId } from '../../data/database';
import { BVSign } from '../../platform/BVSign';
import { posPeriodHasLoaded, receiptWasDuplicated } from '../periods/actions';
import { periodSelector } from '../periods/periodSelector';
import { storedReceiptSelector } from '../periods/receiptSelector';
import type { PosPeriod } from '../periods/records';
import type { ReceiptReference, StoredReceipt } from '../receipt';
import { signData } from '../signature';
import { getNextReceiptData } from '../validation/openPeriod';
import { signedRecordStart } from '../validation/receiptRecord';
import { printTicket } from '../validation/transmission';
import { POSReceipt } from './showReceipt';

interface ReceiptDuplicate {
  readonly number: number;
  readonly signature: string | null;
}

/** The one after which the next duplicate of a period is numbered and signed. */
function* lastDuplicateIn(path: string) {
  const found: Readonly<Record<string, ReceiptDuplicate>> = yield* call(fetchNChildren, {
    path,
    childrenCount: 1,
    orderAttr: 'requestedAt',
  });
  return Object.values(found)[0];
}

/** How often the receipt was printed again before. Nobody follows the periods that are over. */
function* formerDuplicates(businessId: string, receipt: ReceiptReference, openPeriodId: string) {
  const { periodId, receiptId } = receipt;
  if (periodId === openPeriodId) return (yield* select(storedReceiptSelector, receipt))?.duplicateNumber ?? 0;
  const path = `pos_periods/${businessId}/${periodId}/receipts/${receiptId}/duplicateNumber`;
  return (yield* call(fetch<number>, path)) ?? 0;
}

/** Notes and signs that a receipt is printed once more, as the law wants it, and then prints it. */
function* duplicate(request: ReceiptReference, receipt: StoredReceipt) {
  const next = yield* getNextReceiptData('duplicate');
  const businessId = yield* select(currentBusinessId);
  if (!next || !businessId) return;
  const { periodId, receiptId } = request;
  const duplicateNumber = (yield* call(formerDuplicates, businessId, request, next.periodId)) + 1;

  const path = `business_receipt_duplicates/${businessId}/${next.periodId}`;
  const last = yield* call(lastDuplicateIn, path);
  const number = (last?.number ?? 0) + 1;
  const state = yield* select();
  const previous = last?.signature || periodSelector(state, next)?.lastDuplicateLastPeriodSignature;
  const { legalVersion: _, ...start } = signedRecordStart(state, Date.now());
  const signature = yield* call(
    signData,
    [
      `${next.sequence}-${number}`,
      'TICKET',
      duplicateNumber,
      start.userId,
      DateTime.fromMillis(start.requestedAt),
      `${receipt.sequence}-${receipt.number}`,
    ],
    previous,
    BVSign.sign,
  );
  const duplicateId = yield* call(pushId, path);
  const periods = `pos_periods/${businessId}`;
  yield* call(persist, '/', {
    [`${path}/${duplicateId}`]: {
      ...start,
      ...{ sequence: next.sequence, number, duplicateId, signature, isFirstSignature: !previous },
      ...{ receiptId, receiptPeriodId: periodId, receiptSequence: receipt.sequence, receiptNumber: receipt.number },
      receiptDuplicateNumber: duplicateNumber,
      lines: receipt.lines,
      linesCount: receipt.lines.length,
    },
    [`${periods}/${periodId}/receipts/${receiptId}/duplicateNumber`]: duplicateNumber,
    [`${periods}/${next.periodId}/lastDuplicateSignature`]: signature,
  });
  yield* put(receiptWasDuplicated({ periodId, receiptId, duplicateNumber }));
  yield* call(
    printTicket,
    { ...receipt, isDuplicate: true, duplicateNumber, duplicateDate: DateTime.fromMillis(start.requestedAt) },
    receipt.status === CANCELLATION_RECEIPT_STATUS ? RECEIPT_TYPES.CANCEL : RECEIPT_TYPES.SOLD,
  );
}

export function* printReceiptDuplicate({ payload }: { payload: ReceiptReference }) {
  if (!(yield* select(isConnected))) {
    yield* put(currentPromptHasChanged({ localizedText: 'pos/duplicate/noOfflinePrintedDuplicate' }));
    return;
  }
  const receipt = yield* select(storedReceiptSelector, payload);
  if (receipt) yield* call(duplicate, payload, receipt);
}

/** Reads the period of a receipt that somebody wants to see, when nobody holds it. */
export function* loadRequestedReceipt({ payload }: { payload: ReceiptReference }) {
  const { periodId } = payload;
  if (yield* select(storedReceiptSelector, payload)) return;
  if (!(yield* select(isConnected))) {
    yield* put(posPeriodHasLoaded({ periodId, period: null }));
    yield* put(closeModalNamed('POSReceipt'));
    const shown = yield* select(({ globalUI }) => globalUI.currentDropdown?.component);
    if (shown === POSReceipt) yield* put(currentDropdownChanged(null));
    yield* put(currentPromptHasChanged({ localizedText: 'pos/receipt/noOfflineLoading' }));
    return;
  }
  const businessId = yield* select(currentBusinessId);
  const period = yield* call(fetch<PosPeriod>, `pos_periods/${businessId}/${periodId}`);
  yield* put(posPeriodHasLoaded({ periodId, period }));
}
