import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { Tabs } from '../../components/navigation/Tabs';
import { WithRelooking } from '../../components/relooking';
import { colors } from '../../components/theme';
import { businessHadStripeTPEModuleEnabledOnce } from '../../core/business/selectors';
import { openModal } from '../../core/modals';
import type { BalanceTransaction } from '../../data/paymentPlatform';
import { type Answered, GreyNote, replyIn, ServerAnswer } from '../../data/ServerAnswer';
import { formatDate } from '../../helpers/dates';
import { ACCOUNTING_PERIOD_UNITS } from '../../helpers/periods';
import { startOfPeriod } from '../../reports/periodIds';
import { StatisticsPeriods, usePeriodIsOpen } from '../../reports/StatisticsPeriods';
import { useStatisticsPeriod } from '../../reports/useStatisticsPeriod';
import type { CurrentRoute } from '../../shell/routes/currentRoute';
import { hasTransfersListOnlyTPEPayments, transactionColumns, transactionsOfTab } from './columns';
import { mayExportPayments, type SentList } from './exporting';
import { BLUE, ListTable, RED } from './ListTable';
import { GLOBAL_TAB } from './tabs';
import { type AskedDays, useBalance } from './useBalance';

const TYPES = ['byDay', 'byWeek', 'byMonth', 'byYear'] as const;

const TABS = ['transactionsGlobalView', 'onlineTransactions', 'TPEStripeTransactions'];

/** What was paid online and at the card readers, period by period. */
export function OnlinePaymentTransactions({ currentRoute }: { currentRoute: CurrentRoute }) {
  const dispatch = useDispatch();
  const hadTerminal = useSelector(businessHadStripeTPEModuleEnabledOnce);
  const mayExport = useSelector(mayExportPayments);
  const shown = useStatisticsPeriod('byMonth');
  const { periodId, periodType } = shown.period;
  const start = startOfPeriod(periodId, periodType);
  const days: AskedDays = {
    startDate: formatDate(start, 'isoDay'),
    endDate: formatDate(start.endOf(ACCOUNTING_PERIOD_UNITS[periodType]), 'isoDay'),
  };
  const isYear = periodType === 'byYear';
  const { answer, reload } = useBalance(isYear ? undefined : days);
  const transactions = replyIn(answer);
  const list: SentList | undefined = isYear ? { days } : transactions?.length ? { transactions } : undefined;
  const sendIt = list && mayExport ? () => dispatch(openModal('ExportStripe', { list })) : undefined;
  const contentOf = (tab: number) =>
    isYear ? <YearCard onExport={sendIt} /> : <TransactionList {...{ answer, reload, tab, hadTerminal }} />;
  const header = { types: TYPES, shown, currentRoute, onExport: sendIt };
  const isOpen = usePeriodIsOpen(shown.period, currentRoute);
  return (
    <WithRelooking>
      {hadTerminal ? (
        <Tabs
          tabs={TABS.map((title, tab) => ({
            title: `routes/onlinePayment/${title}`,
            actionBarProps: header,
            component: () => contentOf(tab),
          }))}
          activeTab={currentRoute.activeTabIndex ?? GLOBAL_TAB}
          actionBar={StatisticsPeriods}
          displayContent={isOpen}
          currentTabStyle={styles.tab}
        />
      ) : (
        <StatisticsPeriods {...header}>{contentOf(GLOBAL_TAB)}</StatisticsPeriods>
      )}
    </WithRelooking>
  );
}

/** A year is too long for a screen: the server sends it. */
const YearCard = ({ onExport }: { onExport?: () => void }) => (
  <View style={styles.page}>
    <ContainerBoxShadow style={styles.card}>
      <LocalizedText path="onlinePayment/transactions/over1Month" style={styles.text} />
      {onExport && <Button text="paiement/manage/export" onPress={onExport} />}
    </ContainerBoxShadow>
  </View>
);

interface TransactionListProps {
  answer: Answered<readonly BalanceTransaction[]>;
  reload: () => void;
  tab: number;
  hadTerminal: boolean;
}

const TransactionList = ({ answer, reload, ...shown }: TransactionListProps) => (
  <View style={styles.page}>
    <ServerAnswer answer={answer} errorText="onlinePayment/notLoaded" retry={reload}>
      {(all) => <ShownTransactions all={all} {...shown} />}
    </ServerAnswer>
  </View>
);

interface ShownTransactionsProps extends Pick<TransactionListProps, 'tab' | 'hadTerminal'> {
  all: readonly BalanceTransaction[];
}

function ShownTransactions({ all, tab, hadTerminal }: ShownTransactionsProps) {
  const rows = useMemo(() => transactionsOfTab(tab, all), [tab, all]);
  const withMethod = hadTerminal && tab === GLOBAL_TAB;
  const columns = useMemo(
    () => transactionColumns({ withMethod, withDetails: !hasTransfersListOnlyTPEPayments(rows) }),
    [withMethod, rows],
  );
  if (rows.length === 0) return <GreyNote text="paiement/noTransfers" />;
  return (
    <>
      <LocalizedText path="paiement/transactionUpdatedEvery" style={styles.text} />
      <ListTable columns={columns} rows={rows} colorOf={({ type }) => (type === 'refund' ? RED : BLUE)} />
    </>
  );
}

const styles = StyleSheet.create({
  tab: { flexGrow: 1 },
  page: { flex: 1, gap: 16, padding: 24, backgroundColor: colors.grey100 },
  card: { alignItems: 'flex-start', gap: 16, padding: 24 },
  text: { fontSize: 14, lineHeight: 20, color: colors.grey800 },
});
