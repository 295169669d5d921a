import { StyleSheet, View } from 'react-native';
import { chunkBy } from '../../helpers/lists';
import { pad } from '../../helpers/time';
import { innerOutline, lightOutline } from '../inputs/fieldStyles';
import type { DropdownContentProps } from '../layers/DropdownWrapper';
import { FloatingPanel } from '../layers/FloatingPanel';
import { OpenList } from '../selects/OpenList';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';

interface TimeGridProps extends DropdownContentProps {
  values: readonly number[];
  value: number;
  onSelect: (value: number) => void;
}

/** Hours or minutes, four in a row. */
export const TimeGrid = ({ values, value, onSelect, dismiss, maxHeight }: TimeGridProps) => (
  <FloatingPanel maxHeight={maxHeight} style={styles.panel}>
    <OpenList>
      <View role="radiogroup" style={styles.rows}>
        {chunkBy(values, 4).map((row) => (
          <View key={row[0]} style={styles.row}>
            {row.map((cell) => {
              const isChosen = cell === Math.trunc(value);
              return (
                <Touchable
                  key={cell}
                  role="radio"
                  aria-checked={isChosen}
                  onPress={() => {
                    dismiss();
                    onSelect(cell);
                  }}
                  style={[styles.cell, innerOutline, isChosen && [styles.chosenCell, lightOutline]]}
                >
                  <Text style={[styles.number, isChosen && styles.chosenNumber]}>{pad(cell)}</Text>
                </Touchable>
              );
            })}
          </View>
        ))}
      </View>
    </OpenList>
  </FloatingPanel>
);

const styles = StyleSheet.create({
  panel: { width: 225 },
  rows: { gap: 1, backgroundColor: colors.grey200 },
  row: { flexDirection: 'row', gap: 1 },
  cell: { flex: 1, height: 55, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.white },
  chosenCell: { backgroundColor: UI.primary },
  number: { fontSize: 14, color: UI.textColor },
  chosenNumber: { color: colors.white, fontWeight: UI.fontWeights.semiBold },
});
