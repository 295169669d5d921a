import { useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { type CheckState, leavesOf, stateOfNode } from '../../helpers/checkState';
import { useTranslate } from '../../i18n/translation';
import { ColorSquare } from '../ColorSquare';
import { FloatingPanel } from '../layers/FloatingPanel';
import { colors, UI } from '../theme';
import { ChoiceRow } from './ChoiceRow';
import { Column } from './Column';
import { colorOf, rowTextOf, type SelectItem, type SelectItems, setToOpen } from './items';
import { OpenList } from './OpenList';
import type { Choice, ChoiceListOptions } from './selectProps';

export type ChoiceListProps = Choice &
  ChoiceListOptions & {
    /** Given by the layer in which the list floats. */
    dismiss?: () => void;
    maxHeight?: number;
    maxWidth?: number;
  };

interface Look {
  rowHeight: number;
  columnWidth: number;
  /** Colours run along the left edge; else they are squares before the texts. */
  hasBars?: boolean;
  /** Of chosen rows with `strongStyle`. */
  strongColor: string;
  textStyle?: StyleProp<TextStyle>;
}

/** Below a field at the foot of the screen there is less room: the layer moves the list up. */
const LEAST_HEIGHT = 250;

/** A list of choices, or a column of sets beside the items of the open one. */
export function ChoiceList({ look, ...list }: ChoiceListProps & { look: Look }) {
  const { items, inline, noElevation, maxHeight, dropdownStyle } = list;
  const chosen = useMemo(() => new Set(list.selectedItems), [list.selectedItems]);
  if (!items) return null;

  const isAllChosen =
    inline && setToOpen(items) !== undefined && items.every((item, id) => stateOfNode(item, id, chosen) === true);
  const content = isAllChosen ? (
    <AllChosen list={list} look={look} />
  ) : (
    <Columns items={items} chosen={chosen} list={list} look={look} name={list['aria-label']} />
  );
  const style = [
    styles.panel,
    maxHeight !== undefined && { maxHeight: Math.max(maxHeight - 10, LEAST_HEIGHT) },
    dropdownStyle,
  ];
  if (noElevation) return <View style={[styles.inline, style]}>{content}</View>;
  return (
    <FloatingPanel style={style}>
      <OpenList style={styles.columns}>{content}</OpenList>
    </FloatingPanel>
  );
}

interface ColumnsProps {
  items: SelectItems;
  chosen: ReadonlySet<string>;
  list: ChoiceListProps;
  look: Look;
  /** What is chosen here, for a screen reader. */
  name?: string;
}

function Columns({ items, chosen, list, look, name }: ColumnsProps) {
  const { multi, selectedItem } = list;
  const [lastOpened, setLastOpened] = useState(() => setToOpen(items, selectedItem));
  const openedId = lastOpened !== undefined && items.get(lastOpened)?.children ? lastOpened : setToOpen(items);
  const opened = openedId === undefined ? undefined : items.get(openedId);
  const translate = useTranslate();

  const renderEntry = (item: SelectItem, id: string, isLast: boolean) => {
    const isSet = item.children !== undefined;
    const state = multi ? stateOfNode(item, id, chosen) : id === selectedItem;

    const press = () => {
      if (isSet) return setLastOpened(id);
      if (!multi) list.dismiss?.();
      if (list.withCheckboxes && state) list.onRemove?.(id);
      else list.onSelect?.(id);
    };
    const toggle = () => {
      if (!isSet) return press();
      setLastOpened(id);
      if (!list.multi) return;
      const change = state ? list.onRemove : list.onSelect;
      change?.(leavesOf(item, id));
    };
    return (
      <ListRow
        text={rowTextOf(item, list, translate)}
        subtitle={isSet ? undefined : list.subtitle?.(item, id)}
        color={colorOf(item, list.defaultColor)}
        state={state}
        isOpen={isSet ? id === openedId : undefined}
        isLast={isLast}
        onPress={press}
        onToggle={toggle}
        list={list}
        look={look}
      />
    );
  };

  return (
    <View style={styles.columns}>
      <Column
        entries={items}
        renderEntry={renderEntry}
        rowHeight={look.rowHeight}
        shown={openedId ?? selectedItem}
        role={multi || opened ? 'group' : 'radiogroup'}
        aria-label={name}
        style={[styles.column, { width: look.columnWidth }, opened && styles.ruled]}
      />
      {opened?.children && (
        <Columns
          items={opened.children}
          chosen={chosen}
          list={list}
          look={look}
          name={rowTextOf(opened, list, translate)}
        />
      )}
    </View>
  );
}

/** Stands for the whole list when everything in it is chosen. */
function AllChosen({ list, look }: { list: ChoiceListProps; look: Look }) {
  const translate = useTranslate();
  const clear = () => list.clear?.();
  return (
    <ListRow
      text={translate(`${list.localizeAllSelectedWith}/${list.allSelectedLabel}`)}
      state
      isLast
      onPress={clear}
      onToggle={clear}
      list={{ ...list, itemStyle: [list.itemStyle, styles.allChosen] }}
      look={look}
    />
  );
}

interface ListRowProps {
  text: string;
  subtitle?: string | null;
  color?: string;
  state: CheckState;
  isOpen?: boolean;
  isLast: boolean;
  onPress: () => void;
  onToggle: () => void;
  list: ChoiceListProps;
  look: Look;
}

function ListRow({ color, isLast, onToggle, list, look, ...row }: ListRowProps) {
  const isChosen = Boolean(row.state);
  const isStrong = isChosen && list.strongStyle;
  return (
    <ChoiceRow
      {...row}
      multi={list.multi}
      isStrong={isStrong}
      onToggle={list.withCheckboxes ? onToggle : undefined}
      barColor={look.hasBars ? color : undefined}
      mark={color && !look.hasBars && <ColorSquare color={color} style={styles.square} />}
      style={[
        styles.row,
        { minHeight: look.rowHeight },
        isLast && styles.lastRow,
        isChosen && styles.chosen,
        row.isOpen && styles.open,
        isStrong && { backgroundColor: look.strongColor },
        list.itemStyle,
      ]}
      textStyle={[look.textStyle, list.itemTextStyle]}
    />
  );
}

const styles = StyleSheet.create({
  panel: { backgroundColor: colors.white, alignSelf: 'flex-start' },
  inline: { borderRadius: 5, borderWidth: UI.borderWidth, borderColor: colors.grey200, overflow: 'hidden' },
  columns: { flexDirection: 'row', flexShrink: 1 },
  column: { flexGrow: 0 },
  ruled: { borderRightWidth: UI.borderWidth, borderRightColor: colors.grey200 },
  row: { borderBottomWidth: UI.borderWidth, borderBottomColor: colors.grey200 },
  lastRow: { borderBottomWidth: 0 },
  open: { backgroundColor: UI.borderLightColor },
  chosen: { backgroundColor: UI.borderColor },
  allChosen: { backgroundColor: colors.white },
  square: { width: 18, height: 18, borderRadius: 2 },
});
