import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { DeleteButton } from '../../../components/buttons/DeleteButton';
import { LocalizedText } from '../../../components/LocalizedText';
import { Text } from '../../../components/Text';
import { Touchable } from '../../../components/Touchable';
import { colors, UI } from '../../../components/theme';
import { formatPrice } from '../../../helpers/prices';
import { paymentMethodWasRemovedFromReceipt } from '../../sale/actions';
import {
  currentReceiptDeferredPaymentIndexes,
  currentReceiptDeferredPaymentMethods,
  currentReceiptTotalDeferredPayment,
} from '../../sale/selectors';
import { PaymentChosenMethod } from './PaymentChosenMethod';

/** What is paid later, with the day of each instalment. */
export function DeferredPaymentsAmount({ edit }: { edit: () => void }) {
  const dispatch = useDispatch();
  const instalments = useSelector(currentReceiptDeferredPaymentMethods);
  const total = useSelector(currentReceiptTotalDeferredPayment);
  const paymentMethodIndexes = useSelector(currentReceiptDeferredPaymentIndexes);
  if (instalments.length === 0) return null;
  return (
    <View>
      <View style={styles.row}>
        <LocalizedText
          path="pos/paymentForm/methods/deferredPayment"
          transform={(text) => text.toLocaleUpperCase()}
          style={styles.name}
        />
        <Touchable onPress={edit} style={styles.total}>
          <Text style={styles.amount}>{formatPrice(total, false, true)}</Text>
        </Touchable>
        <DeleteButton onPress={() => dispatch(paymentMethodWasRemovedFromReceipt({ paymentMethodIndexes }))} />
      </View>
      {instalments.map((method, index) => (
        <PaymentChosenMethod key={index} disabled {...{ index, method }} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 16 },
  name: { width: 184, color: colors.grey800, fontSize: 13, fontWeight: UI.fontWeights.bold },
  total: {
    minWidth: 104,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    borderRadius: 6,
  },
  amount: { color: colors.grey900, fontSize: 16, fontWeight: UI.fontWeights.bold },
});
