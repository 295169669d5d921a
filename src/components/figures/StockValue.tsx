import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { formatPrice } from '../../helpers/prices';
import { LocalizedText } from '../LocalizedText';
import { Text } from '../Text';
import { colors, UI } from '../theme';

interface StockValueProps {
  /** The end of a translation key below "stocks/". */
  title: string;
  /** Cents. */
  value: number | null;
  style?: StyleProp<ViewStyle>;
}

export function StockValue({ title, value, style }: StockValueProps) {
  return (
    <View style={[styles.cell, style]}>
      <LocalizedText path={`stocks/${title}`} style={styles.title} />
      <Text style={styles.value}>{formatPrice(value)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { flex: 1, gap: 4, padding: 16 },
  title: { fontSize: 12, fontWeight: UI.fontWeights.bold, color: colors.grey700 },
  value: { fontSize: 18, fontWeight: UI.fontWeights.semiBold, color: colors.green600 },
});
