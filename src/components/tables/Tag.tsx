import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { colors, UI } from '../theme';

export const TAG_TYPES = {
  GREY: 'grey',
  LIGHT_GREY: 'light_grey',
  ORANGE: 'orange',
  RED: 'red',
  GREEN: 'green',
  BLUE: 'blue',
} as const;

export type TagType = (typeof TAG_TYPES)[keyof typeof TAG_TYPES];

interface TagProps {
  type: TagType;
  /** Shown unchanged; it wins over the translated text. */
  text?: string;
  localizedText?: string;
  localizedTextArgs?: Record<string, unknown>;
  numberOfLines?: number;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  dataTestid?: string;
}

/** A small coloured pill that tells a status. */
export function Tag({ type, text, localizedText, localizedTextArgs, dataTestid, ...props }: TagProps) {
  const look = COLORS[type];
  if (!look) console.warn(`A tag has one of the types ${Object.values(TAG_TYPES).join(', ')}.`);
  return (
    <View testID={dataTestid} style={[styles.pill, look && { backgroundColor: look.background }, props.style]}>
      <LocalizedText
        path={localizedText}
        args={localizedTextArgs}
        rawText={text}
        numberOfLines={props.numberOfLines}
        style={[styles.text, look && { color: look.text }, props.textStyle]}
      />
    </View>
  );
}

const COLORS: Readonly<Record<TagType, { background: string; text: string }>> = {
  grey: { background: colors.grey900, text: colors.tagGreyTextColor },
  light_grey: { background: colors.grey700, text: colors.tagGreyTextColor },
  orange: { background: colors.orange, text: colors.tagOrangeTextColor },
  green: { background: colors.green200, text: colors.tagGreenTextColor },
  red: { background: colors.red200, text: colors.tagRedTextColor },
  blue: { background: colors.blue100, text: colors.white },
};

const styles = StyleSheet.create({
  pill: { alignSelf: 'flex-start', maxWidth: '100%', paddingVertical: 4, paddingHorizontal: 10, borderRadius: 60 },
  text: { fontSize: 12, lineHeight: 16, fontWeight: UI.fontWeights.bold },
});
