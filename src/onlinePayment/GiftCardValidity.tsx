/*
 * Shows a number field between two translated texts and keeps the validity of gift cards in the
 * store in step with it. The field works on local state, filled from the store once, and passes
 * each change on as an action.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useStore } from 'react-redux';
import { IntegerInput } from '../components/inputs/IntegerInput';
import { LocalizedText } from '../components/LocalizedText';
import type { State } from '../core/store/state';
import { useTranslate } from '../i18n/translation';
import { giftCardValidity, userChangedGiftCardValidity } from './giftCards';

interface GiftCardValidityProps {
  /** Translation keys of what stands before and behind the field. */
  label: string;
  unit: string;
}

/** For how many months gift cards that are bought online last. Each change counts at once. */
export function GiftCardValidity({ label, unit }: GiftCardValidityProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  // Reads the store without subscribing to it, so a later change there does not replace what is
  // being typed.
  const store = useStore<State>();
  // The function runs on the first render only; null stands for a field without a number.
  const [months, setMonths] = useState<number | null>(() => giftCardValidity(store.getState()) ?? null);
  return (
    <View style={styles.row}>
      <LocalizedText path={label} />
      <IntegerInput
        width={75}
        nullify
        onlyNumerical
        maxLength={100}
        aria-label={translate(label)}
        value={months}
        setValue={(typed) => {
          // The local value keeps the field current, the action the store; null is passed on like
          // any number.
          setMonths(typed);
          dispatch(userChangedGiftCardValidity({ months: typed }));
        }}
      />
      <LocalizedText path={unit} />
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 } });
