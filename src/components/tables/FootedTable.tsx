import { type ComponentProps, useLayoutEffect, useMemo, useRef } from 'react';
import type { TableCells } from './cells';
import { Table } from './Table';

interface Marked {
  readonly isFooter: true;
}

interface FootedTableProps<Row extends object, Footer extends Marked>
  extends Pick<
    ComponentProps<typeof Table>,
    'header' | 'allowAutoHeight' | 'scrollEnabled' | 'cellVerticalPadding' | 'isSmallStat'
  > {
  rows: readonly Row[];
  /** Without it, nothing is added up. */
  footer?: Footer;
  /** Both are read again only when `looks` changes, which tells all that they depend on. */
  formatRow: (row: Row) => TableCells;
  formatFooter: (footer: Footer) => TableCells;
  looks?: string;
  onPressRow?: (row: Row) => void;
}

/** The rows of a period, with the line that adds them up. */
export function FootedTable<Row extends object, Footer extends Marked>({
  rows,
  footer,
  formatRow,
  formatFooter,
  looks,
  onPressRow,
  ...table
}: FootedTableProps<Row, Footer>) {
  const data = useMemo<readonly (Row | Footer)[]>(() => (footer ? [...rows, footer] : rows), [rows, footer]);
  const pressed = useRef(onPressRow);
  useLayoutEffect(() => {
    pressed.current = onPressRow;
  });
  const isFooter = (row: Row | Footer): row is Footer => 'isFooter' in row;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new function alone would draw every row again
  const formats = useMemo(
    () => ({
      formatRow: (row: Row | Footer) => (isFooter(row) ? [] : formatRow(row)),
      formatFooter: (row: Row | Footer) => (isFooter(row) ? formatFooter(row) : []),
      detailProps: (row: Row | Footer) => ({ press: () => isFooter(row) || pressed.current?.(row) }),
      showDetail: ({ press }: Record<string, unknown>) => typeof press === 'function' && press(),
    }),
    [looks],
  );
  const { showDetail, ...written } = formats;
  return <Table<Row | Footer> {...table} {...written} data={data} showDetail={onPressRow && showDetail} />;
}
