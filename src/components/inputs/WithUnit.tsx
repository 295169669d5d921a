import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '../Text';
import { colors, UI } from '../theme';

interface WithUnitProps {
  unit?: string;
  style?: StyleProp<ViewStyle>;
  unitStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A narrow field joined to a box that names its unit. */
export const WithUnit = ({ unit, style, unitStyle, children }: WithUnitProps) => (
  <View style={[styles.row, style]}>
    {children}
    {unit ? (
      <View style={[styles.unit, unitStyle]}>
        <Text style={styles.unitText}>{unit}</Text>
      </View>
    ) : null}
  </View>
);

const HEIGHT = 46;
const BORDER = { borderWidth: UI.borderWidth, borderColor: colors.grey300 };

const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: HEIGHT },
  unit: {
    ...BORDER,
    minWidth: 60,
    height: HEIGHT,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.grey000,
    borderTopRightRadius: 6,
    borderBottomRightRadius: 6,
  },
  unitText: { fontSize: 14, color: colors.grey800 },
});

/** For the field inside: as high as the unit's box, and open towards it. */
export const unitFieldStyles = StyleSheet.create({
  box: { ...BORDER, height: HEIGHT, borderRadius: 6 },
  joinedBox: { borderRightWidth: 0, borderTopRightRadius: 0, borderBottomRightRadius: 0 },
  text: { height: HEIGHT - 2 * UI.borderWidth },
});
