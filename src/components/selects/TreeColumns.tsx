import { OrderedMap } from 'immutable';
import { type ComponentType, type ReactNode, useCallback, useMemo, useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type CheckState, leavesOf, stateOfNode, toggled } from '../../helpers/checkState';
import { RowsInView } from '../lists/RowsInView';
import type { SelectItem, SelectItems } from './items';

export interface TreeSelectProps {
  tree?: SelectItems;
  /** The ids of the checked leaves. */
  value?: readonly string[];
  setValue: (value: string[]) => void;
  /** The id under which a leaf stands in the value; its key when missing. */
  getItemId?(item: SelectItem, key: string): string;
  /** Shared by the columns. */
  maxWidth?: number;
  /** Follows the name. */
  itemSubtitle?(item: SelectItem, key: string): string | null | undefined;
}

export interface TreeRowProps {
  item: SelectItem;
  subtitle?: string | null;
  state: CheckState;
  /** Of a parent: whether its children fill the next column. */
  isOpen?: boolean;
  onPress: () => void;
  onToggle: () => void;
  style: StyleProp<ViewStyle>;
}

interface TreeColumnsProps extends TreeSelectProps {
  Row: ComponentType<TreeRowProps>;
  rowHeight: number;
  columnStyle?: StyleProp<ViewStyle>;
  rowStyle?: StyleProp<ViewStyle>;
  /** Stands at the foot of the first column. */
  footer?: ReactNode;
  /** Of the whole tree, when this is a later column. */
  depth?: number;
  /** Of the parent whose children these are. */
  name?: string;
}

const depthOf = (tree?: SelectItems): number =>
  tree ? 1 + Math.max(0, ...tree.valueSeq().map(({ children }) => depthOf(children))) : 0;

/** The columns of a tree whose leaves are checked: a column for each level, from left to right. */
export function TreeColumns({ tree = OrderedMap(), depth = depthOf(tree), footer, ...props }: TreeColumnsProps) {
  const { value = [], setValue, getItemId, maxWidth, itemSubtitle, Row, rowHeight, rowStyle } = props;
  const [lastOpened, setOpened] = useState<string>();
  const first = tree.keySeq().first();
  const openedKey = [lastOpened, first].find((key) => key !== undefined && tree.get(key)?.children);
  if (openedKey !== lastOpened) setOpened(openedKey);
  const opened = openedKey === undefined ? undefined : tree.get(openedKey);

  const entries = useMemo(() => tree.entrySeq().toArray(), [tree]);
  const checked = useMemo(() => new Set(value), [value]);
  const columnWidth = maxWidth === undefined ? undefined : maxWidth / depth;

  const renderRow = useCallback(
    (index: number) => {
      const entry = entries[index];
      if (!entry) return null;
      const [key, item] = entry;
      const toggle = () => setValue(toggled(value, leavesOf(item, key, getItemId)));
      return (
        <Row
          item={item}
          subtitle={itemSubtitle?.(item, key)}
          state={stateOfNode(item, key, checked, getItemId)}
          isOpen={item.children && key === openedKey}
          onPress={item.children ? () => setOpened(key) : toggle}
          onToggle={toggle}
          style={[styles.row, rowStyle]}
        />
      );
    },
    [entries, value, checked, setValue, getItemId, itemSubtitle, openedKey, rowStyle, Row],
  );

  return (
    <View style={props.name === undefined ? styles.columns : styles.among}>
      <ScrollView
        role="group"
        aria-label={props.name}
        style={[styles.column, { maxWidth: columnWidth }, props.columnStyle]}
      >
        <RowsInView
          count={entries.length}
          keyOf={(index) => entries[index]?.[0] ?? index}
          renderRow={renderRow}
          estimatedHeight={rowHeight}
        />
        {footer}
      </ScrollView>
      {opened?.children && <TreeColumns {...props} tree={opened.children} depth={depth} name={opened.name ?? ''} />}
    </View>
  );
}

const styles = StyleSheet.create({
  // Where the room is short, all columns give way alike.
  columns: { flexDirection: 'row', flexShrink: 1 },
  // Later columns stand beside the first one as if no box lay around them.
  among: { display: 'contents' },
  column: { flexGrow: 0 },
  row: { maxWidth: '100%' },
});
