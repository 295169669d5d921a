import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { innerOutline } from '../components/inputs/fieldStyles';
import { LocalizedText } from '../components/LocalizedText';
import { SidewaysStrip, type SidewaysStripHandle } from '../components/layout/SidewaysStrip';
import { Touchable } from '../components/Touchable';
import { globalStyles } from '../components/theme';
import { currentModuleTab } from '../core/business/selectors';
import type { ModuleTab } from '../core/globalUI/records';
import { getIsLargeScreen, leftPanelVisibilityChanged, userNavigatedToModuleTab } from '../core/globalUI/state';
import { closeModalNamed, openModal } from '../core/modals';
import type { State } from '../core/store/state';
import { CustomerSearch } from '../customers/CustomerSearch';
import { useTranslate } from '../i18n/translation';
import { BurgerIcon } from './BurgerIcon';
import { moduleTabs } from './moduleTabs';

interface ToolbarProps {
  /** The screen's own buttons, at the right end. They scroll sideways where not all of them fit. */
  children?: ReactNode;
  /** What they belong to. Those of another view are shown from the first one on. */
  view?: string;
  /** Stays in view beside them. */
  end?: ReactNode;
}

/** Below this width, the names of the tabs stand closer. */
const DENSE_BELOW = 1100;

const isDenseScreen = ({ globalUI }: State) => (globalUI.screenSize.width ?? DENSE_BELOW) < DENSE_BELOW;

/** The bar across the top of the main screens. */
export function Toolbar({ children, view, end }: ToolbarProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const tabs = useSelector(moduleTabs);
  const isLargeScreen = useSelector(getIsLargeScreen);
  const isPanelShown = useSelector(({ globalUI }: State) => globalUI.showLeftPanel);
  const panelFloats = useSelector(({ globalUI }: State) => globalUI.leftPanelShouldFloat);
  const [isSearching, setIsSearching] = useState(false);
  const isSearchShown = useSelector(currentModuleTab) !== 'CUSTOMERS_ADMIN';
  const [beforeSearch, afterSearch] = [
    tabs.filter((tab) => tab !== 'ADMIN_MENU'),
    tabs.filter((tab) => tab === 'ADMIN_MENU'),
  ];

  const searchFocusChanged = (isFocused: boolean) => {
    setIsSearching(isFocused);
    dispatch(isFocused ? openModal('AutocompleteHack') : closeModalNamed('AutocompleteHack'));
  };

  const strip = useRef<SidewaysStripHandle>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only once the view is another one
  useEffect(() => strip.current?.show(0, 0), [view]);

  const isCovered = isSearching && !isLargeScreen;
  return (
    <View role="toolbar" style={globalStyles.toolbar}>
      <Touchable
        testID="burger-menu-btn"
        aria-label={translate('toolbar/leftPanel')}
        aria-expanded={isPanelShown}
        style={[globalStyles.toolbarSquareButton, globalStyles.toolbarLeftButton, innerOutline]}
        onPress={() => dispatch(leftPanelVisibilityChanged())}
      >
        <BurgerIcon />
      </Touchable>
      {beforeSearch.map((tab) => (
        <TabButton key={tab} tab={tab} />
      ))}
      {isSearchShown && <CustomerSearch onFocusChanged={searchFocusChanged} />}
      {afterSearch.map((tab) => (
        <TabButton key={tab} tab={tab} />
      ))}
      <SidewaysStrip ref={strip} style={styles.right}>
        {isCovered ? <SearchHint isCovered={isPanelShown && !panelFloats} /> : children}
      </SidewaysStrip>
      {!isCovered && end}
    </View>
  );
}

/** Beside a docked panel, the open search reaches over its place. */
const SearchHint = ({ isCovered }: { isCovered: boolean }) =>
  !isCovered && (
    <View style={globalStyles.toolbarButton}>
      <LocalizedText path="toolbar/hide" style={globalStyles.toolbarInfoText} />
    </View>
  );

/** Each screen draws a toolbar of its own: the button that was pressed hands the focus on to its successor there. */
let pressedTab: ModuleTab | undefined;

function TabButton({ tab }: { tab: ModuleTab }) {
  const dispatch = useDispatch();
  const isCurrent = useSelector(currentModuleTab) === tab;
  const isDense = useSelector(isDenseScreen);
  const button = useRef<View>(null);
  useEffect(() => {
    if (pressedTab !== tab) return;
    pressedTab = undefined;
    button.current?.focus();
  }, [tab]);
  const open = () => {
    if (!isCurrent) pressedTab = tab;
    dispatch(userNavigatedToModuleTab({ tab }));
  };
  return (
    <Touchable
      ref={button}
      {...(isCurrent && { 'aria-current': 'page' })}
      testID={`toolbar-btn-${tab}`}
      style={[globalStyles.toolbarButton, globalStyles.toolbarLeftButton, isDense && styles.dense, innerOutline]}
      onPress={open}
    >
      <LocalizedText
        path={`tab/${tab}`}
        style={[globalStyles.toolbarLeftButtonText, isCurrent && globalStyles.toolbarActiveButtonText]}
      />
      {isCurrent && <View style={globalStyles.toolbarActiveButton} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // On a small tablet not all buttons of a screen fit.
  right: { flexShrink: 1, marginLeft: 'auto' },
  dense: { paddingHorizontal: 9 },
});
