import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { heldTouches } from './Layer';
import { shadows } from './shadows';

interface FloatingPanelProps {
  /** The room below its control, as the dropdown layer tells its content. */
  maxHeight?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

/** The white raised panel in which choices, calendars and results open. Touches on it don't close it. */
export function FloatingPanel({ maxHeight, style, testID, children }: FloatingPanelProps) {
  return (
    <View {...heldTouches} testID={testID} style={[styles.panel, shadows.panel, { maxHeight }, style]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    flexShrink: 1,
    backgroundColor: colors.white,
    borderRadius: 6,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    overflow: 'hidden',
  },
});
