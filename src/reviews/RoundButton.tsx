import { StyleSheet } from 'react-native';
import { Icon, type IconName } from '../components/Icon';
import { shadows } from '../components/layers/shadows';
import { Touchable } from '../components/Touchable';
import { colors } from '../components/theme/colors';

interface RoundButtonProps {
  icon: IconName;
  label: string;
  color?: string;
  onPress: () => void;
}

export const RoundButton = ({ icon, label, color = colors.grey800, onPress }: RoundButtonProps) => (
  <Touchable aria-label={label} onPress={onPress} style={[styles.button, shadows.button]}>
    <Icon name={icon} size={22} color={color} />
  </Touchable>
);

const styles = StyleSheet.create({
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
  },
});
