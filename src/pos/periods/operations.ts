import { buffers } from 'redux-saga';
import {
  actionChannel,
  call,
  delay,
  fork,
  put,
  race,
  type SagaGenerator,
  select,
  take,
  takeEvery,
} from 'typed-redux-saga';
import { currentBusinessCountryCode } from '../../core/business/selectors';
import { currentPromptHasChanged, isConnected, presenceStatusChanged } from '../../core/globalUI/state';
import { getOrigin } from '../../core/localSettings';
import { PushToastAction } from '../../core/toasts/state';
import {
  ADJUSTMENT_PERIOD_OPERATION,
  OPENING_PERIOD_OPERATION,
  type PeriodOperationType,
  VALIDATION_PERIOD_OPERATION,
} from '../../core/vocabulary';
import { persist, persistMap, pushId, waiting, withWaiting } from '../../data/database';
import { windowName } from '../../data/thisWindow';
import { isReachable } from '../../platform/network';
import { deferredPaymentsSelector } from '../deferredPayments/state';
import { withReadableReceipts } from '../readableReceipt';
import {
  checkForInternetAccess,
  currentPOSPeriodHasChanged,
  internetAccessChecked,
  internetAccessDown,
  posPeriodHasLoaded,
  posPeriodWasClosedElsewhere,
  userAddedPOSPeriodOperation,
  userRequestedPosPeriodOperation,
  userRequestedPosPeriodOperations,
} from './actions';
import { refreshPeriod } from './openPeriods';
import { periodSelector } from './periodSelector';
import type { CurrentPosPeriod, POSPeriodOperation, POSPeriodOperationRequest, PosPeriod } from './records';
import { currentPOSPeriod, currentPOSPeriodId, isOutdated } from './selectors';
import { describeCash } from './tables';
import { newTechnicalEventId, technicalEventValues } from './technicalEvents';

/** The only writer of openings, closings and cash operations. */

interface Register {
  readonly businessId: string;
  readonly userId?: string;
}

const pathOf = ({ businessId }: Register, periodId: string): string => `pos_periods/${businessId}/${periodId}`;

/** A period as it will stand when this tablet's writes have arrived: after a reload, the store may lack some of them. */
function* wholePeriod(register: Register, periodId: string | null | undefined): SagaGenerator<CurrentPosPeriod | null> {
  if (!periodId) return null;
  const state = yield* select();
  const current = currentPOSPeriod(state);
  const held = current?.id === periodId ? current : periodSelector(state, { periodId });
  const period = yield* call(withWaiting<PosPeriod | undefined>, pathOf(register, periodId), held);
  return period?.createdAt ? { ...withReadableReceipts(period), id: periodId } : null;
}

/** The latest period, which may have been opened on this tablet and not arrived yet. */
function* latestPeriod(register: Register): SagaGenerator<CurrentPosPeriod | null> {
  const current = yield* select(currentPOSPeriod);
  const unsent: Readonly<Record<string, PosPeriod>> = yield* call(waiting, `pos_periods/${register.businessId}`);
  const ids = Object.keys(unsent).filter((id) => (unsent[id]?.createdAt ?? 0) > (current?.createdAt ?? 0));
  return yield* wholePeriod(register, ids.sort().at(-1) ?? current?.id);
}

/** Germany opens and closes the register only with a connection. One question serves for all that is asked at once. */
function* mayProceed(requests: readonly POSPeriodOperationRequest[]): SagaGenerator<boolean> {
  const needsConnection: readonly PeriodOperationType[] = [OPENING_PERIOD_OPERATION, VALIDATION_PERIOD_OPERATION];
  const isGerman = (yield* select(currentBusinessCountryCode)) === 'DE';
  if (!isGerman || !requests.some(({ type }) => needsConnection.includes(type))) return true;
  yield* put(checkForInternetAccess());
  if (yield* call(isReachable)) {
    yield* put(internetAccessChecked());
    return true;
  }
  yield* put(internetAccessDown());
  yield* put(currentPromptHasChanged({ key: 'NO_CONNECTION' }));
  return false;
}

/** Milliseconds after which a connection that brings no answer counts as none. */
const PATIENCE = 3_000;

