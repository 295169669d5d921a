import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { Sideways } from '../layout/Sideways';
import { Text } from '../Text';
import type { TableCell, TableCells } from '../tables/cells';
import { FootedTable } from '../tables/FootedTable';
import { colors, UI } from '../theme';
import { type Figure, type FigureKind, figureCell } from './figureCell';

export interface FiguresColumn {
  /** Translation key, or a text to show unchanged. */
  readonly title: string | { readonly raw: string };
  readonly kind: FigureKind;
}

/** A line of a table of figures. */
export interface FiguresRow {
  readonly name: string;
  /** Shown beside the name in grey. */
  readonly comparedName?: string;
  /** Adds up those below it. */
  readonly isGroup?: boolean;
  /** One for each column. */
  readonly figures: readonly Figure[];
}

interface FiguresTableProps {
  /** Of the names. */
  title: string;
  columns: readonly FiguresColumn[];
  rows: readonly FiguresRow[];
  /** Where the rows can be added up. */
  total?: FiguresRow;
  /** Each figure stands beside that of the compared period. */
  isComparing?: boolean;
  nameWidth?: number;
  /** The least that a figure needs. Where columns find no room, the table scrolls sideways. */
  figureWidth?: number;
}

/** Figures in rows, with the line that adds them up when there is one. */
export function FiguresTable({
  title,
  columns,
  rows,
  total,
  isComparing = false,
  nameWidth = 160,
  figureWidth = 120,
}: FiguresTableProps) {
  const width = nameWidth + columns.length * figureWidth;
  const column = { width: `${(100 * nameWidth) / width}%` } as const;
  const footer = useMemo(() => total && { ...total, isFooter: true as const }, [total]);
  const nameCell = ({ name, comparedName, isGroup }: FiguresRow): TableCell =>
    comparedName === undefined
      ? { ...column, text: name }
      : {
          ...column,
          component: (
            <Text style={[styles.name, isGroup && styles.group]}>
              {name} <Text style={styles.compared}>{comparedName}</Text>
            </Text>
          ),
        };
  const cellsOf = (row: FiguresRow, isBold: boolean): TableCells => [
    nameCell(row),
    ...columns.map(({ kind }, index) => figureCell(kind, row.figures[index] ?? { value: 0 }, isComparing, isBold)),
  ];
  return (
    <Sideways leastWidth={width}>
      <FootedTable
        rows={rows}
        footer={footer}
        scrollEnabled={false}
        cellVerticalPadding={isComparing ? -2.4 : 0}
        looks={[isComparing, width, ...columns.map(({ kind }) => kind)].join()}
        header={[
          { text: title, ...column },
          ...columns.map(({ title: text }) => (typeof text === 'string' ? { text } : text)),
        ]}
        formatRow={(row) => Object.assign([...cellsOf(row, Boolean(row.isGroup))], { isSubHeader: row.isGroup })}
        formatFooter={(row) => cellsOf(row, true)}
      />
    </Sideways>
  );
}

const styles = StyleSheet.create({
  name: { fontSize: 13, lineHeight: 18, color: colors.grey900 },
  group: { fontWeight: UI.fontWeights.bold },
  compared: { color: colors.grey700 },
});
