import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { type businessFigures, formatPercent, sumOfRevenue } from './figures';

const ROWS = [
  ['male', 'pos/customStats/maleActivity'],
  ['female', 'pos/customStats/femaleActivity'],
  ['child', 'pos/customStats/kidsActivity'],
] as const;

/** How the revenue is shared between the genders. */
export const Summary = ({ revenue }: { revenue: ReturnType<typeof businessFigures>['bySegment'] }) => (
  <View style={styles.rows}>
    {ROWS.map(([gender, title]) => (
      <View key={gender} style={styles.row}>
        <LocalizedText path={title} style={styles.title} />
        <Text style={styles.share}>{formatPercent(sumOfRevenue(revenue[gender]), sumOfRevenue(revenue.all))}</Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  rows: { flex: 1, gap: 6 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  title: { flexShrink: 1, color: colors.grey900 },
  share: { color: colors.grey900, fontWeight: UI.fontWeights.bold },
});
