import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Autocomplete } from '../components/inputs/Autocomplete';
import { colors, UI } from '../components/theme';
import { getIsLargeScreen, isUpright, userNavigatedToModuleTab } from '../core/globalUI/state';
import { openModal, preloadScreen } from '../core/modals';
import { useTranslate } from '../i18n/translation';
import { CustomerMatchDetails } from './prompt/CustomerMatchDetails';
import { isKept, SEARCHED_FIELDS } from './prompt/customer';
import { customersSelector, selectCustomerToEdit } from './state';

/** Width of the open search field, and of its border on both sides. On an upright tablet, the word beside it keeps its room. */
const searchWidth = (isLargeScreen: boolean, hasLittleRoom: boolean) =>
  isLargeScreen ? 600 : hasLittleRoom ? 420 : 470;
const SEARCH_BORDER = 3;
const SEARCH_HEIGHT = 44;
/** Toolbar above the closed search field. */
const SEARCH_INSET = Math.floor((UI.toolbarHeight - SEARCH_HEIGHT) / 2);

/** Finds a customer from wherever one is, and opens the file. */
export function CustomerSearch({ onFocusChanged }: { onFocusChanged: (isFocused: boolean) => void }) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const customers = useSelector(customersSelector);
  const isLargeScreen = useSelector(getIsLargeScreen);
  const width = searchWidth(isLargeScreen, useSelector(isUpright));
  return (
    <Autocomplete
      placeholder={translate('tab/CUSTOMERS_ADMIN')}
      source={customers}
      match={SEARCHED_FIELDS}
      filterResults={isKept}
      subtitleComponent={CustomerMatchDetails}
      onSelect={(customerId) => {
        dispatch(selectCustomerToEdit({ customerId }));
        dispatch(openModal('CustomerForm', { customerId }));
      }}
      onCreate={(customerName) => dispatch(openModal('CustomerForm', { customerName }))}
      onAdmin={() => dispatch(userNavigatedToModuleTab({ tab: 'CUSTOMERS_ADMIN' }))}
      onFocus={() => {
        preloadScreen('CustomerForm');
        onFocusChanged(true);
      }}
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

const styles = StyleSheet.create({
  search: {
    width: 220,
    // It gives way before the buttons beside it, as long as its name can be read.
    minWidth: 78,
    flexShrink: 100,
    height: SEARCH_HEIGHT,
    minHeight: SEARCH_HEIGHT,
    marginHorizontal: 8,
    paddingHorizontal: 12,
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
