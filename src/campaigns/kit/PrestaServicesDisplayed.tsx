import { StyleSheet, View } from 'react-native';
import { Checkbox } from '../../components/Checkbox';
import { Icon } from '../../components/Icon';
import { LocalizedText } from '../../components/LocalizedText';
import { Dropdown } from '../../components/layers/Dropdown';
import type { DropdownContentProps } from '../../components/layers/DropdownWrapper';
import { Modal } from '../../components/layers/Modal';
import type { SelectItems } from '../../components/selects/items';
import { colorOf } from '../../components/selects/items';
import { TreeColumns, type TreeRowProps } from '../../components/selects/TreeColumns';
import { Text } from '../../components/Text';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { servicesIn } from './PrestaServices';

interface PrestaServicesDisplayedProps {
  servicesTree: SelectItems;
  servicesSelected: readonly string[];
}

/** Tells which services were chosen. */
export function PrestaServicesDisplayed({ servicesTree, servicesSelected }: PrestaServicesDisplayedProps) {
  if (servicesSelected.length === servicesIn(servicesTree).length) {
    return <Checkbox localizedLabel="services/all" checked disabled wrapperStyle={[styles.field, styles.grey]} />;
  }
  const chosen = new Set(servicesSelected);
  const tree = servicesTree
    .map((set) => ({ ...set, children: set.children?.filter((_service, id) => chosen.has(id)) }))
    .filter(({ children }) => children?.size);
  return (
    <Dropdown component={ChosenServices} props={{ tree, skipPositionning: true }} usePromptLayer style={styles.field}>
      <LocalizedText path="services/seeSelected" style={styles.text} />
      <Icon name="caret-down-outline" size={16} />
    </Dropdown>
  );
}

const ChosenServices = ({ tree, dismiss }: { tree: SelectItems } & DropdownContentProps) => (
  <Modal titlePath="services/seeSelected" dismiss={dismiss} style={styles.card}>
    <TreeColumns tree={tree} setValue={() => undefined} Row={ChosenRow} rowHeight={45} columnStyle={styles.column} />
  </Modal>
);

function ChosenRow({ item, isOpen, onPress, style }: TreeRowProps) {
  const content = (
    <>
      <View style={[styles.bar, { backgroundColor: colorOf(item, true) }]} />
      <Text style={styles.text}>{item.name}</Text>
    </>
  );
  if (!item.children) return <View style={[styles.row, style]}>{content}</View>;
  return (
    <Touchable aria-expanded={isOpen} onPress={onPress} style={[styles.row, isOpen && styles.grey, style]}>
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  field: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 44,
    paddingHorizontal: 16,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    borderRadius: 6,
  },
  grey: { backgroundColor: colors.grey200 },
  text: { flexShrink: 1, color: colors.grey900 },
  card: { width: 780 },
  column: { width: 390, height: 500 },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 45, paddingVertical: 8, paddingHorizontal: 16 },
  bar: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 4 },
});
