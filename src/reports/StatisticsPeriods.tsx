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
import { times } from '../helpers/lists';
import type { PeriodType, RegularPeriodType } from '../helpers/periods';
import { capitalize } from '../helpers/texts';
import { useTranslate } from '../i18n/translation';
import { isAllowedToNavigateInTime } from './periodAccess';
import { periodIdOf, relatedAccountingPeriod, shiftAccountingPeriodId, startOfPeriod } from './periodIds';

export interface StatisticsPeriod {
  readonly periodId: string;
  readonly periodType: RegularPeriodType;
}

/** The period on screen, and the ways to move it. */
export interface ShownPeriod {
  readonly period: StatisticsPeriod;
  readonly showDate: (date: DateTime) => void;
  readonly step: (isBackwards: boolean) => void;
  readonly showType: (type: RegularPeriodType) => void;
}

/** The period of a screen that keeps its own. */
export function useStatisticsPeriod(initialType: RegularPeriodType): ShownPeriod {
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
  shown: ShownPeriod;
  /** Says which periods everybody may see. */
  currentRoute?: { readonly value?: string; readonly minimalPeriod?: PeriodType };
  /** Drawn beside the choice of types. */
  actions?: ReactNode;
  children: ReactNode;
}

const titles: Readonly<Record<RegularPeriodType, (start: DateTime) => string>> = {
  byDay: (start) => formatDate(start, 'l'),
  byWeek: (start) =>
    [formatDate(start, 'dayShortMonth'), formatDate(start.endOf('week'), 'dayShortMonthYear')].join(' - '),
  byMonth: (start) => capitalize(formatDate(start, 'monthYear')),
  byYear: (start) => formatDate(start, 'year'),
};

/** The days that the calendar marks. */
function daysOf(start: DateTime, type: RegularPeriodType): readonly DateTime[] {
  const count = type === 'byWeek' ? 7 : type === 'byMonth' ? (start.daysInMonth ?? 1) : 1;
  return times(count, (days) => start.plus({ days }));
}

/** The bar in which a period is chosen, and the figures below it when they may be seen. */
export function StatisticsPeriods({ types, shown, currentRoute, actions, children }: StatisticsPeriodsProps) {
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
        displayedValue={titles[periodType](start)}
        highlightDates={daysOf(start, periodType)}
        stepsPeriods={periodType !== 'byDay'}
        byYear={periodType === 'byYear'}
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
        {actions}
      </PeriodManager>
      {mayBeShown ? children : <AccessCodeGate />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  type: { minWidth: 130, marginLeft: 20 },
});
