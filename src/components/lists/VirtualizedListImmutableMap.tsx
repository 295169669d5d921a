import type { Collection } from 'immutable';
import { type ComponentType, isValidElement, type ReactElement, type ReactNode, useCallback, useMemo } from 'react';
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { RowsInView } from './RowsInView';

interface VirtualizedListImmutableMapProps<Item> {
  /** Drawn in its own order. The key of an item of a list is its place. */
  immutableData: Collection.Keyed<string, Item> | Collection.Indexed<Item>;
  renderItem: (row: { item: Item; itemKey: string }) => ReactNode;
  /** Rows are drawn again when it changes. */
  extraData?: unknown;
  ListEmptyComponent?: ComponentType | ReactElement;
  ListFooterComponent?: ComponentType | ReactElement;
  onEndReached?: () => void;
  onEndReachedThreshold?: number;
  scrollEnabled?: boolean;
  showsVerticalScrollIndicator?: boolean;
  style?: StyleProp<ViewStyle>;
}

const draw = (Part?: ComponentType | ReactElement): ReactNode => {
  if (!Part || isValidElement(Part)) return Part;
  return <Part />;
};

/** A scrolling list with one row for each entry of a map, of which only those near the visible part are drawn. */
export function VirtualizedListImmutableMap<Item>({
  immutableData,
  renderItem,
  extraData,
  ListEmptyComponent,
  ListFooterComponent,
  onEndReached,
  onEndReachedThreshold,
  ...scrolling
}: VirtualizedListImmutableMapProps<Item>) {
  const entries = useMemo(() => immutableData.entrySeq().toArray(), [immutableData]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another `extraData` draws the rows again
  const renderRow = useCallback(
    (index: number) => {
      const entry = entries[index];
      return entry && renderItem({ itemKey: String(entry[0]), item: entry[1] });
    },
    [entries, renderItem, extraData],
  );
  const keyOf = useCallback((index: number) => entries[index]?.[0] ?? index, [entries]);

  return (
    <ScrollView {...scrolling}>
      {entries.length === 0 ? (
        draw(ListEmptyComponent)
      ) : (
        <RowsInView
          count={entries.length}
          keyOf={keyOf}
          renderRow={renderRow}
          onEndReached={onEndReached}
          endReachedThreshold={onEndReachedThreshold}
        />
      )}
      {draw(ListFooterComponent)}
    </ScrollView>
  );
}
