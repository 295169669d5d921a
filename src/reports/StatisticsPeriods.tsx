import { OrderedMap } from 'immutable';
import { DateTime } from 'luxon';
import { type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { AccessCodeGate } from '../auth/accessCodes/AccessCodeGate';
import { businessAccessCodesChildren, hasTemporalAccess, isAllowedToExportData } from '../auth/accessCodes/selectors';
import { ExportButton } from '../components/buttons/ExportButton';
import { DatePickerComparison } from '../components/pickers/DatePickerComparison';
import { PeriodManager } from '../components/pickers/PeriodManager';
import { RangeDatePicker } from '../components/pickers/RangeDatePicker';
import { Select } from '../components/selects/Select';
import type { State } from '../core/store/state';
import { yearOfPeriod } from '../helpers/comparedPeriod';
import { formatDate } from '../helpers/dates';
import { times } from '../helpers/lists';
import { ACCOUNTING_PERIOD_UNITS, type PeriodType, type RegularPeriodType } from '../helpers/periods';
import { capitalize } from '../helpers/texts';
import { useTranslate } from '../i18n/translation';
import { dateFormatComparison } from './labels';
import { comparedDaysOf, comparedYearOf, type StatisticsPeriod, shownTypeOf } from './period';
import { isAllowedToNavigateInTime } from './periodAccess';
import { startOfPeriod } from './periodIds';
import type { ShownPeriod } from './useStatisticsPeriod';

/** The menu entry that is open. It says which periods everybody may see. */
interface ShownRoute {
  readonly value?: string;
  readonly minimalPeriod?: PeriodType;
}

/** What a screen lets people choose in its header. */
export interface PeriodChoices {
  /** Those that can be chosen, the first of which is not the one at the start. */
  types: readonly PeriodType[];
  /** Only one type is ever shown, years. */
  hidesTypes?: boolean;
  /** Offers the comparison with an earlier year, or of chosen days with others. */
  withComparison?: boolean;
  /** Nothing can be reached before the first or after the last. */
  minDate?: DateTime;
  maxDate?: DateTime;
  /** Offered to those who may export what the route shows. Chosen days can't be exported. */
  onExport?: () => void;
  /** To everybody. */
  exportsAlways?: boolean;
  /** Periods gone by need a code also where the master code is the only one. */
  asksForMasterCode?: boolean;
}

interface StatisticsPeriodsProps extends PeriodChoices {
  shown: ShownPeriod;
  currentRoute?: ShownRoute;
  /** The figures, which some screens draw by themselves. */
  children?: ReactNode;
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

/** Whether the code in use opens a period; without one, whether it opens those gone by. */
export function usePeriodIsOpen(
  period: StatisticsPeriod | undefined,
  currentRoute?: ShownRoute,
  asksForMasterCode = false,
): boolean {
  const seesPast = useSelector((state: State) => hasTemporalAccess(state, currentRoute?.value));
  const accessCodes = useSelector(businessAccessCodesChildren);
  return isAllowedToNavigateInTime({
    periodId: period?.periodId,
    periodType: period && shownTypeOf(period),
    hasTemporalAccess: seesPast,
    currentRoute,
    businessAccessCodesChildren: asksForMasterCode ? undefined : accessCodes,
  });
}

/** Switches the comparison on, and chooses with what. */
function Comparison({ shown: { period, compareWith } }: { shown: ShownPeriod }) {
  const translate = useTranslate();
  const { comparedWith, days, periodType } = period;
  const comparedDays = comparedDaysOf(period);
  const start = startOfPeriod(period.periodId, periodType);
  return (
    <DatePickerComparison
      text={translate('calendar/footer/compare')}
      comparingYearIsChecked={comparedWith !== undefined}
      onCheckboxPress={() =>
        compareWith(comparedWith === undefined ? yearOfPeriod(start, periodType, null) - 1 : undefined)
      }
      isByCustomDate={Boolean(days)}
      periodId={{ comparingStartDate: comparedDays?.startDate, comparingEndDate: comparedDays?.endDate }}
      onCustomNavToDate={(startDate, endDate) => compareWith({ startDate, endDate })}
      date={start}
      displayedValue={dateFormatComparison(period)}
      periodTypeForStats={periodType}
      currentYearComparison={comparedYearOf(period)}
      userChoseYearToCompare={({ year }) => compareWith(year)}
    />
  );
}

/** The bar in which a period is chosen, and the figures below it when they may be seen. */
export function StatisticsPeriods({ shown, currentRoute, children, ...choices }: StatisticsPeriodsProps) {
  const { types, hidesTypes, withComparison, minDate, maxDate, onExport, exportsAlways, asksForMasterCode } = choices;
  const translate = useTranslate();
  const { period, showDate, step, showType, showDays } = shown;
  const { periodId, periodType, days } = period;
  const mayBeShown = usePeriodIsOpen(period, currentRoute, asksForMasterCode);
  const mayExport = useSelector((state: State) => isAllowedToExportData(state, currentRoute?.value));
  const start = startOfPeriod(periodId, periodType);
  const isFirst = minDate !== undefined && start <= minDate;
  const isLast = maxDate !== undefined && start.endOf(ACCOUNTING_PERIOD_UNITS[periodType]) >= maxDate;
  const items = useMemo(
    () => OrderedMap(types.map((type) => [type, { name: translate(`pos/accountingPeriod/types/${type}`) }] as const)),
    [types, translate],
  );
  const showToday = () => {
    const now = DateTime.now();
    const today = now.startOf('day');
    return days ? showDays({ startDate: today, endDate: today }) : showDate(now);
  };
  return (
    <View style={(Boolean(children) || !mayBeShown) && styles.screen}>
      <PeriodManager
        date={start}
        displayedValue={titles[periodType](start)}
        highlightDates={daysOf(start, periodType)}
        leastDateWidth={periodType === 'byWeek' ? 190 : undefined}
        stepsPeriods={periodType !== 'byDay'}
        byYear={periodType === 'byYear'}
        minDate={minDate}
        maxDate={maxDate}
        navToPast={isFirst ? undefined : () => step(true)}
        navToFuture={isLast ? undefined : () => step(false)}
        navToToday={showToday}
        navToDate={showDate}
        todayText={hidesTypes ? 'pos/accountingPeriod/currentYear' : undefined}
        picker={
          days && (
            <RangeDatePicker
              key={`${days.startDate} ${days.endDate}`}
              {...days}
              onSelect={(startDate, endDate) => showDays({ startDate, endDate })}
            />
          )
        }
        status={withComparison && <Comparison shown={shown} />}
      >
        {types.length > 1 && !hidesTypes && (
          <Select<PeriodType>
            items={items}
            selectedItem={shownTypeOf(period)}
            onSelect={showType}
            noBorder
            customStyle={styles.type}
          />
        )}
        {onExport && !days && (mayExport || exportsAlways) && (
          <View style={styles.export}>
            <ExportButton localizedText="pos/accountingPeriod/export" onPress={onExport} />
          </View>
        )}
      </PeriodManager>
      {mayBeShown ? children : <AccessCodeGate />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  type: { minWidth: 130, marginLeft: 20 },
  export: { marginLeft: 20 },
});
