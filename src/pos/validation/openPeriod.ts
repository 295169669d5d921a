import { buffers } from 'redux-saga';
import { actionChannel, call, flush, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import { patiently } from '../../core/connection/patience';
import { currentDropdownChanged } from '../../core/globalUI/state';
import { lazyComponent } from '../../core/lazyComponent';
import {
  CLOSED_PERIOD_CONTEXT,
  OPENING_PERIOD_OPERATION,
  OUTDATED_PERIOD_CONTEXT,
  VALIDATION_PERIOD_OPERATION,
} from '../../core/vocabulary';
import {
  currentPOSPeriodHasChanged,
  internetAccessDown,
  userRequestedPosPeriodOperation,
  userRequestedPosPeriodOperations,
} from '../periods/actions';
import { expectedCashSelector, openPeriodsWithCash } from '../periods/openPeriods';
import { canDeleteReceiptsSelector } from '../periods/receiptRights';
import type { CurrentPosPeriod, POSPeriodOperationRequest } from '../periods/records';
import { currentPOSPeriod, currentPOSPeriodId } from '../periods/selectors';
import { receiptsSequenceWasSet } from '../sale/actions';
import { type NextReceipt, nextReceiptIn, openPeriodOfToday } from './numbering';

/** For what a period is needed: it only chooses the words of the question. */
export type ReceiptPurpose = 'receipt' | 'duplicate' | 'cancelling';

export const POSPeriodClosedOrOutdated = lazyComponent(
  () => import('../periods/POSPeriodClosedOrOutdated'),
  'POSPeriodClosedOrOutdated',
);

/** Where a receipt goes that can't be held up any more, whatever happens to the register meanwhile. */
export interface PromisedPlace {
  readonly period: CurrentPosPeriod;
  readonly sequence: number;
}

/** The place of the next receipt, or nothing as long as none can be numbered. */
export function* readyReceipt(promised?: PromisedPlace): SagaGenerator<NextReceipt | undefined> {
  if (promised) {
    const current = yield* select(currentPOSPeriod);
    const { period, sequence } = promised;
    return yield* call(nextReceiptIn, current?.id === period.id ? current : period, sequence);
  }
  const period = yield* select(openPeriodOfToday);
  return period && (yield* call(nextReceiptIn, period));
}

/** The place where the next receipt will go, also when the register is closed meanwhile. */
export function* promisedPlace(purpose: ReceiptPurpose): SagaGenerator<PromisedPlace | undefined> {
  const next = yield* getNextReceiptData(purpose);
  const period = yield* select(openPeriodOfToday);
  return next && period && { period, sequence: next.sequence };
}

/** It doesn't matter who opens the period: this tablet, or another one while the question stands here. */
function* untilReady(): SagaGenerator<NextReceipt> {
  const changes = yield* actionChannel([currentPOSPeriodHasChanged, receiptsSequenceWasSet], buffers.sliding(1));
  while (true) {
    yield* flush(changes);
    const next = yield* call(readyReceipt);
    if (next) return next;
    yield* take(changes);
  }
}

const expectedCash = expectedCashSelector();

/** Salons that may delete receipts are not asked: the register goes on with the cash that it expects. */
function* openByItself() {
  const period = yield* select(currentPOSPeriod);
  const isOpen = period && !period.closedAt;
  const others = (yield* select(openPeriodsWithCash)).filter(({ periodId }) => periodId !== period?.id);
  const left = [
    ...others,
    ...(isOpen ? [{ periodId: period.id, cash: yield* select(expectedCash, { periodId: period.id }) }] : []),
  ];
  const closings = left.map(
    ({ periodId, cash }) => ({ type: VALIDATION_PERIOD_OPERATION, amount: cash, periodId }) as const,
  );
  const amount = left.reduce((sum, { cash }) => sum + cash, isOpen ? 0 : (period?.finalAmount ?? 0));
  const opening = { type: OPENING_PERIOD_OPERATION, amount } as const;
  yield* put(
    closings.length > 0
      ? userRequestedPosPeriodOperations({ operations: [...closings, opening] })
      : userRequestedPosPeriodOperation(opening),
  );
}

const opens = ({ type }: POSPeriodOperationRequest): boolean => type === OPENING_PERIOD_OPERATION;

/** False when the question is closed without an opening. */
function* askToOpen(purpose: ReceiptPurpose): SagaGenerator<boolean> {
  const period = yield* select(currentPOSPeriod);
  const isClosed = !period || Boolean(period.closedAt);
  const props = {
    skipPositionning: true,
    context: isClosed ? CLOSED_PERIOD_CONTEXT : OUTDATED_PERIOD_CONTEXT,
    receiptOrDuplicate: purpose,
    ...(isClosed ? { initialAmount: period?.finalAmount ?? 0 } : { periodId: yield* select(currentPOSPeriodId) }),
  };
  yield* put(currentDropdownChanged({ component: POSPeriodClosedOrOutdated, props }));
  while (true) {
    const { one, several } = yield* race({
      one: take(userRequestedPosPeriodOperation),
      several: take(userRequestedPosPeriodOperations),
      closed: take(currentDropdownChanged),
    });
    if (!one && !several) return false;
    // An outdated period is closed first, and the question stays for the new one.
    if ((one && opens(one.payload)) || several?.payload.operations.some(opens)) return true;
  }
}

/** Ends when nobody will open a period any more. */
function* seekOpening(purpose: ReceiptPurpose) {
  if (!(yield* select(openPeriodOfToday))) {
    if (yield* select(canDeleteReceiptsSelector)) yield* call(openByItself);
    else if (!(yield* call(askToOpen, purpose))) return;
  }
  try {
    yield* call(patiently<unknown>, () => take(internetAccessDown));
  } catch (error) {
    console.warn('The register was not opened.', error);
  }
}

function* closeQuestion() {
  const { currentDropdown } = yield* select(({ globalUI }) => globalUI);
  if (currentDropdown?.component === POSPeriodClosedOrOutdated) yield* put(currentDropdownChanged(null));
}

/** The place of the next receipt, for which the register may have to be opened. Nothing when people give up. */
export function* getNextReceiptData(purpose: ReceiptPurpose): SagaGenerator<NextReceipt | undefined> {
  const ready = yield* call(readyReceipt);
  if (ready) return ready;
  const { next } = yield* race({ next: call(untilReady), isOver: call(seekOpening, purpose) });
  if (next) yield* call(closeQuestion);
  return next;
}
