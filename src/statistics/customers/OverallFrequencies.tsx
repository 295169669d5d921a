import { ScrollView, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { businessAllServices, businessAllServicesTree } from '../../catalogue/services/state';
import { Sideways } from '../../components/layout/Sideways';
import { SimpleTable, type TableRow, TOTAL } from '../../components/tables/SimpleTable';
import { isUpright } from '../../core/globalUI/state';
import { writtenFigure } from '../../customers/visits';
import { ServerAnswer } from '../../data/ServerAnswer';
import { useTranslate } from '../../i18n/translation';
import type { StatisticsPeriod } from '../../reports/period';
import { categoriesGroup, type Intervals, servicesGroup } from './frequencies';
import { useCustomerFigures } from './useCustomerFigures';

const COLUMNS = ['total', 'men', 'women', 'children', 'others'] as const;

const rowsOf = (width: number, { total, rows }: ReturnType<typeof servicesGroup>): readonly TableRow[] =>
  [{ label: TOTAL, values: total }, ...rows].map(({ label, values }) => [
    { value: label, width },
    ...values.map((value) => ({ value: writtenFigure(value), align: 'right' as const })),
  ]);

/** How often a year the services are asked for. */
export function OverallFrequencies({ periodId, periodType }: StatisticsPeriod) {
  const translate = useTranslate();
  const labelWidth = useSelector(isUpright) ? 220 : 400;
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
          <Sideways leastWidth={640}>
            <SimpleTable
              header={[
                { value: translate('customers/frequencies/annualFrequency'), width: labelWidth },
                ...COLUMNS.map((name) => ({
                  value: translate(`customers/frequencies/${name}`),
                  align: 'right' as const,
                })),
              ]}
              body={{
                [translate('customers/frequencies/category')]: rowsOf(labelWidth, categoriesGroup(found ?? {}, tree)),
                [translate('customers/frequencies/services')]: rowsOf(
                  labelWidth,
                  servicesGroup(found ?? {}, (id) => services.get(id)?.name ?? ''),
                ),
              }}
            />
          </Sideways>
        )}
      </ServerAnswer>
    </ScrollView>
  );
}

const styles = StyleSheet.create({ page: { padding: 20 } });
