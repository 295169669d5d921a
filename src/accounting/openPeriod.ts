import { createSelector } from '@reduxjs/toolkit';
import type { State } from '../core/store/state';
import { formatPeriodId, PERIOD_TYPE_YEAR } from '../helpers/periods';
import { periodSelector } from '../pos/periods/periodSelector';
import type { PosPeriod } from '../pos/periods/records';
import { currentPOSPeriodId } from '../pos/periods/selectors';
import type { StatisticsPeriod } from '../reports/period';
import { addFigures, type Figures } from './figures';
import { registerFigures } from './registerFigures';
import { visibleAccountingPeriodId, visibleAccountingPeriodType } from './state';

/** Whether the statistics of a period lack those of the register's current one, which lies in it. */
function isMissing(loaded: Figures, { periodId, periodType }: StatisticsPeriod, id: string, current: PosPeriod) {
  const { start, end } = formatPeriodId(periodId, periodType);
  const { createdAt, closedAt, mergedInYear } = current;
  if (!createdAt || createdAt < start || createdAt > end) return false;
  if (!closedAt) return true;
  if (periodType === PERIOD_TYPE_YEAR) return !mergedInYear;
  const { periods } = loaded;
  return !(typeof periods === 'object' && periods && id in periods);
}

/** Adds the figures of the register's current period where those of the shown time lack them: the server's have them. */
export const withCurrentPeriod = (loaded: Figures, shown: StatisticsPeriod, id?: string, current?: PosPeriod) =>
  id && current && isMissing(loaded, shown, id, current)
    ? addFigures(loaded, registerFigures(id, current, shown.periodType))
    : loaded;

const NOTHING_LOADED: Figures = {};

/** What the register has taken so far in the period that the accounts show. */
export const visibleAccountingPeriod = createSelector(
  [
    visibleAccountingPeriodId,
    visibleAccountingPeriodType,
    currentPOSPeriodId,
    (state: State) => periodSelector(state, { periodId: currentPOSPeriodId(state) }),
  ],
  (periodId, periodType, id, current) => withCurrentPeriod(NOTHING_LOADED, { periodId, periodType }, id, current),
);
