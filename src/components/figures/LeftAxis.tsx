import { StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import { colors } from '../theme';

export interface LeftAxisProps {
  /** From top to bottom. */
  values: readonly string[];
  /** Of the drawing beside it. */
  dimensions: { readonly width: number; readonly height: number };
}

const LINE_HEIGHT = 15;

/** The middle of each text lies at the height of its value, that of a single one at the foot. */
export const LeftAxis = ({ values, dimensions }: LeftAxisProps) => (
  <View style={[styles.axis, values.length === 1 && styles.single, { height: dimensions.height + LINE_HEIGHT }]}>
    {values.map((value, index) => (
      <Text key={index} numberOfLines={1} style={styles.text}>
        {value}
      </Text>
    ))}
  </View>
);

const styles = StyleSheet.create({
  axis: { marginTop: -8, marginRight: 10, alignItems: 'flex-end', justifyContent: 'space-between' },
  single: { justifyContent: 'flex-end' },
  text: { fontSize: 11, lineHeight: LINE_HEIGHT, color: colors.grey800 },
});
