import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { pieColor } from '../../helpers/pieColor';
import { Text } from '../Text';
import { colors, UI } from '../theme';
import { Pie } from './Pie';
import type { StatsCardContent } from './StatsCard';
import { StatsCardNote } from './StatsCardNote';
import { drawnItems, shareOf } from './statsItems';

const RADIUS = 120;
const HOLE = 94;

/** A ring with the shares of its items, which are named below it. */
export function StatsCardPie(content: StatsCardContent) {
  const [width, setWidth] = useState(280);
  const { items, whole, instead } = drawnItems(content);
  if (instead) return <StatsCardNote {...instead} />;
  const slices = items.map(({ name, total, color }) => ({
    name,
    total,
    color: (typeof color === 'object' ? color : pieColor(color)) ?? UI.grey400ForPie,
    ratio: shareOf(total, whole),
  }));
  // Three cards stand side by side, also on a small tablet.
  const scale = Math.min(1, (width - 16) / (2 * RADIUS));
  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={styles.chart}>
      <Pie data={slices} accessorKey="total" width={width} height={300} r={HOLE * scale} R={RADIUS * scale} />
      <ScrollView horizontal contentContainerStyle={styles.legend}>
        {slices.map(({ name, color: { r, g, b }, ratio }, index) => (
          <View key={index} style={styles.item}>
            <View style={[styles.pill, { backgroundColor: `rgb(${r}, ${g}, ${b})` }]} />
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            <Text style={styles.ratio}>{ratio}</Text>
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  chart: { flex: 1 },
  legend: { flexGrow: 1, paddingHorizontal: 16, gap: 20, justifyContent: 'center' },
  item: { maxWidth: 160, alignItems: 'center', gap: 4 },
  pill: { width: 30, height: 10, borderRadius: 5 },
  name: { fontSize: 12, color: colors.grey800 },
  ratio: { fontSize: 13, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
});
