import { type ComponentProps, useMemo } from 'react';
import type { TableCells } from '../../components/tables/cells';
import { Table } from '../../components/tables/Table';

interface Marked {
  readonly isFooter: true;
}

interface FootedTableProps<Row extends object, Footer extends Marked>
  extends Omit<
    ComponentProps<typeof Table<Row>>,
    'data' | 'formatRow' | 'formatFooter' | 'showDetail' | 'detailProps'
  > {
  rows: readonly Row[];
  footer: Footer;
  formatRow: (row: Row) => TableCells;
  formatFooter: (footer: Footer) => TableCells;
  onPressRow?: (row: Row) => void;
}

/** The rows of a period, with the line that adds them up. */
export function FootedTable<Row extends object, Footer extends Marked>({
  rows,
  footer,
  formatRow,
  formatFooter,
  onPressRow,
  tableRowStyle: _,
  ...table
}: FootedTableProps<Row, Footer>) {
  const data = useMemo<readonly (Row | Footer)[]>(() => [...rows, footer], [rows, footer]);
  const isFooter = (row: Row | Footer): row is Footer => row === footer;
  return (
    <Table<Row | Footer>
      {...table}
      data={data}
      formatRow={(row) => (isFooter(row) ? [] : formatRow(row))}
      formatFooter={(row) => (isFooter(row) ? formatFooter(row) : [])}
      detailProps={(row) => ({ row })}
      showDetail={
        onPressRow &&
        (({ row }) => {
          const pressed = rows.find((each) => each === row);
          if (pressed) onPressRow(pressed);
        })
      }
    />
  );
}
