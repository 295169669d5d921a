import { StyleSheet, View } from 'react-native';
import { AppLogo } from '../components/indicators/AppLogo';
import { innerOutline } from '../components/inputs/fieldStyles';
import { Touchable } from '../components/Touchable';
import { colors, globalStyles, UI } from '../components/theme';
import { useTranslate } from '../i18n/translation';
import { BurgerIcon } from './BurgerIcon';

interface PanelHeaderProps {
  accountIsOpen: boolean;
  onAccount: () => void;
}

/** The logo, and the button of the account menu, which covers the panel with a header of its own. */
export function PanelHeader({ accountIsOpen, onAccount }: PanelHeaderProps) {
  const translate = useTranslate();
  return (
    <View style={styles.header}>
      <Touchable
        testID="account-menu-btn"
        aria-label={translate('accMenu/title')}
        aria-expanded={accountIsOpen}
        style={[globalStyles.toolbarSquareButton, styles.button, innerOutline]}
        onPress={onAccount}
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
