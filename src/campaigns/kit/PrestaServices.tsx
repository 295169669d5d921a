import { StyleSheet, View } from 'react-native';
import { Checkbox } from '../../components/Checkbox';
import { InlineMultiRelooked } from '../../components/selects/InlineMultiRelooked';
import type { SelectItems } from '../../components/selects/items';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';

export const servicesIn = (tree: SelectItems): readonly string[] =>
  tree
    .valueSeq()
    .flatMap(({ children }) => children?.keySeq() ?? [])
    .toArray();

interface PrestaServicesProps {
  servicesTree: SelectItems;
  servicesSelected: readonly string[];
  /** Gets the whole new selection. */
  updateServicesSelected: (ids: readonly string[]) => void;
}

/** Chooses services: all of them by one box, or some in two columns. */
export function PrestaServices({ servicesTree, servicesSelected, updateServicesSelected }: PrestaServicesProps) {
  const all = servicesIn(servicesTree);
  const isAll = servicesSelected.length === all.length;
  return (
    <View style={styles.whole}>
      <Checkbox
        localizedLabel={isAll ? 'services/all' : 'actions/selectAll'}
        checked={isAll}
        onPress={() => updateServicesSelected(isAll ? [] : all)}
        wrapperStyle={styles.all}
      />
      {!isAll && <InlineMultiRelooked tree={servicesTree} value={servicesSelected} setValue={updateServicesSelected} />}
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { gap: 8, alignItems: 'flex-start' },
  all: {
    minWidth: 292,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 6,
    backgroundColor: colors.white,
  },
});
