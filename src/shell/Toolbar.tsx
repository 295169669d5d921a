import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Autocomplete } from '../components/inputs/Autocomplete';
import { innerOutline } from '../components/inputs/fieldStyles';
import { LocalizedText } from '../components/LocalizedText';
import { Touchable } from '../components/Touchable';
import { colors, globalStyles, UI } from '../components/theme';
import { currentModuleTab } from '../core/business/selectors';
import type { ModuleTab } from '../core/globalUI/records';
import { getIsLargeScreen, leftPanelVisibilityChanged, userNavigatedToModuleTab } from '../core/globalUI/state';
import { closeModalNamed, openModal } from '../core/modals';
import type { Customer } from '../customers/records';
import { customersSelector } from '../customers/state';
import { useTranslate } from '../i18n/translation';
import { BurgerIcon } from './BurgerIcon';
import { moduleTabs } from './moduleTabs';
import type { State } from './rootReducer';

/** The bar across the top of the main screens; each of them puts its own buttons at the right end. */
export function Toolbar({ children }: { children?: ReactNode }) {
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
      <View style={globalStyles.toolbarRight}>
        {isSearching && !isLargeScreen ? <SearchHint isCovered={isPanelShown && !panelFloats} /> : children}
      </View>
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
      style={[globalStyles.toolbarButton, globalStyles.toolbarLeftButton, innerOutline]}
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

const isKept = ({ deletedAt }: Customer): boolean => (deletedAt ?? 0) < 1;

/** Width of the open search field, and of its border on both sides. */
const searchWidth = (isLargeScreen: boolean) => (isLargeScreen ? 600 : 470);
const SEARCH_BORDER = 3;
const SEARCH_HEIGHT = 44;
/** Toolbar above the closed search field. */
const SEARCH_INSET = Math.floor((UI.toolbarHeight - SEARCH_HEIGHT) / 2);

function CustomerSearch({ onFocusChanged }: { onFocusChanged: (isFocused: boolean) => void }) {
  const translate = useTranslate();
  const customers = useSelector(customersSelector);
  const isLargeScreen = useSelector(getIsLargeScreen);
  const width = searchWidth(isLargeScreen);
  return (
    <Autocomplete
      placeholder={translate('tab/CUSTOMERS_ADMIN')}
      source={customers}
      match={SEARCHED_FIELDS}
      filterResults={isKept}
      onFocus={() => onFocusChanged(true)}
      onBlur={() => onFocusChanged(false)}
      onFocusedWidth={width}
      dropdownWidth={width + 2 * SEARCH_BORDER}
      autoCompleteInputStyle={[styles.openSearch, { width: width + 2 * SEARCH_BORDER }]}
      inputWrapperStyle={styles.search}
      onFocusedProps={{ inputStyle: styles.query }}
      dropdownBackGroundColor={colors.overlay}
      downOnFocus
      keepFocusOnInput
    />
  );
}

const SEARCHED_FIELDS = ['name', 'phone'] as const;

const styles = StyleSheet.create({
  search: {
    width: 220,
    flexShrink: 1,
    height: SEARCH_HEIGHT,
    marginHorizontal: 12,
    alignSelf: 'center',
    justifyContent: 'center',
    paddingVertical: 0,
    borderWidth: 0,
    borderRadius: 6,
    backgroundColor: colors.grey100,
  },
  openSearch: {
    borderWidth: SEARCH_BORDER,
    borderColor: colors.white,
    // Lowered from the top of the toolbar, it covers the labels beneath in place of cutting them in half.
    top: -SEARCH_INSET,
    marginBottom: -SEARCH_INSET,
  },
  // In line with the results, which have no border
  query: { paddingHorizontal: 18 - SEARCH_BORDER },
});
