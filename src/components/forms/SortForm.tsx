import type { OrderedMap } from 'immutable';
import { StyleSheet, View } from 'react-native';
import { ColorSquare } from '../ColorSquare';
import { SortableList, type SortableRowProps } from '../lists/SortableList';
import { Text } from '../Text';
import { colors, UI } from '../theme';
import { Form } from './Form';

export interface SortedEntry {
  readonly name?: string | null;
  readonly color?: string | null;
  /** Keeps its place, with its name struck through. */
  readonly deletedAt?: unknown;
}

interface SortFormProps {
  entries: OrderedMap<string, SortedEntry>;
  /** Receives all ids in their new order, after each move. */
  onSort: (ids: string[]) => void;
  dismiss: () => void;
}

/** Puts entries with a colour and a name in another order. Nothing is left to save when it closes. */
export const SortForm = ({ entries, onSort, dismiss }: SortFormProps) => (
  <Form noScroll headerActions={[{ icon: 'md-checkmark', isMain: true, onPress: dismiss }]}>
    <View style={styles.besideButton}>
      <View style={styles.card}>
        <SortableList data={entries} rowComponent={SortRow} onSort={onSort} />
      </View>
    </View>
  </Form>
);

const SortRow = ({ item: { name, color, deletedAt }, children }: SortableRowProps<SortedEntry>) => (
  <View style={styles.row}>
    <ColorSquare color={color} style={styles.color} />
    <Text numberOfLines={1} style={[styles.name, Boolean(deletedAt) && styles.deleted]}>
      {name}
    </Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  // The button's width on upright tablets. Beside another application, where little room is left, names come first.
  besideButton: { flex: 1, paddingHorizontal: '13%', paddingVertical: 28 },
  card: {
    width: 700,
    maxWidth: '100%',
    maxHeight: '100%',
    alignSelf: 'center',
    padding: 16,
    borderRadius: 6,
    backgroundColor: colors.white,
  },
  row: {
    minHeight: 52,
    paddingLeft: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  color: { width: 18, height: 18, borderRadius: 2 },
  name: { flex: 1, marginHorizontal: 12 },
  deleted: { color: colors.grey, textDecorationLine: 'line-through' },
});
