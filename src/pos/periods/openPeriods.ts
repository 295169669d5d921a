import { createSelector } from '@reduxjs/toolkit';
import { call, delay, fork, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import { isConnected, presenceStatusChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { fetch } from '../../data/database';
import { follow } from '../../data/follow';
import type { DeferredPayment } from '../deferredPayments/records';
import { deferredPaymentsSelector } from '../deferredPayments/state';
import { cancelledReceiptPeriodId, openPOSPeriodsHaveChanged, posPeriodHasLoaded } from './actions';
import { periodSelector, periodsSelector } from './periodSelector';
import type { CurrentPosPeriod, PosPeriod } from './records';
import { currentPOSPeriod, currentPOSPeriodId } from './selectors';
import { describeCash } from './tables';

/**
 * Two tablets that open the register at once, or without a connection, open two periods. The screens show the latest one,
 * so the others are followed too until somebody has closed them.
 */

/**
 * The cash that a period has in the drawer. What lay there at its opening, and what instalments bring in, counts once
 * for all that are open: in the latest one.
 */
function cashOf(
  period: PosPeriod,
  latest: CurrentPosPeriod | null,
  deferredPayments: Iterable<DeferredPayment>,
): number {
  const isLatest = !latest?.createdAt || (period.createdAt ?? 0) >= latest.createdAt;
  if (isLatest) return describeCash(period, deferredPayments).balance;
  const { balance, initialAmount } = describeCash({ ...period, closedAt: latest.createdAt }, deferredPayments);
  return balance - initialAmount;
}

/** What should be counted when a period is closed. */
export const expectedCashSelector = () =>
  createSelector([periodSelector, currentPOSPeriod, deferredPaymentsSelector], (period, latest, deferredPayments) =>
    period && !period.loading ? cashOf(period, latest, deferredPayments.values()) : 0,
  );

/** The periods that are open, with their cash. The first one comes first. */
export const openPeriodsWithCash = createSelector(
  [(state: State) => state.pos.openPeriods, periodsSelector, currentPOSPeriod, deferredPaymentsSelector],
  (ids, periods, latest, deferredPayments) =>
    ids.flatMap((periodId) => {
      const period = periods.get(periodId);
      if (!period?.createdAt || period.closedAt) return [];
      return [{ periodId, createdAt: period.createdAt, cash: cashOf(period, latest, deferredPayments.values()) }];
    }),
);

const PATIENCE = 3_000;

/** Reads a period that nobody follows: something may have come into it since it was shown. Without an answer, that counts. */
export function* refreshPeriod(businessId: string, periodId: string): SagaGenerator<void> {
  if (!(yield* select(isConnected)) || periodId === (yield* select(currentPOSPeriodId))) return;
  try {
    const { period } = yield* race({
      period: call(fetch<PosPeriod>, `pos_periods/${businessId}/${periodId}`),
      isLate: delay(PATIENCE),
      lost: take(presenceStatusChanged),
    });
    if (period) yield* put(posPeriodHasLoaded({ periodId, period }));
  } catch (error) {
    console.warn('A period of the register could not be read anew.', error);
  }
}

/** Somebody has closed a period: it is not followed any more, and the screens have it as it was before. */
function* readClosed() {
  let former: readonly string[] = [];
  while (true) {
    yield* take(openPOSPeriodsHaveChanged);
    const open = yield* select((state: State) => state.pos.openPeriods);
    const currentId = yield* select(currentPOSPeriodId);
    for (const periodId of former) {
      if (!open.includes(periodId) && periodId !== currentId) yield* put(cancelledReceiptPeriodId({ periodId }));
    }
    former = open;
  }
}

export function* openPeriodsMonitor({ businessId }: { businessId: string }): Generator {
  yield* fork(readClosed);
  yield* follow<Readonly<Record<string, PosPeriod>> | null>(
    `pos_periods/${businessId}`,
    (periods) => openPOSPeriodsHaveChanged({ periods }),
    { query: { orderBy: 'closedAt', equalTo: null } },
  );
}
