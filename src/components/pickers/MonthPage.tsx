import { memo, type Ref, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatDate } from '../../helpers/dates';
import { capitalize } from '../../helpers/texts';
import { useTranslate } from '../../i18n/translation';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';
import type { DayMark } from './dayMarks';
import { type CalendarDay, startOfMonth, weeksOf } from './months';

const WEEKDAYS = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'] as const;

interface MonthPageProps {
  month: number;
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

/** A month under its name. */
export const MonthPage = memo(function MonthPage({
  month,
  width,
  marks,
  today,
  minDay = '',
  maxDay = '9999',
  cursor,
  cursorRef,
  onPick,
}: MonthPageProps) {
  const translate = useTranslate();
  // biome-ignore lint/correctness/useExhaustiveDependencies: another translator means that days have other names
  const weeks = useMemo(() => weeksOf(month), [month, translate]);
  const todaysColumn = weeks.flat().findIndex(({ isoDay }) => isoDay === today) % 7;
  const name = capitalize(formatDate(startOfMonth(month), 'monthYear'));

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
      {weeks.map((week) => (
        <View key={week[0]?.isoDay} role="row" style={styles.week}>
          {week.map((day) => (
            <Day
              key={day.isoDay}
              day={day}
              mark={marks.get(day.isoDay)}
              isToday={day.isoDay === today}
              isPickable={day.isoDay >= minDay && day.isoDay <= maxDay}
              cursorRef={day.isoDay === cursor ? cursorRef : undefined}
              onPick={onPick}
            />
          ))}
        </View>
      ))}
    </View>
  );
});

/** A role that the types of React Native don't know. */
const GRID_CELL: object = { role: 'gridcell' };

interface DayProps {
  day: CalendarDay;
  mark?: DayMark;
  isToday: boolean;
  isPickable: boolean;
  /** Given to the day that the keyboard reaches. */
  cursorRef?: Ref<View>;
  onPick: (day: string) => void;
}

const Day = memo(function Day({ day, mark, isToday, isPickable, cursorRef, onPick }: DayProps) {
  const isAlone = mark?.starts && mark.ends;
  const hasCircle = mark && (mark.isStrong || mark.starts || mark.ends);
  return (
    <Touchable
      {...GRID_CELL}
      ref={cursorRef}
      tabIndex={cursorRef ? 0 : -1}
      aria-label={day.name}
      aria-selected={mark !== undefined && !(isToday && isAlone)}
      aria-current={isToday ? 'date' : undefined}
      disabled={!isPickable}
      onPress={() => onPick(day.isoDay)}
      style={styles.day}
    >
      {mark && !isAlone && <View style={[styles.band, mark.starts && styles.bandStart, mark.ends && styles.bandEnd]} />}
      <View style={[styles.circle, hasCircle && (mark.isStrong ? styles.strong : styles.light)]}>
        <Text
          style={[
            styles.number,
            !day.isOfMonth && styles.otherMonth,
            !isPickable && styles.unpickable,
            mark && (mark.isStrong ? styles.strongNumber : styles.lightNumber),
          ]}
        >
          {day.number}
        </Text>
      </View>
    </Touchable>
  );
});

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
