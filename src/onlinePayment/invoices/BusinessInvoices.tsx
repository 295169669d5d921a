import { DateTime } from 'luxon';
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { Sideways } from '../../components/layout/Sideways';
import { WithRelooking } from '../../components/relooking';
import { Table } from '../../components/tables/Table';
import { colors } from '../../components/theme';
import { currentBusinessId } from '../../core/globalUI/state';
import { PushToastAction } from '../../core/toasts/state';
import { getAuthToken } from '../../data/accounts';
import { fetch } from '../../data/database';
import { callLambda } from '../../data/functions';
import { ServerAnswer, useServerAnswer } from '../../data/ServerAnswer';
import { formatDate } from '../../helpers/dates';
import { formatPrice } from '../../helpers/prices';
import { type Translate, useTranslate } from '../../i18n/translation';
import { openAnswer } from '../../platform/links';
import { type Invoice, type ListedInvoice, listedInvoices, statusLookOf } from './invoices';

const TEXTS = 'admin/invoices';
const HEADER = [
  ...['number', 'date', 'amount', 'status'].map((name) => `${TEXTS}/${name}`),
  { text: `${TEXTS}/conditions`, width: '24%' as const },
  `${TEXTS}/actions`,
];

/** What the salon pays for this application. */
export function BusinessInvoices() {
  const businessId = useSelector(currentBusinessId);
  const ask = useCallback(
    async () => (await fetch<Readonly<Record<string, Invoice>>>(`business_brivane_invoices/${businessId}`)) ?? {},
    [businessId],
  );
  const { answer, reload } = useServerAnswer(ask);
  return (
    <WithRelooking>
      <View style={styles.page}>
        <ServerAnswer
          answer={answer}
          isEmpty={(invoices) => Object.keys(invoices).length === 0}
          emptyText={`${TEXTS}/noInvoices`}
          errorText="onlinePayment/notLoaded"
          retry={reload}
        >
          {(invoices) => <InvoicesTable invoices={invoices} />}
        </ServerAnswer>
      </View>
    </WithRelooking>
  );
}

function InvoicesTable({ invoices }: { invoices: Readonly<Record<string, Invoice>> }) {
  const translate = useTranslate();
  const rows = useMemo(() => listedInvoices(invoices), [invoices]);
  const formatRow = useCallback((invoice: ListedInvoice) => cellsOf(invoice, translate), [translate]);
  return (
    <Sideways leastWidth={696}>
      <Table
        header={HEADER}
        data={rows}
        formatRow={formatRow}
        tableRowStyle={({ isDark }) => ({ backgroundColor: isDark ? colors.grey000 : colors.white })}
      />
    </Sideways>
  );
}

const cellsOf = ({ id, number, createdAt, amount, status, conditions }: ListedInvoice, translate: Translate) => {
  const { backgroundColor, color, fontSize } = statusLookOf(status);
  return [
    { text: number },
    { text: formatDate(DateTime.fromMillis(createdAt), 'dayLongMonthYear') },
    { text: formatPrice(amount, false, true), isAmount: true },
    { label: translate(`${TEXTS}/${status}`), isRaw: true, backgroundColor, textStyle: { color, fontSize } },
    { text: conditions, width: '24%' as const },
    { component: <DownloadLink invoiceId={id} /> },
  ];
};

function DownloadLink({ invoiceId }: { invoiceId: string }) {
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId);
  const [isBusy, setIsBusy] = useState(false);
  const download = async () => {
    setIsBusy(true);
    try {
      await openAnswer(async () => {
        const request = { token: await getAuthToken(), businessId, invoiceIds: [invoiceId] };
        return callLambda<string>('downloadInvoices', request);
      });
    } catch (error) {
      console.warn('The invoice could not be opened.', error);
      dispatch(PushToastAction({ type: 'error', body: `${TEXTS}/notOpened` }));
    }
    setIsBusy(false);
  };
  return isBusy ? (
    <ActivityIndicator discrete inline color={colors.green500} />
  ) : (
    <Link text={`${TEXTS}/download`} onPress={download} style={styles.link} />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, padding: 24, backgroundColor: colors.grey100 },
  link: { alignItems: 'flex-start', paddingHorizontal: 0, paddingVertical: 0 },
});
