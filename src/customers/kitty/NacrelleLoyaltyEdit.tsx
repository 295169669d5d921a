import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { PriceInputWithUnit } from '../../components/inputs/PriceInputWithUnit';
import { LocalizedText } from '../../components/LocalizedText';
import type { DropdownContentProps } from '../../components/layers/DropdownWrapper';
import { Modal } from '../../components/layers/Modal';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { afterReceipt, afterSpending, type Kitty } from './balance';

export const decimal = (value: number): string => String(value).replace('.', ',');

interface NacrelleLoyaltyEditProps extends DropdownContentProps {
  customerName?: string;
  kitty: Kitty;
  /** Whether a receipt fills the kitty, or an amount is spent out of it. */
  add: boolean;
  save: (kitty: Kitty) => void;
}

const Balance = ({ label, kitty: { points, gains } }: { label: string; kitty: Kitty }) => (
  <>
    <LocalizedText path={label} style={styles.label} />
    <LocalizedText
      path="nacrelleLoyalty/cagnotteState"
      args={{ gains: decimal(gains), points: decimal(points) }}
      style={styles.balance}
    />
  </>
);

export function NacrelleLoyaltyEdit({ customerName, kitty, add, save, dismiss }: NacrelleLoyaltyEditProps) {
  const [amount, setAmount] = useState(0);
  const euros = Math.max(0, amount / 100);
  const changed = add ? afterReceipt(kitty, euros) : afterSpending(kitty, euros);
  const submit = () => {
    if (!changed) return;
    if (euros > 0) save(changed);
    dismiss();
  };
  return (
    <Modal
      titlePath={`loyaltyPrograms/customer/${customerName ? 'editTitleWithName' : 'editTitleWithoutName'}`}
      titleArgs={{ name: customerName?.toLocaleUpperCase() }}
      dismiss={dismiss}
      submit={submit}
      submitButtonText="actions/save"
      error={!changed}
      cancel
      cancelButtonText="actions/cancel"
      childrenStyle={styles.content}
    >
      <Balance label="nacrelleLoyalty/initialAmount" kitty={kitty} />
      {add && <LocalizedText path="nacrelleLoyalty/transactionAmount" style={styles.label} />}
      <PriceInputWithUnit unit="€" value={amount} setValue={(value) => setAmount(value ?? 0)} />
      {!changed && <LocalizedText path="nacrelleLoyalty/chooseLowerAmount" role="alert" style={styles.error} />}
      {add && <LocalizedText path="nacrelleLoyalty/newPoints" args={{ newPoints: decimal(euros) }} />}
      {changed && euros > 0 && <Balance label="nacrelleLoyalty/newCagnotte" kitty={changed} />}
    </Modal>
  );
}

const styles = StyleSheet.create({
  content: { padding: 24, gap: 8, minWidth: 420 },
  label: { marginTop: 8, color: colors.grey900, fontWeight: UI.fontWeights.semiBold },
  balance: { color: colors.grey900 },
  error: { color: colors.red500 },
});
