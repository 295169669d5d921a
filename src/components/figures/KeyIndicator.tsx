import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '../Text';
import { colors, UI } from '../theme';
import { EvolutionTag } from './EvolutionTag';

interface KeyIndicatorProps {
  title?: string;
  /** Written by the caller, as is the previous one; false when there is none. */
  currentValue?: string | number;
  previousValue?: string | number | false | null;
  /** In percent; null shows no badge. */
  percentageEvolution?: number | null;
  style?: StyleProp<ViewStyle>;
}

/** The card of one key figure, beside others in a row. */
export function KeyIndicator({
  title = '',
  currentValue = 0,
  previousValue = 0,
  percentageEvolution = 0,
  style,
}: KeyIndicatorProps) {
  const hasBadge = typeof percentageEvolution === 'number' && !Number.isNaN(percentageEvolution);
  return (
    <View style={[styles.card, style]}>
      <Text style={styles.title}>{title}</Text>
      <View style={styles.row}>
        <Text style={[styles.value, hasBadge && styles.besideBadge, Number(percentageEvolution) < 0 && styles.falling]}>
          {currentValue}
        </Text>
        {hasBadge && <EvolutionTag percentageEvolution={percentageEvolution} />}
      </View>
      {typeof previousValue === 'string' && previousValue !== '' && (
        <Text style={styles.previous}>{previousValue}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flex: 1,
    // As wide as its figure: a row that wraps then moves what has no room.
    minWidth: 'auto',
    padding: 16,
    gap: 8,
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 8,
  },
  title: { color: colors.grey800, fontSize: 13, fontWeight: UI.fontWeights.semiBold },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  value: { color: colors.green500, fontSize: 26, fontWeight: UI.fontWeights.bold },
  besideBadge: { fontSize: 22 },
  falling: { color: colors.red500 },
  previous: { color: colors.grey700, fontSize: 13 },
});
