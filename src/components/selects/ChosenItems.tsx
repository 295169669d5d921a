import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { pieColor } from '../../helpers/pieColor';
import { useTranslate } from '../../i18n/translation';
import { ColorSquare } from '../ColorSquare';
import { LocalizedText } from '../LocalizedText';
import { Touchable } from '../Touchable';
import { colors, globalStyles, UI } from '../theme';
import { ItemText } from './ItemText';
import { colorOf, findItem, type SelectItem, textOf } from './items';
import type { SelectProps } from './selectProps';

/** Dark on light colours, light on dark ones. */
const textColorOn = (background: string): string => {
  const { r, g, b } = pieColor(background) ?? { r: 0, g: 0, b: 0 };
  return 0.3 * r + 0.59 * g + 0.11 * b > 120 ? UI.textColor : colors.white;
};

/** What the closed select shows of a multiple choice: chips that can be removed, or with checkboxes a line of texts. */
export const ChosenItems = memo(function ChosenItems(props: SelectProps) {
  const { items, alternateItems, selectedItems = [], withCheckboxes, displaySelectedAsSentence } = props;
  const chosen = selectedItems.flatMap((itemId) => {
    const item = findItem({ items, alternateItems, itemId });
    return item ? [{ itemId, item }] : [];
  });

  return (
    <View style={[styles.items, displaySelectedAsSentence ? styles.sentence : styles.spaced]}>
      {chosen.map(({ itemId, item }, index) =>
        withCheckboxes ? (
          <CheckedItem key={itemId} {...props} item={item} isLast={index === chosen.length - 1} />
        ) : (
          <Chip key={itemId} {...props} itemId={itemId} item={item} />
        ),
      )}
    </View>
  );
});

function CheckedItem({ item, isLast, ...props }: SelectProps & { item: SelectItem; isLast: boolean }) {
  const color = colorOf(item, props.defaultColor);
  const { displaySelectedAsSentence, label, localizeWith, isTranslated, itemTextStyle } = props;
  return (
    <View style={styles.checkedItem}>
      {color && !displaySelectedAsSentence && <ColorSquare color={color} style={styles.square} />}
      <ItemText
        item={item}
        {...{ label, localizeWith, isTranslated }}
        suffix={displaySelectedAsSentence && !isLast ? ', ' : ''}
        style={itemTextStyle}
      />
    </View>
  );
}

function Chip({ itemId, item, ...props }: SelectProps & { itemId: string; item: SelectItem }) {
  const translate = useTranslate();
  const { label, localizeWith, isTranslated, itemTextStyle, onRemove } = props;
  const texts = { label, localizeWith, isTranslated };
  const color = colorOf(item, props.defaultColor);
  const textStyle = color ? { color: textColorOn(color) } : undefined;
  return (
    <View style={[globalStyles.selectLabel, styles.chip, color ? { backgroundColor: color } : undefined]}>
      <ItemText item={item} {...texts} style={[styles.chipText, textStyle, itemTextStyle]} />
      <Touchable
        aria-label={`${translate('actions/remove')} ${textOf(item, texts, translate)}`}
        onPress={() => onRemove?.(itemId)}
        isSmall
        style={globalStyles.removeLabel}
      >
        <LocalizedText path="punctuation/times" style={[textStyle, globalStyles.removeLabelText]} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  items: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', pointerEvents: 'box-none' },
  spaced: { gap: 12, rowGap: 6 },
  sentence: { gap: 0 },
  checkedItem: { flexDirection: 'row', alignItems: 'center' },
  square: { width: 18, height: 18, borderRadius: 2, marginRight: 8 },
  // A press beside the mark that removes it opens the list.
  chip: { alignItems: 'center', marginRight: 0, pointerEvents: 'box-none' },
  chipText: { pointerEvents: 'none' },
});
