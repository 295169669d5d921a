import type { DateTime } from 'luxon';
import { useDispatch, useSelector } from 'react-redux';
import type { RegularPeriodType } from '../helpers/periods';
import { periodIdOf } from '../reports/periodIds';
import type { ShownPeriod } from '../reports/StatisticsPeriods';
import {
  userNavigatedInVisibleAccountingPeriod,
  userSwitchedAccountingPeriodType,
  visibleAccountingPeriodId,
  visibleAccountingPeriodType,
} from './state';

/** The period that all screens of the accounts show, and the ways to move it. */
export function useVisibleAccountingPeriod(): ShownPeriod {
  const dispatch = useDispatch();
  const periodId = useSelector(visibleAccountingPeriodId);
  const periodType = useSelector(visibleAccountingPeriodType);
  return {
    period: { periodId, periodType },
    showDate: (date: DateTime) =>
      dispatch(userNavigatedInVisibleAccountingPeriod({ periodId: periodIdOf(date, periodType), periodType })),
    step: (isBackwards: boolean) =>
      dispatch(userNavigatedInVisibleAccountingPeriod({ rel: isBackwards ? 'prev' : 'next' })),
    showType: (rel: RegularPeriodType) => dispatch(userSwitchedAccountingPeriodType({ periodId, periodType, rel })),
  };
}
