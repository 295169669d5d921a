import { type DimensionValue, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { useLook } from '../relooking';
import { colors, UI } from '../theme';

type ViewName =
  | 'container'
  | 'row'
  | 'oddRow'
  | 'header'
  | 'headerSmallStat'
  | 'headerCell'
  | 'amountCell'
  | 'amountCellSmall'
  | 'autoHeightCell'
  | 'labelWrapper'
  | 'label'
  | 'linkCell'
  | 'lastCell'
  | 'cellSubHeader'
  | 'footer'
  | 'cellFooter'
  | 'firstCellFooter'
  | 'lastCellFooter';

type TextName =
  | 'headerText'
  | 'text'
  | 'link'
  | 'labelText'
  | 'linkText'
  | 'subHeader'
  | 'categoryHeader'
  | 'footerText'
  | 'footerTextSmall';

type TableStyles = Readonly<Record<ViewName, ViewStyle> & Record<TextName, TextStyle>> & {
  /** Where rows have one height, of the texts that say nothing else. */
  readonly numberOfLines?: number;
  cell(extraPadding?: number): StyleProp<ViewStyle>;
  subHeaderLineCell(extraPadding?: number): StyleProp<ViewStyle>;
};

export const useTableStyles = (): TableStyles => useLook<TableStyles>(oldStyles, newStyles);

const share = { flex: 1, minWidth: 0 };

/** A column without a width of its own gets an equal share. */
export const widthOf = ({ width }: { width?: DimensionValue }): ViewStyle => (width ? { width } : share);

const line = { borderBottomWidth: UI.borderWidth, borderBottomColor: colors.grey200 } as const;

const oldStyles: TableStyles = {
  ...StyleSheet.create({
    container: { backgroundColor: colors.white },
    row: { flexDirection: 'row', backgroundColor: colors.white },
    oddRow: { backgroundColor: colors.grey000 },
    header: { flexDirection: 'row', backgroundColor: colors.white, ...line },
    headerSmallStat: {},
    headerCell: { minHeight: 40, justifyContent: 'center' },
    headerText: { fontSize: 12, lineHeight: 16, fontWeight: UI.fontWeights.bold, color: UI.textColor },
    amountCell: { alignItems: 'flex-end' },
    amountCellSmall: { alignItems: 'flex-end' },
    autoHeightCell: { height: 'auto', minHeight: 44, paddingVertical: 10 },
    text: { fontSize: 13, lineHeight: 18, color: UI.textColor },
    link: { textDecorationLine: 'underline' },
    labelWrapper: { alignSelf: 'flex-start', borderRadius: 5, paddingVertical: 3, paddingHorizontal: 8 },
    label: {},
    labelText: { color: colors.white, fontSize: 12 },
    linkCell: { paddingVertical: 0 },
    linkText: { fontSize: 13, lineHeight: 18 },
    lastCell: {},
    cellSubHeader: { backgroundColor: colors.grey200 },
    subHeader: { fontWeight: UI.fontWeights.bold },
    categoryHeader: { fontWeight: UI.fontWeights.bold },
    footer: { flexDirection: 'row', backgroundColor: colors.grey200 },
    cellFooter: {},
    footerText: { fontSize: 13, lineHeight: 18, fontWeight: UI.fontWeights.bold, color: UI.textColor },
    footerTextSmall: {},
    firstCellFooter: {},
    lastCellFooter: {},
  }),
  numberOfLines: 2,
  cell: () => oldCell.cell,
  subHeaderLineCell: () => [oldCell.cell, oldStyles.cellSubHeader],
};

const oldCell = StyleSheet.create({
  cell: {
    height: 44,
    paddingHorizontal: 12,
    justifyContent: 'center',
    borderRightWidth: UI.borderWidth,
    borderRightColor: colors.grey200,
  },
});

/** The new look of tables, for rows that are drawn elsewhere in the same look. */
export const newStyles: TableStyles = {
  ...StyleSheet.create({
    container: {
      // The frame ends with the rows.
      flexGrow: 0,
      backgroundColor: colors.white,
      borderWidth: UI.borderWidth,
      borderColor: colors.grey200,
      borderRadius: 8,
      overflow: 'hidden',
    },
    row: { flexDirection: 'row', backgroundColor: colors.grey000 },
    oddRow: { backgroundColor: colors.white },
    header: { flexDirection: 'row', backgroundColor: colors.white, ...line },
    headerSmallStat: { backgroundColor: colors.grey300 },
    headerCell: { paddingVertical: 14 },
    headerText: { fontSize: 12, fontWeight: UI.fontWeights.semiBold, color: colors.grey800 },
    amountCell: { alignItems: 'flex-end' },
    amountCellSmall: { alignItems: 'flex-end' },
    autoHeightCell: { minHeight: 44 },
    text: { fontSize: 13, lineHeight: 18, color: colors.grey900 },
    link: { textDecorationLine: 'underline' },
    labelWrapper: { alignSelf: 'flex-start', borderRadius: 5, paddingVertical: 3, paddingHorizontal: 8 },
    label: {},
    labelText: { color: colors.white, fontSize: 12 },
    linkCell: { paddingVertical: 0 },
    linkText: { fontSize: 13, lineHeight: 18, fontWeight: UI.fontWeights.semiBold, color: colors.grey800 },
    lastCell: { alignItems: 'flex-end' },
    cellSubHeader: {},
    subHeader: { fontWeight: UI.fontWeights.bold, fontSize: 13 },
    categoryHeader: { fontWeight: UI.fontWeights.bold },
    footer: { flexDirection: 'row', borderTopWidth: UI.borderWidth, borderTopColor: '#eceeed' },
    cellFooter: { backgroundColor: colors.white },
    footerText: { fontSize: 13, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
    footerTextSmall: { fontSize: 12, fontWeight: UI.fontWeights.bold },
    firstCellFooter: { borderBottomLeftRadius: 8 },
    lastCellFooter: { borderBottomRightRadius: 8 },
  }),
  cell: (extraPadding = 0) => ({
    justifyContent: 'center' as const,
    paddingHorizontal: 12,
    paddingVertical: 14 + extraPadding,
  }),
  subHeaderLineCell: (extraPadding = 0) => ({
    justifyContent: 'center' as const,
    paddingHorizontal: 12,
    paddingVertical: 20 + extraPadding,
    backgroundColor: colors.white,
    borderTopWidth: UI.borderWidth,
    borderBottomWidth: UI.borderWidth,
    borderColor: colors.grey200,
  }),
};
