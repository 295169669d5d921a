/*
 * Draws rows of figures as a table, from a plain list or from lists under group names. In a group,
 * the first row whose first cell is `TOTAL` moves to the top as a heading, with the group's name
 * in that cell, and the other rows follow in their order. Both ways end in `Rows`, which sets the
 * stripes, and `Row`, which lays out the cells.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import { colors, UI } from '../theme';

export interface TableCell {
  readonly value?: string | number | null;
  /** A unit that follows the value, such as "€". */
  readonly type?: string;
  readonly align?: 'left' | 'center' | 'right';
  readonly weight?: 'bold';
  /** Cells without one share the row. */
  readonly width?: number;
}

export type TableRow = readonly TableCell[];

interface SimpleTableProps {
  header?: readonly (string | TableCell)[];
  /** Rows, or groups of rows by their names. */
  body: readonly TableRow[] | Readonly<Record<string, readonly TableRow[]>>;
}

/** The first cell of a group's row of totals, which gets the name of the group in its place. */
export const TOTAL = 'Total';
/**
 * The match is exact, and an empty row is no total.
 */
const isTotal = ([first]: TableRow): boolean => first?.value === TOTAL;

/** The plain table of figures about customers. */
export function SimpleTable({ header = [], body }: SimpleTableProps) {
  return (
    <View role="table" style={styles.table}>
      {header.length > 0 && (
        <Row isHeader row={header.map((cell) => (typeof cell === 'string' ? { value: cell } : cell))} />
      )}
      {isList(body) ? (
        <Rows rows={body} />
      ) : (
        Object.entries(body).map(([name, rows], index) => {
          // A group without a total gets no heading, so its name is not shown. A second total
          // stays among the rows, because the filter drops this one object. From the third group
          // on (`index` 2), the name stands on the right.
          const total = rows.find(isTotal);
          return (
            <View key={name}>
              {total && (
                <Row
                  isHeader
                  row={[{ ...total[0], value: name, ...(index > 1 && { align: 'right' }) }, ...total.slice(1)]}
                />
              )}
              <Rows rows={rows.filter((row) => row !== total)} />
            </View>
          );
        })
      )}
    </View>
  );
}

/**
 * `Array.isArray` alone would leave the readonly list in the type of the other branch, where the
 * groups should remain.
 */
const isList = (body: SimpleTableProps['body']): body is readonly TableRow[] => Array.isArray(body);

/**
 * Stripes are counted within one list, so the first row of a group is unshaded.
 */
const Rows = ({ rows }: { rows: readonly TableRow[] }) =>
  rows.map((row, index) => <Row key={index} row={row} isShaded={index % 2 === 1} />);

/**
 * A `width` of 0 counts as none. With a `type`, a missing value leaves the unit standing alone.
 */
const Row = ({ row, isHeader, isShaded }: { row: TableRow; isHeader?: boolean; isShaded?: boolean }) => (
  <View role="row" style={[styles.row, isShaded && styles.shaded, isHeader && styles.header]}>
    {row.map(({ value, type, align, weight, width }, index) => (
      <Text
        key={index}
        role={isHeader ? 'columnheader' : 'cell'}
        style={[
          width ? { width } : styles.sharing,
          { textAlign: align ?? 'left' },
          (isHeader || weight === 'bold') && styles.bold,
        ]}
      >
        {type ? `${value ?? ''} ${type}` : value}
      </Text>
    ))}
  </View>
);

const styles = StyleSheet.create({
  table: { marginBottom: 20, borderRadius: 5, overflow: 'hidden', backgroundColor: colors.white },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 40,
    paddingVertical: 8,
    paddingHorizontal: 16,
  },
  shaded: { backgroundColor: colors.grey100 },
  header: { backgroundColor: colors.grey200 },
  sharing: { flex: 1 },
  bold: { fontWeight: UI.fontWeights.bold },
});
