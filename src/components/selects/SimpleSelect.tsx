import type { List } from 'immutable';
import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Icon } from '../Icon';
import { LocalizedText } from '../LocalizedText';
import { shadows } from '../layers/shadows';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';
import { ChoiceRow } from './ChoiceRow';
import { OpenList } from './OpenList';

interface Choice {
  readonly id: string;
  readonly name: string;
}

interface SimpleSelectProps {
  items: List<Choice>;
  selectedItem?: string | null;
  onSelect: (id: string) => void;
  itemTextStyle?: StyleProp<TextStyle>;
  localizedPlaceholder?: string;
}

/** A small chooser in the top right corner of its parent, whose list opens in place. */
export function SimpleSelect({
  items,
  selectedItem,
  onSelect,
  itemTextStyle,
  localizedPlaceholder,
}: SimpleSelectProps) {
  const [isOpen, setIsOpen] = useState(false);
  const chosen = items.find(({ id }) => id === selectedItem);

  return (
    <View style={styles.wrapper}>
      {isOpen && <Touchable role="none" tabIndex={-1} onPress={() => setIsOpen(false)} style={styles.surroundings} />}
      <Touchable aria-expanded={isOpen} onPress={() => setIsOpen(!isOpen)} style={styles.field}>
        <LocalizedText path={chosen?.name ?? localizedPlaceholder} style={[styles.fieldText, itemTextStyle]} />
        <Icon name={isOpen ? 'caret-up-outline' : 'caret-down-outline'} size={20} color={colors.grey900} />
      </Touchable>
      {isOpen && (
        <OpenList dismiss={() => setIsOpen(false)} style={[styles.list, shadows.panel]}>
          <View role="radiogroup">
            {items.map(({ id, name }, index) => {
              const isChosen = id === selectedItem;
              return (
                <ChoiceRow
                  key={id}
                  text={name}
                  state={isChosen}
                  isStrong={isChosen}
                  onPress={() => {
                    onSelect(id);
                    setIsOpen(false);
                  }}
                  style={[styles.card, index === items.size - 1 && styles.lastCard, isChosen && styles.chosenCard]}
                  textStyle={styles.cardText}
                />
              );
            })}
          </View>
        </OpenList>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  wrapper: { position: 'absolute', top: 28, right: 54, alignItems: 'flex-end', zIndex: UI.layers.dropdown },
  // A touch beside the open list closes it.
  surroundings: { position: 'absolute', top: -3000, right: -3000, bottom: -3000, left: -3000, cursor: 'auto' },
  field: { flexDirection: 'row', alignItems: 'center', minHeight: 44, gap: 4 },
  fieldText: { color: colors.grey900, fontSize: 14, fontWeight: UI.fontWeights.semiBold },
  list: {
    position: 'absolute',
    top: 48,
    right: 0,
    borderRadius: 6,
    overflow: 'hidden',
  },
  card: {
    width: 232,
    height: 50,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  lastCard: { borderBottomWidth: 0 },
  chosenCard: { backgroundColor: colors.green500 },
  cardText: { color: colors.grey900, fontSize: 14 },
});
