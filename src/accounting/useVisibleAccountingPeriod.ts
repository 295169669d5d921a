/*
 * Joins the accounting period in the store to the ShownPeriod interface. The hook keeps no state
 * of its own: it reads the period through selectors, and each function it returns dispatches an
 * action that changes the store, after which the new period comes back through the same selectors.
 */
import { useDispatch, useSelector } from 'react-redux';
import type { CustomPeriod } from '../helpers/periods';
import { periodIdOf } from '../reports/periodIds';
import type { ShownPeriod } from '../reports/useStatisticsPeriod';
import {
  navAccountingPeriodByCustomDate,
  userChoseYearToCompare,
  userNavigatedInVisibleAccountingPeriod,
  userSelectedComparingStats,
  userSwitchedAccountingPeriodType,
  visibleAccountingPeriodSelector,
  visibleStatisticsPeriod,
} from './state';

/** The period that all screens of the accounts show, and the ways to move it. */
export function useVisibleAccountingPeriod(): ShownPeriod {
  const dispatch = useDispatch();
  const period = useSelector(visibleStatisticsPeriod);
  const { periodId, periodType } = period;
  const former = useSelector(visibleAccountingPeriodSelector).periodByCustomDate;
  // The chosen dates are laid over the former ones. Choosing the main days therefore keeps the
  // dates compared with, and choosing those keeps the main days.
  const chooseDays = (chosen: CustomPeriod) =>
    dispatch(navAccountingPeriodByCustomDate({ periodId: { ...former, ...chosen }, periodType }));
  return {
    period,
    showDate: (date) =>
      dispatch(userNavigatedInVisibleAccountingPeriod({ periodId: periodIdOf(date, periodType), periodType })),
    step: (isBackwards) => dispatch(userNavigatedInVisibleAccountingPeriod({ rel: isBackwards ? 'prev' : 'next' })),
    showType: (rel) => dispatch(userSwitchedAccountingPeriodType({ periodId, periodType, rel })),
    showDays: ({ startDate, endDate }) => chooseDays({ startDate, endDate }),
    // A number is a year and an object is a range of days. Undefined stores neither and only turns
    // the comparison off.
    compareWith(choice) {
      if (typeof choice === 'number') dispatch(userChoseYearToCompare({ year: choice }));
      else if (choice) chooseDays({ comparingStartDate: choice.startDate, comparingEndDate: choice.endDate });
      dispatch(userSelectedComparingStats({ isComparing: choice !== undefined }));
    },
  };
}
