/*
 * Lays out a heading and an optional element at opposite ends of a row.
 */
import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '../Text';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

interface HeaderPageProps {
  text: string;
  /** Stands at the right end. */
  RightElem?: ComponentType;
  /**
   * Applied after the row's own style, so it can override the height or the spacing.
   */
  style?: StyleProp<ViewStyle>;
}

/** The title of a page of settings. */
export const HeaderPage = ({ text, RightElem, style }: HeaderPageProps) => (
  <View style={[styles.row, style]}>
    <Text role="heading" style={styles.text}>
      {text}
    </Text>
    {RightElem && <RightElem />}
  </View>
);

/**
 * The least height keeps the row the same with or without a small element at its end, and a long
 * title shrinks and wraps.
 */
const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 16 },
  text: { flexShrink: 1, fontSize: 18, lineHeight: 24, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
});
