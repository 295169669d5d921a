/*
 * Draws a keypad for a short numeric code and hands the code to its owner once it is complete.
 * Clicks on the keys and typing on a keyboard both end in the same press function, which gathers
 * the digits in local state. The owner's onCode answers with the key of a refusal text, or with
 * undefined to accept, and the pad shows that answer until further typing clears or replaces it.
 */
import { type KeyboardEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { noOutline } from '../../components/inputs/fieldStyles';
import { LocalizedText } from '../../components/LocalizedText';
import { BACK, Keypad, typedKey, useKeyboard } from '../../components/pickers/Keypad';
import { colors, UI } from '../../components/theme';
import { times } from '../../helpers/lists';

export const CODE_KEYS = [
  ['1', '2', '3'],
  ['4', '5', '6'],
  ['7', '8', '9'],
  ['0', BACK],
];

/**
 * Reaching this length is what submits a code, as there is no confirm key. The pattern in errorOf
 * accepts the same four digits, so a change here alone would leave saved codes that can't be
 * typed.
 */
export const CODE_LENGTH = 4;

interface CodePadProps {
  /** Judges a whole code, and gives the key of the text that says why it is refused. */
  onCode: (code: string) => string | undefined;
  /** Shown while nothing is refused. */
  invitation?: string;
  /** A refusal is told until the next code is whole. */
  refusalStays?: boolean;
}

/** How much of a code was typed. */
export const CodeBoxes = ({ count }: { count: number }) => (
  <View style={styles.boxes}>
    {times(CODE_LENGTH, (place) => (
      <View key={place} style={styles.box}>
        {place < count && <View style={styles.digit} />}
      </View>
    ))}
  </View>
);

/** Takes a code of four digits, which nobody who looks on can read. */
export function CodePad({ onCode, invitation, refusalStays }: CodePadProps) {
  const [digits, setDigits] = useState('');
  const [refusal, setRefusal] = useState<string>();
  const pad = useKeyboard();
  const press = (key: string) => {
    const typed = key === BACK ? digits.slice(0, -1) : digits + key;
    const isWhole = typed.length === CODE_LENGTH;
    // With refusalStays, only a whole code touches the refusal; otherwise the first key after it
    // already clears it.
    if (isWhole || !refusalStays) setRefusal(isWhole ? onCode(typed) : undefined);
    // Accepted or refused, a whole code is dropped at once: after '222', a '2' submits '2222' and
    // the next key starts anew.
    setDigits(isWhole ? '' : typed);
  };
  const keyboard = {
    onKeyDown: (event: KeyboardEvent) => {
      const key = typedKey(event);
      if (key) press(key);
    },
  };
  const message = refusal ?? invitation;
  return (
    <View {...keyboard} ref={pad} tabIndex={-1} style={[styles.pad, noOutline]}>
      {message && (
        <View role={refusal ? 'alert' : undefined}>
          <LocalizedText path={message} style={[styles.message, refusal ? styles.refusal : undefined]} />
        </View>
      )}
      <CodeBoxes count={digits.length} />
      <Keypad keys={CODE_KEYS} onPress={press} style={styles.keys} />
    </View>
  );
}

const styles = StyleSheet.create({
  pad: { width: 288, maxWidth: '100%', alignSelf: 'center', gap: 20, paddingBottom: 24 },
  message: { textAlign: 'center', fontSize: 16, lineHeight: 22, color: colors.grey800 },
  refusal: { color: colors.red900, fontWeight: UI.fontWeights.semiBold },
  boxes: { flexDirection: 'row', justifyContent: 'center', gap: 12 },
  box: {
    width: 52,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey400,
    borderRadius: 6,
  },
  digit: { width: 12, height: 12, borderRadius: 6, backgroundColor: colors.grey900 },
  keys: { height: 280 },
});
