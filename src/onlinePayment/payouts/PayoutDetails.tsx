import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { visibleAccountingPayout } from '../../accounting/state';
import { ExportButton } from '../../components/buttons/ExportButton';
import { ModalHeader } from '../../components/layers/ModalHeader';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { WithRelooking } from '../../components/relooking';
import { UI } from '../../components/theme';
import { openModal } from '../../core/modals';
import { replyIn, ServerAnswer } from '../../data/ServerAnswer';
import { transactionColumns } from './columns';
import { mayExportPayments } from './exporting';
import { BLUE, ListTable, RED } from './ListTable';
import { useBalance } from './useBalance';

const COLUMNS = transactionColumns({});

/** The transactions of which a payout is the sum. */
export function PayoutDetails({ dismiss }: { dismiss: () => void }) {
  const dispatch = useDispatch();
  const { height } = useWindowDimensions();
  const mayExport = useSelector(mayExportPayments);
  // The payout alone decides; the request has room for days.
  const days = { startDate: '', endDate: '', payoutId: useSelector(visibleAccountingPayout) ?? '' };
  const { answer, reload } = useBalance(days);
  const sendIt = () => {
    dismiss();
    const transactions = replyIn(answer);
    dispatch(openModal('ExportStripe', { list: transactions ? { transactions } : { days } }));
  };
  return (
    <WithRelooking>
      <OverlayCard
        role="dialog"
        layer={UI.layers.prompt}
        onDismiss={dismiss}
        onPressOutside={dismiss}
        style={styles.card}
      >
        <ModalHeader titlePath="pos/onlinePayment/payout/details" dismiss={dismiss} />
        <View style={[styles.body, { maxHeight: height - 160 }]}>
          {mayExport && answer !== 'loading' && (
            <View style={styles.export}>
              <ExportButton localizedText="pos/accountingPeriod/export" onPress={sendIt} />
            </View>
          )}
          <ServerAnswer answer={answer} errorText="pos/onlinePayment/payoutDetails/error" retry={reload}>
            {(transactions) => (
              <ListTable
                columns={COLUMNS}
                rows={transactions}
                colorOf={({ type }) => (type === 'adjustment' ? BLUE : RED)}
              />
            )}
          </ServerAnswer>
        </View>
      </OverlayCard>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  card: { width: 900 },
  body: { gap: 16, padding: 24 },
  export: { alignSelf: 'flex-start' },
});
