import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { Cell } from './Cell';
import { CellsWrapper } from './CellsWrapper';

export type CellRow = readonly ComponentProps<typeof Cell>[];

interface CellsBlockProps extends Omit<ComponentProps<typeof CellsWrapper>, 'children'> {
  rows: readonly CellRow[];
}

/** A block of a statistics table, row by row. Cells share the width of their row unless they have one of their own. */
export const CellsBlock = ({ rows, ...block }: CellsBlockProps) => (
  <CellsWrapper {...block}>
    {rows.map((cells, row) => (
      <View key={row} role="row" style={styles.row}>
        {cells.map((cell, column) => (
          <Cell key={column} flex={cell.percentWidth === undefined ? 1 : undefined} {...cell} />
        ))}
      </View>
    ))}
  </CellsWrapper>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
