import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { userSwitchedPayout } from '../../accounting/state';
import { ExportButton } from '../../components/buttons/ExportButton';
import { LocalizedText } from '../../components/LocalizedText';
import { WithRelooking } from '../../components/relooking';
import { colors } from '../../components/theme';
import { businessHasAcceptedCGS, businessHasStripeTPEModuleEnabledSelector } from '../../core/business/selectors';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import { openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import type { Payout } from '../../data/paymentPlatform';
import { ServerAnswer } from '../../data/ServerAnswer';
import { payoutColumns } from './columns';
import { mayExportPayments } from './exporting';
import { BLUE, ListTable, RED } from './ListTable';
import { PayoutDetails } from './PayoutDetails';
import { usePayouts } from './useBalance';

/** On screen, payouts stand by the day on which they were made; a file tells when they arrive. */
const SHOWN_COLUMNS = payoutColumns(({ created }) => created);

/** What the payment platform has sent to the salon's bank. */
export function OnlinePaymentPayouts() {
  const dispatch = useDispatch();
  const usesTerminal = useSelector(
    (state: State) => businessHasAcceptedCGS(state) && businessHasStripeTPEModuleEnabledSelector(state),
  );
  const mayExport = useSelector(mayExportPayments);
  const { answer, reload } = usePayouts();
  const showDetails = ({ id }: Payout) => {
    dispatch(userSwitchedPayout({ payoutId: id }));
    dispatch(currentPromptHasChanged({ component: PayoutDetails }));
  };
  return (
    <WithRelooking>
      <View style={styles.page}>
        <ServerAnswer
          answer={answer}
          isEmpty={(payouts) => payouts.length === 0}
          emptyText="paiement/noPayouts"
          errorText="onlinePayment/notLoaded"
          retry={reload}
        >
          {(payouts) => (
            <>
              <View style={styles.header}>
                <LocalizedText
                  path={`pos/onlinePayment/payout/${usesTerminal ? 'tpeExplanation' : 'explanation'}`}
                  style={styles.text}
                />
                {mayExport && (
                  <ExportButton
                    localizedText="pos/onlinePayment/payout/export"
                    onPress={() => dispatch(openModal('ExportStripe', { list: { payouts } }))}
                  />
                )}
              </View>
              <ListTable
                columns={SHOWN_COLUMNS}
                rows={payouts}
                colorOf={({ status }) => (status === 'paid' ? BLUE : RED)}
                link={{ title: 'paiement/payout/details', text: 'paiement/payout/link', open: showDetails }}
              />
            </>
          )}
        </ServerAnswer>
      </View>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, gap: 16, padding: 24, backgroundColor: colors.grey100 },
  header: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 16 },
  text: { flex: 1, flexBasis: 320, fontSize: 14, lineHeight: 20, color: colors.grey800 },
});
