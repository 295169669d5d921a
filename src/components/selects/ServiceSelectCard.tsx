import { OrderedMap } from 'immutable';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { normalizeString } from '../../helpers/texts';
import { useTranslate } from '../../i18n/translation';
import { ColorSquare } from '../ColorSquare';
import { TextInput } from '../inputs/TextInput';
import { LocalizedText } from '../LocalizedText';
import type { DropdownContentProps } from '../layers/DropdownWrapper';
import { FloatingPanel } from '../layers/FloatingPanel';
import { colors, UI } from '../theme';
import { AddServiceButton } from './AddServiceButton';
import { ChoiceRow } from './ChoiceRow';
import { Column } from './Column';
import { type SelectItem, setToOpen, textOf } from './items';
import { OpenList } from './OpenList';
import type { ServicePickerOptions } from './selectProps';
import { type Described, serviceDetails } from './serviceDetails';

interface CatalogueEntry extends SelectItem, Described {
  /** Of a category, its translation key with dots between its levels. */
  readonly text?: string;
  readonly children?: Catalogue;
}

type Catalogue = OrderedMap<string, CatalogueEntry>;

interface ServiceSelectCardProps extends ServicePickerOptions, Partial<DropdownContentProps> {
  items?: Catalogue;
  selectedItem?: string | null;
  onSelect?: (id: string) => void;
  /** The texts of categories and items are translation keys; `label` names the field that holds an item's. */
  isTranslated?: boolean;
  label?: string;
}

const NO_COLOR = '#ddd';
const ROW_HEIGHT = 50;
const LEAST_HEIGHT = 380;

/** True when a name holds all letters of the search in their order, side by side or not. */
const holdsLetters = (name: string, search: string): boolean => {
  let from = 0;
  for (const letter of search) {
    from = name.indexOf(letter, from) + 1;
    if (from === 0) return false;
  }
  return true;
};

function search(items: Catalogue, text: string): Catalogue {
  const sought = normalizeString(text.trim());
  if (!sought) return items;
  const isFound = ({ name = '' }: CatalogueEntry) => holdsLetters(normalizeString(name), sought);
  return items
    .map((entry) => (entry.children ? { ...entry, children: entry.children.filter(isFound) } : entry))
    .filter((entry) => (entry.children ? entry.children.size > 0 : isFound(entry)));
}

/** The picker of a two-level catalogue, over the whole screen: categories on the left, items of the open one beside. */
export function ServiceSelectCard({ items = OrderedMap(), selectedItem, onSelect, ...props }: ServiceSelectCardProps) {
  const { computedPosition, maxHeight = 0, dismiss, withCategory = true, flexWidth, isTranslated, label } = props;
  const translate = useTranslate();
  const [text, setText] = useState('');
  const found = useMemo(() => search(items, text), [items, text]);
  const [pressed, setPressed] = useState<string>();
  const opened = pressed !== undefined && found.has(pressed) ? pressed : setToOpen(found, selectedItem);
  const offered = (opened !== undefined && found.get(opened)?.children) || found;

  if (items.size === 0) {
    return (
      <View style={[styles.veil, styles.centred]}>
        <View style={styles.empty}>
          <LocalizedText path="service/calendar/error" style={styles.emptyText} />
        </View>
      </View>
    );
  }
  return (
    <View style={styles.veil}>
      <View style={[styles.space, { height: computedPosition?.top ?? 0 }]} />
      <View style={styles.row}>
        <View style={[styles.space, { width: computedPosition?.left ?? 0 }]} />
        <FloatingPanel style={[styles.card, { maxHeight: Math.max(maxHeight - 14, LEAST_HEIGHT) }]}>
          <OpenList style={styles.contents}>
            {flexWidth && (
              <View style={styles.search}>
                <TextInput
                  flexWidth
                  localizedPlaceholder={props.autocompletePlaceholder ?? 'actions/search'}
                  value={text}
                  onChangeText={(typed) => {
                    setText(typed);
                    setPressed(undefined);
                  }}
                  dismissKeyboardOnBlur={false}
                />
              </View>
            )}
            <View style={styles.columns}>
              {withCategory && (
                <Column
                  entries={found}
                  rowHeight={ROW_HEIGHT}
                  shown={opened}
                  style={styles.categories}
                  footer={props.withButton && <AddServiceButton onClick={dismiss} />}
                  renderEntry={(category, key) => (
                    <ChoiceRow
                      text={isTranslated ? textOf(category, { label: 'text', isTranslated }, translate) : category.name}
                      mark={props.withColorSquare && <ColorSquare small color={category.color || NO_COLOR} />}
                      state={false}
                      isOpen={key === opened}
                      onPress={() => setPressed(key)}
                      style={[styles.cell, key === opened && styles.chosen]}
                      textStyle={styles.text}
                    />
                  )}
                />
              )}
              <Column
                entries={offered}
                rowHeight={ROW_HEIGHT}
                shown={selectedItem}
                style={[styles.items, withCategory && styles.ruled]}
                renderEntry={(item, id) => (
                  <ChoiceRow
                    text={isTranslated ? textOf(item, { label, isTranslated }, translate) : item.name}
                    subtitle={isTranslated ? undefined : serviceDetails(item, translate).trim()}
                    mark={<ColorSquare small color={item.color || NO_COLOR} />}
                    state={id === selectedItem}
                    onPress={() => {
                      onSelect?.(id);
                      dismiss?.();
                    }}
                    style={[styles.cell, id === selectedItem && styles.chosen]}
                    textStyle={styles.text}
                  />
                )}
              />
            </View>
          </OpenList>
        </FloatingPanel>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  veil: { flex: 1, backgroundColor: colors.overlay },
  centred: { alignItems: 'center', justifyContent: 'center' },
  empty: { padding: 32, borderRadius: 6, backgroundColor: colors.white, zIndex: UI.layers.selectNoItems },
  emptyText: { fontSize: 20, color: colors.grey900 },
  // The spaces before the card give way where it would leave the screen.
  space: { flexShrink: 1 },
  row: { maxHeight: '100%', flexDirection: 'row' },
  card: { maxWidth: 560, flexShrink: 0 },
  search: { minWidth: 200, maxWidth: 384, padding: 12 },
  contents: { flexShrink: 1 },
  columns: { flexDirection: 'row', flexShrink: 1 },
  categories: { width: 230, flexGrow: 0, flexShrink: 0 },
  items: { width: 328, flexGrow: 0 },
  ruled: { borderLeftWidth: UI.borderWidth, borderLeftColor: colors.grey200 },
  cell: { minHeight: ROW_HEIGHT, borderTopWidth: UI.borderWidth, borderTopColor: colors.grey200 },
  chosen: { backgroundColor: UI.borderLightColor },
  text: { color: colors.grey900, fontSize: 14, lineHeight: 20 },
});
