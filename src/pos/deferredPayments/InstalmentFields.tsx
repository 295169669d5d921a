import { OrderedMap } from 'immutable';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { businessCustomPaymentMethods } from '../../catalogue/paymentMethods/state';
import { Button } from '../../components/buttons/Button';
import { TextInput } from '../../components/inputs/TextInput';
import { WithUnit } from '../../components/inputs/WithUnit';
import { LocalizedText } from '../../components/LocalizedText';
import { Select } from '../../components/selects/Select';
import { colors, UI } from '../../components/theme';
import { CASH_PAIEMENT_METHOD, CHEQUE_PAIEMENT_METHOD, CREDIT_CARD_PAIEMENT_METHOD } from '../../core/vocabulary';
import { formatPrice, parsePrice, typedPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';

interface LabelledRowProps {
  label: string;
  args?: Record<string, unknown>;
  isLight?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export const LabelledRow = ({ label, args, isLight, style, children }: LabelledRowProps) => (
  <View style={[styles.row, style]}>
    <LocalizedText path={label} args={args} style={[styles.label, isLight && styles.lightLabel]} />
    <View style={styles.fields}>{children}</View>
  </View>
);

interface EditableAmountProps {
  /** Cents. */
  amount: number;
  setAmount?: (amount: number) => void;
  /** What would exceed it can't be typed. */
  maxAmount?: number;
  disabled?: boolean;
  label: string;
}

/** An amount that is shown as a price, and typed as a plain number. */
export function EditableAmount({ amount, setAmount, maxAmount, disabled, label }: EditableAmountProps) {
  const translate = useTranslate();
  const [typed, setTyped] = useState<string>();
  const write = (text: string) => {
    const kept = typedPrice(text);
    const cents = parsePrice(kept);
    if (maxAmount && cents > maxAmount) return;
    setTyped(kept);
    setAmount?.(cents);
  };
  const shown = amount === 0 ? '' : formatPrice(amount, true);
  return (
    <WithUnit unit={translate('punctuation/euroSign')}>
      {({ box, text }) => (
        <TextInput
          width={100}
          centered
          aria-label={label}
          keyboardType="decimal-pad"
          disabled={disabled}
          value={typed ?? shown}
          onChangeText={write}
          onFocus={() => setTyped(amount === 0 ? '' : String(amount / 100))}
          onBlur={() => setTyped(undefined)}
          inputWrapperStyle={box}
          style={text}
        />
      )}
    </WithUnit>
  );
}

interface TotalRowProps {
  total: number;
  setTotal?: (total: number) => void;
  maxAmount?: number;
  disabled?: boolean;
  label?: string;
}

export function TotalRow({ total, setTotal, label = 'pos/deferredPayments/total', ...field }: TotalRowProps) {
  const translate = useTranslate();
  return (
    <LabelledRow label={label}>
      <EditableAmount {...field} amount={total} setAmount={setTotal} label={translate(label)} />
    </LabelledRow>
  );
}

const METHODS = [CREDIT_CARD_PAIEMENT_METHOD, CHEQUE_PAIEMENT_METHOD, CASH_PAIEMENT_METHOD];

interface PaymentMethodsRowProps {
  paymentMethod: string | null;
  setPaymentMethod: (method: string) => void;
}

/** Card, cheque, cash, or one of the salon's own methods. */
export function PaymentMethodsRow({ paymentMethod, setPaymentMethod }: PaymentMethodsRowProps) {
  const custom = useSelector(businessCustomPaymentMethods);
  return (
    <LabelledRow label="pos/deferredPayments/paymentMethods">
      {METHODS.map((method) => (
        <Button
          key={method}
          secondary
          text={`pos/paymentForm/methods/${method}`}
          selected={method === paymentMethod}
          onPress={() => setPaymentMethod(method)}
          style={styles.choice}
        />
      ))}
      {!custom.isEmpty() && (
        <Select
          items={OrderedMap(custom.map(({ name, color }) => ({ name, color })))}
          selectedItem={paymentMethod && custom.has(paymentMethod) ? paymentMethod : null}
          onSelect={setPaymentMethod}
          localizedPlaceholder="pos/paymentForm/methods/otherPaymentMethods"
          usePromptLayer
        />
      )}
    </LabelledRow>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, marginVertical: 8 },
  label: { width: 110, color: colors.grey900, fontSize: 14, lineHeight: 18, fontWeight: UI.fontWeights.bold },
  lightLabel: { fontWeight: UI.fontWeights.semiBold },
  fields: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  choice: { minWidth: 116 },
});
