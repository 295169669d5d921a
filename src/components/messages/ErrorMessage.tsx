import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { useIsRelooked } from '../relooking';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { Message } from './Message';

interface ErrorMessageProps {
  /** The box is drawn only while this counts as true. */
  error?: unknown;
  text?: string;
  textArgs?: Record<string, unknown>;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function ErrorMessage({ error, text, textArgs, style, testID }: ErrorMessageProps) {
  const isRelooked = useIsRelooked();
  if (!error) return null;
  if (isRelooked) {
    return (
      <Message
        type="error"
        localizedText={text}
        localizedArgs={textArgs}
        testID={testID}
        style={style}
        textStyle={styles.relookedText}
      />
    );
  }
  return (
    <View role="alert" style={[styles.box, style]}>
      <LocalizedText path={text} args={textArgs} testID={testID} style={styles.text} />
    </View>
  );
}

const styles = StyleSheet.create({
  relookedText: { color: '#742a2a' },
  // No wider than its text, it does not run under the buttons at the top of a form.
  box: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    padding: 12,
    borderWidth: 2 * UI.borderWidth,
    borderColor: colors.green500,
  },
  text: { color: colors.green500, lineHeight: 18, fontWeight: UI.fontWeights.bold },
});
