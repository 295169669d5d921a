import { cloneElement, type ReactElement } from 'react';
import type { PeriodType } from '../../helpers/periods';
import type { StatisticsPeriod } from '../../reports/period';
import { StatisticsPeriods } from '../../reports/StatisticsPeriods';
import { useStatisticsPeriod } from '../../reports/useStatisticsPeriod';

const TYPES = ['byMonth', 'byYear'] as const;

interface CustomerStatsPeriodManagerProps {
  currentRoute?: { readonly value?: string; readonly minimalPeriod?: PeriodType };
  /** The screen, which is given the period. */
  children: ReactElement<Partial<StatisticsPeriod>>;
}

/** The header in which the month or year of the customers' figures is chosen. */
export function CustomerStatsPeriodManager({ currentRoute, children }: CustomerStatsPeriodManagerProps) {
  const shown = useStatisticsPeriod('byYear');
  return (
    <StatisticsPeriods types={TYPES} shown={shown} currentRoute={currentRoute}>
      {cloneElement(children, shown.period)}
    </StatisticsPeriods>
  );
}
