import type { DateTime } from 'luxon';
import { createContext, memo, useContext, useDeferredValue } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { businessAllCalendars } from '../../core/business/calendars';
import { currentDaySelector } from '../../core/clock';
import type { AgendaItem } from '../../core/modalScreens';
import { formatDate } from '../../helpers/dates';
import { capitalizeWords } from '../../helpers/texts';
import { getHasTimeClock } from '../../staff/timeClocks/state';
import { TimeClockInfo } from '../../staff/timeClocks/TimeClockInfo';
import { useColoredCalendar } from '../display/selectors';
import {
  type Column,
  getIsMultiWeekMode,
  getUsesBindings,
  getUsesCalendars,
  getVisibleCalendarsCount,
  periodTypeIsWeek,
} from '../selectors';
import { AttendancesHeader } from './AttendancesHeader';
import { BindingsRow } from './BindingsRow';

interface AgendaHeaderProps {
  columns: readonly Column[];
  /** Of the band that shows when staff work; 0 while it is closed. */
  attendancesHeight: number;
  editBinding: (binding: AgendaItem) => void;
  editAttendance: (attendance: AgendaItem) => void;
}

/** Above the columns of a period: days or calendars, and what ties calendars to each other. */
export const AgendaHeader = memo(function AgendaHeader(props: AgendaHeaderProps) {
  const { columns, attendancesHeight, editBinding, editAttendance } = props;
  const isWeek = useSelector(periodTypeIsWeek);
  const isMultiWeek = useSelector(getIsMultiWeekMode);
  const usesBindings = useSelector(getUsesBindings);
  const usesCalendars = useSelector(getUsesCalendars);
  const hasCalendars = useSelector(getVisibleCalendarsCount) > 0;
  const hasNames = usesCalendars || isWeek || hasCalendars;
  const hasTimeClock = useSelector(getHasTimeClock);
  const today = useSelector(currentDaySelector);
  const isToday = columns[0]?.day.hasSame(today, 'day') ?? false;
  // Another day shows first, and then who is there.
  const hasBadges = useDeferredValue(hasTimeClock && isToday);
  const named = isMultiWeek ? columns.filter(({ isFirstOfDay }) => isFirstOfDay) : columns;
  return (
    <View style={styles.header}>
      {hasNames && (
        <HasBadges value={hasBadges}>
          <View style={styles.names}>
            {named.map(({ day, calendarId }, index) =>
              isWeek ? <DayName key={index} day={day} /> : <CalendarName key={index} calendarId={calendarId} />,
            )}
          </View>
        </HasBadges>
      )}
      {attendancesHeight > 0 && !isMultiWeek && (
        <AttendancesHeader height={attendancesHeight} onEdit={editAttendance} />
      )}
      {(isMultiWeek || usesBindings) && (
        <View style={[styles.bindings, attendancesHeight === 0 && styles.ruled]}>
          {isMultiWeek ? (
            columns.map(({ calendarId, isFirstOfDay }, index) => (
              <ShortName key={index} calendarId={calendarId} isSeparated={isFirstOfDay && index > 0} />
            ))
          ) : (
            <BindingsRow columns={columns} onEdit={editBinding} />
          )}
        </View>
      )}
    </View>
  );
});

function DayName({ day }: { day: DateTime }) {
  const isToday = useSelector(currentDaySelector).hasSame(day, 'day');
  return (
    <View style={styles.name}>
      <View style={[styles.bar, { backgroundColor: colors.grey500 }]} />
      <Text numberOfLines={1} style={[styles.text, styles.day, isToday && styles.today]}>
        {capitalizeWords(formatDate(day, 'shortWeekdayDate'))}
      </Text>
    </View>
  );
}

/** Whether the names tell who is there, as they do today. */
const HasBadges = createContext(false);

const Badge = ({ calendarId }: { calendarId: string }) =>
  useContext(HasBadges) && <TimeClockInfo calendarId={calendarId} />;

/** The same on every day, and so not drawn again for another one. */
const CalendarName = memo(function CalendarName({ calendarId }: { calendarId: string }) {
  const calendar = useSelector(businessAllCalendars).get(calendarId);
  return (
    <View style={styles.name}>
      <View style={[styles.bar, { backgroundColor: calendar?.color ?? colors.grey500 }]} />
      <Badge calendarId={calendarId} />
      <Text numberOfLines={1} style={styles.text}>
        {calendar?.name}
      </Text>
    </View>
  );
});

interface ShortNameProps {
  calendarId: string;
  isSeparated: boolean;
}

const ShortName = memo(function ShortName({ calendarId, isSeparated }: ShortNameProps) {
  const calendar = useSelector(businessAllCalendars).get(calendarId);
  const isColored = useSelector(useColoredCalendar);
  const [first = '', second = ''] = (calendar?.name ?? '').trim();
  return (
    <View
      style={[
        styles.short,
        isSeparated && styles.separated,
        { borderLeftColor: isColored ? colors.grey300 : colors.grey400 },
      ]}
    >
      <Text numberOfLines={1} style={styles.shortText}>
        {calendar?.shortName || first.toLocaleUpperCase() + second.toLocaleLowerCase()}
      </Text>
    </View>
  );
});

const RULE = 'rgb(203, 204, 205)';

const styles = StyleSheet.create({
  header: {
    flex: 1,
    paddingLeft: UI.timelineWidth,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: RULE,
  },
  names: { flexDirection: 'row', height: UI.calendarMainHeaderHeight },
  name: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 8 },
  bar: { width: 4, height: 20, borderRadius: 2 },
  text: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: colors.grey900 },
  day: { fontWeight: UI.fontWeights.bold },
  today: { color: colors.green600 },
  bindings: { flexDirection: 'row', height: UI.calendarBindingsHeaderHeight },
  ruled: { borderTopWidth: UI.borderWidth, borderTopColor: RULE },
  short: { flex: 1, minWidth: 0, alignItems: 'center', justifyContent: 'center' },
  separated: { borderLeftWidth: UI.borderWidth },
  shortText: { fontSize: 12, lineHeight: 16, color: colors.grey800 },
});
