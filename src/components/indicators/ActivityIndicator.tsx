import { ActivityIndicator as Spinner, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { colors } from '../theme/colors';

interface ActivityIndicatorProps {
  color?: string;
  size?: 'small' | 'large' | number;
  /** Without the dark box. */
  discrete?: boolean;
  /** Stands in the flow, in place of covering its parent. */
  inline?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

export function ActivityIndicator({
  color = colors.white,
  size = 'large',
  discrete,
  inline,
  containerStyle,
}: ActivityIndicatorProps) {
  const label = useTranslate()('common/loading');
  const spinner = <Spinner color={color} size={size} aria-label={label} />;
  return (
    <View style={[!inline && styles.cover, containerStyle]}>
      {discrete ? spinner : <View style={styles.box}>{spinner}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, alignItems: 'center', justifyContent: 'center' },
  box: {
    width: 80,
    height: 80,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.overlay,
  },
});
