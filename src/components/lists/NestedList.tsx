import { useMemo } from 'react';
import { ScrollView, type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { checkStateOf, toggled } from '../../helpers/checkState';
import { Checkbox } from '../Checkbox';
import { LocalizedText } from '../LocalizedText';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { TAG_TYPES, Tag } from '../tables/Tag';
import { colors, UI } from '../theme';
import { type ListedItem, type NestedData, nestedRows } from './nestedRows';
import { RowsInView } from './RowsInView';

interface NestedListProps {
  /** Sets and groups by name. */
  data: NestedData;
  /** The fields in which items keep their id and their name. */
  idKey: string;
  displayKey: string;
  selected?: readonly string[];
  setSelected: (selected: string[]) => void;
  /** Plain texts of the first label, on and off; without the first there is no such column. */
  firstLabelTrue?: string;
  firstLabelFalse?: string;
  secondLabelTrue?: string;
  secondLabelFalse?: string;
  /** Translation keys of the titles above the labels. */
  headerTitleFirstLabel?: string;
  headerTitleSecondLabel?: string;
  /** Whether items can be bought as a gift voucher says nothing here. */
  hidesGiftVouchers?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A catalogue whose items are chosen one by one, or all of a set or group at once. */
export function NestedList({ data, idKey, displayKey, selected = [], setSelected, style, ...labels }: NestedListProps) {
  const rows = useMemo(() => nestedRows(data, idKey, displayKey), [data, idKey, displayKey]);
  // Upright tablets have little room beside the labels.
  const titleLines = useWindowDimensions().width < UI.uprightBelow ? 2 : 1;
  const chosen = useMemo(() => new Set(selected), [selected]);

  const renderRow = (index: number) => {
    const row = rows[index];
    if (!row) return null;
    const toggle = () => setSelected(toggled(selected, row.ids));
    const state = (row.kind !== 'item' || row.ids.length > 0) && checkStateOf(row.ids.map((id) => chosen.has(id)));
    const titles = row.isTop ? [labels.headerTitleFirstLabel, labels.headerTitleSecondLabel].filter(Boolean) : [];
    return (
      <Touchable role="none" tabIndex={-1} onPress={toggle} style={[styles.row, styles[row.kind]]}>
        <Checkbox checked={state} onPress={toggle} aria-label={row.name} wrapperStyle={styles.checkbox} />
        <Text numberOfLines={titleLines} style={[styles.name, row.kind !== 'item' && styles.title]}>
          {row.name}
        </Text>
        {titles.map((title) => (
          <LocalizedText key={title} path={title} style={styles.columnTitle} />
        ))}
        {titles.length > 0 && !labels.hidesGiftVouchers && <View style={styles.tagColumn} />}
        {row.item && <Labels item={row.item} {...labels} />}
      </Touchable>
    );
  };

  return (
    <ScrollView style={[styles.list, style]}>
      <RowsInView count={rows.length} keyOf={(index) => index} renderRow={renderRow} estimatedHeight={ROW_HEIGHT} />
    </ScrollView>
  );
}

function Labels({
  item,
  firstLabelTrue,
  firstLabelFalse,
  secondLabelTrue,
  secondLabelFalse,
  hidesGiftVouchers,
}: { item: ListedItem } & Pick<
  NestedListProps,
  'firstLabelTrue' | 'firstLabelFalse' | 'secondLabelTrue' | 'secondLabelFalse' | 'hidesGiftVouchers'
>) {
  const columns = [
    { isOn: item.isFirstLabel, on: firstLabelTrue, off: firstLabelFalse },
    { isOn: item.isSecondLabel, on: secondLabelTrue, off: secondLabelFalse },
  ];
  return (
    <>
      {columns.map(
        ({ isOn, on, off }, column) =>
          on && (
            <View key={column} style={[styles.label, isOn && styles.labelOn]}>
              <Text numberOfLines={1} style={[styles.labelText, isOn && styles.labelTextOn]}>
                {isOn ? on : off}
              </Text>
            </View>
          ),
      )}
      {!hidesGiftVouchers && (
        <View style={styles.tagColumn}>
          <Tag
            type={item.giftVoucher ? TAG_TYPES.GREEN : TAG_TYPES.LIGHT_GREY}
            localizedText={`giftVouchers/labels/online/${item.giftVoucher ? 'label' : 'not/purchasable'}`}
            numberOfLines={1}
            style={styles.tag}
          />
        </View>
      )}
    </>
  );
}

const ROW_HEIGHT = 44;

const styles = StyleSheet.create({
  list: { backgroundColor: '#ECEEED' },
  row: {
    minHeight: ROW_HEIGHT,
    paddingRight: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: '#ECEEED',
  },
  group: { marginTop: 10, paddingLeft: 16, backgroundColor: '#E4F1FF' },
  set: { marginLeft: 17, paddingLeft: 16, backgroundColor: colors.grey400 },
  item: { marginLeft: 34, paddingLeft: 16, backgroundColor: colors.white },
  checkbox: { paddingHorizontal: 0 },
  name: { flex: 1, color: colors.grey900, fontSize: 14 },
  title: { fontWeight: UI.fontWeights.semiBold },
  columnTitle: { width: 130, textAlign: 'center', color: colors.grey900, fontSize: 12 },
  label: {
    width: 130,
    paddingVertical: 5,
    paddingHorizontal: 8,
    borderRadius: 3,
    backgroundColor: 'rgb(221, 222, 223)',
  },
  labelOn: { backgroundColor: colors.green500 },
  labelText: { textAlign: 'center', color: colors.grey800, fontSize: 12 },
  labelTextOn: { color: colors.white },
  tagColumn: { width: 170 },
  tag: { alignSelf: 'flex-end' },
});
