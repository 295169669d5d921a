import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { AppLogo } from '../components/indicators/AppLogo';
import { innerOutline } from '../components/inputs/fieldStyles';
import { Touchable } from '../components/Touchable';
import { colors, globalStyles, UI } from '../components/theme';
import { currentDropdownWasToggled } from '../core/globalUI/state';
import { useTranslate } from '../i18n/translation';
import { AccountMenu } from './AccountMenu';
import { BurgerIcon } from './BurgerIcon';
import type { State } from './rootReducer';

export function LeftPanelHeader() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const isOpen = useSelector(({ globalUI }: State) => globalUI.currentDropdown?.component === AccountMenu);
  return (
    <View style={styles.header}>
      <Touchable
        testID="account-menu-btn"
        aria-label={translate('accMenu/title')}
        aria-expanded={isOpen}
        style={[globalStyles.toolbarSquareButton, styles.button, innerOutline]}
        onPress={() => dispatch(currentDropdownWasToggled({ component: AccountMenu }))}
      >
        <BurgerIcon />
      </Touchable>
      <AppLogo width={119} height={28} mainColor={colors.grey900} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    height: UI.toolbarHeight,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  button: { position: 'absolute', left: 0, top: 0 },
});
