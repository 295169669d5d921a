import type { DateTime } from 'luxon';
import { memo, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatDate } from '../../helpers/dates';
import { chunkBy, times } from '../../helpers/lists';
import { capitalize } from '../../helpers/texts';
import { useTranslate } from '../../i18n/translation';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';
import type { DayMark } from './dayMarks';

const WEEKDAYS = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'] as const;

interface MonthPageProps {
  /** Any day of the month. */
  month: DateTime;
  width: number;
  marks: ReadonlyMap<string, DayMark>;
  /** As ISO date, when it is highlighted. */
  today?: string;
  /** ISO dates. */
  minDay?: string;
  maxDay?: string;
  /** The day that the keyboard reaches; on pages out of sight there is none. */
  cursor?: string;
  cursorRef?: Ref<View>;
  onPick: (day: string) => void;
}

/** A month under its name, in weeks from Monday to Sunday. */
export const MonthPage = memo(function MonthPage({ month, width, today, cursor, ...props }: MonthPageProps) {
  const translate = useTranslate();
  const first = month.startOf('month').startOf('week');
  const count = Math.round(month.endOf('month').endOf('week').diff(first, 'days').days);
  const days = times(count, (index) => first.plus({ days: index }));
  const todaysColumn = days.findIndex((day) => formatDate(day, 'isoDay') === today) % 7;
  const name = capitalize(formatDate(month, 'monthYear'));

  return (
    <View role="grid" aria-label={name} aria-hidden={cursor === undefined} style={{ width }}>
      <Text style={styles.name}>{name}</Text>
      <View aria-hidden style={styles.weekdays}>
        {WEEKDAYS.map((weekday, column) => (
          <View key={weekday} style={[styles.weekday, column === todaysColumn && styles.todaysWeekday]}>
            <Text style={[styles.initial, column === todaysColumn && styles.todaysInitial]}>
              {translate(`days/veryShort/${weekday}`)}
            </Text>
          </View>
        ))}
      </View>
      {chunkBy(days, 7).map((week) => (
        <View key={week[0]?.toMillis()} role="row" style={styles.week}>
          {week.map((day) => (
            <Day key={day.toMillis()} day={day} month={month} today={today} cursor={cursor} {...props} />
          ))}
        </View>
      ))}
    </View>
  );
});

/** A role that the types of React Native don't know. */
const GRID_CELL: object = { role: 'gridcell' };

function Day({
  day,
  month,
  marks,
  today,
  minDay = '',
  maxDay = '9999',
  cursor,
  cursorRef,
  onPick,
}: Omit<MonthPageProps, 'width'> & { day: DateTime }) {
  const isoDay = formatDate(day, 'isoDay');
  const mark = marks.get(isoDay);
  const isPickable = isoDay >= minDay && isoDay <= maxDay;
  const isOfMonth = day.hasSame(month, 'month');
  const hasCircle = mark && (mark.isStrong || mark.starts || mark.ends);
  return (
    <Touchable
      {...GRID_CELL}
      ref={isoDay === cursor ? cursorRef : undefined}
      tabIndex={isoDay === cursor ? 0 : -1}
      aria-label={formatDate(day, 'llll')}
      aria-selected={mark !== undefined && !(isoDay === today && mark.starts && mark.ends)}
      aria-current={isoDay === today ? 'date' : undefined}
      disabled={!isPickable}
      onPress={() => onPick(isoDay)}
      style={styles.day}
    >
      {mark && !(mark.starts && mark.ends) && (
        <View style={[styles.band, mark.starts && styles.bandStart, mark.ends && styles.bandEnd]} />
      )}
      <View style={[styles.circle, hasCircle && (mark.isStrong ? styles.strong : styles.light)]}>
        <Text
          style={[
            styles.number,
            !isOfMonth && styles.otherMonth,
            !isPickable && styles.unpickable,
            mark && (mark.isStrong ? styles.strongNumber : styles.lightNumber),
          ]}
        >
          {day.day}
        </Text>
      </View>
    </Touchable>
  );
}

const CELL = 32;

const styles = StyleSheet.create({
  name: {
    height: 44,
    lineHeight: 44,
    textAlign: 'center',
    fontSize: 14,
    fontWeight: UI.fontWeights.bold,
    color: colors.grey900,
  },
  weekdays: {
    flexDirection: 'row',
    marginHorizontal: 8,
    marginBottom: 4,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  weekday: { flex: 1, height: 28, alignItems: 'center', justifyContent: 'center', marginBottom: -UI.borderWidth },
  todaysWeekday: { borderBottomWidth: UI.borderWidth, borderBottomColor: colors.green500 },
  initial: { fontSize: 12, color: colors.grey700 },
  todaysInitial: { color: colors.green500, fontWeight: UI.fontWeights.bold },
  week: { flexDirection: 'row', marginHorizontal: 8 },
  day: { flex: 1, height: 41, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  circle: { width: CELL, height: CELL, borderRadius: CELL / 2, alignItems: 'center', justifyContent: 'center' },
  strong: { backgroundColor: colors.green500 },
  light: { backgroundColor: colors.green200 },
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: (41 - CELL) / 2,
    height: CELL,
    backgroundColor: colors.green200,
  },
  bandStart: { left: '50%' },
  bandEnd: { right: '50%' },
  number: { fontSize: 14, color: colors.grey800 },
  otherMonth: { color: colors.grey600 },
  unpickable: { color: colors.grey500 },
  strongNumber: { color: colors.white, fontWeight: UI.fontWeights.semiBold },
  lightNumber: { color: colors.green500, fontWeight: UI.fontWeights.semiBold },
});
