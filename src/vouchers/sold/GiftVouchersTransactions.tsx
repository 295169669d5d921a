/*
 * Lists the online payments for gift vouchers in a period, with a total below. The page first
 * looks up the payment account of the business, then asks the payment platform for its transfers
 * and reduces the answer to sales. ServerAnswer shows the table once there is an answer and offers
 * a retry through reload.
 */
import { DateTime } from 'luxon';
import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { LocalizedText } from '../../components/LocalizedText';
import { FootedTable } from '../../components/tables/FootedTable';
import { colors, UI } from '../../components/theme';
import { currentBusinessId } from '../../core/globalUI/state';
import { fetch } from '../../data/database';
import { askOnlinePayment } from '../../data/paymentPlatform';
import { ServerAnswer, useServerAnswer } from '../../data/ServerAnswer';
import { formatDate } from '../../helpers/dates';
import { formatPrice } from '../../helpers/prices';
import { amountOf } from '../../helpers/sums';
import { useTranslate } from '../../i18n/translation';
import type { StatisticsPeriod } from '../../reports/period';
import { startOfPeriod } from '../../reports/periodIds';
import { type OnlineSale, onlineSalesOf, PAID } from './onlineSales';

/** What customers have paid online for gift vouchers in the period, and what was given back. */
export function GiftVouchersTransactions({ periodId, periodType }: StatisticsPeriod) {
  const businessId = useSelector(currentBusinessId) ?? '';
  // The function stays the same until the business or the period changes.
  const ask = useCallback(async () => {
    const accountId = await fetch<string>(`stripe_relations/accounts/${businessId}`);
    // A business without an account has no online sales, so the table is empty and the platform is
    // not asked.
    if (!accountId) return [];
    // The request carries only the first day of the period, so the period is passed again below,
    // when the sales are taken from the answer.
    const date = formatDate(startOfPeriod(periodId, periodType), 'isoDay');
    const { tranfers } = await askOnlinePayment('connect.retrieve', businessId, { accountId, date });
    return onlineSalesOf(tranfers?.data ?? [], { periodId, periodType });
  }, [businessId, periodId, periodType]);
  const { answer, reload } = useServerAnswer(ask);
  return (
    <View style={styles.page}>
      <LocalizedText role="heading" path="giftVouchers/labels/transactionsList" style={styles.title} />
      <ServerAnswer answer={answer} retry={reload}>
        {(sales) => <SalesTable sales={sales} />}
      </ServerAnswer>
    </View>
  );
}

/**
 * Five columns: the cells of a row and of the footer must keep this order, so that the total
 * stands below the prices.
 */
const HEADER = ['paiement/time', 'paiement/statusLabel', 'paiement/price', 'paiement/customerName', 'paiement/last4'];

function SalesTable({ sales }: { sales: readonly OnlineSale[] }) {
  const translate = useTranslate();
  const footer = useMemo(() => {
    // Sales with another status appear as negative amounts in their rows but are not part of the
    // total: 5000 paid and 2000 with another status leave 5000.
    const paid = sales.filter(({ status }) => status === PAID);
    // The literal type true, rather than boolean, marks this object as the footer.
    return { isFooter: true as const, total: amountOf(paid) };
  }, [sales]);
  const timeOf = (date: number) => {
    // The date is in seconds; read as milliseconds, it would fall in January 1970.
    const time = DateTime.fromSeconds(date);
    return translate('paiement/date', { date: formatDate(time, 'dayMonth'), hour: formatDate(time, 'LT') });
  };
  return (
    <FootedTable
      header={HEADER}
      rows={sales}
      footer={footer}
      formatRow={({ date, status, amount, customerName, last4 }) => [
        { text: timeOf(date) },
        { label: `paiement/status/${status}`, backgroundColor: status === PAID ? '#45b4e3' : '#C81C34' },
        { text: formatPrice(status === PAID ? amount : -amount, false, true), isAmount: true },
        { text: customerName },
        { text: last4 },
      ]}
      formatFooter={({ total }) => [{}, {}, { text: formatPrice(total, false, true), isAmount: true }, {}, {}]}
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, gap: 20, padding: 20 },
  title: { textAlign: 'center', color: colors.grey900, fontSize: 16, fontWeight: UI.fontWeights.semiBold },
});
