import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { leftPanelVisibilityChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { Icon } from '../Icon';
import { innerOutline } from '../inputs/fieldStyles';
import { LocalizedText } from '../LocalizedText';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

interface Titled {
  readonly value?: string;
  readonly localizedTitle?: string;
  readonly title?: string;
}

export interface NavSet<Entry extends Titled> extends Titled {
  readonly children?: readonly Entry[];
}

/** The entry that is open, with its place in the tree. */
export type NavItem<Entry> = Entry & { readonly setIndex: number; readonly childIndex: number };

export interface NestedNavProps<Entry extends Titled> {
  tree: readonly NavSet<Entry>[];
  currentItem?: { readonly setIndex: number; readonly childIndex: number } | null;
  setCurrent: (item: NavItem<Entry>) => void;
  /** Fields of the set that its entries take over unless they have their own. */
  includeParentProps?: readonly string[];
  /** Called for the entries that open something of their own. */
  onTabClick?: (entry: Entry) => void;
}

const TOLD_ON_CLICK = ['accounting-tips', 'accounting-menu'];

/** The menu of a left panel: sections that open one at a time, and their entries. */
export function NestedNav<Entry extends Titled>({ tree, currentItem, onTabClick, ...props }: NestedNavProps<Entry>) {
  const dispatch = useDispatch();
  const coversContent = useSelector(({ globalUI }: State) => globalUI.leftPanelShouldFloat && globalUI.showLeftPanel);
  const currentSet = tree.length > 0 ? currentItem?.setIndex : undefined;
  const [openSet, setOpenSet] = useState(currentSet);

  const [followed, setFollowed] = useState({ tree, currentItem });
  if (followed.tree !== tree || followed.currentItem !== currentItem) {
    setFollowed({ tree, currentItem });
    setOpenSet(currentSet);
  }

  const makeCurrent = (setIndex: number, childIndex: number) => {
    const set = tree[setIndex];
    const entry = set?.children?.[childIndex];
    if (!entry) return;
    const fromSet = Object.fromEntries((props.includeParentProps ?? []).map((name) => [name, Reflect.get(set, name)]));
    props.setCurrent({ setIndex, childIndex, ...fromSet, ...entry });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: the first entry is opened once, when the menu appears
  useEffect(() => {
    if (!currentItem) makeCurrent(0, 0);
  }, []);

  const toggle = (setIndex: number) => {
    setOpenSet(openSet === setIndex ? undefined : setIndex);
    if (tree[setIndex]?.children?.length === 1) makeCurrent(setIndex, 0);
  };
  const press = (entry: Entry, setIndex: number, childIndex: number) => {
    makeCurrent(setIndex, childIndex);
    if (entry.value && TOLD_ON_CLICK.includes(entry.value)) onTabClick?.(entry);
    if (coversContent) dispatch(leftPanelVisibilityChanged());
  };

  return tree.map((set, setIndex) => {
    const isOpen = openSet === setIndex;
    return (
      <View key={set.value ?? setIndex}>
        <Touchable
          testID={`menu-${set.value}`}
          aria-expanded={isOpen}
          onPress={() => toggle(setIndex)}
          style={[styles.row, styles.set, innerOutline]}
        >
          <Icon name={isOpen ? 'caret-down-outline' : 'caret-forward-outline'} size={16} color={colors.grey700} />
          <LocalizedText path={set.localizedTitle ?? set.title} numberOfLines={2} style={styles.setTitle} />
        </Touchable>
        {isOpen &&
          set.children?.map((entry, childIndex) => {
            const isCurrent = currentItem?.setIndex === setIndex && currentItem.childIndex === childIndex;
            return (
              <Touchable
                key={childIndex}
                testID={`menu-${entry.value}`}
                {...(isCurrent && { 'aria-current': 'page' })}
                onPress={() => press(entry, setIndex, childIndex)}
                style={[styles.row, styles.entry, innerOutline]}
              >
                <LocalizedText
                  path={entry.localizedTitle ?? entry.title}
                  numberOfLines={2}
                  style={[styles.entryTitle, isCurrent && styles.current]}
                />
              </Touchable>
            );
          })}
      </View>
    );
  });
}

const styles = StyleSheet.create({
  row: { height: 56, flexDirection: 'row', alignItems: 'center', paddingRight: 12 },
  set: { gap: 10, paddingLeft: 16, borderBottomWidth: UI.borderWidth, borderBottomColor: colors.grey200 },
  setTitle: { flex: 1, color: colors.grey800, fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.semiBold },
  entry: {
    paddingLeft: 44,
    backgroundColor: colors.grey100,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  entryTitle: { flex: 1, color: colors.grey900, fontSize: 13, lineHeight: 18 },
  current: { color: colors.green500, fontWeight: UI.fontWeights.semiBold },
});
