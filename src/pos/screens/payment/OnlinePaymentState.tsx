import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Link } from '../../../components/buttons/Link';
import { LocalizedText } from '../../../components/LocalizedText';
import { Tag } from '../../../components/tables/Tag';
import { colors } from '../../../components/theme/colors';
import { currentBusinessCountryCode } from '../../../core/business/selectors';
import { fetch } from '../../../data/database';
import { ifPossible } from '../../../helpers/errors';
import { formatPrice } from '../../../helpers/prices';
import { computeFees, getFinalFees, PAYMENT_TYPE_CARD, type PaymentFeesTable } from '../../paymentFees';
import { currentReceiptOnlineCharge, currentReceiptUserPaysFees } from '../../sale/selectors';

/** A customer's card has paid, or will be charged with the sale. */
export function OnlinePaymentState({ takeOff }: { takeOff: () => void }) {
  const isPaid = Boolean(useSelector(currentReceiptOnlineCharge)?.amount);
  if (isPaid) {
    return (
      <View>
        <Tag type="green" localizedText="paiement/status/paid" />
      </View>
    );
  }
  return <Link text="payment/chosenMethod/usePaymentMethodOther" onPress={takeOff} style={styles.link} />;
}

async function feeOf(amount: number, countryCode: string): Promise<number> {
  const table = await ifPossible(fetch<PaymentFeesTable>('app_settings/stripe_fees'));
  return computeFees({ amount, stripeFees: await getFinalFees(table, countryCode, PAYMENT_TYPE_CARD) });
}

/** What leaves the card of the sale's customer, when he bears the fees. */
export function OnlineFee({ amount }: { amount: number }) {
  const charge = useSelector(currentReceiptOnlineCharge);
  return useSelector(currentReceiptUserPaysFees) ? <WithServiceFees amount={amount} paid={charge?.fee} /> : null;
}

/** An amount with its fee: that of its charge, or the one to expect. */
export function WithServiceFees({ amount, paid }: { amount: number; paid?: number }) {
  const countryCode = useSelector(currentBusinessCountryCode);
  const [expected, setExpected] = useState<number | null>(null);
  const isAsked = paid === undefined;
  useEffect(() => {
    if (!isAsked) return;
    let isShown = true;
    void feeOf(amount, countryCode).then((fee) => isShown && setExpected(fee));
    return () => {
      isShown = false;
    };
  }, [isAsked, amount, countryCode]);
  const fee = paid ?? expected;
  if (fee === null) return null;
  const args = { price: formatPrice(amount + fee, false, true) };
  return <LocalizedText path="pos/paymentForm/withServiceFees" args={args} style={styles.text} />;
}

const styles = StyleSheet.create({ link: { flexShrink: 1 }, text: { color: colors.grey800, fontSize: 14 } });
