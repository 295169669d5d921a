/*
 * Turns the description of a cell into what it shows. The fields are tried in a fixed order:
 * `label` as a tag or a badge, `localizedText`, `onPress` as a link, `component`, and last the
 * plain `text`. The first that is set wins, so a cell with both `onPress` and `component` shows
 * the link.
 */
import { StyleSheet, View } from 'react-native';
import { Link } from '../buttons/Link';
import { LocalizedText } from '../LocalizedText';
import { Text } from '../Text';
import type { TableCell } from './cells';
import { useTableStyles } from './looks';
import { Tag } from './Tag';

interface TableCellContentProps {
  cell: TableCell;
  isSubHeader: boolean;
  /** The cell is as high as what it shows. */
  canGrow?: boolean;
}

/** What a cell shows: the first kind of content that it describes. */
export function TableCellContent({ cell, isSubHeader, canGrow }: TableCellContentProps) {
  const styles = useTableStyles();
  // A limit of the cell itself goes first; otherwise cells that can grow have none, and the others
  // take that of the table's styles.
  const { label, text, isLink, color, numberOfLines = canGrow ? undefined : styles.numberOfLines } = cell;
  const textStyle = [styles.text, isLink && styles.link, color ? { color } : undefined];

  // An empty label still counts, since it is compared with undefined.
  if (label !== undefined) {
    if (cell.tagType) {
      return <Tag type={cell.tagType} localizedText={label} dataTestid="servicesAdminIndexItem-hidden-label" />;
    }
    return (
      <View style={[styles.labelWrapper, { backgroundColor: cell.backgroundColor }, cell.cellStyle]}>
        <LocalizedText
          path={cell.isRaw ? undefined : label}
          rawText={cell.isRaw ? label : undefined}
          style={[styles.labelText, cell.isRaw && cell.textStyle]}
        />
      </View>
    );
  }
  if (cell.localizedText !== undefined) {
    return <LocalizedText path={cell.localizedText} args={cell.args} numberOfLines={numberOfLines} style={textStyle} />;
  }
  if (cell.onPress) {
    // `String` keeps a 0 visible, while null and undefined give a link without text.
    return (
      <Link
        text={text === null || text === undefined ? '' : String(text)}
        onPress={cell.onPress}
        numberOfLines={numberOfLines}
        style={[link.area, cell.isLast && styles.lastCell]}
        textStyle={styles.linkText}
      />
    );
  }
  if (cell.component !== undefined) return cell.component;
  // Later styles win, so the cell's own `textStyle` has the last word.
  return (
    <Text
      numberOfLines={numberOfLines}
      style={[
        textStyle,
        cell.isCategoryHeader && styles.categoryHeader,
        isSubHeader && styles.subHeader,
        cell.style,
        cell.textStyle,
      ]}
    >
      {text}
    </Text>
  );
}

/** A link can be pressed anywhere in its cell. */
const link = StyleSheet.create({
  area: {
    flexGrow: 1,
    minHeight: 44,
    marginHorizontal: -12,
    paddingVertical: 0,
    paddingHorizontal: 12,
    justifyContent: 'center',
  },
});
