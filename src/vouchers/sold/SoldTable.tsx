import { DateTime } from 'luxon';
import { useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { Sideways } from '../../components/layout/Sideways';
import type { TableCell } from '../../components/tables/cells';
import { Table } from '../../components/tables/Table';
import { formatDate } from '../../helpers/dates';

const RED = '#C81C34';

export interface SoldColumn<Row> {
  /** The end of the key of its title. */
  readonly title: string;
  /** Of a long title, so that it stays whole on a small tablet. */
  readonly width?: `${number}%`;
  readonly cell: (row: Row) => TableCell;
}

export const dayCell = (instant: number | null | undefined, isOver = false): TableCell => ({
  text: instant ? formatDate(DateTime.fromMillis(instant), 'dashedDate') : '-',
  ...(isOver && { color: RED }),
});

interface SoldTableProps<Row> {
  /** The beginning of the keys of the titles. */
  texts: string;
  columns: readonly SoldColumn<Row>[];
  rows: readonly Row[];
}

/** The vouchers or packages that were sold. It scrolls by itself, and so draws only what is in view. */
export function SoldTable<Row>({ texts, columns, rows }: SoldTableProps<Row>) {
  const formatRow = useCallback((row: Row) => columns.map(({ cell, width }) => ({ ...cell(row), width })), [columns]);
  return (
    <Sideways leastWidth={768}>
      <Table
        headerStyle={styles.cell}
        tableLineStyle={styles.cell}
        data={rows}
        header={columns.map(({ title, width }) => ({ text: `${texts}/listView/${title}`, width }))}
        formatRow={formatRow}
      />
    </Sideways>
  );
}

const styles = StyleSheet.create({
  cell: { paddingHorizontal: 8 },
});