interface Closing {
  readonly period: CurrentPosPeriod;
  /** Another tablet was first: it may be opening the next period just now. */
  readonly wasLate?: boolean;
}

/** Answers whether another tablet was first. Without a connection, or when no answer comes, this one goes on. */
function* writeClosing(values: Readonly<Record<string, unknown>>, periodId: string): SagaGenerator<boolean> {
  const whenLate = posPeriodWasClosedElsewhere({ periodId });
  // It can come before the write has returned.
  const refusals = yield* actionChannel<typeof whenLate>(whenLate.type, buffers.expanding());
  let onConfirmed = (): void => undefined;
  const confirmed = new Promise<void>((resolve) => {
    onConfirmed = resolve;
  });
  yield* call(persist, '/', values, { whenLate, onConfirmed });
  if (!(yield* select(isConnected))) return false;
  const { isLate = false } = yield* race({
    isFirst: call(() => confirmed),
    isLate: call(function* () {
      while ((yield* take(refusals)).payload.periodId !== periodId);
      return true;
    }),
    isLost: take(presenceStatusChanged),
    isSilent: delay(PATIENCE),
  });
  return isLate;
}

/** Closes a period with the counted cash: in one write, which only the first of several tablets can make. */
function* closePeriod(
  register: Register,
  { amount: counted = 0, periodId }: POSPeriodOperationRequest,
): SagaGenerator<Closing | null> {
  const currentId = yield* select(currentPOSPeriodId);
  const closedId = periodId ?? currentId;
  if (closedId) yield* call(refreshPeriod, register.businessId, closedId);
  const period = yield* wholePeriod(register, closedId);
  if (!period || period.closedAt) return period && { period, wasLate: true };
  const path = pathOf(register, period.id);
  const deferredPayments = yield* select(deferredPaymentsSelector);
  const difference = describeCash(period, deferredPayments.values()).balance - counted;
  const closedAt = Math.max(Date.now(), (period.createdAt ?? 0) + 1);
  const operationId = yield* call(pushId, `${path}/operations`);
  const adjustment: POSPeriodOperation = {
    amount: difference,
    comment: 'Régularisation',
    type: ADJUSTMENT_PERIOD_OPERATION,
    createdAt: closedAt,
  };
  const author = { ...register, origin: yield* call(getOrigin) };
  const payload = { periodId: period.id };
  const cashEvent = yield* call(newTechnicalEventId, register.businessId);
  const closingEvent = yield* call(newTechnicalEventId, register.businessId);
  const closing = {
    ...(difference !== 0 && { [`${path}/operations/${operationId}`]: adjustment }),
    [`${path}/finalAmount`]: counted,
    [`${path}/closedAt`]: closedAt,
    ...technicalEventValues(author, cashEvent, { code: 170, description: 'Traitement de fond de caisse', payload }),
    ...technicalEventValues(author, closingEvent, { code: 50, description: 'Clôture de période', payload }),
  };
  const wasLate = yield* call(writeClosing, closing, period.id);
  const operations = { ...period.operations, ...(difference !== 0 && { [operationId]: adjustment }) };
  const closed = { ...period, operations, finalAmount: counted, closedAt };
  // Nobody may follow an earlier period.
  if (period.id !== currentId && !wasLate) yield* put(posPeriodHasLoaded({ periodId: period.id, period: closed }));
  return { period: closed, wasLate };
}

/** The signature of the latest receipt that has one: a signing that failed must not begin the chain anew. */
const lastSignatureOf = ({ receipts, lastReceiptLastPeriodSignature }: PosPeriod): string | null => {
  const signed = Object.values(receipts ?? {}).filter(({ signature }) => signature);
  const last = signed.sort((one, other) => one.createdAt - other.createdAt).at(-1);
  return last?.signature ?? lastReceiptLastPeriodSignature ?? null;
};

const isOpenToday = (period: CurrentPosPeriod | null): boolean =>
  period !== null && !period.closedAt && !isOutdated(period);

