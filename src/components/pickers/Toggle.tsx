import type { OrderedMap } from 'immutable';
import { StyleSheet, View } from 'react-native';
import { chunkBy } from '../../helpers/lists';
import { innerOutline, lightOutline } from '../inputs/fieldStyles';
import { LocalizedText } from '../LocalizedText';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';

interface ToggleProps {
  /** An entry that is null leaves its place empty. */
  items: OrderedMap<string, { readonly label: string } | null>;
  isSelected: (key: string) => boolean;
  toggle: (key: string) => void;
  /** Cells in a row; all in one when missing. */
  groupItemsBy?: number;
  /** What stands before "/" and the label in its translation key. */
  localizeWith?: string;
  disabled?: boolean;
}

/** A grid of cells that are switched on and off. */
export const Toggle = ({ items, isSelected, toggle, groupItemsBy, localizeWith, disabled }: ToggleProps) => (
  <View>
    {chunkBy([...items], groupItemsBy ?? Math.max(items.size, 1)).map((row, index) => (
      <View key={index} style={styles.row}>
        {row.map(([key, item]) => {
          if (!item) return <View key={key} style={styles.place} />;
          const isOn = isSelected(key);
          return (
            <Touchable
              key={key}
              role="checkbox"
              aria-checked={isOn}
              disabled={disabled}
              onPress={() => toggle(key)}
              style={[styles.place, styles.cell, innerOutline, isOn && [styles.selectedCell, lightOutline]]}
            >
              <LocalizedText
                path={localizeWith && `${localizeWith}/${item.label}`}
                rawText={localizeWith ? null : item.label}
                numberOfLines={1}
                style={[styles.label, isOn && styles.selectedLabel]}
              />
            </Touchable>
          );
        })}
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  place: { width: 50, height: 50, marginRight: 1, marginBottom: 1 },
  cell: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.white },
  selectedCell: { backgroundColor: UI.primary },
  label: { fontSize: 14, color: UI.textColor },
  selectedLabel: { color: colors.white, fontWeight: '500' },
});
