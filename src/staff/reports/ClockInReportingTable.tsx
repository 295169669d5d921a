import { DateTime } from 'luxon';
import { useCallback, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { Text } from '../../components/Text';
import type { TableCell, TableCells } from '../../components/tables/cells';
import { Table } from '../../components/tables/Table';
import { colors, UI } from '../../components/theme';
import { businessOrderedPeopleCalendars } from '../../core/business/calendars';
import { openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import { PushToastAction } from '../../core/toasts/state';
import { formatDate } from '../../helpers/dates';
import type { RegularPeriodType } from '../../helpers/periods';
import { getCalendarIsClockedIn } from '../timeClocks/state';
import { CalendarFilter } from './CalendarFilter';
import { latestDetails } from './dayEditing';
import { signedTime } from './signedTime';
import {
  type ClockDetails,
  type ClockedRange,
  type ClockInReport,
  type ClockInReportEntry,
  type ReportedDay,
  totalOf,
  type WorkedTotals,
} from './workedDay';

interface ClockInReportingTableProps {
  report: ClockInReport;
  periodType: RegularPeriodType;
  onCorrect: (of: ReportedDay, ranges: readonly ClockedRange[], former: ClockDetails) => void;
}

interface Row extends ReportedDay {
  readonly name: string;
  readonly date: DateTime;
  readonly entry: ClockInReportEntry;
}

interface Totals {
  readonly isFooter: true;
  readonly totals: WorkedTotals;
}

const SUMMED = ['calendars', 'break', 'workingHours', 'estimation', 'difference'];
const DAILY = ['date', 'calendars', 'startTime', 'endTime', ...SUMMED.slice(1), '', ''];
/** Of the columns of a day; those without one share what is left. */
const WIDTHS = [70, 140, undefined, undefined, undefined, 120, undefined, undefined, 86, 86];

const titleOf = (name: string) => ({ text: name && `admin/clock_in_reporting/header/${name}` });
const sized = <Cell extends object>(cells: readonly Cell[]) =>
  cells.map((cell, place) => ({ ...cell, width: WIDTHS[place] }));

const clock = (time: number | undefined): string => (time ? formatDate(DateTime.fromMillis(time), 'LT') : '-');

const difference = (minutes: number, hasPlus = true): TableCell => {
  if (minutes === 0) return { text: '-' };
  return minutes < 0
    ? { text: signedTime(minutes), color: colors.red600 }
    : { text: `${hasPlus ? '+' : ''}${signedTime(minutes)}`, ...(hasPlus && { color: colors.green600 }) };
};

type Amounts = [away: TableCell, worked: TableCell, planned: TableCell, balance: TableCell];

const amounts = ({ breakDuration, workingHours, estimation, difference: balance }: WorkedTotals): Amounts => [
  difference(breakDuration, false),
  { text: signedTime(workingHours) },
  { text: signedTime(estimation) || '-' },
  difference(balance),
];

/** Each day of each person, with what they add up to. Longer periods show only sums. */
export function ClockInReportingTable(props: ClockInReportingTableProps) {
  const people = useSelector(businessOrderedPeopleCalendars);
  return (
    <CalendarFilter calendars={people}>
      {(selectedIds) => <ReportTable {...props} selectedIds={selectedIds} />}
    </CalendarFilter>
  );
}

function ReportTable({
  report,
  periodType,
  onCorrect,
  selectedIds,
}: ClockInReportingTableProps & { selectedIds: readonly string[] }) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const people = useSelector(businessOrderedPeopleCalendars);
  const clockedIn = useSelector((state: State) =>
    selectedIds.filter((calendarId) => getCalendarIsClockedIn(state, { calendarId })).join(),
  );
  const [expanded, setExpanded] = useState<string>();
  const isDetailed = periodType === 'byDay' || periodType === 'byWeek';

  const rows = useMemo(
    () =>
      Object.entries(report).flatMap(([day, entries]) =>
        Object.entries(entries).flatMap(([calendarId, entry]): Row[] =>
          selectedIds.includes(calendarId)
            ? [
                {
                  day,
                  calendarId,
                  entry,
                  date: DateTime.fromMillis(Number(day)),
                  name: people?.get(calendarId)?.name ?? '',
                },
              ]
            : [],
        ),
      ),
    [report, selectedIds, people],
  );
  const data = useMemo<(Row | Totals)[]>(
    () => [...rows, { isFooter: true, totals: totalOf(rows.map(({ entry }) => entry)) }],
    [rows],
  );

  const isInProgress = ({ date, calendarId }: Row) =>
    date.hasSame(DateTime.now(), 'day') && clockedIn.split(',').includes(calendarId);
  const edit = (row: Row) => {
    const { day, calendarId, date, entry } = row;
    if (date > DateTime.now()) return;
    if (isInProgress(row)) {
      dispatch(PushToastAction({ type: 'error', title: 'timeClock/toast/InProgressError' }));
      return;
    }
    const details = latestDetails(entry.details, store.getState().timeClocks.data ?? [], { calendarId, day: date });
    const onSave = (ranges: readonly ClockedRange[]) => onCorrect({ day, calendarId }, ranges, details);
    dispatch(openModal('ClockInReportingModal', { day, calendarId, details, onSave }));
  };

  const cellsOf = (row: Row): TableCell[] => {
    const { day, calendarId, name, date, entry } = row;
    const key = `${day} ${calendarId}`;
    const isExpanded = expanded === key;
    const clocks = isExpanded ? Object.values(entry.details) : [];
    const [away, worked, planned, balance] = amounts(entry);
    const hasClocks = Object.keys(entry.details).length > 0;
    return [
      { text: formatDate(date, 'dayMonth') },
      { text: name },
      lines(
        clock(entry.start),
        clocks.map(([start]) => clock(start)),
      ),
      lines(
        clock(entry.end),
        clocks.map(([, end]) => clock(end)),
      ),
      away,
      lines(
        worked.text,
        clocks.map(([start, end]) => (end ? signedTime(Math.floor((end - start) / 60_000)) : '-')),
      ),
      planned,
      balance,
      action(
        isExpanded ? 'actions/hide' : 'admin/clock_in_reporting/content/details',
        !hasClocks,
        hasClocks ? () => setExpanded(isExpanded ? undefined : key) : undefined,
      ),
      action('actions/edit', date > DateTime.now() || isInProgress(row), () => edit(row)),
    ];
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: what the cells show besides their rows
  const formatRow = useCallback(
    (row: Row | Totals): TableCells => {
      if ('isFooter' in row) return [];
      return isDetailed ? sized(cellsOf(row)) : [{ text: row.name }, ...amounts(row.entry)];
    },
    [expanded, isDetailed, clockedIn, rows],
  );
  const formatFooter = useCallback(
    (row: Row | Totals): TableCells => {
      if (!('isFooter' in row)) return [];
      const [away, worked, planned, { text, color }] = amounts(row.totals);
      const balance = { component: <Text style={[styles.text, styles.total, color && { color }]}>{text}</Text> };
      const totals = [away, worked, planned, balance];
      return isDetailed ? sized<TableCell>([{}, {}, {}, {}, ...totals, {}, {}]) : [{}, ...totals];
    },
    [isDetailed],
  );

  const table = (
    <Table<Row | Totals>
      header={isDetailed ? sized(DAILY.map(titleOf)) : SUMMED.map(titleOf)}
      data={data}
      formatRow={formatRow}
      formatFooter={formatFooter}
      allowAutoHeight
      style={isDetailed && styles.table}
      tableRowStyle={
        periodType === 'byWeek'
          ? (_, index) => (Math.floor(index / selectedIds.length) % 2 === 0 ? styles.grey : styles.white)
          : undefined
      }
    />
  );
  if (!isDetailed) return table;
  return (
    <ScrollView horizontal contentContainerStyle={styles.wide}>
      {table}
    </ScrollView>
  );
}

const action = (text: string, isGrey: boolean, onPress?: () => void): TableCell => ({
  component: <Link text={text} onPress={onPress} style={styles.link} textStyle={isGrey && styles.greyText} />,
});

/** The value of the day, with those of its clocks below. */
const lines = (first: TableCell['text'], others: readonly string[]): TableCell =>
  others.length === 0
    ? { text: first }
    : {
        component: (
          <View>
            {[first, ...others].map((text, index) => (
              <Text key={index} style={[styles.text, index > 0 && styles.greyText]}>
                {text}
              </Text>
            ))}
          </View>
        ),
      };

const styles = StyleSheet.create({
  wide: { width: '100%', minWidth: 980, alignItems: 'flex-start' },
  // The frame ends with the rows.
  table: { width: '100%', maxHeight: '100%' },
  grey: { backgroundColor: colors.grey000 },
  white: { backgroundColor: colors.white },
  link: { paddingVertical: 0, paddingHorizontal: 0, minHeight: 20, justifyContent: 'center' },
  text: { fontSize: 13, lineHeight: 18, color: colors.grey900 },
  total: { fontWeight: UI.fontWeights.semiBold },
  greyText: { color: colors.grey600 },
});
