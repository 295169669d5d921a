import { OrderedMap } from 'immutable';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { LocalizedText } from '../../components/LocalizedText';
import type { SelectItem } from '../../components/selects/items';
import { Select } from '../../components/selects/Select';
import { colors, UI } from '../../components/theme';
import { businessOrderedCalendarsTree } from '../../core/business/calendars';
import { useTranslate } from '../../i18n/translation';
import { FiguresAnswer, FiguresFrame } from '../../reports/FiguresPage';
import type { StatisticsPeriod } from '../../reports/period';
import { Notes } from '../Notes';
import { useActivity } from '../useActivity';
import { COMPARISON_NOTES, OCCUPANCY_NOTES } from './notes';
import { OccupationMatrix } from './OccupationMatrix';

const TEXTS = 'pos/appointmentsStats';
/** Stands for all calendars. */
const ALL = '$all';
const SPANS = [
  [15, 'every15min'],
  [30, 'every30min'],
  [60, 'everyHour'],
] as const;

/** How full the salon or one calendar was, by weekday and time of day. */
export function OccupationOverview(period: StatisticsPeriod) {
  const translate = useTranslate();
  const tree = useSelector(businessOrderedCalendarsTree);
  const [calendarId, setCalendarId] = useState(ALL);
  const [span, setSpan] = useState(60);
  const isComparing = period.comparedWith !== undefined;
  const answer = useActivity(isComparing ? 'getOccupancyRateStatsComparison' : 'getOccupancyRateStats', period, {
    calendarId: calendarId === ALL ? null : calendarId,
    span,
  });
  const calendars = useMemo(
    () => OrderedMap<string, SelectItem>([[ALL, { name: translate(`${TEXTS}/allCalendars`) }]]).concat(tree),
    [tree, translate],
  );
  const spans = useMemo(
    () => OrderedMap(SPANS.map(([minutes, name]) => [minutes, { name: translate(`${TEXTS}/${name}`) }] as const)),
    [translate],
  );
  return (
    <FiguresFrame period={period}>
      <View style={styles.choices}>
        <LocalizedText path={`${TEXTS}/averageOccupancyRate`} style={styles.title} />
        <Select items={calendars} selectedItem={calendarId} onSelect={setCalendarId} />
        <Select<number> items={spans} selectedItem={span} onSelect={setSpan} />
      </View>
      <FiguresAnswer
        answer={answer}
        isEmpty={({ matrix }) => !matrix?.some((row) => row.some(Boolean))}
        emptyText="customers/frequencies/noData"
      >
        {(rates) => (
          <>
            <OccupationMatrix rates={rates} span={span} isComparing={isComparing} />
            <Notes texts={isComparing ? COMPARISON_NOTES : OCCUPANCY_NOTES} />
          </>
        )}
      </FiguresAnswer>
    </FiguresFrame>
  );
}

const styles = StyleSheet.create({
  choices: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, fontSize: 14, lineHeight: 20, color: colors.grey900, fontWeight: UI.fontWeights.bold },
});
