import { type ReactNode, useCallback, useMemo } from 'react';
import { ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';
import { innerOutline } from '../inputs/fieldStyles';
import { RowsInView } from '../lists/RowsInView';
import { useIsRelooked } from '../relooking';
import { Touchable } from '../Touchable';
import { amountColumns, filled, isMarked, type TableCells, type TableTitle } from './cells';
import { useTableStyles, widthOf } from './looks';
import { TableCellContent } from './TableCellContent';
import { TableFooter } from './TableFooter';
import { TableHeader } from './TableHeader';

export interface TableLook {
  isSmallStat?: boolean;
  /** Added to the vertical padding of data cells, and of sub-header cells. */
  cellVerticalPadding?: number;
  subheaderVerticalPadding?: number;
  /** Cells grow with their content. */
  allowAutoHeight?: boolean;
  /** Of every data cell. */
  tableLineStyle?: StyleProp<ViewStyle>;
  headerStyleWrapper?: StyleProp<ViewStyle>;
  headerStyle?: StyleProp<ViewStyle>;
}

interface TableProps<Row> extends TableLook {
  header: readonly TableTitle[];
  /** Rows marked `isFooter` and `isSubHeader` are drawn as such wherever they stand. */
  data: readonly Row[];
  /** Missing, the rows are lists of cells themselves. */
  formatRow?: (row: Row) => TableCells;
  formatFooter?: ((row: Row) => TableCells) | null;
  /** Given by `WithDetailView`; it makes the data rows open their detail. */
  showDetail?: (props: Record<string, unknown>) => void;
  detailProps?: (row: Row) => Record<string, unknown>;
  tableRowStyle?: (row: Row, index: number) => StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  bounces?: boolean;
  scrollEnabled?: boolean;
  /** Rows are drawn again when it changes. */
  extraData?: unknown;
}

const cellsOf = <Row,>(row: Row, format?: ((row: Row) => TableCells) | null): TableCells =>
  format ? format(row) : Array.isArray(row) ? row : [];

/** A striped table that scrolls, with sub-headers and footers among its rows. */
export function Table<Row>({ data, header, formatRow, formatFooter, extraData, ...props }: TableProps<Row>) {
  const { showDetail, detailProps, tableRowStyle, style, bounces = false, scrollEnabled = true, ...look } = props;
  const { isSmallStat, cellVerticalPadding, subheaderVerticalPadding, allowAutoHeight, tableLineStyle } = look;
  const isRelooked = useIsRelooked();
  const styles = useTableStyles();
  // Titles stand where the amounts below them do: those of the first row, or of the sums where there is no row.
  const firstRow = data.find((row) => !isMarked(row, 'isFooter') && !isMarked(cellsOf(row, formatRow), 'isSubHeader'));
  const sums = data.find((row) => isMarked(row, 'isFooter'));
  const firstCells = firstRow ? cellsOf(firstRow, formatRow) : sums && cellsOf(sums, formatFooter);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another `extraData` draws the rows again
  const drawRow = useCallback(
    (row: Row, index: number): ReactNode => {
      if (isMarked(row, 'isFooter'))
        return <TableFooter cells={cellsOf(row, formatFooter)} isSmallStat={isSmallStat} />;

      const cells = cellsOf(row, formatRow);
      const isSubHeader = isMarked(cells, 'isSubHeader');
      const rowStyle = [styles.row, index % 2 === 1 && styles.oddRow, tableRowStyle?.(row, index)];
      const content = filled(cells).map((cell, column) => (
        <View
          key={column}
          role="cell"
          style={[
            isSubHeader ? styles.subHeaderLineCell(subheaderVerticalPadding) : styles.cell(cellVerticalPadding),
            widthOf(cell),
            cell.isAmount && styles.amountCell,
            allowAutoHeight && styles.autoHeightCell,
            tableLineStyle,
            cell.onPress && styles.linkCell,
            cell.style,
          ]}
        >
          <TableCellContent
            cell={cell}
            isSubHeader={isSubHeader || isMarked(row, 'isSubHeader')}
            canGrow={allowAutoHeight}
          />
        </View>
      ));
      if (!showDetail) {
        return (
          <View role="row" style={rowStyle}>
            {content}
          </View>
        );
      }
      return (
        <Touchable role="row" onPress={() => showDetail(detailProps?.(row) ?? {})} style={[rowStyle, innerOutline]}>
          {content}
        </Touchable>
      );
    },
    [extraData, formatRow, formatFooter, showDetail, styles, isSmallStat],
  );
  // One more row among hundreds leaves the others as they were drawn.
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was drawn in another way is drawn again
  const drawn = useMemo(() => new Map<Row, { index: number; content: ReactNode }>(), [drawRow]);
  const renderRow = useCallback(
    (index: number): ReactNode => {
      const row = data[index];
      if (row === undefined) return null;
      const former = drawn.get(row);
      if (former?.index === index) return former.content;
      const content = drawRow(row, index);
      drawn.set(row, { index, content });
      return content;
    },
    [data, drawn, drawRow],
  );

  return (
    <ScrollView
      role="table"
      bounces={bounces}
      scrollEnabled={scrollEnabled}
      style={[!(isRelooked && isSmallStat) && styles.container, style]}
    >
      <TableHeader titles={header} amountColumns={amountColumns(firstCells)} {...look} />
      <RowsInView count={data.length} keyOf={(index) => index} renderRow={renderRow} initialCount={30} />
    </ScrollView>
  );
}
