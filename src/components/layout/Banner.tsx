/*
 * Shows a row of equally wide cells, each with a title above a formatted amount. The amounts go to
 * `formatPrice` as they come, in cents, so a caller must not convert them first.
 */
import { StyleSheet, View } from 'react-native';
import { formatPrice } from '../../helpers/prices';
import { Text } from '../Text';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

interface BannerValue {
  /**
   * Without one, the position in the list is used. Give a key where values can be added or
   * reordered, so that React matches each cell to its own value.
   */
  readonly key?: string | number;
  readonly title: string;
  /** Cents. */
  readonly value: number;
}

/** A card of amounts side by side, each under its title. */
export const Banner = ({ values }: { values: readonly BannerValue[] }) => (
  <View style={styles.card}>
    {values.map(({ key, title, value }, index) => (
      <View key={key ?? index} style={[styles.cell, index > 0 && styles.separated]}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.value}>{formatPrice(value)}</Text>
      </View>
    ))}
  </View>
);

/**
 * The dividing line is the left border of each cell but the first, so none stands at the card's
 * outer edge.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    paddingVertical: 16,
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 6,
  },
  cell: { flex: 1, paddingHorizontal: 20 },
  separated: { borderLeftWidth: UI.borderWidth, borderLeftColor: colors.grey200 },
  title: { color: colors.grey700, fontSize: 12, lineHeight: 16, fontWeight: UI.fontWeights.bold },
  value: { marginTop: 4, color: colors.green600, fontSize: 18, lineHeight: 24, fontWeight: UI.fontWeights.semiBold },
});
