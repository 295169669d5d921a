/*
 * A bar in which a number and a unit are chosen to move an end date. It turns them into minutes
 * and hands these to onExtend; which items are meant is for the caller to know.
 */
import { OrderedMap } from 'immutable';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/buttons/Button';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { LocalizedText } from '../../components/LocalizedText';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { Select } from '../../components/selects/Select';
import { colors, UI } from '../../components/theme';
import { useTranslate } from '../../i18n/translation';

/** In minutes. A month counts 30 days. */
const UNITS = { days: 1440, months: 43_200 } as const;
/**
 * Follows UNITS, but the list of items below is written out and has to be extended with it.
 */
type Unit = keyof typeof UNITS;

export interface ExtensionProps {
  /** The key of "Extend … by". */
  text: string;
  /** The beginning of the keys of the units. */
  units: string;
  /**
   * The minutes may be negative but are never 0.
   */
  onExtend: (minutes: number) => void;
}

/** Extends what was chosen by some days or months; a negative number takes them away. */
export function Extension({ text, units, onExtend }: ExtensionProps) {
  const translate = useTranslate();
  const [quantity, setQuantity] = useState<number | null>(1);
  const [unit, setUnit] = useState<Unit>('days');
  // This is never set back. The message also requires an empty or zero quantity, so it goes away
  // once a number is entered.
  const [isRefused, setIsRefused] = useState(false);
  const items = OrderedMap(
    (['days', 'months'] as const).map((each) => [each, { name: translate(`${units}/${each}`) }]),
  );
  // 2 months give 2 * 43200 = 86400 minutes, and -3 days give -4320. An empty field and 0 are both
  // refused.
  const submit = () => (quantity ? onExtend(quantity * UNITS[unit]) : setIsRefused(true));
  return (
    <View style={styles.bar}>
      <LocalizedText path={text} style={styles.text} />
      <IntegerInput width={70} nullify value={quantity} setValue={setQuantity} aria-label={translate(text)} />
      <Select<Unit> items={items} selectedItem={unit} onSelect={setUnit} />
      <Button text="actions/validate" onPress={submit} />
      <ErrorMessage error={isRefused && !quantity} text="emittedCures/errorExtends" />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 8,
    paddingHorizontal: 16,
    backgroundColor: colors.grey100,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  text: { color: colors.grey900, fontSize: 14 },
});
