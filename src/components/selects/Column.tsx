import type { OrderedMap } from 'immutable';
import { type ReactNode, useEffect, useLayoutEffect, useMemo, useRef } from 'react';
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { RowsInView } from '../lists/RowsInView';

interface ColumnProps<Entry> {
  entries: OrderedMap<string, Entry>;
  renderEntry: (entry: Entry, key: string, isLast: boolean) => ReactNode;
  rowHeight: number;
  /** The entry that is in view when the column opens, below a few others. */
  shown?: string | null;
  /** Follows the last entry. */
  footer?: ReactNode;
  role?: 'group' | 'radiogroup';
  'aria-label'?: string;
  style?: StyleProp<ViewStyle>;
}

const ROWS_BEFORE_SHOWN = 3;

/** A column of an open list. Other entries are shown from their first one on. */
export function Column<Entry>({
  entries,
  renderEntry,
  rowHeight,
  shown,
  footer,
  role = 'group',
  ...view
}: ColumnProps<Entry>) {
  const rows = useMemo(() => entries.entrySeq().toArray(), [entries]);
  const scroller = useRef<ScrollView>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the column opens
  useLayoutEffect(() => {
    const index = rows.findIndex(([key]) => key === shown);
    if (index > 0) scroller.current?.scrollTo({ y: (index - ROWS_BEFORE_SHOWN) * rowHeight, animated: false });
  }, []);
  const keys = useRef(entries.keySeq());
  useEffect(() => {
    if (keys.current.equals(entries.keySeq())) return;
    keys.current = entries.keySeq();
    scroller.current?.scrollTo({ y: 0, animated: true });
  }, [entries]);

  return (
    <ScrollView {...view} ref={scroller} role={role}>
      <RowsInView
        count={rows.length}
        keyOf={(index) => rows[index]?.[0] ?? index}
        renderRow={(index) => {
          const row = rows[index];
          return row && renderEntry(row[1], row[0], index === rows.length - 1);
        }}
        estimatedHeight={rowHeight}
      />
      {footer}
    </ScrollView>
  );
}
