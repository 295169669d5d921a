import { type KeyboardEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatPrice } from '../../helpers/prices';
import { LONGEST_PAUSE } from '../../platform/scanner';
import { Form } from '../forms/Form';
import { noOutline } from '../inputs/fieldStyles';
import { Text } from '../Text';
import { colors, UI } from '../theme';
import { BACK, Keypad, typedKey, useKeyboard } from './Keypad';

export interface AmountPadProps {
  /** In cents, or a plain number with `integer`. */
  amount?: number | null;
  title?: string;
  integer?: boolean;
  onConfirm: (amount: number) => void;
}

const KEYS = [
  ['1', '2', '3'],
  ['4', '5', '6'],
  ['7', '8', '9'],
  ['00', '0', BACK],
];

const SHORTEST_CODE = 8;

/** The amount after a key was pressed; digits beyond what a number holds exactly are ignored. */
export function amountAfter(key: string, amount: number): number {
  if (key === BACK) return amount > 0 ? Math.trunc(amount / 10) : 0;
  const next = Number(`${amount}${key}`);
  return Number.isSafeInteger(next) ? next : amount;
}

/** The full-screen keypad on which an amount is typed, digit by digit from the right. */
export function AmountPad({
  amount: initialAmount,
  title,
  integer = false,
  onConfirm,
  dismiss,
}: AmountPadProps & { dismiss: () => void }) {
  const [amount, setAmount] = useState(initialAmount || 0);
  const press = (key: string) => setAmount((current) => amountAfter(key, current));
  const confirm = () => {
    if (amount !== 0 || integer) onConfirm(amount);
    dismiss();
  };

  const pad = useKeyboard();
  const burst = useRef({ digits: 0, lastAt: 0, before: amount });
  /** A bar-code scanner types like a keyboard: its digits are no amount. */
  const isScan = ({ key, repeat, timeStamp }: KeyboardEvent): boolean => {
    const { digits, lastAt, before } = burst.current;
    const goesOn = /^\d$/.test(key) && !repeat && timeStamp - lastAt <= LONGEST_PAUSE;
    burst.current = { digits: goesOn ? digits + 1 : 1, lastAt: timeStamp, before: goesOn ? before : amount };
    return burst.current.digits >= SHORTEST_CODE;
  };
  const keyboard = {
    onKeyDown: (event: KeyboardEvent) => {
      const key = typedKey(event);
      if (key && isScan(event)) setAmount(burst.current.before);
      else if (key) press(key);
      // On a key of the pad, Enter presses that key.
      if (event.key !== 'Enter' || event.target !== event.currentTarget) return;
      // Else it would press what opened the pad, too.
      event.preventDefault();
      confirm();
    },
  };

  return (
    <Form
      noScroll
      headerActions={[
        { icon: 'md-arrow-back', onPress: dismiss },
        { icon: 'md-checkmark', isMain: true, onPress: confirm },
      ]}
    >
      <View {...keyboard} ref={pad} tabIndex={-1} style={[styles.pad, noOutline]}>
        <View aria-live="polite" style={styles.header}>
          <Text style={styles.title}>{title}</Text>
          <Text style={[styles.amount, amount === 0 && styles.noAmount]}>
            {integer ? amount : formatPrice(amount, false, true)}
          </Text>
        </View>
        <Keypad keys={KEYS} onPress={press} style={styles.keys} />
      </View>
    </Form>
  );
}

const styles = StyleSheet.create({
  pad: { flex: 1, alignItems: 'center', paddingVertical: 28 },
  header: { alignItems: 'center', justifyContent: 'center', minHeight: 56, marginBottom: 20 },
  title: { fontSize: 14, color: colors.grey800 },
  amount: { fontSize: 32, fontWeight: UI.fontWeights.bold, color: UI.textColor },
  noAmount: { color: UI.grey },
  // Lower than its full height on a small screen
  keys: { width: 420, flex: 1, maxHeight: 584 },
});
