import { ScrollView, StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import { colors, TEXT_COLORS, UI } from '../theme';
import type { StatsCardContent } from './StatsCard';
import { StatsCardNote } from './StatsCardNote';
import { drawnItems } from './statsItems';

/** The longest bar; narrow cards have shorter ones. */
const BAR_WIDTH = 300;

/** Where the text runs on past the end of its bar, it must be read on white, too. */
const LEAST_FOR_TEXT = 0.4;

const textColors: Readonly<Record<string, string>> = TEXT_COLORS;

/** Bars as long as their figures, which stand in them. */
export function StatsCardBars({ formatAmount = String, ...content }: StatsCardContent) {
  const { items, instead } = drawnItems(content);
  if (instead) return <StatsCardNote {...instead} />;
  const longest = Math.max(...items.map(({ total }) => total));
  return (
    <ScrollView contentContainerStyle={styles.chart}>
      {items.map(({ name, total, color }, index) => {
        const share = total / longest;
        const backgroundColor = typeof color === 'string' ? color : colors.grey800;
        const textColor = textColors[backgroundColor.toUpperCase()] ?? colors.grey100;
        return (
          <View key={index} style={styles.item}>
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            <View style={[styles.bar, { width: `${100 * share}%`, backgroundColor }]}>
              <Text
                numberOfLines={1}
                style={[styles.amount, { color: share < LEAST_FOR_TEXT ? colors.grey900 : textColor }]}
              >
                {formatAmount(total)}
              </Text>
            </View>
          </View>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  chart: { minHeight: 300, padding: 8, gap: 10 },
  item: { maxWidth: BAR_WIDTH },
  name: { marginBottom: 4, fontSize: 13, lineHeight: 18, color: colors.grey900 },
  bar: { height: 30, borderRadius: 3, justifyContent: 'center' },
  amount: { minWidth: BAR_WIDTH, paddingLeft: 4, fontSize: 14, fontWeight: UI.fontWeights.bold },
});
