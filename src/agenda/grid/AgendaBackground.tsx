import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { times } from '../../helpers/lists';
import { formatHours, formatMinutes } from '../../helpers/time';
import { useTranslate } from '../../i18n/translation';
import { useColoredCalendar } from '../display/selectors';
import {
  getColumnWidth,
  getIntervalDescription,
  getIntervalHeight,
  getIsMultiWeekMode,
  getVisibleCalendarsCount,
  getVisibleDaysSize,
} from '../selectors';
import type { IntervalRow } from '../timeAxis';

/** The rows from one stronger line to the next. */
const runsOf = (rows: readonly IntervalRow[]): IntervalRow[][] =>
  rows.reduce<IntervalRow[][]>((runs, row) => {
    const run = runs.at(-1);
    if (run && !row.isMajor) run.push(row);
    else runs.push([row]);
    return runs;
  }, []);

/** The lines, the hours and the columns behind the picture. */
export const AgendaBackground = memo(function AgendaBackground({ isDimmed }: { isDimmed: boolean }) {
  const rows = useSelector(getIntervalDescription);
  const height = useSelector(getIntervalHeight);
  const days = useSelector(getVisibleDaysSize);
  const calendars = useSelector(getVisibleCalendarsCount);
  const columnWidth = useSelector(getColumnWidth);
  const isMultiWeek = useSelector(getIsMultiWeekMode);
  const isColored = useSelector(useColoredCalendar);
  const separator = useTranslate()('punctuation/colonNoSpacing');
  const [strong, light] = isColored ? [colors.grey300, colors.grey200] : [colors.grey400, colors.grey300];
  return (
    <>
      {rows.map(({ start, isMajor }, index) => (
        <View
          key={start}
          style={[
            styles.row,
            { top: index * height },
            isMajor && styles.major,
            isDimmed && styles.dimmed,
            index === 0 && styles.first,
          ]}
        />
      ))}
      <View style={[styles.timeline, isColored && styles.colored]}>
        {runsOf(rows).map((run, index) => (
          <View key={run[0]?.start} style={{ height: run.length * height }}>
            {run[0]?.isMajor && (
              <Text style={[styles.hour, { top: index === 0 ? -3 : -8 }]}>
                {formatHours(run[0].start) + separator + formatMinutes(run[0].start)}
              </Text>
            )}
          </View>
        ))}
      </View>
      {times(days * calendars, (column) => (
        <View
          key={column}
          style={[
            styles.column,
            {
              left: UI.timelineWidth + column * columnWidth,
              backgroundColor: isMultiWeek && column % calendars > 0 ? light : strong,
            },
          ]}
        />
      )).slice(1)}
    </>
  );
});

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: UI.timelineWidth,
    right: 0,
    height: 1,
    backgroundColor: 'rgb(227, 228, 229)',
  },
  major: { backgroundColor: 'rgb(210, 211, 212)' },
  dimmed: { height: 4, opacity: 0.2 },
  first: { opacity: 0 },
  timeline: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    width: UI.timelineWidth,
    backgroundColor: colors.white,
  },
  colored: { backgroundColor: colors.grey100 },
  hour: {
    position: 'absolute',
    left: 0,
    right: 0,
    textAlign: 'center',
    fontSize: 13,
    lineHeight: 18,
    fontWeight: UI.fontWeights.semiBold,
    color: colors.grey800,
  },
  column: { position: 'absolute', top: 0, bottom: 0, width: 1 },
});
