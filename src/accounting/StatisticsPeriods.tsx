import { OrderedMap } from 'immutable';
import { DateTime } from 'luxon';
import { type ReactNode, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { AccessCodeGate } from '../auth/accessCodes/AccessCodeGate';
import { businessAccessCodesChildren, hasTemporalAccess } from '../auth/accessCodes/selectors';
import { PeriodManager } from '../components/pickers/PeriodManager';
import { Select } from '../components/selects/Select';
import type { State } from '../core/store/state';
import { formatDate } from '../helpers/dates';
import type { PeriodType, RegularPeriodType } from '../helpers/periods';
import { capitalize } from '../helpers/texts';
import { useTranslate } from '../i18n/translation';
import { isAllowedToNavigateInTime } from './periodAccess';
import { periodIdOf, relatedAccountingPeriod, shiftAccountingPeriodId, startOfPeriod } from './periodIds';

export interface StatisticsPeriod {
  readonly periodId: string;
  readonly periodType: RegularPeriodType;
}

/** The period that a screen of figures shows, and the ways to move it. */
export function useStatisticsPeriod(initialType: RegularPeriodType) {
  const [period, setPeriod] = useState<StatisticsPeriod>(() => ({
    periodId: periodIdOf(DateTime.now(), initialType),
    periodType: initialType,
  }));
  const { periodId, periodType } = period;
  const showDate = (date: DateTime) => setPeriod({ periodId: periodIdOf(date, periodType), periodType });
  const step = (isBackwards: boolean) =>
    setPeriod({ periodId: shiftAccountingPeriodId(periodId, periodType, isBackwards), periodType });
  return {
    period,
    showDate,
    step,
    showType: (type: RegularPeriodType) =>
      setPeriod({
        periodId: relatedAccountingPeriod(startOfPeriod(periodId, periodType), periodType, type),
        periodType: type,
      }),
  };
}

interface StatisticsPeriodsProps {
  /** Those that can be chosen, the first of which is not the one at the start. */
  types: readonly RegularPeriodType[];
  shown: ReturnType<typeof useStatisticsPeriod>;
  /** Says which periods everybody may see. */
  currentRoute?: { readonly value?: string; readonly minimalPeriod?: PeriodType };
  children: ReactNode;
}

const titleOf = (date: DateTime, type: RegularPeriodType): string =>
  type === 'byYear' ? formatDate(date, 'year') : capitalize(formatDate(date, 'monthYear'));

/** The bar in which months and years are chosen, and the figures below it when they may be seen. */
export function StatisticsPeriods({ types, shown, currentRoute, children }: StatisticsPeriodsProps) {
  const translate = useTranslate();
  const { period, showDate, step, showType } = shown;
  const { periodId, periodType } = period;
  const seesPast = useSelector((state: State) => hasTemporalAccess(state, currentRoute?.value));
  const accessCodes = useSelector(businessAccessCodesChildren);
  const start = startOfPeriod(periodId, periodType);
  const items = useMemo(
    () => OrderedMap(types.map((type) => [type, { name: translate(`pos/accountingPeriod/types/${type}`) }] as const)),
    [types, translate],
  );
  const mayBeShown = isAllowedToNavigateInTime({
    ...period,
    hasTemporalAccess: seesPast,
    currentRoute,
    businessAccessCodesChildren: accessCodes,
  });
  return (
    <View style={styles.screen}>
      <PeriodManager
        date={start}
        displayedValue={titleOf(start, periodType)}
        navToPast={() => step(true)}
        navToFuture={() => step(false)}
        navToToday={() => showDate(DateTime.now())}
        navToDate={showDate}
      >
        <Select<RegularPeriodType>
          items={items}
          selectedItem={periodType}
          onSelect={showType}
          noBorder
          customStyle={styles.type}
        />
      </PeriodManager>
      {mayBeShown ? children : <AccessCodeGate />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  type: { minWidth: 130, marginLeft: 20 },
});
