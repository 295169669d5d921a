import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useLook } from './relooking';
import { colors } from './theme/colors';

interface ColorSquareProps {
  color?: string | null;
  small?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function ColorSquare({ color, small, style }: ColorSquareProps) {
  const look = useLook(styles.oldLook, styles.newLook);
  return <View style={[look, small && styles.small, { backgroundColor: color || colors.grey800 }, style]} />;
}

const styles = StyleSheet.create({
  oldLook: { width: 32, height: 32, borderRadius: 4 },
  newLook: { width: 18, height: 18, borderRadius: 2 },
  small: { width: 12, height: 12 },
});
