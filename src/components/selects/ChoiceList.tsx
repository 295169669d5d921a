import { type ComponentType, useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { type CheckState, leavesOf, stateOfNode } from '../../helpers/checkState';
import { useTranslate } from '../../i18n/translation';
import { FloatingPanel } from '../layers/FloatingPanel';
import { RowsInView } from '../lists/RowsInView';
import { colors, UI } from '../theme';
import { rowTextOf, type SelectItem, type SelectItems, setToOpen } from './items';
import type { Choice, ChoiceListOptions } from './selectProps';

export interface ChoiceRowProps {
  item: SelectItem;
  text: string;
  subtitle?: string | null;
  state: CheckState;
  /** Its children fill the next column. */
  isOpen: boolean;
  isLast: boolean;
  onPress: () => void;
  /** A press on the checkbox: of a set, it stands for all of its items. */
  onToggle: () => void;
  list: ChoiceListProps;
}

export type ChoiceListProps = Choice &
  ChoiceListOptions & {
    /** Given by the layer in which the list floats. */
    dismiss?: () => void;
    maxHeight?: number;
    maxWidth?: number;
  };

/** The text of a leaf that has a check box: a keyboard and a screen reader meet the box alone. */
export const besideCheckbox = { role: 'none', tabIndex: -1 } as const;

/** What the text of a row is to a keyboard and a screen reader: it opens a set, or chooses a leaf. */
export function namesOfRow({ item, isOpen, state, list }: ChoiceRowProps) {
  if (item.children) return { 'aria-expanded': isOpen };
  return list.withCheckboxes ? besideCheckbox : ({ role: 'radio', 'aria-checked': Boolean(state) } as const);
}

interface Look {
  Row: ComponentType<ChoiceRowProps>;
  rowHeight: number;
  columnWidth: number;
}

/** Below a field at the foot of the screen there is less room: the layer moves the list up. */
const LEAST_HEIGHT = 250;

/** A list opens with its chosen row in view, below a few others. */
const ROWS_BEFORE_CHOSEN = 3;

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
    <Columns items={items} chosen={chosen} list={list} look={look} />
  );
  const style = [
    styles.panel,
    maxHeight !== undefined && { maxHeight: Math.max(maxHeight - 10, LEAST_HEIGHT) },
    dropdownStyle,
  ];
  return noElevation ? (
    <View style={[styles.inline, style]}>{content}</View>
  ) : (
    <FloatingPanel style={style}>{content}</FloatingPanel>
  );
}

interface ColumnsProps {
  items: SelectItems;
  chosen: ReadonlySet<string>;
  list: ChoiceListProps;
  look: Look;
}

function Columns({ items, chosen, list, look }: ColumnsProps) {
  const { multi, selectedItem } = list;
  const [lastOpened, setLastOpened] = useState(() => setToOpen(items, selectedItem));
  const opened = lastOpened !== undefined && items.get(lastOpened)?.children ? lastOpened : setToOpen(items);
  const childrenOfOpened = opened === undefined ? undefined : items.get(opened)?.children;
  const entries = useMemo(() => items.entrySeq().toArray(), [items]);
  const translate = useTranslate();

  const scroller = useRef<ScrollView>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the list opens
  useLayoutEffect(() => {
    const index = entries.findIndex(([id]) => id === selectedItem);
    if (index > 0) scroller.current?.scrollTo({ y: (index - ROWS_BEFORE_CHOSEN) * look.rowHeight, animated: false });
  }, []);
  const shownEntries = useRef(entries);
  useEffect(() => {
    if (shownEntries.current === entries) return;
    shownEntries.current = entries;
    scroller.current?.scrollTo({ y: 0, animated: true });
  }, [entries]);

  const renderRow = useCallback(
    (index: number) => {
      const entry = entries[index];
      if (!entry) return null;
      const [id, item] = entry;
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
        <look.Row
          item={item}
          text={rowTextOf(item, list, translate)}
          subtitle={isSet ? undefined : list.subtitle?.(item, id)}
          state={state}
          isOpen={id === opened}
          isLast={index === entries.length - 1}
          onPress={press}
          onToggle={toggle}
          list={list}
        />
      );
    },
    [entries, multi, chosen, selectedItem, list, opened, translate, look],
  );

  return (
    <View style={styles.columns}>
      <ScrollView
        ref={scroller}
        role={multi ? 'group' : 'radiogroup'}
        style={[styles.column, { width: look.columnWidth }, childrenOfOpened && styles.ruled]}
      >
        <RowsInView
          count={entries.length}
          keyOf={(index) => entries[index]?.[0] ?? index}
          renderRow={renderRow}
          estimatedHeight={look.rowHeight}
        />
      </ScrollView>
      {childrenOfOpened && <Columns items={childrenOfOpened} chosen={chosen} list={list} look={look} />}
    </View>
  );
}

/** Stands for the whole list when everything in it is chosen. */
function AllChosen({ list, look }: { list: ChoiceListProps; look: Look }) {
  const translate = useTranslate();
  const clear = () => list.clear?.();
  return (
    <look.Row
      item={{}}
      text={translate(`${list.localizeAllSelectedWith}/${list.allSelectedLabel}`)}
      state
      isOpen={false}
      isLast
      onPress={clear}
      onToggle={clear}
      list={list}
    />
  );
}

const styles = StyleSheet.create({
  panel: { backgroundColor: colors.white, alignSelf: 'flex-start' },
  inline: { borderRadius: 5, borderWidth: UI.borderWidth, borderColor: colors.grey200, overflow: 'hidden' },
  columns: { flexDirection: 'row', flexShrink: 1 },
  column: { flexGrow: 0 },
  ruled: { borderRightWidth: UI.borderWidth, borderRightColor: colors.grey200 },
});
