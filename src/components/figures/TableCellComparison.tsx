import { StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import { colors, UI } from '../theme';
import { EvolutionTag } from './EvolutionTag';

type Figure = number | string | null | undefined;

interface TableCellComparisonProps<Value extends Figure> {
  value?: Value;
  /** Shown in parentheses after the value. */
  secondaryValue?: number | null;
  previousValue?: Value;
  previousSecondaryValue?: number | null;
  /** In percent. */
  evolution?: number | null;
  evolutionPrecision?: number;
  valueIsBold?: boolean;
  formatValue?: (value?: Value) => string;
  formatPreviousValue?: (value?: Value) => string;
  formatSecondaryValue?: (value?: number | null) => string;
  formatPreviousSecondaryValue?: (value?: number | null) => string;
}

const asText = (value: Figure): string => String(value ?? '');
const inParentheses = (value: number | null | undefined, format: (value: number) => string): string =>
  value ? ` (${format(value)})` : '';

/** A figure, that of the compared period beside it, and how it moved. */
export function TableCellComparison<Value extends Figure>({
  value,
  secondaryValue,
  previousValue,
  previousSecondaryValue,
  evolution,
  evolutionPrecision,
  valueIsBold,
  formatValue = asText,
  formatPreviousValue = asText,
  formatSecondaryValue = asText,
  formatPreviousSecondaryValue = asText,
}: TableCellComparisonProps<Value>) {
  return (
    <View style={styles.row}>
      <Text numberOfLines={1} style={styles.figures}>
        <Text style={[styles.value, valueIsBold && styles.bold]}>
          {formatValue(value) + inParentheses(secondaryValue, formatSecondaryValue)}
        </Text>
        <Text style={styles.previous}>
          {` ${formatPreviousValue(previousValue)}${inParentheses(previousSecondaryValue, formatPreviousSecondaryValue)}`}
        </Text>
      </Text>
      <EvolutionTag
        value={value}
        previousValue={previousValue}
        percentageEvolution={evolution}
        precision={evolutionPrecision}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  figures: { flex: 1, fontSize: 13, color: colors.grey900 },
  value: { fontWeight: UI.fontWeights.semiBold },
  bold: { fontWeight: UI.fontWeights.extraBold },
  previous: { color: colors.grey700 },
});
