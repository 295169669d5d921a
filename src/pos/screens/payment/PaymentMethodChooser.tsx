import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { businessAllCustomPaymentMethods } from '../../../catalogue/paymentMethods/state';
import { Text } from '../../../components/Text';
import { colors, UI } from '../../../components/theme';
import {
  CASH_PAIEMENT_METHOD,
  ONLINE_PAIEMENT_METHOD,
  STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD,
} from '../../../core/vocabulary';
import { useTranslate } from '../../../i18n/translation';
import { paymentMethodName } from '../../receipt';
import { paymentMethodWasAddedToReceipt } from '../../sale/actions';
import { currentReceiptAlreadyChargedAmount, saleHasSavedCard } from '../../sale/selectors';
import { offersOtherTerminal, offersReader } from '../../terminal/offers';
import { AmountButton, type ChosenAmount, OtherAmountButton } from './AmountButtons';
import { cashSuggestions } from './cashSuggestions';
import { type PaymentContext, paymentRows } from './paymentRows';
import { TerminalRow } from './TerminalRow';

interface PaymentMethodChooserProps
  extends Partial<
    Pick<PaymentContext, 'cancellation' | 'otherPaiementMethod' | 'customPaymentMethods' | 'userPaysFees'>
  > {
  /** What is left to settle. */
  amount: number;
  /** Without it, the payment joins the sale at hand. */
  add?: (chosen: { readonly paymentMethod: ChosenAmount }) => void;
  /** With it, only cash may be more than the amount. */
  refuseMore?: () => void;
  /** What can still go back to the card that has paid online, and what is done when more is chosen. */
  onlineMax?: number;
  tooMuchForOnline?: () => void;
}

/** A second tap that comes so soon belongs to the first. */
const PAUSE_BETWEEN_TAPS = 500;
const CASH_SUGGESTIONS = 5;

/** The ways of paying, each with the amount that is left, or of giving money back. */
export function PaymentMethodChooser({
  amount,
  add,
  refuseMore,
  cancellation = false,
  otherPaiementMethod = false,
  customPaymentMethods = [],
  userPaysFees = false,
  onlineMax = 0,
  tooMuchForOnline,
}: PaymentMethodChooserProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const definitions = useSelector(businessAllCustomPaymentMethods);
  const hasChargedAmount = useSelector(currentReceiptAlreadyChargedAmount) > 0;
  const lastTap = useRef(Number.NEGATIVE_INFINITY);

  const select = (paymentMethod: ChosenAmount) => {
    const now = performance.now();
    if (now - lastTap.current < PAUSE_BETWEEN_TAPS) return;
    lastTap.current = now;
    if (refuseMore && paymentMethod.amount > amount && paymentMethod.method !== CASH_PAIEMENT_METHOD) {
      refuseMore();
      return;
    }
    if (tooMuchForOnline && paymentMethod.method === ONLINE_PAIEMENT_METHOD && paymentMethod.amount > onlineMax) {
      tooMuchForOnline();
      return;
    }
    if (add) add({ paymentMethod });
    else dispatch(paymentMethodWasAddedToReceipt({ paymentMethod }));
  };
  const hasSavedCard = useSelector(saleHasSavedCard);
  const offersOnline = cancellation ? onlineMax > 0 : hasSavedCard && !hasChargedAmount;
  const reads = useSelector(offersReader) && !cancellation;
  const readsElsewhere = useSelector(offersOtherTerminal) || cancellation;
  const context = {
    ...{ cancellation, otherPaiementMethod, customPaymentMethods, userPaysFees, hasChargedAmount },
    ...{ offersOnline, offersReader: reads, offersOtherTerminal: readsElsewhere },
  };
  return (
    <View>
      {paymentRows(context).map((method) => {
        if (method === STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD) {
          return <TerminalRow key={method} amount={amount} refuseMore={refuseMore} />;
        }
        const name = paymentMethodName(method, definitions, translate);
        const amounts =
          method === CASH_PAIEMENT_METHOD ? cashSuggestions(amount, cancellation ? 1 : CASH_SUGGESTIONS) : [amount];
        return (
          <View key={method} role="group" aria-label={name} style={styles.row}>
            <Text style={styles.name}>{name}</Text>
            <View style={styles.amounts}>
              {amounts.map((suggested) => (
                <AmountButton key={suggested} amount={suggested} method={method} onSelect={select} />
              ))}
              <OtherAmountButton method={method} onSelect={select} />
            </View>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 8 },
  name: { width: 200, paddingRight: 12, color: colors.grey900, fontSize: 14, fontWeight: UI.fontWeights.semiBold },
  amounts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
});
