import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Confirmation } from '../../components/buttons/Confirmation';
import { Link } from '../../components/buttons/Link';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { LocalizedText } from '../../components/LocalizedText';
import { Tag } from '../../components/tables/Tag';
import { colors } from '../../components/theme/colors';
import type { State } from '../../core/store/state';
import { RefundPaymentsTPE } from './actions';
import { selectPaymentIntentIdRefunding } from './state';

/** What became of a payment at a reader. Nothing but a refund takes it off the sale. */
export function CardPaymentState({ paymentIntentId }: { paymentIntentId: string }) {
  const dispatch = useDispatch();
  const isPaid = useSelector((state: State) => state.tpe.paymentIntents.some(({ id }) => id === paymentIntentId));
  const refunding = useSelector(selectPaymentIntentIdRefunding);
  if (!isPaid) {
    return (
      <View style={styles.row}>
        <ActivityIndicator discrete inline size="small" color={colors.grey900} />
        <LocalizedText path="tpe/payment/checking" style={styles.text} />
      </View>
    );
  }
  return (
    <View style={styles.row}>
      <Tag type="green" localizedText="paiement/status/paid" style={styles.tag} />
      {refunding === paymentIntentId ? (
        <ActivityIndicator discrete inline size="small" color={colors.grey900} />
      ) : (
        <Confirmation
          initialProps={{ text: 'pos/paymentForm/refundTpe' }}
          confirmProps={{ text: 'pos/paymentForm/confirmRefundTpe' }}
          onPress={() => dispatch(RefundPaymentsTPE({ paymentIntentId }))}
        >
          {(props) => <Link {...props} disabled={refunding !== null} />}
        </Confirmation>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  tag: { alignSelf: 'center' },
  text: { color: colors.grey800, fontSize: 14 },
});
