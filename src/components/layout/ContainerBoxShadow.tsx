import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

/** The white box in which a page of settings groups what belongs together. */
export const ContainerBoxShadow = ({ style, children }: { style?: StyleProp<ViewStyle>; children?: ReactNode }) => (
  <View style={[styles.box, style]}>{children}</View>
);

const styles = StyleSheet.create({
  box: {
    flexDirection: 'column',
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    borderRadius: 6,
  },
});
