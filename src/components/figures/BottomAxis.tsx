import { StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import { colors } from '../theme';
import type { TimeLabel } from './timeLabels';

export interface BottomAxisProps {
  values: readonly TimeLabel[];
  /** Shows under each time that of the compared period. */
  isDisplayingComparingDate?: boolean;
}

const previousText = (date?: string): string => (date === '' ? '' : `(${date ?? '-'})`);

/** The middle of each text lies below its point; places without a text take no room. */
export const BottomAxis = ({ values, isDisplayingComparingDate }: BottomAxisProps) => (
  <View style={[styles.axis, values.length === 1 && styles.single]}>
    {values.map(({ date, previousDate }, index) => (
      <View key={index} style={styles.place}>
        <View style={styles.label}>
          <Text style={styles.text}>{date ?? '(-)'}</Text>
          {isDisplayingComparingDate && (
            <Text style={[styles.text, styles.previous]}>{previousText(previousDate)}</Text>
          )}
        </View>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  axis: { flexDirection: 'row', justifyContent: 'space-between' },
  // A single point lies in the middle.
  single: { justifyContent: 'center' },
  place: { width: 0, alignItems: 'center' },
  label: { width: 90, alignItems: 'center' },
  text: { fontSize: 11, lineHeight: 16, color: colors.grey800, textAlign: 'center' },
  previous: { color: colors.grey600 },
});
