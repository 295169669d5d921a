import { cloneElement, type ReactElement } from 'react';
import type { PeriodType } from '../helpers/periods';
import type { StatisticsPeriod } from './period';
import { StatisticsPeriods } from './StatisticsPeriods';
import { useStatisticsPeriod } from './useStatisticsPeriod';

const TYPES = ['byMonth', 'byYear'] as const;

interface MonthYearPeriodManagerProps {
  /** Months, unless told otherwise. */
  firstType?: (typeof TYPES)[number];
  currentRoute?: { readonly value?: string; readonly minimalPeriod?: PeriodType };
  /** The screen, which is given the period. */
  children: ReactElement<Partial<StatisticsPeriod>>;
}

/** The header in which a month or a year is chosen, beginning with the present one. */
export function MonthYearPeriodManager({ firstType = 'byMonth', currentRoute, children }: MonthYearPeriodManagerProps) {
  const shown = useStatisticsPeriod(firstType);
  return (
    <StatisticsPeriods types={TYPES} shown={shown} currentRoute={currentRoute}>
      {cloneElement(children, shown.period)}
    </StatisticsPeriods>
  );
}

/** The figures of customers begin with this year. */
export const CustomerStatsPeriodManager = (props: MonthYearPeriodManagerProps) => (
  <MonthYearPeriodManager {...props} firstType="byYear" />
);
