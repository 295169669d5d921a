import { type PressableProps, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { useLook } from '../relooking';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

interface LinkProps {
  /** Translation key. */
  text?: string;
  textArgs?: Record<string, unknown>;
  rawText?: string | null;
  onPress?: PressableProps['onPress'];
  disabled?: boolean;
  primary?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  numberOfLines?: number;
  testID?: string;
}

export function Link({ text, textArgs, rawText, primary, textStyle, numberOfLines, ...pressable }: LinkProps) {
  const look = useLook(oldLook, newLook);
  return (
    <Touchable {...pressable} style={[look.link, pressable.style]}>
      <LocalizedText
        path={text}
        args={textArgs}
        rawText={rawText}
        numberOfLines={numberOfLines}
        style={[styles.text, look.text, primary && styles.primary, textStyle]}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  text: { color: colors.grey900, textDecorationLine: 'underline' },
  primary: { fontWeight: UI.fontWeights.semiBold },
});

const oldLook = StyleSheet.create({ link: { padding: 20 }, text: {} });
const newLook = StyleSheet.create({ link: { padding: 16 }, text: { fontSize: 13 } });
