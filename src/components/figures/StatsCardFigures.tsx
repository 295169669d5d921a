import { StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import { colors } from '../theme';
import type { StatsCardContent } from './StatsCard';

/** Large figures, one below the other. */
export const StatsCardFigures = ({ data = [], formatAmount = String }: StatsCardContent) => (
  <View style={styles.column}>
    {data.map(({ name, total }) => (
      <View key={name} style={styles.item}>
        <Text style={styles.name}>{name}</Text>
        <Text style={styles.figure}>{formatAmount(total)}</Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  column: { width: 300, height: 335, alignSelf: 'center', justifyContent: 'space-evenly' },
  item: { alignItems: 'center' },
  name: { fontSize: 13, color: colors.grey700 },
  figure: { fontSize: 26, color: colors.grey900 },
});
