import { cloneElement, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { isAllowedToExportData } from '../auth/accessCodes/selectors';
import { ExportButton } from '../components/buttons/ExportButton';
import { openModal } from '../core/modals';
import type { State } from '../core/store/state';
import type { PeriodType } from '../helpers/periods';
import { type StatisticsPeriod, StatisticsPeriods } from '../reports/StatisticsPeriods';
import { useVisibleAccountingPeriod } from './useVisibleAccountingPeriod';

const TYPES = ['byDay', 'byWeek', 'byMonth', 'byYear'] as const;

interface AccountingPeriodManagerProps {
  currentRoute?: { readonly value?: string; readonly minimalPeriod?: PeriodType };
  /** The screen, which is given the period. */
  children: ReactElement<Partial<StatisticsPeriod>>;
}

/** The header in which the period of the accounts is chosen and exported. */
export function AccountingPeriodManager({ currentRoute, children }: AccountingPeriodManagerProps) {
  const dispatch = useDispatch();
  const shown = useVisibleAccountingPeriod();
  const mayExport = useSelector((state: State) => isAllowedToExportData(state, currentRoute?.value));
  return (
    <StatisticsPeriods
      types={TYPES}
      shown={shown}
      currentRoute={currentRoute}
      actions={
        mayExport && (
          <View style={styles.export}>
            <ExportButton
              localizedText="pos/accountingPeriod/export"
              onPress={() => dispatch(openModal('AccountingPeriodExport', {}))}
            />
          </View>
        )
      }
    >
      {cloneElement(children, shown.period)}
    </StatisticsPeriods>
  );
}

const styles = StyleSheet.create({ export: { marginLeft: 20 } });
