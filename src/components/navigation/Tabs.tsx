import { createElement, type FunctionComponent, type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { AnyComponent } from '../../core/globalUI/records';
import { moveFocus } from '../../platform/focus';
import { innerOutline } from '../inputs/fieldStyles';
import { LocalizedText } from '../LocalizedText';
import { SidewaysStrip, type SidewaysStripHandle } from '../layout/SidewaysStrip';
import { useIsRelooked } from '../relooking';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

export interface Tab {
  /** Translation key. */
  readonly title: string;
  readonly component?: FunctionComponent;
  readonly actionBarProps?: Readonly<Record<string, unknown>>;
}

interface TabsProps<Entry extends Tab> {
  tabs?: readonly Entry[];
  /** Followed whenever it changes to the index of a tab. */
  activeTab?: number;
  modalTabs?: boolean;
  onTabClick?: (index: number) => void;
  scrollableTabs?: boolean;
  /** Drawn under the tab bar with the current tab's `actionBarProps`. */
  actionBar?: AnyComponent;
  /** With an action bar, the content is drawn only when this is set. */
  displayContent?: boolean;
  style?: StyleProp<ViewStyle>;
  mainContainerStyle?: StyleProp<ViewStyle>;
  tabContainerStyle?: StyleProp<ViewStyle>;
  currentTabStyle?: StyleProp<ViewStyle>;
}

const arrowKeys = {
  onKeyDown: ({ key, currentTarget }: KeyboardEvent<HTMLElement>) => {
    if (key === 'ArrowRight') moveFocus(currentTarget, 1);
    if (key === 'ArrowLeft') moveFocus(currentTarget, -1);
  },
};

export function Tabs<Entry extends Tab>({
  tabs = [],
  activeTab,
  onTabClick,
  actionBar: ActionBar,
  ...props
}: TabsProps<Entry>) {
  const isRelooked = useIsRelooked();
  const look = isRelooked ? newLook : oldLook;
  const [current, setCurrent] = useState(activeTab !== undefined && tabs[activeTab] ? activeTab : 0);
  const [followed, setFollowed] = useState(activeTab);
  if (followed !== activeTab) {
    setFollowed(activeTab);
    if (activeTab !== undefined && tabs[activeTab]) setCurrent(activeTab);
  }
  const strip = useRef<SidewaysStripHandle>(null);
  const currentTab = useRef<View>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever another tab becomes the current one
  useEffect(() => {
    const element: unknown = currentTab.current;
    if (element instanceof HTMLElement) strip.current?.show(element.offsetLeft, element.offsetWidth);
  }, [current]);
  if (!tabs.length) return null;

  return (
    <View style={[styles.whole, props.style]}>
      <SidewaysStrip
        ref={strip}
        style={[styles.strip, props.scrollableTabs && styles.scrollableStrip, look.strip]}
        contentContainerStyle={styles.stripContent}
      >
        <View {...arrowKeys} role="tablist" style={[styles.bar, look.bar, props.mainContainerStyle]}>
          {tabs.map(({ title }, index) => {
            const isCurrent = index === current;
            return (
              <Touchable
                key={title}
                ref={isCurrent ? currentTab : undefined}
                role="tab"
                aria-selected={isCurrent}
                onPress={() => {
                  onTabClick?.(index);
                  setCurrent(index);
                }}
                style={[styles.tab, look.tab, isCurrent && look.currentTab, innerOutline, props.tabContainerStyle]}
              >
                <LocalizedText path={title} numberOfLines={1} style={[look.title, isCurrent && look.currentTitle]} />
                {/* Keeps the room of the bold title, so that the tabs beside it stay where they are. */}
                {isRelooked && (
                  <LocalizedText aria-hidden path={title} style={[look.title, look.currentTitle, styles.unseen]} />
                )}
              </Touchable>
            );
          })}
        </View>
      </SidewaysStrip>
      {ActionBar && <ActionBar {...tabs[current]?.actionBarProps} containerStyle={styles.actionBar} />}
      {(!ActionBar || props.displayContent) && (
        <ScrollView
          role="tabpanel"
          nestedScrollEnabled
          style={styles.content}
          contentContainerStyle={props.currentTabStyle}
        >
          <TabContent key={current} component={tabs[current]?.component} />
        </ScrollView>
      )}
    </View>
  );
}

function TabContent({ component }: Pick<Tab, 'component'>) {
  const isRelooked = useIsRelooked();
  if (!component) return null;
  // In the new look, tabs are written in place by their screen: mounted, each drawing would start them anew.
  return isRelooked && typeof component === 'function' ? component({}) : createElement(component);
}

const styles = StyleSheet.create({
  whole: { flex: 1 },
  strip: { flexGrow: 0, flexShrink: 0 },
  scrollableStrip: { height: 53 },
  stripContent: { minWidth: '100%' },
  bar: { flexGrow: 1, flexDirection: 'row' },
  tab: { flexShrink: 0, minHeight: 44, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 16 },
  unseen: { height: 0, opacity: 0 },
  actionBar: { flexGrow: 0 },
  content: { flex: 1 },
});

const oldLook = StyleSheet.create({
  strip: { marginBottom: 20 },
  bar: { borderBottomWidth: UI.borderWidth, borderBottomColor: UI.borderColor },
  tab: {
    marginBottom: -UI.borderWidth,
    borderWidth: UI.borderWidth,
    borderColor: UI.borderLightColor,
    borderBottomColor: UI.borderColor,
    borderTopLeftRadius: 3,
    borderTopRightRadius: 3,
  },
  currentTab: { borderColor: UI.borderColor, borderBottomColor: colors.white, backgroundColor: colors.white },
  title: { color: UI.textColor, fontSize: 14, lineHeight: 20 },
  currentTitle: { color: colors.green500 },
});

const newLook = StyleSheet.create({
  strip: {},
  bar: { borderBottomWidth: UI.borderWidth, borderBottomColor: colors.grey200 },
  tab: { height: 52, borderBottomWidth: 2, borderBottomColor: 'transparent' },
  currentTab: { borderBottomColor: colors.green500 },
  title: { color: colors.grey800, fontSize: 14, lineHeight: 20 },
  currentTitle: { color: colors.green500, fontWeight: UI.fontWeights.semiBold },
});
