import { StyleSheet, View } from 'react-native';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { InfoCircleIcon } from './icons';

export interface InformationIconProps {
  color?: string;
  backgroundColor?: string;
  borderColor?: string;
}

export function InformationIcon({
  color = colors.green600,
  backgroundColor = colors.green100,
  borderColor,
}: InformationIconProps) {
  return (
    <View
      style={[
        styles.circle,
        { backgroundColor },
        borderColor ? { borderWidth: UI.borderWidth, borderColor } : undefined,
      ]}
    >
      <InfoCircleIcon color={color} />
    </View>
  );
}

const styles = StyleSheet.create({
  circle: {
    width: 52,
    height: 52,
    borderRadius: 26,
    marginBottom: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
