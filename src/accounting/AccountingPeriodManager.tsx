import { cloneElement, type ReactElement } from 'react';
import { useDispatch } from 'react-redux';
import { openModal } from '../core/modals';
import type { PeriodType } from '../helpers/periods';
import type { StatisticsPeriod } from '../reports/period';
import { type PeriodChoices, StatisticsPeriods } from '../reports/StatisticsPeriods';
import { useVisibleAccountingPeriod } from './useVisibleAccountingPeriod';

const TYPES = ['byDay', 'byWeek', 'byMonth', 'byYear'] as const;

interface AccountingPeriodManagerProps extends Partial<PeriodChoices> {
  currentRoute?: { readonly value?: string; readonly minimalPeriod?: PeriodType };
  /** The screen, which is given the period. */
  children: ReactElement<Partial<StatisticsPeriod>>;
}

/** The header in which the period of the accounts is chosen and exported. */
export function AccountingPeriodManager({ children, ...header }: AccountingPeriodManagerProps) {
  const dispatch = useDispatch();
  const shown = useVisibleAccountingPeriod();
  return (
    <StatisticsPeriods
      types={TYPES}
      shown={shown}
      onExport={() => dispatch(openModal('AccountingPeriodExport', {}))}
      {...header}
    >
      {cloneElement(children, shown.period)}
    </StatisticsPeriods>
  );
}
