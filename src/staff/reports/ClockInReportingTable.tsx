import { DateTime } from 'luxon';
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { Sideways } from '../../components/layout/Sideways';
import type { TableCell, TableCells } from '../../components/tables/cells';
import { Table } from '../../components/tables/Table';
import { colors } from '../../components/theme';
import { businessOrderedPeopleCalendars } from '../../core/business/calendars';
import { openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import { PushToastAction } from '../../core/toasts/state';
import type { RegularPeriodType } from '../../helpers/periods';
import { getCalendarIsClockedIn } from '../timeClocks/state';
import { DAILY_HEADER, dailyCells, type Row, SUMMED_HEADER, sized, summedCells, totalCells } from './clockInCells';
import { latestDetails } from './dayEditing';
import {
  type ClockDetails,
  type ClockedRange,
  type ClockInReport,
  type ReportedDay,
  totalOf,
  type WorkedTotals,
} from './workedDay';

interface ClockInReportingTableProps {
  report: ClockInReport;
  selectedIds: readonly string[];
  periodType: RegularPeriodType;
  onCorrect: (of: ReportedDay, ranges: readonly ClockedRange[], former: ClockDetails) => void;
}

interface Totals {
  readonly isFooter: true;
  readonly totals: WorkedTotals;
}

/** Each day of each person, with what they add up to. Longer periods show only sums. */
export function ClockInReportingTable({ report, selectedIds, periodType, onCorrect }: ClockInReportingTableProps) {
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
      dispatch(PushToastAction({ type: 'error', body: 'timeClock/toast/InProgressError' }));
      return;
    }
    const details = latestDetails(entry.details, store.getState().timeClocks.data ?? [], { calendarId, day: date });
    const onSave = (ranges: readonly ClockedRange[]) => onCorrect({ day, calendarId }, ranges, details);
    dispatch(openModal('ClockInReportingModal', { day, calendarId, details, onSave }));
  };

  const cellsOf = (row: Row): TableCell[] => {
    const key = `${row.day} ${row.calendarId}`;
    const isExpanded = expanded === key;
    return dailyCells(row, {
      isExpanded,
      expand: () => setExpanded(isExpanded ? undefined : key),
      cannotBeEdited: row.date > DateTime.now() || isInProgress(row),
      edit: () => edit(row),
    });
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: what the cells show besides their rows
  const formatRow = useCallback(
    (row: Row | Totals): TableCells => {
      if ('isFooter' in row) return [];
      return isDetailed ? sized(cellsOf(row)) : summedCells(row);
    },
    [expanded, isDetailed, clockedIn, rows],
  );
  const formatFooter = useCallback(
    (row: Row | Totals): TableCells => {
      if (!('isFooter' in row)) return [];
      const totals = totalCells(row.totals);
      return isDetailed ? sized<TableCell>([{}, {}, {}, {}, ...totals, {}, {}]) : [{}, ...totals];
    },
    [isDetailed],
  );

  const table = (
    <Table<Row | Totals>
      header={isDetailed ? DAILY_HEADER : SUMMED_HEADER}
      data={data}
      formatRow={formatRow}
      formatFooter={formatFooter}
      allowAutoHeight
      tableRowStyle={
        periodType === 'byWeek'
          ? (_, index) => (Math.floor(index / selectedIds.length) % 2 === 0 ? styles.grey : styles.white)
          : undefined
      }
    />
  );
  if (!isDetailed) return table;
  return <Sideways leastWidth={980}>{table}</Sideways>;
}

const styles = StyleSheet.create({
  grey: { backgroundColor: colors.grey000 },
  white: { backgroundColor: colors.white },
});
