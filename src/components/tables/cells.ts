import type { ReactNode } from 'react';
import type { DimensionValue, StyleProp, TextStyle, ViewStyle } from 'react-native';
import type { TagType } from './Tag';

/** One cell. Its content is the first of these that is given: label, localizedText, onPress, component, text. */
export interface TableCell {
  /** With `tagType` the translation key of a tag, else of a chip on `backgroundColor`. */
  label?: string;
  tagType?: TagType;
  backgroundColor?: string;
  cellStyle?: StyleProp<ViewStyle>;
  /** Of a raw label, and of `text`. */
  textStyle?: StyleProp<TextStyle>;
  /** The label is shown unchanged. */
  isRaw?: boolean;

  localizedText?: string;
  args?: Record<string, unknown>;

  /** Makes the cell a link, whose `text` is a translation key. */
  onPress?: () => void;
  isLast?: boolean;

  component?: ReactNode;

  text?: string | number | null;
  isLink?: boolean;
  color?: string;
  isCategoryHeader?: boolean;
  numberOfLines?: number;

  isAmount?: boolean;
  /** Fixed, in place of an equal share. */
  width?: DimensionValue;
  style?: StyleProp<ViewStyle & TextStyle>;
}

interface RowMarks {
  readonly isSubHeader?: boolean;
  readonly isFooter?: boolean;
}

/** The cells of a row; the list itself may be marked, as `Object.assign([…], { isSubHeader: true })` does. */
export type TableCells = readonly (TableCell | null | false | undefined)[] & RowMarks;

/** A title is a translation key, or says more about its column. */
export type TableTitle =
  | string
  | null
  | false
  | undefined
  | {
      text?: string | null;
      /** Shown unchanged, when there is no `text`. */
      raw?: string | number;
      width?: DimensionValue;
      style?: StyleProp<ViewStyle>;
      numberOfLines?: number;
    };

export const isMarked = (row: unknown, mark: keyof RowMarks): boolean =>
  typeof row === 'object' && row !== null && Boolean(Reflect.get(row, mark));

/** An entry that is no cell leaves its column empty. */
export const filled = (cells: TableCells): TableCell[] => cells.map((cell) => cell || {});

export const amountColumns = (cells: TableCells = []): boolean[] =>
  filled(cells).map(({ isAmount }) => isAmount === true);
