import { DateTime } from 'luxon';
import type { TableCell } from '../../components/tables/cells';
import { Table } from '../../components/tables/Table';
import { formatDate } from '../../helpers/dates';

const RED = '#C81C34';

export interface SoldColumn<Row> {
  /** The end of the key of its title. */
  readonly title: string;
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
export const SoldTable = <Row,>({ texts, columns, rows }: SoldTableProps<Row>) => (
  <Table
    style={{ flex: 1 }}
    data={rows}
    header={columns.map(({ title }) => `${texts}/listView/${title}`)}
    formatRow={(row) => columns.map(({ cell }) => cell(row))}
  />
);
