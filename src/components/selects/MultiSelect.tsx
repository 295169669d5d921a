import { StyleSheet } from 'react-native';
import { ColorSquare } from '../ColorSquare';
import { HYPHENATED } from '../Text';
import { colors } from '../theme';
import { ChoiceRow } from './ChoiceRow';
import { TreeColumns, type TreeRowProps, type TreeSelectProps } from './TreeColumns';

const ROW_HEIGHT = 50;

/** Checks leaves of a tree that is shown in place. An entry with `isDisabled` can't be checked by itself. */
export const MultiSelect = (props: TreeSelectProps) => (
  <TreeColumns {...props} Row={MultiSelectRow} rowHeight={ROW_HEIGHT} columnStyle={styles.column} />
);

const MultiSelectRow = ({ item: { name, color, isDisabled }, style, ...row }: TreeRowProps) => (
  <ChoiceRow
    {...row}
    text={name}
    isDisabled={isDisabled}
    mark={color && <ColorSquare color={color} style={styles.square} />}
    style={[styles.row, row.isOpen && styles.open, style]}
    textStyle={HYPHENATED}
  />
);

const styles = StyleSheet.create({
  column: { marginRight: 2 },
  row: { width: 292, minHeight: ROW_HEIGHT - 2, marginBottom: 2, backgroundColor: colors.white },
  open: { backgroundColor: 'rgb(240, 240, 240)' },
  square: { width: 18, height: 18, borderRadius: 2 },
});
