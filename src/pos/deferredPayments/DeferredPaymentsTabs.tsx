import { OrderedMap } from 'immutable';
import { type ReactNode, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { businessPaymentMethods } from '../../catalogue/paymentMethods/state';
import { AdminIndexHeader } from '../../components/adminIndex/AdminIndexHeader';
import { filter } from '../../components/inputs/recordSearch';
import { Banner } from '../../components/layout/Banner';
import { EmptyState } from '../../components/layout/EmptyState';
import { Sideways } from '../../components/layout/Sideways';
import { Tabs } from '../../components/navigation/Tabs';
import { WithRelooking } from '../../components/relooking';
import { Table } from '../../components/tables/Table';
import { currentDaySelector } from '../../core/clock';
import { openModal } from '../../core/modals';
import { CANCELLED, REFUND } from '../../core/vocabulary';
import { useTranslate } from '../../i18n/translation';
import { amountCell, dateCell, linkCell, statusCell } from './cells';
import { collectableAmounts } from './collectable';
import { userRequestedDeferredPaymentsExport } from './exports';
import type { DeferredPaymentCustomer } from './records';
import { useInstalmentActions } from './rowActions';
import { deferredPaymentsPending, paidTransactions, unpaidTransactions } from './state';

const ACTIONS = 'pos/deferredPayments/listView/actions';
const LABELS = 'pos/deferredPayments/listView/label';

interface OfCustomer {
  readonly customer?: DeferredPaymentCustomer;
}

interface SearchedListProps<Row extends OfCustomer> {
  rows: readonly Row[];
  emptyText: string;
  /** Of the table. */
  leastWidth: number;
  children: (rows: readonly Row[]) => ReactNode;
}

/** A list that is searched by the name of the customer, and that can be sent as a table. */
function SearchedList<Row extends OfCustomer>({ rows, emptyText, leastWidth, children }: SearchedListProps<Row>) {
  const dispatch = useDispatch();
  const [query, setQuery] = useState('');
  const found = useMemo(() => {
    if (!query.trim()) return rows;
    const source = OrderedMap(rows.map(({ customer }, index) => [String(index), { name: customer?.name }]));
    const kept = filter({ query, source, match: ['name'], limit: rows.length });
    return rows.filter((_, index) => kept.has(String(index)));
  }, [rows, query]);
  if (rows.length === 0) return <EmptyState localizedText={emptyText} />;
  const submitAction = userRequestedDeferredPaymentsExport;
  return (
    <>
      <AdminIndexHeader
        searchQuery={query}
        onSearchQueryChange={setQuery}
        onExportPress={() => dispatch(openModal('ExportForm', { submitAction }))}
      />
      <Sideways leastWidth={leastWidth}>{children(found)}</Sideways>
    </>
  );
}

function DeferredPayments() {
  const translate = useTranslate();
  const plans = useSelector(deferredPaymentsPending);
  const amounts = collectableAmounts(plans, useSelector(currentDaySelector));
  const { pay, giveUp, showReceipt } = useInstalmentActions();
  return (
    <View style={styles.tab}>
      <Banner
        values={(['total', 'thisMonth', 'outdated', 'later'] as const).map((key) => ({
          key,
          title: translate(`pos/deferredPayments/banner/${key}`),
          value: amounts[key],
        }))}
      />
      <SearchedList rows={plans} emptyText="pos/deferredPayments/noDeferredPayments" leastWidth={1260}>
        {(rows) => (
          <Table
            scrollEnabled={false}
            data={rows}
            header={[
              `${LABELS}/customer`,
              `${LABELS}/totalAmount`,
              `${LABELS}/remainingAmountToPay`,
              `${LABELS}/remainingDeadlinesNumber`,
              `${LABELS}/nextDeadline`,
              'paiement/statusLabel',
              `${ACTIONS}/pay`,
              `${ACTIONS}/unpaid`,
              `${ACTIONS}/receipt`,
            ]}
            formatRow={(plan) => [
              { text: plan.customer?.name },
              amountCell(plan.totalAmount),
              amountCell(plan.remainingToPay),
              { text: plan.remainingDeadlines, isAmount: true },
              dateCell(plan.nextDeadline),
              statusCell(plan.status),
              linkCell(`${ACTIONS}/pay`, () => pay(plan)),
              linkCell(`${ACTIONS}/unpaid`, () => giveUp(plan)),
              linkCell(`${ACTIONS}/receipt`, () => showReceipt(plan)),
            ]}
          />
        )}
      </SearchedList>
    </View>
  );
}

function DeferredPaymentsPaid() {
  const translate = useTranslate();
  const builtIn = useSelector(businessPaymentMethods);
  const { showReceipt } = useInstalmentActions();
  const nameOf = (method: string) =>
    builtIn.some((known) => known === method) ? translate(`pos/paymentForm/methods/${method}`) : method;
  return (
    <View style={styles.tab}>
      <SearchedList
        rows={useSelector(paidTransactions)}
        emptyText="pos/deferredPayments/noPaidDeferredPayments"
        leastWidth={920}
      >
        {(rows) => (
          <Table
            scrollEnabled={false}
            data={rows}
            header={[
              `${LABELS}/customer`,
              `${LABELS}/totalAmount`,
              `${LABELS}/deadlineAmount`,
              `${LABELS}/paidAmount`,
              `${LABELS}/remainingAmountToPay`,
              `${LABELS}/paymentMethod`,
              `${LABELS}/dueDate`,
              `${LABELS}/paidAt`,
              `${ACTIONS}/receipt`,
            ]}
            formatRow={(row) => [
              { text: row.customer?.name },
              amountCell(row.totalAmount),
              amountCell(row.amount),
              amountCell(row.paidAmount),
              amountCell([CANCELLED, REFUND].some((over) => over === row.globalStatus) ? 0 : row.remainingToPay),
              { text: row.paymentMethods.map(nameOf).join(', ') || '-' },
              dateCell(row.dueDate),
              dateCell(row.paidAt),
              linkCell(`${ACTIONS}/receipt`, () => showReceipt(row)),
            ]}
          />
        )}
      </SearchedList>
    </View>
  );
}

function DeferredPaymentsUnpaid() {
  const { showReceipt } = useInstalmentActions();
  return (
    <View style={styles.tab}>
      <SearchedList
        rows={useSelector(unpaidTransactions)}
        emptyText="pos/deferredPayments/noUnpaidDeferredPayments"
        leastWidth={680}
      >
        {(rows) => (
          <Table
            scrollEnabled={false}
            data={rows}
            header={[
              `${LABELS}/customer`,
              `${LABELS}/totalAmount`,
              `${LABELS}/unpaidAmount`,
              `${LABELS}/dueDate`,
              `${LABELS}/unpaidAt`,
              `${ACTIONS}/receipt`,
            ]}
            formatRow={(row) => [
              { text: row.customer?.name },
              amountCell(row.totalAmount),
              amountCell(row.amount),
              dateCell(row.dueDate),
              dateCell(row.unpaidAt),
              linkCell(`${ACTIONS}/receipt`, () => showReceipt(row)),
            ]}
          />
        )}
      </SearchedList>
    </View>
  );
}

// Each is drawn as an element, so that it keeps its search while the others change.
const TABS = [
  { title: 'pos/deferredPayments/regularized_transactions', component: () => <DeferredPayments /> },
  { title: 'pos/deferredPayments/paid_transactions', component: () => <DeferredPaymentsPaid /> },
  { title: 'pos/deferredPayments/unpaid_transactions', component: () => <DeferredPaymentsUnpaid /> },
];

/** All that customers pay in instalments: what is to come, what was paid, and what was given up. */
export const DeferredPaymentsTabs = () => (
  <WithRelooking>
    <Tabs tabs={TABS} />
  </WithRelooking>
);

const styles = StyleSheet.create({
  tab: { gap: 16, padding: 20 },
});
