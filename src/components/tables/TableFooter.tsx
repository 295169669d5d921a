import { View } from 'react-native';
import { Text } from '../Text';
import { filled, type TableCells } from './cells';
import { useTableStyles, widthOf } from './looks';

export function TableFooter({ cells, isSmallStat }: { cells: TableCells; isSmallStat?: boolean }) {
  const styles = useTableStyles();
  return (
    <View role="row" style={styles.footer}>
      {filled(cells).map((cell, column) => (
        <View
          key={column}
          role="cell"
          style={[
            styles.cell(),
            styles.cellFooter,
            widthOf(cell),
            cell.isAmount && styles.amountCell,
            column === 0 && styles.firstCellFooter,
            column === cells.length - 1 && styles.lastCellFooter,
            cell.style,
          ]}
        >
          {cell.component ?? (
            <Text
              numberOfLines={styles.numberOfLines}
              style={[styles.footerText, isSmallStat && styles.footerTextSmall]}
            >
              {cell.text}
            </Text>
          )}
        </View>
      ))}
    </View>
  );
}
