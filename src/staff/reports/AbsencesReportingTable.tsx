import type { OrderedMap } from 'immutable';
import { DateTime } from 'luxon';
import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Sideways } from '../../components/layout/Sideways';
import { Text } from '../../components/Text';
import type { TableCells } from '../../components/tables/cells';
import { Table } from '../../components/tables/Table';
import { Tag } from '../../components/tables/Tag';
import { colors, UI } from '../../components/theme';
import { businessOrderedAvailablePeopleCalendars } from '../../core/business/calendars';
import { formatDate } from '../../helpers/dates';
import type { RegularPeriodType } from '../../helpers/periods';
import { capitalize } from '../../helpers/texts';
import { useTranslate } from '../../i18n/translation';
import type { AbsenceEntry } from '../absenceReasons';
import { getAbsenceCategoriesWithoutNoWork, getAbsenceReasonsWithoutNoWork } from '../absences/state';
import type { AbsenceReport, AbsenceReportItem } from './absenceReport';

interface AbsencesReportingTableProps {
  report: AbsenceReport;
  selectedIds: readonly string[];
  periodType: RegularPeriodType;
}

interface Row extends AbsenceReportItem {
  readonly name: string;
  /** Named with its first absence. */
  readonly month?: string;
  /** The months of a year alternate, and the rows of a month. */
  readonly isOdd: boolean;
}

interface Totals {
  readonly isFooter: true;
  readonly total: number;
}

const HEADER = ['calendars', 'dates', 'numberOfDays', 'absenceReason'];

const header = (name: string) => `admin/absences_reporting/header/${name}`;
const day = (time: number) => formatDate(DateTime.fromMillis(time), 'l');
const sum = (absences: readonly AbsenceReportItem[]) => absences.reduce((days, { duration }) => days + duration, 0);

/** The texts of reasons are stored in a spelling of their own, and stand for several days here. */
const textOf = ({ text }: AbsenceEntry): string => text.replaceAll('.', '/');
const SEVERAL = { count: 2 };

export function AbsencesReportingTable({ report, selectedIds, periodType }: AbsencesReportingTableProps) {
  const translate = useTranslate();
  const people = useSelector(businessOrderedAvailablePeopleCalendars);
  const reasons = useSelector(getAbsenceReasonsWithoutNoWork);
  const categories = useSelector(getAbsenceCategoriesWithoutNoWork);
  const isYear = periodType === 'byYear';

  const rows = useMemo(
    () =>
      Object.entries(report)
        .map(([month, absences]) => ({
          month: capitalize(formatDate(DateTime.fromMillis(Number(month)), 'month')),
          absences: Object.entries(absences).flatMap(([calendarId, items]) =>
            selectedIds.includes(calendarId)
              ? items.map((item) => ({ ...item, name: people?.get(calendarId)?.name ?? '' }))
              : [],
          ),
        }))
        .filter(({ absences }) => absences.length > 0)
        .flatMap(({ month, absences }, place) =>
          absences.map(
            (absence, index): Row => ({
              ...absence,
              ...(index === 0 && { month }),
              isOdd: (isYear ? place : index) % 2 === 1,
            }),
          ),
        ),
    [report, selectedIds, people, isYear],
  );
  const data = useMemo<(Row | Totals)[]>(() => [...rows, { isFooter: true, total: sum(rows) }], [rows]);

  const formatRow = useCallback(
    (row: Row | Totals): TableCells => {
      if ('isFooter' in row) return [];
      const reason = reasons.get(row.reason);
      return [
        ...(isYear ? [{ text: row.month }] : []),
        { text: row.name },
        { text: [row.startTimestamp, row.endTimestamp].flatMap((time) => (time ? day(time) : [])).join(' - ') },
        { text: row.duration },
        { component: reason && <ReasonTag reason={reason} /> },
      ];
    },
    [reasons, isYear],
  );
  const formatFooter = useCallback(
    (row: Row | Totals): TableCells =>
      'isFooter' in row
        ? [
            { text: `${translate('common/total')}${translate('punctuation/colon')}` },
            ...(isYear ? [{}] : []),
            {},
            { text: row.total },
            {},
          ]
        : [],
    [translate, isYear],
  );
  return (
    <Sideways leastWidth={isYear ? 700 : 600}>
      <Table<Row | Totals>
        header={[...(isYear ? ['months'] : []), ...HEADER].map(header)}
        data={data}
        formatRow={formatRow}
        formatFooter={formatFooter}
        tableRowStyle={(row) => ('isFooter' in row ? undefined : row.isOdd ? styles.white : styles.grey)}
      />
      <AbsenceTotalsByReason
        categories={categories}
        daysOf={(category) => sum(rows.filter(({ reason }) => reasons.get(reason)?.category_id === category))}
      />
    </Sideways>
  );
}

const ReasonTag = ({ reason }: { reason: AbsenceEntry }) => (
  <Tag
    type="grey"
    localizedText={textOf(reason)}
    localizedTextArgs={SEVERAL}
    style={{ backgroundColor: reason.tag_bg_color }}
    textStyle={{ color: reason.tag_text_color }}
  />
);

interface AbsenceTotalsByReasonProps {
  categories: OrderedMap<string, AbsenceEntry>;
  daysOf: (category: string) => number;
}

function AbsenceTotalsByReason({ categories, daysOf }: AbsenceTotalsByReasonProps) {
  const translate = useTranslate();
  const colon = translate('punctuation/colon');
  const totals = [...categories].map(
    ([key, category]) => `${translate(textOf(category), SEVERAL)}${colon}${daysOf(key)}`,
  );
  return (
    <View style={styles.totals}>
      <Text style={[styles.text, styles.title]}>
        {translate('admin/absences_reporting/totalByReason')}
        {colon}
      </Text>
      <Text style={styles.text}>{totals.join('  •  ')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  grey: { backgroundColor: colors.grey000 },
  white: { backgroundColor: colors.white },
  totals: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingTop: 16 },
  text: { fontSize: 13, lineHeight: 18, color: colors.grey900 },
  title: { fontWeight: UI.fontWeights.semiBold },
});
