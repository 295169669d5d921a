/*
 * Shows a titled value in a disabled text input.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { useTranslate } from '../../i18n/translation';
import { stepStyles } from './stepStyles';

/** A value that can only be read here, under its title. */
export function ReadOnlyField({ title, value, style }: { title: string; value: string; style?: StyleProp<ViewStyle> }) {
  // LocalizedText takes the path and translates it itself, while aria-label needs the finished
  // text. The caller's style comes after the field's own and so overrides it.
  const translate = useTranslate();
  return (
    <View style={[styles.field, style]}>
      <LocalizedText path={title} style={stepStyles.title} />
      <TextInput value={value} disabled aria-label={translate(title)} />
    </View>
  );
}

const styles = StyleSheet.create({ field: { flex: 1, minWidth: 240, gap: 8 } });
