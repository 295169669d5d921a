import { ScrollView, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { businessAllServices, businessAllServicesTree } from '../../catalogue/services/state';
import { SimpleTable, type TableRow, TOTAL } from '../../components/tables/SimpleTable';
import { writtenFigure } from '../../customers/visits';
import { ServerAnswer } from '../../data/ServerAnswer';
import { useTranslate } from '../../i18n/translation';
import type { StatisticsPeriod } from '../../reports/period';
import { categoriesGroup, type FrequencyRow, type Intervals, servicesGroup } from './frequencies';
import { useCustomerFigures } from './useCustomerFigures';

const LABEL_WIDTH = 400;
const COLUMNS = ['total', 'men', 'women', 'children', 'others'] as const;

const rowOf = ({ label, values }: FrequencyRow): TableRow => [
  { value: label, width: LABEL_WIDTH },
  ...values.map((value) => ({ value: writtenFigure(value), align: 'right' as const })),
];

const rowsOf = ({ total, rows }: ReturnType<typeof servicesGroup>): readonly TableRow[] =>
  [{ label: TOTAL, values: total }, ...rows].map(rowOf);

/** How often a year the services are asked for. */
export function OverallFrequencies({ periodId, periodType }: StatisticsPeriod) {
  const translate = useTranslate();
  const tree = useSelector(businessAllServicesTree);
  const services = useSelector(businessAllServices);
  const { answer, reload } = useCustomerFigures<Readonly<Record<string, Intervals>> | null>(
    'getOverallFrequencies',
    { periodId, periodType },
    { year: periodId },
  );
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <ServerAnswer
        answer={answer}
        retry={reload}
        isEmpty={(found) => !found || Object.keys(found).length === 0}
        emptyText="customers/frequencies/noData"
      >
        {(found) => (
          <SimpleTable
            header={[
              { value: translate('customers/frequencies/annualFrequency'), width: LABEL_WIDTH },
              ...COLUMNS.map((name) => ({
                value: translate(`customers/frequencies/${name}`),
                align: 'right' as const,
              })),
            ]}
            body={{
              [translate('customers/frequencies/category')]: rowsOf(categoriesGroup(found ?? {}, tree)),
              [translate('customers/frequencies/services')]: rowsOf(
                servicesGroup(found ?? {}, (id) => services.get(id)?.name ?? ''),
              ),
            }}
          />
        )}
      </ServerAnswer>
    </ScrollView>
  );
}

const styles = StyleSheet.create({ page: { padding: 20 } });
