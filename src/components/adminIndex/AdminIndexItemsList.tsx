import type { OrderedMap } from 'immutable';
import { type ComponentType, type ReactNode, useCallback, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { RowsInView } from '../lists/RowsInView';
import { colors, UI } from '../theme';
import { type AdminRecord, type AdminSet, adminRows, type ItemRow, pathOf, type SetRow } from './adminRows';

export type AdminItemProps<Item> = Pick<ItemRow<Item>, 'data' | 'id' | 'parentsIds'>;

export interface AdminItemsSetProps<ItemsSet> extends Pick<SetRow<ItemsSet>, 'data' | 'id' | 'parentsIds'> {
  isCollapsed: boolean;
  onToggleCollapsed: () => void;
}

interface AdminIndexItemsListProps<Item extends AdminRecord, ItemsSet extends AdminSet<Item | ItemsSet>> {
  tree: OrderedMap<string, Item | ItemsSet>;
  itemComponent?: ComponentType<AdminItemProps<Item>>;
  itemsSetComponent?: ComponentType<AdminItemsSetProps<ItemsSet>>;
  isDisplayingDeleted?: boolean;
  /** Every record of the first level is drawn as a set, with or without children. */
  assumeHasChildren?: boolean;
}

/** Draws sets and their items as one list, so that only the rows in view cost anything. */
export function AdminIndexItemsList<Item extends AdminRecord, ItemsSet extends AdminSet<Item | ItemsSet>>({
  tree,
  itemComponent: ItemComponent,
  itemsSetComponent: SetComponent,
  isDisplayingDeleted = false,
  assumeHasChildren = false,
}: AdminIndexItemsListProps<Item, ItemsSet>) {
  const [collapsedSets, setCollapsedSets] = useState<ReadonlySet<string>>(new Set());
  const rows = useMemo(
    () => adminRows<Item, ItemsSet>(tree, { isDisplayingDeleted, assumeHasChildren, collapsedSets }),
    [tree, isDisplayingDeleted, assumeHasChildren, collapsedSets],
  );

  const toggle = useCallback((path: string) => {
    setCollapsedSets((collapsed) => {
      // The sets inside are open again when this one is.
      const others = [...collapsed].filter((other) => other !== path && !other.startsWith(`${path}/`));
      return new Set(collapsed.has(path) ? others : [...others, path]);
    });
  }, []);

  const renderRow = useCallback(
    (index: number): ReactNode => {
      const row = rows[index];
      if (!row) return null;
      const { id, parentsIds, endingSets } = row;
      if (!row.isSet) {
        return (
          <Boxes depth={parentsIds.length} endingSets={endingSets}>
            <View style={parentsIds.length > 0 && endingSets === 0 && styles.item}>
              {ItemComponent && <ItemComponent {...{ id, parentsIds }} data={row.data} />}
            </View>
          </Boxes>
        );
      }
      return (
        <Boxes depth={parentsIds.length + 1} endingSets={endingSets} isStart>
          {SetComponent && (
            <SetComponent
              {...{ id, parentsIds }}
              data={row.data}
              isCollapsed={row.isCollapsed}
              onToggleCollapsed={() => toggle(pathOf(parentsIds, id))}
            />
          )}
        </Boxes>
      );
    },
    [rows, ItemComponent, SetComponent, toggle],
  );

  if (tree.size === 0) return null;
  return (
    <ScrollView>
      <RowsInView
        count={rows.length}
        keyOf={(index) => {
          const row = rows[index];
          return row ? pathOf(row.parentsIds, row.id) : index;
        }}
        renderRow={renderRow}
      />
    </ScrollView>
  );
}

interface BoxesProps {
  /** How many sets lie around the row, its own included. */
  depth: number;
  endingSets: number;
  /** The row is the header of the innermost set. */
  isStart?: boolean;
  children: ReactNode;
}

/** Each row draws its part of the frames of the sets around it. */
function Boxes({ depth, endingSets, isStart, children }: BoxesProps) {
  if (depth === 0) return children;
  return (
    <Boxes depth={depth - 1} endingSets={endingSets - 1}>
      <View style={[styles.box, isStart && styles.boxStart, endingSets > 0 && styles.boxEnd]}>{children}</View>
    </Boxes>
  );
}

const frame = { width: UI.borderWidth, color: colors.grey200, radius: 6 };

const styles = StyleSheet.create({
  item: { borderBottomWidth: frame.width, borderBottomColor: frame.color },
  box: {
    overflow: 'hidden',
    borderColor: frame.color,
    borderLeftWidth: frame.width,
    borderRightWidth: frame.width,
  },
  boxStart: { borderTopWidth: frame.width, borderTopLeftRadius: frame.radius, borderTopRightRadius: frame.radius },
  boxEnd: {
    marginBottom: 13,
    borderBottomWidth: frame.width,
    borderBottomLeftRadius: frame.radius,
    borderBottomRightRadius: frame.radius,
  },
});
