import type { OrderedMap } from 'immutable';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Checkbox } from '../Checkbox';
import { innerOutline } from '../inputs/fieldStyles';
import { FloatingPanel } from '../layers/FloatingPanel';
import { WithRelooking } from '../relooking';
import { colors, UI } from '../theme';

export const MultiSelectStates = { FULL: 'full', PARTIAL: 'partial', NONE: 'none' } as const;

type MultiSelectState = (typeof MultiSelectStates)[keyof typeof MultiSelectStates];

interface SingleMultiSelectProps {
  categoryName: string;
  items: OrderedMap<string, { readonly name?: string }>;
  categoryCheckState: () => MultiSelectState;
  isItemChecked: (id: string) => MultiSelectState;
  onFilterChanged: (id: string) => void;
  onFilterCleared: () => void;
}

/** The rest is above the control and below the panel. */
const SHARE_OF_SCREEN = 0.6;

const checkedOf = (state: MultiSelectState) => (state === 'partial' ? state : state === 'full');

/** One category with its items to tick, in a panel below the control with which it shares its parent. */
export function SingleMultiSelect({ categoryName, items, onFilterCleared, ...props }: SingleMultiSelectProps) {
  const { height } = useWindowDimensions();
  return (
    <WithRelooking>
      <FloatingPanel maxHeight={height * SHARE_OF_SCREEN} style={styles.panel}>
        <View style={styles.category}>
          <Checkbox
            label={categoryName}
            checked={checkedOf(props.categoryCheckState())}
            onPress={onFilterCleared}
            color={colors.grey800}
            style={innerOutline}
          />
        </View>
        <ScrollView>
          {items
            .map(({ name }, id) => (
              <Checkbox
                key={id}
                label={name}
                checked={checkedOf(props.isItemChecked(id))}
                onPress={() => props.onFilterChanged(id)}
                color={colors.grey800}
                style={innerOutline}
                labelStyle={styles.item}
              />
            ))
            .valueSeq()}
        </ScrollView>
      </FloatingPanel>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  panel: { position: 'absolute', top: '100%', minWidth: 200, marginTop: 4, zIndex: UI.layers.dropdown },
  category: { borderBottomWidth: UI.borderWidth, borderBottomColor: colors.grey200 },
  item: { fontWeight: UI.fontWeights.regular },
});
