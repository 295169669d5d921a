import { OrderedMap } from 'immutable';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Checkbox } from '../../../components/Checkbox';
import { LocalizedText } from '../../../components/LocalizedText';
import type { SelectItem } from '../../../components/selects/items';
import { Select } from '../../../components/selects/Select';
import { colors } from '../../../components/theme';
import { businessOrderedPeopleCalendars } from '../../../core/business/calendars';
import { CASH_PAIEMENT_METHOD } from '../../../core/vocabulary';
import { formatPrice } from '../../../helpers/prices';
import { useTranslate } from '../../../i18n/translation';
import { currentReceiptLines } from '../../sale/selectors';
import { OtherAmountButton } from './AmountButtons';
import {
  canBeChange,
  isTipTyped,
  type Paid,
  sellersOfSale,
  shownReceiver,
  type Tip,
  toggledTip,
  WHOLE_TEAM,
} from './tip';

interface TipSectionProps {
  tip: Tip;
  setTip: (tip: Tip) => void;
  paid: Paid;
  typeAmount: (amount: number) => void;
}

/** Money beyond the total can be a tip, for one person or for everybody who sold something. */
export function TipSection({ tip, setTip, paid, typeAmount }: TipSectionProps) {
  const translate = useTranslate();
  const people = useSelector(businessOrderedPeopleCalendars);
  const sellers = sellersOfSale(useSelector(currentReceiptLines));
  const { userPaysTip, tipAmount, tipPaymentMethod } = tip;
  const isTyped = isTipTyped(paid);

  const everybody: SelectItem = { name: translate('pos/paymentForm/wholeTeam'), color: colors.green500 };
  const receivers = OrderedMap<string, SelectItem>(people?.filter((_, id) => sellers.includes(id))).concat(
    sellers.length === 1 ? [] : [[WHOLE_TEAM, everybody]],
  );
  return (
    <View style={styles.row}>
      <Checkbox
        label={`${translate('pos/paymentForm/tip')}${userPaysTip && !isTyped ? ` (${formatPrice(tipAmount)})` : ''}`}
        checked={userPaysTip}
        disabled={!canBeChange(paid)}
        onPress={() => setTip(toggledTip(tip, paid))}
        style={styles.box}
      />
      {userPaysTip && isTyped && (
        <View style={styles.amount}>
          <OtherAmountButton
            method={tipPaymentMethod ?? CASH_PAIEMENT_METHOD}
            amount={tipAmount}
            text="pos/paymentForm/methods/tipAmount"
            onSelect={({ amount }) => typeAmount(amount)}
          />
          <LocalizedText path="punctuation/euroSign" />
        </View>
      )}
      {userPaysTip && (
        <Select
          items={receivers}
          selectedItem={shownReceiver(tip, sellers)}
          disabled={sellers.length === 1}
          onSelect={(id) => setTip({ ...tip, tipCalendars: id === WHOLE_TEAM ? sellers : [id] })}
          customStyle={styles.receiver}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16, paddingVertical: 8 },
  box: { minWidth: 184, paddingHorizontal: 0 },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  receiver: { width: 220 },
});
