import { type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { Icon } from '../Icon';
import { CloseIcon } from '../indicators/icons';
import { shadows } from '../layers/shadows';
import { useIsRelooked } from '../relooking';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

interface DeleteButtonProps {
  onPress?: PressableProps['onPress'];
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function DeleteButton({ onPress, style, testID }: DeleteButtonProps) {
  const isRelooked = useIsRelooked();
  const label = useTranslate()('actions/delete');
  return (
    <Touchable
      testID={testID}
      aria-label={label}
      onPress={onPress}
      isSmall
      style={[styles.button, shadows.button, isRelooked ? styles.newLook : styles.oldLook, style]}
    >
      {isRelooked ? <CloseIcon color={colors.grey600} /> : <Icon name="md-close" size={16} color={UI.grey} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    zIndex: UI.layers.modalFormButton,
  },
  oldLook: { width: 30, height: 30, borderRadius: 15 },
  newLook: { width: 36, height: 36, borderRadius: 6, borderWidth: UI.borderWidth, borderColor: colors.grey500 },
});