/** Ends when another tablet has opened the period that follows. */
function* untilOpenedElsewhere(closedId: string) {
  while (true) {
    const current = yield* select(currentPOSPeriod);
    if (current?.id !== closedId && isOpenToday(current)) return;
    yield* take(currentPOSPeriodHasChanged);
  }
}

/** Opens a new period after the latest one, unless that is open since today. */
function* openPeriod(
  register: Register,
  { amount, comment }: POSPeriodOperationRequest,
  closing: Closing | null | undefined,
) {
  const closed = closing?.period;
  if (closed && closing.wasLate && (yield* select(isConnected))) {
    yield* race({ isOpen: call(untilOpenedElsewhere, closed.id), isOver: delay(PATIENCE) });
  }
  const latest = yield* latestPeriod(register);
  // The store may not tell yet that it was closed.
  const former = latest && closed?.id === latest.id ? { ...latest, closedAt: closed.closedAt } : latest;
  if (isOpenToday(former)) return;
  const periodId = yield* call(pushId, `pos_periods/${register.businessId}`);
  const isGerman = (yield* select(currentBusinessCountryCode)) === 'DE';
  yield* call(persistMap, pathOf(register, periodId), {
    initialAmount: amount ?? null,
    comment: comment ?? null,
    // Whoever opens a period numbers its first receipts, also without a connection.
    sequences: [true, yield* call(windowName)],
    // The latest one counts as current, whichever tablet's clock runs ahead.
    createdAt: Math.max(Date.now(), (former?.createdAt ?? 0) + 1, (former?.closedAt ?? 0) + 1),
    lastReceiptLastPeriodSignature: former && lastSignatureOf(former),
    lastDuplicateLastPeriodSignature:
      former?.lastDuplicateSignature ?? former?.lastDuplicateLastPeriodSignature ?? null,
    ...(isGerman && { z_receipt_id: (former?.z_receipt_id ?? 0) + 1 }),
  });
}

function* recordCashOperation(register: Register, request: POSPeriodOperationRequest) {
  const { type, amount = 0, comment = null, vatRate = null, withdrawalType = null, periodId } = request;
  const current = yield* select(currentPOSPeriod);
  const period = yield* wholePeriod(register, periodId ?? current?.id);
  if (!period || period.closedAt) return;
  const operations = `${pathOf(register, period.id)}/operations`;
  const id = yield* call(pushId, operations);
  // The type tells the sign, whatever was typed.
  const operation = { amount: Math.abs(amount), comment, vatRate, withdrawalType, createdAt: Date.now(), type };
  yield* call(persistMap, `${operations}/${id}`, operation);
}

function* carryOut(register: Register, requests: readonly POSPeriodOperationRequest[]) {
  if (!(yield* mayProceed(requests))) return;
  for (const request of requests) yield* put(userAddedPOSPeriodOperation(request));
  const closings: (Closing | null)[] = [];
  for (const request of requests) {
    if (request.type === VALIDATION_PERIOD_OPERATION) closings.push(yield* closePeriod(register, request));
    else if (request.type === OPENING_PERIOD_OPERATION) yield* openPeriod(register, request, closings.at(-1));
    else yield* recordCashOperation(register, request);
  }
}

function* tellClosedElsewhere() {
  yield* put(PushToastAction({ type: 'info', title: 'pos/period/operations/closedElsewhere' }));
}

export function* posPeriodOperationsSideEffects(register: Register): Generator {
  yield* takeEvery(posPeriodWasClosedElsewhere, tellClosedElsewhere);
  // Asked for early: a page that is opened again gets back the name under which it has numbered receipts.
  yield* fork(windowName);
  const wanted = yield* actionChannel<
    ReturnType<typeof userRequestedPosPeriodOperation | typeof userRequestedPosPeriodOperations>
  >([userRequestedPosPeriodOperation.type, userRequestedPosPeriodOperations.type], buffers.expanding());
  while (true) {
    const { payload } = yield* take(wanted);
    try {
      yield* carryOut(register, 'operations' in payload ? payload.operations : [payload]);
    } catch (error) {
      console.error('An operation of the register could not be written.', error);
      yield* put(PushToastAction({ type: 'error', title: 'pos/period/operations/failed' }));
    }
  }
}
