import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useLook } from '../relooking';
import { Text } from '../Text';
import { colors, UI } from '../theme';
import { FIELD_HEIGHT } from './fieldStyles';

interface WithUnitProps {
  unit?: string;
  style?: StyleProp<ViewStyle>;
  unitStyle?: StyleProp<ViewStyle>;
  /** Given the styles of a box as high as that of the unit, and open towards it. */
  children: (styles: { box: StyleProp<ViewStyle>; text: ViewStyle }) => ReactNode;
}

const OLD_HEIGHT = 46;

/** A narrow field joined to a box that names its unit. */
export function WithUnit({ unit, style, unitStyle, children }: WithUnitProps) {
  const height = useLook<number>(OLD_HEIGHT, FIELD_HEIGHT.newLook);
  return (
    <View style={[styles.row, { height }, style]}>
      {children({
        box: [styles.box, { height }, unit ? styles.joinedBox : undefined],
        text: { height: height - 2 * UI.borderWidth },
      })}
      {unit ? (
        <View style={[styles.unit, { height }, unitStyle]}>
          <Text style={styles.unitText}>{unit}</Text>
        </View>
      ) : null}
    </View>
  );
}

const BORDER = { borderWidth: UI.borderWidth, borderColor: colors.grey300 };

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  box: { ...BORDER, borderRadius: 6 },
  joinedBox: { borderRightWidth: 0, borderTopRightRadius: 0, borderBottomRightRadius: 0 },
  unit: {
    ...BORDER,
    minWidth: 60,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.grey000,
    borderTopRightRadius: 6,
    borderBottomRightRadius: 6,
  },
  unitText: { fontSize: 14, color: colors.grey800 },
});
