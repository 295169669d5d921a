/*
 * Keeps the period that a screen of figures shows and builds the functions that move it. The state
 * lives either in useStatisticsPeriod or with the caller of useShownPeriod. Changes are passed to
 * setPeriod as functions of the former period, so that two in a row build on each other instead of
 * on the period of the last render.
 */
import { DateTime } from 'luxon';
import { useState } from 'react';
import { PERIOD_TYPE_CUSTOM_DATE, type PeriodType, type RegularPeriodType } from '../helpers/periods';
import { currentWeek, type Days, type StatisticsPeriod } from './period';
import { periodIdOf, relatedAccountingPeriod, shiftAccountingPeriodId, startOfPeriod } from './periodIds';

/** The period on screen, and the ways to move it. */
export interface ShownPeriod {
  readonly period: StatisticsPeriod;
  readonly showDate: (date: DateTime) => void;
  readonly step: (isBackwards: boolean) => void;
  readonly showType: (type: PeriodType) => void;
  readonly showDays: (days: Days) => void;
  /** With a year, with other days, or with nothing. */
  readonly compareWith: (choice?: number | Days) => void;
}

const stepped = (period: StatisticsPeriod, isBackwards: boolean): StatisticsPeriod => ({
  ...period,
  periodId: shiftAccountingPeriodId(period.periodId, period.periodType, isBackwards),
});

/**
 * A month that holds today becomes the current week, while a past month becomes the week that
 * holds its first day.
 */
function ofType(period: StatisticsPeriod, type: RegularPeriodType): StatisticsPeriod {
  const { periodId, periodType } = period;
  const related = relatedAccountingPeriod(startOfPeriod(periodId, periodType), periodType, type);
  // With days cleared, shownTypeOf reports the regular type again. A comparison stays on, and days
  // left in comparedWith then count as the year before in comparedYearOf.
  return { ...period, periodId: related, periodType: type, days: undefined };
}

export const currentPeriod = (periodType: RegularPeriodType): StatisticsPeriod => ({
  periodId: periodIdOf(DateTime.now(), periodType),
  periodType,
});

/** The period of a screen that keeps its own. */
export function useStatisticsPeriod(initialType: RegularPeriodType): ShownPeriod {
  const [period, setPeriod] = useState(() => currentPeriod(initialType));
  return useShownPeriod(period, setPeriod);
}

/** A period that is kept elsewhere. */
export function useShownPeriod(
  period: StatisticsPeriod,
  setPeriod: (change: (former: StatisticsPeriod) => StatisticsPeriod) => void,
): ShownPeriod {
  // Outlives a change to a regular type, so that going back to chosen days in showType brings the
  // last ones back.
  const [lastDays, setLastDays] = useState(currentWeek);
  const showDays = (days: Days) => {
    setLastDays(days);
    setPeriod((former) => ({ ...former, days }));
  };
  return {
    period,
    showDate: (date) => setPeriod((former) => ({ ...former, periodId: periodIdOf(date, former.periodType) })),
    step: (isBackwards) => setPeriod((former) => stepped(former, isBackwards)),
    showType: (type) =>
      type === PERIOD_TYPE_CUSTOM_DATE ? showDays(lastDays) : setPeriod((former) => ofType(former, type)),
    showDays,
    compareWith: (comparedWith) => setPeriod((former) => ({ ...former, comparedWith })),
  };
}
