import { DateTime } from 'luxon';
import { ScrollView, StyleSheet } from 'react-native';
import { Sideways } from '../../components/layout/Sideways';
import { Message } from '../../components/messages/Message';
import { SimpleTable, type TableCell } from '../../components/tables/SimpleTable';
import { ServerAnswer } from '../../data/ServerAnswer';
import { formatDate } from '../../helpers/dates';
import { useTranslate } from '../../i18n/translation';
import type { StatisticsPeriod } from '../../reports/period';
import { useCustomerFigures } from './useCustomerFigures';

interface NewCustomer {
  readonly name?: string;
  readonly createdAt: number;
  readonly firstVevent: number;
  readonly fromInternet?: boolean;
}

const QUESTION = { filter: 'list' } as const;

const day = (instant: number): TableCell => ({ value: formatDate(DateTime.fromMillis(instant), 'l') });
const mark = (isMarked: boolean): TableCell => ({ value: isMarked ? '✓' : '', align: 'center' });

/** Whose first visit lies in the period, in the order in which their files were made. */
export function NewCustomers({ periodId, periodType }: StatisticsPeriod) {
  const translate = useTranslate();
  const { answer, reload } = useCustomerFigures<readonly NewCustomer[]>(
    'getNewCustomers',
    { periodId, periodType },
    QUESTION,
  );
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <Message localizedText="customers/statsPreview/message/newCustomer" style={styles.message} />
      <ServerAnswer
        answer={answer}
        retry={reload}
        isEmpty={(customers) => customers.length === 0}
        emptyText="customers/frequencies/noData"
      >
        {(customers) => (
          <Sideways leastWidth={560}>
            <SimpleTable
              header={[
                translate('customers/statsPreview/createAccount'),
                translate('customers/statsPreview/customers/number', { count: `(${customers.length})` }),
                translate('customers/statsPreview/firstVevent'),
                { value: translate('customers/statsPreview/fromWeb'), align: 'center' },
                { value: translate('customers/statsPreview/fromTheAgenda'), align: 'center' },
              ]}
              body={[...customers]
                .sort((one, other) => one.createdAt - other.createdAt)
                .map(({ name = '', createdAt, firstVevent, fromInternet = false }) => [
                  day(createdAt),
                  { value: name },
                  day(firstVevent),
                  mark(fromInternet),
                  mark(!fromInternet),
                ])}
            />
          </Sideways>
        )}
      </ServerAnswer>
    </ScrollView>
  );
}

const styles = StyleSheet.create({ page: { padding: 20 }, message: { marginBottom: 20 } });
