import { StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import type { TableCells } from './cells';
import { useTableStyles } from './looks';

export function TableFooter({ cells, isSmallStat }: { cells: TableCells; isSmallStat?: boolean }) {
  const styles = useTableStyles();
  return (
    <View role="row" style={styles.footer}>
      {cells.map(
        (cell, column) =>
          cell && (
            <View
              key={column}
              role="cell"
              style={[
                styles.cell(),
                styles.cellFooter,
                cell.width === undefined ? shared.share : { width: cell.width },
                cell.isAmount && styles.amountCell,
                column === 0 && styles.firstCellFooter,
                column === cells.length - 1 && styles.lastCellFooter,
                cell.style,
              ]}
            >
              {cell.component ?? (
                <Text style={[styles.footerText, isSmallStat && styles.footerTextSmall]}>{cell.text}</Text>
              )}
            </View>
          ),
      )}
    </View>
  );
}

const shared = StyleSheet.create({ share: { flex: 1, minWidth: 0 } });
