import { useCallback } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { Sideways } from '../components/layout/Sideways';
import type { TableCells } from '../components/tables/cells';
import { Table } from '../components/tables/Table';
import { currentDaySelector } from '../core/clock';
import { currentBusinessId } from '../core/globalUI/state';
import { ServerAnswer, useServerAnswer } from '../data/ServerAnswer';
import { formatDate } from '../helpers/dates';
import { capitalize } from '../helpers/texts';
import { useTranslate } from '../i18n/translation';
import type { StatisticsPeriod } from '../reports/period';
import { fetchUsage } from './fetchUsage';
import { totalUsage, type UsageRow, usageRows } from './usage';

const HEADER = 'admin/smsAndEmails/header';
const COLUMNS = ['remindersCount', 'receiptsCount', 'campaignsCount', 'campaignsAutoCount', 'smsesCount'];

const firstColumn = { width: 200 };
/** On a small tablet a title takes three lines. */
const title = { numberOfLines: 3, style: { height: 'auto', paddingVertical: 4 } } as const;

interface Total {
  readonly isFooter: true;
  readonly counts: readonly number[];
}

const cellsOf = (name: string, counts: readonly number[]): TableCells => [
  { ...firstColumn, text: name },
  ...counts.map((text) => ({ text, isAmount: true })),
];

/** How many SMS the salon has sent, and what for. */
export function SmsUsage({ periodId, periodType }: StatisticsPeriod) {
  const translate = useTranslate();
  const businessId = useSelector(currentBusinessId) ?? '';
  const today = useSelector(currentDaySelector);
  const period = { periodId, periodType };
  const { answer, reload } = useServerAnswer(
    useCallback(
      () => fetchUsage(businessId, { periodId, periodType }, today),
      [businessId, periodId, periodType, today],
    ),
  );
  const nameOf = ({ start }: UsageRow) =>
    capitalize(formatDate(start, periodType === 'byYear' ? 'monthYear' : 'weekdayLongMonth'));
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <ServerAnswer
        answer={answer}
        emptyText="admin/smsAndEmails/unavailablePeriod"
        errorText="admin/smsAndEmails/usageFailed"
        retry={reload}
      >
        {(stored) => {
          const rows = usageRows(stored ?? {}, period);
          const total: Total = { isFooter: true, counts: totalUsage(rows) };
          return (
            <Sideways leastWidth={728}>
              <Table<UsageRow | Total>
                scrollEnabled={false}
                header={[
                  { ...firstColumn, ...title, text: `${HEADER}/${periodType === 'byYear' ? 'byYear' : 'byMonth'}` },
                  ...COLUMNS.map((name) => ({ ...title, text: `${HEADER}/${name}` })),
                ]}
                data={[total, ...rows, total]}
                formatRow={(row) => ('start' in row ? cellsOf(nameOf(row), row.counts) : [])}
                formatFooter={({ counts }) => cellsOf(translate('admin/smsAndEmails/total'), counts)}
              />
            </Sideways>
          );
        }}
      </ServerAnswer>
    </ScrollView>
  );
}

const styles = StyleSheet.create({ page: { padding: 20 } });
