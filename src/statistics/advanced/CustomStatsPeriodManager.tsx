import { DateTime } from 'luxon';
import { type FunctionComponent, useCallback, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector, useStore } from 'react-redux';
import { LocalizedText } from '../../components/LocalizedText';
import { DatePicker } from '../../components/pickers/DatePicker';
import { colors } from '../../components/theme';
import { businessAlgoliaApiKey } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { useServerAnswer } from '../../data/ServerAnswer';
import { getCustomStats } from '../../data/search';
import type { TimeRange } from '../../helpers/periods';
import { periodsSelector } from '../../pos/periods/periodSelector';
import { FiguresAnswer } from '../../reports/FiguresPage';
import type { StatisticsScreenProps } from '../../reports/StatisticsTabs';
import { CustomersAnalysis } from './CustomersAnalysis';
import { CustomStatsBusinessDashboard } from './CustomStatsBusinessDashboard';
import { CustomStatsCalendarsDashboard } from './CustomStatsCalendarsDashboard';
import { type CustomStatsDay, dayOf, withOpenPeriods } from './figures';
import { RhythmAndPenetration } from './RhythmAndPenetration';

export interface CustomStatsProps {
  days: readonly CustomStatsDay[];
  range: TimeRange;
}

/** By the `tabId` of the menu entries. */
const CONTENTS: readonly FunctionComponent<CustomStatsProps>[] = [
  CustomStatsBusinessDashboard,
  CustomStatsCalendarsDashboard,
  CustomersAnalysis,
  RhythmAndPenetration,
];

/** What customers did on each day of a range, also today. */
function useCustomStats({ start, end }: TimeRange) {
  const apiKey = useSelector(businessAlgoliaApiKey);
  const { getState } = useStore<State>();
  const ask = useCallback(async () => {
    const [first, last] = [start, end].map((instant) => dayOf(DateTime.fromMillis(instant)));
    const filters = `day >= ${first} AND day <= ${last}`;
    const hits = await getCustomStats({ refinements: { filters }, apiKey: apiKey ?? '' });
    const indexed = hits.map(({ day, stats, customersCount, periods }) => ({ day, stats, customersCount, periods }));
    return withOpenPeriods(indexed, periodsSelector(getState()), { start, end });
  }, [start, end, apiKey, getState]);
  const { answer, reload } = useServerAnswer(apiKey ? ask : undefined);
  return { answer: apiKey ? answer : 'loading', reload } as const;
}

/** The advanced statistics: all of them show the days that are chosen above them. */
export function CustomStatsPeriodManager({ currentRoute: { tabId = 0 } }: StatisticsScreenProps) {
  const [{ from, to }, setDays] = useState((): { readonly from: DateTime; readonly to: DateTime } => ({
    from: DateTime.now().startOf('month'),
    to: DateTime.now().endOf('day'),
  }));
  const range = { start: from.toMillis(), end: to.toMillis() };
  const { answer, reload } = useCustomStats(range);
  const Content = CONTENTS[tabId] ?? CustomStatsBusinessDashboard;
  return (
    <View style={styles.screen}>
      <View style={styles.header}>
        <LocalizedText path="customStats/from" />
        <DatePicker
          date={from}
          format="l"
          onSelect={(day) => setDays({ from: day.startOf('day'), to: DateTime.max(day, to).endOf('day') })}
        />
        <LocalizedText path="customStats/to" />
        <DatePicker
          date={to}
          format="l"
          onSelect={(day) => setDays({ from: DateTime.min(day, from).startOf('day'), to: day.endOf('day') })}
        />
      </View>
      <ScrollView style={styles.content} contentContainerStyle={styles.page}>
        <FiguresAnswer answer={answer} retry={reload}>
          {(days) => <Content key={tabId} days={days} range={range} />}
        </FiguresAnswer>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  header: { height: 70, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  content: { flex: 1 },
  page: { padding: 20 },
});
