import { call, delay, fork, put, select, take, takeEvery } from 'typed-redux-saga';
import { businessTimeZone } from '../core/business/selectors';
import { currentBusinessId } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { getUserToken } from '../data/accounts';
import { callLambda } from '../data/functions';
import { holdsWrites } from '../data/writing';
import { currentPOSPeriodHasChanged } from '../pos/periods/actions';
import { periodSelector } from '../pos/periods/periodSelector';
import { currentPeriodDeletedReceipts, currentPOSPeriodId } from '../pos/periods/selectors';
import { receiptWasCancelled, receiptWasValidated } from '../pos/sale/actions';
import {
  accountingStateHasLoaded,
  fetchDataForAccountingStats,
  keptAnswerTo,
  keyOf,
  resetAccountingStats,
  resetAccountingStatsForCurrentPeriods,
} from './accountingStats';
import { recordsFor } from './questions';

/** The server counts what it has: what was just sold here is perhaps still on its way. */
function* ownSalesHaveArrived() {
  for (let tries = 0; holdsWrites() && tries < 20; tries += 1) yield* delay(100);
}

function* fetchStats({ payload }: ReturnType<typeof fetchDataForAccountingStats>) {
  const { question } = payload;
  const kept = yield* select(keptAnswerTo, keyOf(question));
  // Another screen has asked the same, and is waiting for the answer.
  if (kept?.call !== payload.call) return;
  const { name, body, records } = question;
  try {
    yield* ownSalesHaveArrived();
    const userToken = yield* call(getUserToken);
    const state: State = yield* select();
    const request = {
      ...body,
      ...recordsFor(state, records),
      businessId: currentBusinessId(state),
      userToken,
      timezone: businessTimeZone(state),
    };
    const value = yield* call(callLambda<unknown>, name, request);
    yield* put(accountingStateHasLoaded({ ...payload, answer: { value } }));
  } catch (error) {
    console.warn(`${name} has not answered.`, body, error);
    yield* put(accountingStateHasLoaded({ ...payload, hasFailed: true }));
  }
}

/** A sale after midnight counts for the day on which the register was opened. */
function* forgetCurrentPeriods() {
  const state: State = yield* select();
  const { createdAt } = periodSelector(state, { periodId: currentPOSPeriodId(state) }) ?? {};
  yield* put(resetAccountingStatsForCurrentPeriods({ moments: [Date.now(), createdAt ?? Date.now()] }));
}

/** Whichever tablet has deleted a ticket, the current period tells of it. */
function* forgetAllAfterDeletions() {
  let known = 0;
  while (true) {
    const { length } = yield* select(currentPeriodDeletedReceipts);
    if (length > known) yield* put(resetAccountingStats());
    known = length;
    yield* take(currentPOSPeriodHasChanged);
  }
}

/** Asks the server about the accounts, and forgets its answers when something is sold or deleted. */
export function* accountingStatsSideEffects(): Generator {
  yield* takeEvery(fetchDataForAccountingStats, fetchStats);
  yield* takeEvery([receiptWasValidated, receiptWasCancelled, currentPOSPeriodHasChanged], forgetCurrentPeriods);
  yield* fork(forgetAllAfterDeletions);
}
