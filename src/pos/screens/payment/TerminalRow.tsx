import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Checkbox } from '../../../components/Checkbox';
import { LocalizedText } from '../../../components/LocalizedText';
import { colors, UI } from '../../../components/theme';
import { STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD } from '../../../core/vocabulary';
import { useTranslate } from '../../../i18n/translation';
import { StartPayment } from '../../terminal/actions';
import { TerminalRowNotice, useTerminalHindrance } from '../../terminal/TerminalRowNotice';
import { useTPE } from '../../terminal/useTPE';
import { AmountButton, type ChosenAmount, OtherAmountButton } from './AmountButtons';

interface TerminalRowProps {
  amount: number;
  /** Given once a customer has left a tip on the reader: then it asks for no second one. */
  refuseMore: (() => void) | undefined;
}

/** Pays by card on the salon's own reader. */
export function TerminalRow({ amount, refuseMore }: TerminalRowProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const { hasTips, isWifiReader } = useTPE();
  const hindrance = useTerminalHindrance();
  const [noTips, setNoTips] = useState(false);

  const select = (chosen: ChosenAmount) => {
    if (refuseMore && chosen.amount > amount) {
      refuseMore();
      return;
    }
    // A second tap does nothing: the first payment runs by then.
    dispatch(StartPayment({ amount: chosen.amount, disableTips: noTips || Boolean(refuseMore) }));
  };
  const button = { method: STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD, onSelect: select, disabled: Boolean(hindrance) };
  return (
    <View role="group" aria-label={translate('pos/paymentForm/methods/stripeTPECreditCard')} style={styles.row}>
      <View style={styles.names}>
        <LocalizedText path="pos/paymentForm/methods/creditCard" style={styles.name} />
        <LocalizedText path="pos/paymentForm/methods/stripeTPECreditCardShort" style={styles.secondName} />
      </View>
      <View style={styles.side}>
        <View style={styles.amounts}>
          <AmountButton {...button} amount={amount} />
          <OtherAmountButton {...button} />
          {hasTips && isWifiReader && !refuseMore && (
            <Checkbox
              label={translate('tpe/pages/paymentFunnel/noTips')}
              checked={noTips}
              disabled={Boolean(hindrance)}
              onPress={() => setNoTips(!noTips)}
            />
          )}
        </View>
        <TerminalRowNotice hindrance={hindrance} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', paddingVertical: 8 },
  names: { width: 200, minHeight: 56, justifyContent: 'center', paddingRight: 12 },
  name: { color: colors.grey900, fontSize: 14, fontWeight: UI.fontWeights.semiBold },
  secondName: { color: colors.grey700, fontSize: 13 },
  side: { flex: 1, gap: 8 },
  amounts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
});
