import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import { AmountPad } from '../../../components/pickers/AmountPad';
import { Text } from '../../../components/Text';
import { Touchable } from '../../../components/Touchable';
import { colors, UI } from '../../../components/theme';
import { currentDropdownChanged } from '../../../core/globalUI/state';
import { formatPrice } from '../../../helpers/prices';
import { useTranslate } from '../../../i18n/translation';

export interface ChosenAmount {
  readonly amount: number;
  readonly method: string;
}

interface AmountButtonProps {
  amount: number;
  method: string;
  onSelect: (chosen: ChosenAmount) => void;
  disabled?: boolean;
}

/** Pays a suggested amount with one tap. */
export const AmountButton = ({ amount, method, onSelect, disabled }: AmountButtonProps) => (
  <AmountBox text={formatPrice(amount, false, true)} onPress={() => onSelect({ amount, method })} disabled={disabled} />
);

interface OtherAmountButtonProps extends Omit<AmountButtonProps, 'amount'> {
  amount?: number | null;
  /** Says what can be typed while there is no amount. */
  text?: string;
}

/** Opens the pad on which an amount is typed. */
export function OtherAmountButton({
  amount,
  text = 'pos/paymentForm/methods/otherAmount',
  method,
  onSelect,
  disabled,
}: OtherAmountButtonProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const type = () => {
    const onConfirm = (typed: number) => onSelect({ amount: typed, method });
    dispatch(currentDropdownChanged({ component: AmountPad, props: { skipPositionning: true, onConfirm } }));
  };
  return <AmountBox text={amount ? formatPrice(amount, true) : translate(text)} onPress={type} disabled={disabled} />;
}

const AmountBox = ({ text, onPress, disabled }: { text: string; onPress: () => void; disabled?: boolean }) => (
  <Touchable onPress={onPress} disabled={disabled} style={[styles.box, disabled && styles.disabled]}>
    <Text style={styles.text}>{text}</Text>
  </Touchable>
);

const styles = StyleSheet.create({
  box: {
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
  disabled: { backgroundColor: colors.grey200 },
  text: { color: colors.grey900, fontSize: 14, fontWeight: UI.fontWeights.semiBold },
});
