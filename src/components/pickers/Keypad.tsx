import { type KeyboardEvent, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';

/** The key that takes the last digit away. */
export const BACK = '←';

/** What a press on the keyboard stands for on a keypad, if anything. */
export function typedKey({ key }: KeyboardEvent): string | undefined {
  if (key === 'Backspace') return BACK;
  return /^\d$/.test(key) ? key : undefined;
}

/** For the view around a keypad: it takes the keyboard as soon as it is shown. */
export function useKeyboard() {
  const pad = useRef<View>(null);
  useEffect(() => {
    const timer = setTimeout(() => pad.current?.focus());
    return () => clearTimeout(timer);
  }, []);
  return pad;
}

interface KeypadProps {
  keys: readonly (readonly string[])[];
  onPress: (key: string) => void;
  style?: StyleProp<ViewStyle>;
}

/** Large keys for digits, in rows that share the height. */
export function Keypad({ keys, onPress, style }: KeypadProps) {
  const translate = useTranslate();
  return (
    <View style={[styles.keys, style]}>
      {keys.map((row) => (
        <View key={row[0]} style={styles.row}>
          {row.map((key) => (
            <Touchable
              key={key}
              aria-label={key === BACK ? translate('controls/removeLastDigit') : undefined}
              onPress={() => onPress(key)}
              style={[styles.key, key === BACK && row.length === 2 && styles.wide]}
            >
              <Text style={styles.digit}>{key}</Text>
            </Touchable>
          ))}
        </View>
      ))}
    </View>
  );
}

const GAP = 8;

const styles = StyleSheet.create({
  keys: { gap: GAP },
  row: { flex: 1, flexDirection: 'row', gap: GAP },
  key: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 8,
  },
  // Below two others
  wide: { flexGrow: 2, flexBasis: GAP },
  digit: { fontSize: 32, color: UI.textColor },
});
