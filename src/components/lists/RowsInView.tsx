import { memo, type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { View } from 'react-native';
import { heightsOfChildren, type StretchWatch, watchVisibleStretch } from '../../platform/visibleStretch';
import { type DrawnRows, drawnRows } from './drawnRows';

interface RowsInViewProps {
  count: number;
  keyOf: (index: number) => string | number;
  /** Rows are drawn again when it is another function. */
  renderRow: (index: number) => ReactNode;
  /** How many rows are drawn before anything is measured. */
  initialCount?: number;
  /** Of most rows; missing, the first ones tell. */
  estimatedHeight?: number;
  /** Called once for each `count` when the end of the rows comes within this many visible heights. */
  onEndReached?: () => void;
  endReachedThreshold?: number;
}

const Row = memo(function Row({ index, renderRow }: { index: number; renderRow: RowsInViewProps['renderRow'] }) {
  return <View>{renderRow(index)}</View>;
});

const sameRows = (a: DrawnRows, b: DrawnRows) =>
  a.first === b.first && a.end === b.end && a.above === b.above && a.below === b.below;

/** Draws those of many rows that can be seen, in the same frame as the scroll. Rows may differ in height. */
export function RowsInView({
  count,
  keyOf,
  renderRow,
  initialCount = 15,
  estimatedHeight,
  onEndReached,
  endReachedThreshold = 2,
}: RowsInViewProps) {
  const container = useRef<View>(null);
  const watch = useRef<StretchWatch>(undefined);
  const heights = useRef<number[]>([]);
  const usualHeight = useRef(estimatedHeight ?? 48);
  const countAtEnd = useRef(-1);
  const [drawn, setDrawn] = useState<DrawnRows>(() => ({
    first: 0,
    end: initialCount,
    above: 0,
    below: Math.max(0, count - initialCount) * usualHeight.current,
  }));

  const refresh = () => {
    const stretch = watch.current?.current();
    if (!stretch || !(container.current instanceof Element)) return;
    const measured = heightsOfChildren(container.current).slice(1, -1);
    const total = measured.reduce((sum, height) => sum + height, 0);
    // Not laid out, as in a hidden tab
    if (measured.length > 0 && total === 0) return;
    if (estimatedHeight === undefined && heights.current.length === 0 && total > 0)
      usualHeight.current = total / measured.length;
    measured.forEach((height, index) => {
      heights.current[drawn.first + index] = height;
    });

    const next = drawnRows((index) => heights.current[index] ?? usualHeight.current, count, stretch);
    if (!sameRows(drawn, next)) setDrawn(next);

    const distanceToEnd = container.current.getBoundingClientRect().height - stretch.bottom;
    if (countAtEnd.current !== count && distanceToEnd <= endReachedThreshold * (stretch.bottom - stretch.top)) {
      countAtEnd.current = count;
      onEndReached?.();
    }
  };

  const latestRefresh = useRef(refresh);
  useLayoutEffect(() => {
    if (!(container.current instanceof Element)) return;
    watch.current = watchVisibleStretch(container.current, () => flushSync(() => latestRefresh.current()));
    return () => watch.current?.stop();
  }, []);
  useLayoutEffect(() => {
    latestRefresh.current = refresh;
    refresh();
  });

  const indexes = Array.from(
    { length: Math.max(0, Math.min(drawn.end, count) - drawn.first) },
    (_, i) => drawn.first + i,
  );
  return (
    <View ref={container}>
      <View style={{ height: drawn.above }} />
      {indexes.map((index) => (
        <Row key={keyOf(index)} index={index} renderRow={renderRow} />
      ))}
      <View style={{ height: drawn.below }} />
    </View>
  );
}
