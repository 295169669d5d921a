/*
 * Draws a table cell whose height is a multiple of one fixed row height, so that cells in
 * neighbouring blocks line up. The flags choose its role, its alignment and its weight, and the
 * caller's `style` is applied to the text, not to the box.
 */
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Text } from '../Text';
import { UI } from '../theme/ui';

interface CellProps {
  content?: string | number;
  header?: boolean;
  /**
   * Moves the content to the right edge, so that digits stand under each other.
   */
  numeric?: boolean;
  upperCase?: boolean;
  /**
   * Matters for a header only; other cells have the regular weight anyway.
   */
  notBold?: boolean;
  /**
   * Wins over `percentWidth`, even when it is 0.
   */
  flex?: number;
  /** Per cent of the row, without `flex`. */
  percentWidth?: number;
  /** Rows that the cell is high. */
  cellNumberHeight?: number;
  style?: StyleProp<TextStyle>;
}

/**
 * A cell that is 2 rows high measures 70, the same as two single cells stacked beside it.
 */
const ROW_HEIGHT = 35;

/** One cell of a statistics table. */
export function Cell({ content = '', header, numeric, upperCase, notBold, flex, percentWidth, ...props }: CellProps) {
  const width = flex !== undefined ? { flex } : percentWidth !== undefined && { width: `${percentWidth}%` as const };
  return (
    <View
      role={header ? 'columnheader' : 'cell'}
      style={[styles.cell, width, { height: ROW_HEIGHT * (props.cellNumberHeight ?? 1) }, numeric && styles.numeric]}
    >
      <Text style={[styles.text, header && styles.header, !(header && !notBold) && styles.regular, props.style]}>
        {upperCase ? String(content).toLocaleUpperCase() : content}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  cell: {
    padding: 5,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: UI.borderWidth,
    borderRightWidth: UI.borderWidth,
    borderColor: UI.borderColor,
  },
  numeric: { alignItems: 'flex-end' },
  text: { color: UI.textColor },
  header: { textAlign: 'center' },
  regular: { fontWeight: UI.fontWeights.regular },
});
