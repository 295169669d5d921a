import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme/colors';

const GROUNDS = { success: colors.green600, danger: colors.red600, warning: colors.orange600 } as const;

interface PastilleProps {
  text: string;
  type?: keyof typeof GROUNDS;
  style?: StyleProp<ViewStyle>;
}

/** A small badge in a line of text. */
export const Pastille = ({ text, type = 'success', style }: PastilleProps) => (
  <View style={[styles.badge, { backgroundColor: GROUNDS[type] }, style]}>
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  badge: { paddingVertical: 2, paddingHorizontal: 8, borderRadius: 6 },
  text: { color: colors.white, fontSize: 13, lineHeight: 18 },
});
