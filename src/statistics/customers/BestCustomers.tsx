import { OrderedMap } from 'immutable';
import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Select } from '../../components/selects/Select';
import { SimpleTable, type TableCell } from '../../components/tables/SimpleTable';
import { hasPOS } from '../../core/business/countryGates';
import { visitsPerYear, writtenFigure } from '../../customers/visits';
import { ServerAnswer } from '../../data/ServerAnswer';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import type { StatisticsPeriod } from '../../reports/period';
import { useCustomerFigures } from './useCustomerFigures';

interface Best {
  readonly name?: string;
  readonly amount?: number;
  /** Weeks between two visits. */
  readonly frequency?: number;
}

const FILTERS = {
  total: { choice: 'pos/customerStats/globalExpense', title: 'pos/customerStats/overallExpenditure' },
  services: { choice: 'pos/customerStats/servicesExpenditure', title: 'pos/customerStats/servicesExpenditure' },
  products: { choice: 'pos/customerStats/productsExpenditure', title: 'pos/customerStats/productsExpenditure' },
  frequency: { choice: 'pos/deferredPayments/repeat', title: 'pos/customerStats/annualFrequency' },
} as const;

type Filter = keyof typeof FILTERS;

const WITH_REGISTER: readonly Filter[] = ['total', 'services', 'products', 'frequency'];
const WITHOUT_REGISTER: readonly Filter[] = ['total', 'frequency'];

/** Whoever spends the most, or comes most often. */
export function BestCustomers({ periodId, periodType }: StatisticsPeriod) {
  const translate = useTranslate();
  const hasRegister = useSelector(hasPOS);
  const [filter, setFilter] = useState<Filter>('total');
  const { answer, reload } = useCustomerFigures<readonly Best[]>(
    'getBestCustomers',
    { periodId, periodType },
    { filter, hasPOS: hasRegister },
  );
  const items = useMemo(
    () =>
      OrderedMap(
        (hasRegister ? WITH_REGISTER : WITHOUT_REGISTER).map((id) => [id, { name: translate(FILTERS[id].choice) }]),
      ),
    [hasRegister, translate],
  );
  const figureOf = ({ amount = 0, frequency = 0 }: Best): TableCell =>
    filter === 'frequency'
      ? { value: writtenFigure(visitsPerYear(frequency)), align: 'right' }
      : { value: formatPrice(Math.round(amount * 100), false, true), align: 'right' };
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View style={styles.filter}>
        <Select<Filter>
          items={items}
          selectedItem={filter}
          onSelect={setFilter}
          localizedPlaceholder="pos/customerStats/globalExpense"
        />
      </View>
      <ServerAnswer
        answer={answer}
        retry={reload}
        isEmpty={(customers) => customers.length === 0}
        emptyText="customers/frequencies/noData"
      >
        {(customers) => (
          <SimpleTable
            header={[
              translate('pos/customerStats/customer'),
              { value: translate(FILTERS[filter].title), align: 'right' },
            ]}
            body={customers.map((customer) => [{ value: customer.name ?? '' }, figureOf(customer)])}
          />
        )}
      </ServerAnswer>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { padding: 20 },
  filter: { marginBottom: 20, alignItems: 'flex-start' },
});
