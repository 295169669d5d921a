import { mdiPrinterOutline } from '@mdi/js';
import { StyleSheet, View } from 'react-native';
import { shallowEqual, useDispatch, useSelector } from 'react-redux';
import type { HourRange } from '../../calendar/openingHours';
import type { VeventItem } from '../../calendar/records';
import { businessRecurringAttendances } from '../../calendar/state';
import { weeklyHoursSelector } from '../../calendar/weeklyHours';
import { Link } from '../../components/buttons/Link';
import { Glyph } from '../../components/Glyph';
import { Icon } from '../../components/Icon';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { Touchable } from '../../components/Touchable';
import { colors, UI } from '../../components/theme';
import { businessOpeningHoursExceptions } from '../../core/business/selectors';
import type { AgendaItem } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import { timeStringFromMinutes } from '../../helpers/time';
import {
  COLUMN_TEXT_HEIGHT,
  computeAttendancesHours,
  MIN_COLUMN_WIDTH,
  PADDING_BUTTON_ATTENDANCE,
} from '../../staff/attendances';
import { toggleAttendancesMenu } from '../attendance/menuState';
import { attendancesOfCell, type Column, getColumns, getColumnWidth, getPeopleCalendars } from '../selectors';

interface Cell {
  readonly column: Column;
  readonly attendances: readonly VeventItem[];
  readonly hours: readonly HourRange[];
}

const NO_COLUMNS: readonly Column[] = [];

/** The hours of each column: somebody's own, else those of the salon. None while the header is closed. */
export function useAttendanceCells(isOpen = true): readonly Cell[] {
  const shown = useSelector(getColumns);
  const columns = isOpen ? shown : NO_COLUMNS;
  const weeklyOn = useSelector(weeklyHoursSelector);
  const exceptions = useSelector(businessOpeningHoursExceptions);
  const attendances = useSelector(
    (state: State) => columns.map(({ calendarId, ref }) => attendancesOfCell(state, { calendarId, day: ref })),
    shallowEqual,
  );
  return columns.map((column, index) => {
    const own = attendances[index] ?? [];
    const hours = computeAttendancesHours({
      day: column.day,
      hours: weeklyOn(column.ref),
      exceptions: exceptions.values(),
      attendances: own,
    });
    return { column, attendances: own, hours };
  });
}

interface AttendancesHeaderProps {
  height: number;
  onEdit: (attendance: AgendaItem) => void;
}

/** When each person works, above the agenda; a tap changes it. */
export function AttendancesHeader({ height, onEdit }: AttendancesHeaderProps) {
  const dispatch = useDispatch();
  const cells = useAttendanceCells();
  const people = useSelector(getPeopleCalendars);
  const series = useSelector(businessRecurringAttendances);

  const open = ({ column: { calendarId, ref }, attendances, hours }: Cell) => {
    const [first] = attendances;
    if (first) {
      const { id, recurringVeventId, sequence, start, attendanceIsDayOff } = first;
      onEdit({
        id: recurringVeventId ?? id,
        day: ref,
        calendarId,
        sequence: ((recurringVeventId && series.get(recurringVeventId)?.sequence) || sequence).split(','),
        ...(recurringVeventId && { occurence: start }),
        attendanceIsDayOff: attendanceIsDayOff === true,
      });
      return;
    }
    const [from, to] = [hours[0]?.[0] ?? DEFAULT_HOURS[0], hours.at(-1)?.[1] ?? DEFAULT_HOURS[1]];
    onEdit({ startTime: from, day: ref, calendarId, attendanceDuration: to - from });
  };

  return (
    <View style={[styles.header, { height }]}>
      <View style={styles.cells}>
        {cells.map((cell) => (
          <View key={cell.column.key} style={styles.cell}>
            {people?.has(cell.column.calendarId) && <Attendance cell={cell} onPress={() => open(cell)} />}
          </View>
        ))}
      </View>
      <View style={styles.footer}>
        <LocalizedText path="calendar/header/attendances/howToEdit" numberOfLines={2} style={styles.hint} />
        <View aria-disabled style={styles.print}>
          <Glyph path={mdiPrinterOutline} size={20} color={colors.grey400} />
          <LocalizedText path="calendar/header/attendances/printPlanning" numberOfLines={1} style={styles.disabled} />
        </View>
        <Link
          text="calendar/header/attendances/close"
          onPress={() => dispatch(toggleAttendancesMenu())}
          textStyle={styles.close}
        />
        <Icon name="caret-up-outline" size={14} />
      </View>
    </View>
  );
}

/** Of a day on which nobody works. */
const DEFAULT_HOURS = [9 * 60, 17 * 60] as const;

function Attendance({ cell: { attendances, hours }, onPress }: { cell: Cell; onPress: () => void }) {
  const isNarrow = useSelector(getColumnWidth) - PADDING_BUTTON_ATTENDANCE <= MIN_COLUMN_WIDTH;
  const isDayOff = attendances[0]?.attendanceIsDayOff === true;
  return (
    <Touchable onPress={onPress} testID="attendance" style={styles.attendance}>
      {isNarrow && <Icon name="pencil" size={16} />}
      {!isNarrow && isDayOff && (
        <LocalizedText path="calendar/header/attendances/dayOff" numberOfLines={1} style={styles.hours} />
      )}
      {!isNarrow &&
        !isDayOff &&
        hours.map(([from, to]) => (
          <Text key={from} style={styles.hours}>
            {`${timeStringFromMinutes(from)} - ${timeStringFromMinutes(to)}`}
          </Text>
        ))}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  header: { backgroundColor: colors.white, overflow: 'hidden', justifyContent: 'space-between' },
  cells: {
    flexDirection: 'row',
    marginTop: 12,
    borderTopWidth: UI.borderWidth,
    borderBottomWidth: UI.borderWidth,
    borderColor: colors.grey200,
  },
  cell: { flex: 1, minWidth: 0, padding: 12, alignItems: 'center' },
  attendance: {
    minHeight: 40,
    minWidth: 40,
    maxWidth: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    borderRadius: 4,
    backgroundColor: colors.white,
  },
  hours: { fontSize: 12, lineHeight: COLUMN_TEXT_HEIGHT, textAlign: 'center', color: colors.grey900 },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  hint: { flex: 1, fontSize: 12, lineHeight: 16, color: colors.grey700 },
  print: { flexDirection: 'row', alignItems: 'center', gap: 6, flexShrink: 1 },
  disabled: { flexShrink: 1, fontSize: 12, lineHeight: 16, color: colors.grey400 },
  close: { textDecorationLine: 'none' },
});
