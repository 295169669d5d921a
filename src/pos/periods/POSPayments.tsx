/*
 * Shows how a period was paid, in one table of payments and, where the second selector returns
 * something, another of deferred payments. Both tables follow the same path: a list of method
 * columns is built first, and the titles, the cells of each row and the sums of the footer are all
 * derived from that list. This keeps a sum under its own title, provided that header, rows and
 * footer go through the same list in the same order. The rows and footers come from the store for
 * the given period; nothing is kept in local state.
 */
import { useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { businessCustomPaymentMethods, businessPaymentMethods } from '../../catalogue/paymentMethods/state';
import { LocalizedText } from '../../components/LocalizedText';
import { Sideways } from '../../components/layout/Sideways';
import { WithRelooking } from '../../components/relooking';
import type { TableTitle } from '../../components/tables/cells';
import { FootedTable } from '../../components/tables/FootedTable';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { businessHasAcceptedCGS } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import {
  CASH_PAIEMENT_METHOD,
  CHEQUE_PAIEMENT_METHOD,
  CREDIT_CARD_PAIEMENT_METHOD,
  OTHER_PAIEMENT_METHOD,
  STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD,
} from '../../core/vocabulary';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import { shouldDisplayReceiptNumberSelector } from './receiptRights';
import { paidTransactionsDuringPos, posPeriodPaymentsSelector } from './tableSelectors';
import type { Amounts } from './tables';

/**
 * Cells get this width one by one, so columns line up only as long as header, rows and footer add
 * up to the same multiple of it.
 */
const WIDTH = 140;
const column = { width: WIDTH };

/**
 * `method` is the key that a row is matched against and under which the footer looks up its
 * amounts and counts. It has to be the same value that the store uses.
 */
interface MethodColumn {
  readonly method: string;
  readonly title: TableTitle;
}

const builtIn = (method: string): MethodColumn => ({
  method,
  title: { text: `pos/period/payments/methods/${method}`, ...column },
});

const amountCell = (amount: number) => ({ text: formatPrice(amount, false, true), isAmount: true, ...column });

/** The amount stands in the column of its method, the others stay empty. */
const cellsByMethod = (columns: readonly MethodColumn[], method: string, amount: number) =>
  columns.map((each) => (each.method === method ? amountCell(amount) : { isAmount: true, ...column }));

/**
 * Sums up the set of columns in one string that can be compared by value, while the header array
 * is a new one at each render. With the number shown and the methods `a` and `b` it is `true,a,b`;
 * hiding the number gives `false,a,b`.
 */
const looksOf = (columns: readonly MethodColumn[], showsNumber = false): string =>
  [showsNumber, ...columns.map(({ method }) => method)].join();

/**
 * Deferred payments get these columns whatever the business has enabled, so neither its list of
 * methods nor the terminal filter below applies to them.
 */
const INSTALMENT_METHODS = [
  CASH_PAIEMENT_METHOD,
  CREDIT_CARD_PAIEMENT_METHOD,
  CHEQUE_PAIEMENT_METHOD,
  OTHER_PAIEMENT_METHOD,
];

/** Every payment of a period, by the way in which it was made. */
export function POSPayments({ periodId }: { periodId?: string }) {
  const translate = useTranslate();
  // The factory itself is handed to `useMemo`, so each mounted table has a selector of its own
  // that lasts between renders. Calling the factory in the render would make a new selector each
  // time and lose what it remembers.
  const selectPayments = useMemo(posPeriodPaymentsSelector, []);
  const selectInstalments = useMemo(paidTransactionsDuringPos, []);
  const payments = useSelector((state: State) => selectPayments(state, { periodId }));
  // This may be empty, and then the second table and both headings are left out. `payments` is
  // read without such a check, so its selector has to return rows and a footer even for a period
  // without payments.
  const instalments = useSelector((state: State) => selectInstalments(state, { periodId }));
  const customMethods = useSelector(businessCustomPaymentMethods);
  const methods = useSelector(businessPaymentMethods);
  const hasTerminal = useSelector(businessHasAcceptedCGS);
  const showsNumber = useSelector(shouldDisplayReceiptNumberSelector);

  // The entries are pairs of key and record. The name was given by the business, so it goes in as
  // `raw` and not as a translation path like the built-in titles; a method without a name gets an
  // empty title but keeps its column.
  const custom = customMethods
    .entrySeq()
    .toArray()
    .map(([method, { name }]) => ({ method, title: { raw: name ?? '', numberOfLines: 2, ...column } }));
  // Built-in methods come first, custom ones after them. The column of the terminal is dropped
  // when `hasTerminal` is false, even if the method is in the list of the business.
  const columns: MethodColumn[] = [
    ...methods
      .filter((method) => hasTerminal || method !== STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD)
      .map((method) => builtIn(method)),
    ...custom,
  ];
  const instalmentColumns: MethodColumn[] = [...INSTALMENT_METHODS.map(builtIn), ...custom];
  // Builds the footer cells in the order of the columns. With counts, a method that has three
  // payments reads as its price followed by `(3)`, and one without an entry gets `(0)`. Without
  // counts the second part is undefined and `filter(Boolean)` removes it, so no stray space is
  // left after the price.
  const sums = (shown: readonly MethodColumn[], amounts: Amounts, counts?: Amounts) =>
    shown.map(({ method }) => ({
      text: [formatPrice(amounts[method], false, true), counts && `(${counts[method] ?? 0})`].filter(Boolean).join(' '),
      isAmount: true,
      ...column,
    }));

  // A payment row starts with the sequence, the optional number and the position, and the footer
  // replaces these with one label: 3 × 140 = 420 wide with the number, 2 × 140 = 280 without. A
  // column added before the methods has to be added to that factor too. `paymentIndex` counts from
  // zero, so the first of two payments reads `1 / 2`.
  return (
    <WithRelooking>
      <ScrollView style={styles.screen}>
        <Sideways>
          <View>
            {instalments && <LocalizedText path="pos/period/payments/paymentsTab" style={styles.title} />}
            <FootedTable
              scrollEnabled={false}
              rows={payments.rows}
              footer={payments.footer}
              looks={looksOf(columns, showsNumber)}
              header={[
                { text: 'pos/period/receipts/sequence', ...column },
                ...(showsNumber ? [{ text: 'pos/period/receipts/number', ...column }] : []),
                { raw: '', ...column },
                ...columns.map(({ title }) => title),
                { text: 'pos/period/receipts/totalAmountTTC', ...column },
              ]}
              formatRow={({ sequence, number, paymentIndex, paymentsCount, method, total }) => [
                { text: sequence, ...column },
                ...(showsNumber ? [{ text: number, ...column }] : []),
                { text: `${paymentIndex + 1} / ${paymentsCount}`, ...column },
                ...cellsByMethod(columns, method, total),
                amountCell(total),
              ]}
              formatFooter={({ total, amounts, counts }) => [
                { text: translate('pos/period/receipts/total'), width: (showsNumber ? 3 : 2) * WIDTH },
                ...sums(columns, amounts, counts),
                amountCell(total),
              ]}
            />
            {instalments && (
              <>
                <LocalizedText path="pos/period/payments/deferredPaymentsTab" style={styles.title} />
                <FootedTable
                  scrollEnabled={false}
                  rows={instalments.rows}
                  footer={instalments.footer}
                  looks={looksOf(instalmentColumns)}
                  header={[
                    { text: 'pos/period/receipts/customer', ...column },
                    ...instalmentColumns.map(({ title }) => title),
                    { text: 'pos/period/receipts/total', ...column },
                  ]}
                  formatRow={({ customer, method, amount }) => [
                    { text: customer?.name, ...column },
                    ...cellsByMethod(instalmentColumns, method, amount),
                    amountCell(amount),
                  ]}
                  formatFooter={({ total, amounts }) => [
                    { text: translate('pos/period/receipts/total'), ...column },
                    ...sums(instalmentColumns, amounts),
                    amountCell(total),
                  ]}
                />
              </>
            )}
          </View>
        </Sideways>
      </ScrollView>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  title: { padding: 16, color: colors.grey900, fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.bold },
});
