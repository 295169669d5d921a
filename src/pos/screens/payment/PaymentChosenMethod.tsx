import { DateTime } from 'luxon';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { businessAllCustomPaymentMethods } from '../../../catalogue/paymentMethods/state';
import { DeleteButton } from '../../../components/buttons/DeleteButton';
import { LocalizedText } from '../../../components/LocalizedText';
import { Text } from '../../../components/Text';
import { colors, UI } from '../../../components/theme';
import { ONLINE_PAIEMENT_METHOD } from '../../../core/vocabulary';
import { formatDate } from '../../../helpers/dates';
import { formatPrice } from '../../../helpers/prices';
import { useTranslate } from '../../../i18n/translation';
import { paymentMethodName, type ReceiptPayment } from '../../receipt';
import { paymentMethodWasRemovedFromReceipt } from '../../sale/actions';
import { currentReceiptDepositType } from '../../sale/selectors';
import { CardPaymentState } from '../../terminal/CardPaymentState';
import { OnlineFee, OnlinePaymentState } from './OnlinePaymentState';

interface PaymentChosenMethodProps {
  /** Its place among the payments. */
  index: number;
  method: ReceiptPayment;
  disabled?: boolean;
  /** Without it, the payment is taken off the sale at hand. */
  remove?: (place: { readonly index: number }) => void;
}

/** A payment that was chosen, or money that will be given back. */
export function PaymentChosenMethod({ index, method: payment, disabled = false, remove }: PaymentChosenMethodProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const definitions = useSelector(businessAllCustomPaymentMethods);
  const { method, amount, dueDate, paymentIntentId } = payment;
  const isOnline = method === ONLINE_PAIEMENT_METHOD;
  const isDeposit = useSelector(currentReceiptDepositType) === 'partialDeposit' && isOnline && !remove;
  const name = isDeposit ? translate('depositBooking/label') : paymentMethodName(method, definitions, translate);
  const takeOff = () => {
    if (remove) remove({ index });
    else {
      dispatch(
        paymentMethodWasRemovedFromReceipt({ paymentMethodIndex: index, paymentMethodWasManuallyRemoved: true }),
      );
    }
  };
  return (
    <View role="group" aria-label={name} style={styles.row}>
      <Text style={styles.name}>{name}</Text>
      <Text style={styles.amount}>{formatPrice(Math.abs(amount), false, true)}</Text>
      {isOnline && !remove && <OnlineFee amount={amount} />}
      {dueDate ? (
        <View style={styles.due}>
          <LocalizedText path="pos/deferredPayments/dueDate" style={styles.text} />
          <Text style={styles.text}>{formatDate(DateTime.fromMillis(dueDate), 'l')}</Text>
        </View>
      ) : (
        !disabled &&
        (paymentIntentId && !remove ? (
          <CardPaymentState paymentIntentId={paymentIntentId} />
        ) : isOnline && !remove ? (
          <OnlinePaymentState takeOff={takeOff} />
        ) : (
          <DeleteButton onPress={takeOff} />
        ))
      )}
      {disabled && paymentIntentId && <LocalizedText path="tpe/payment/refundMessage" style={styles.text} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 16 },
  name: { width: 184, color: colors.grey900, fontSize: 14, fontWeight: UI.fontWeights.semiBold },
  amount: { minWidth: 104, color: colors.grey900, fontSize: 16, fontWeight: UI.fontWeights.bold },
  due: { flexDirection: 'row', gap: 6 },
  text: { color: colors.grey800, fontSize: 14 },
});
