import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';
import { ADMIN_MENU } from '../../core/globalUI/records';
import { userNavigatedToModuleTab } from '../../core/globalUI/state';
import { ButtonWithIcon } from '../buttons/ButtonWithIcon';
import { Glyph } from '../Glyph';
import { innerOutline } from '../inputs/fieldStyles';
import { colors, UI } from '../theme';

/** A disc with a plus cut out of it. */
const DISC_WITH_PLUS =
  'M10 1.667a8.333 8.333 0 1 0 0 16.666 8.333 8.333 0 0 0 0-16.666ZM14.167 10.833h-3.334v3.334H9.167v-3.334H5.833V9.167h3.334V5.833h1.666v3.334h3.334Z';

export const AddIcon = ({ backgroundColor }: { backgroundColor: string }) => (
  <Glyph path={DISC_WITH_PLUS} color={backgroundColor} size={20} viewBox="0 0 20 20" />
);

interface AddServiceButtonProps {
  style?: { container?: StyleProp<ViewStyle>; text?: StyleProp<TextStyle> };
  onClick?: () => void;
}

/** Leads to the services of the administration. */
export function AddServiceButton({ style, onClick }: AddServiceButtonProps) {
  const dispatch = useDispatch();
  return (
    <ButtonWithIcon
      icon={<AddIcon backgroundColor={colors.grey900} />}
      localizedText="service/addService"
      onPress={() => {
        const navigateProps = { setIndex: 0, goToMenu: 'services' };
        dispatch(userNavigatedToModuleTab({ tab: ADMIN_MENU, dismissRoute: true, tabIndex: 0, navigateProps }));
        onClick?.();
      }}
      style={{ container: [styles.row, innerOutline, style?.container], text: [styles.text, style?.text] }}
    />
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    paddingHorizontal: 16,
    gap: 10,
    backgroundColor: colors.white,
    borderTopWidth: UI.borderWidth,
    borderTopColor: colors.grey200,
  },
  text: { color: colors.grey900, textDecorationLine: 'none' },
});
