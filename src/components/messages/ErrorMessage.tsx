import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { useIsRelooked } from '../relooking';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { MessageBadge } from './MessageBadge';

export interface ErrorMessageProps {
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
  const look = isRelooked ? newLook : oldLook;
  return (
    <View role="alert" style={[look.box, style]}>
      {isRelooked && <MessageBadge type="error" />}
      <LocalizedText path={text} args={textArgs} testID={testID} style={[styles.text, look.text]} />
    </View>
  );
}

const styles = StyleSheet.create({ text: { flexShrink: 1, lineHeight: 18 } });

const oldLook = StyleSheet.create({
  box: { padding: 12, borderWidth: 2 * UI.borderWidth, borderColor: colors.green500 },
  text: { color: colors.green500, fontWeight: UI.fontWeights.bold },
});

const newLook = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    padding: 12,
    borderRadius: 6,
    borderWidth: UI.borderWidth,
    borderColor: '#fc8181',
    backgroundColor: '#fff5f5',
  },
  text: { color: '#742a2a', fontSize: 13 },
});
