import { OrderedMap } from 'immutable';
import { type ComponentType, type ReactNode, useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { onNextFrame } from '../../platform/frames';
import { Link } from '../buttons/Link';
import { Icon, type IconName } from '../Icon';
import { Touchable } from '../Touchable';
import { UI } from '../theme';
import { VirtualizedListImmutableMap } from './VirtualizedListImmutableMap';

interface Named {
  readonly name?: string | null;
}

export interface SortableRowProps<Item> {
  item: Item & { readonly index: number };
  itemId: string;
  /** The arrows that move the row. */
  children?: ReactNode;
}

interface SortableListProps<Item extends Named> {
  data?: OrderedMap<string, Item>;
  rowComponent: ComponentType<SortableRowProps<Item>>;
  /** Receives all keys in their new order. */
  onSort: (keys: string[]) => void;
  /** Offers to order all rows by name. */
  sortByAlphabetic?: boolean;
  /** The position of the first row that moves. */
  isFirstKey?: number;
  arrowStyle?: StyleProp<ViewStyle>;
  arrowIconStyle?: StyleProp<ViewStyle>;
  arrowIconUpStyle?: StyleProp<ViewStyle>;
  arrowIconDownStyle?: StyleProp<ViewStyle>;
}

const moved = (keys: readonly string[], from: number, to: number): string[] => {
  const others = keys.filter((_, index) => index !== from);
  return [...others.slice(0, to), ...keys.slice(from, from + 1), ...others.slice(to)];
};

const nameOf = (item?: Named): string => (item?.name ?? '').toLocaleLowerCase();

/** Rows that are put in a new order by arrows, or all by name. */
export function SortableList<Item extends Named>({
  data = OrderedMap(),
  rowComponent: Row,
  onSort,
  sortByAlphabetic = true,
  isFirstKey = 0,
  ...arrows
}: SortableListProps<Item>) {
  const translate = useTranslate();
  // A move shows at once; the order that comes back with other data replaces it.
  const [order, setOrder] = useState({ data, keys: [...data.keys()] });
  if (order.data !== data) setOrder({ data, keys: [...data.keys()] });
  const { keys } = order;

  const rows = useMemo(
    () =>
      OrderedMap(
        keys.flatMap((key, index): [string, Item & { index: number }][] => {
          const item = data.get(key);
          return item ? [[key, { ...item, index }]] : [];
        }),
      ),
    [data, keys],
  );

  const move = (from: number, to: number) => {
    const next = moved(keys, from, to);
    setOrder({ data, keys: next });
    onNextFrame(() => onSort(next));
  };

  const orderByName = () => {
    const byName = (a: string, b: string) => nameOf(data.get(a)).localeCompare(nameOf(data.get(b)));
    onSort([...keys].sort(byName));
  };

  const arrow = (
    icon: IconName,
    { index, name }: Item & { index: number },
    to: number,
    style: StyleProp<ViewStyle>,
  ) => {
    const isOff = index < isFirstKey || to < isFirstKey || to >= keys.length;
    return (
      <Touchable
        aria-label={`${translate(to > index ? 'controls/moveDown' : 'controls/moveUp')} ${name ?? ''}`}
        // Not disabled at an end, where a keyboard that moved the row there would lose the focus
        onPress={() => isOff || move(index, to)}
        style={[styles.arrow, arrows.arrowStyle]}
      >
        <Icon name={icon} size={32} color={isOff ? '#ccc' : UI.grey} style={[arrows.arrowIconStyle, style]} />
      </Touchable>
    );
  };

  return (
    <View style={styles.list}>
      {sortByAlphabetic && data.size > 0 && (
        <Link text="products/set/buttons/sortAlphabetically" onPress={orderByName} style={styles.link} />
      )}
      <VirtualizedListImmutableMap
        immutableData={rows}
        renderItem={({ item, itemKey }) => (
          <Row item={item} itemId={itemKey}>
            {arrow('caret-down-outline', item, item.index + 1, arrows.arrowIconDownStyle)}
            {arrow('caret-up-outline', item, item.index - 1, arrows.arrowIconUpStyle)}
          </Row>
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flexShrink: 1 },
  link: { alignSelf: 'flex-start', marginBottom: 10 },
  arrow: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
