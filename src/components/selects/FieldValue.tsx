import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { colors } from '../theme';
import { ChosenItems } from './ChosenItems';
import { ItemText } from './ItemText';
import { colorOf, findItem } from './items';
import { chosenIds, type SelectProps } from './selectProps';

interface FieldValueProps {
  select: SelectProps;
  /** How a closed select shows the colour of what is chosen. */
  renderColor: (color: string) => ReactNode;
  textStyle?: StyleProp<TextStyle>;
}

/** What a closed select shows: the choice, or its placeholder. A choice that is not found any more shows nothing. */
export function FieldValue({ select, renderColor, textStyle }: FieldValueProps) {
  const { localizedPlaceholder, placeholder, placeholderTextStyle, label, localizeWith, isTranslated } = select;
  const [itemId] = chosenIds(select);
  if (itemId === undefined) {
    return (
      <LocalizedText
        path={localizedPlaceholder}
        rawText={localizedPlaceholder ? undefined : placeholder}
        numberOfLines={2}
        style={[styles.text, textStyle, styles.placeholder, placeholderTextStyle]}
      />
    );
  }
  if (select.multi) return <ChosenItems {...select} />;

  const item = findItem({ ...select, itemId });
  if (!item) return null;
  const color = colorOf(item, select.defaultColor);
  return (
    <>
      {color && !select.skipPlaceholderColor && renderColor(color)}
      <ItemText
        item={item}
        {...{ label, localizeWith, isTranslated }}
        style={[styles.text, textStyle, select.itemTextStyle]}
      />
    </>
  );
}

const styles = StyleSheet.create({ text: { flexShrink: 1 }, placeholder: { color: colors.grey700 } });
