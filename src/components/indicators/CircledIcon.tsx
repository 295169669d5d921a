import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { UI } from '../theme/ui';

interface CircledIconProps {
  backgroundColor: string;
  borderColor?: string;
  children: ReactElement;
}

/** The picture at the top of a card. */
export const CircledIcon = ({ backgroundColor, borderColor, children }: CircledIconProps) => (
  <View
    style={[styles.circle, { backgroundColor }, borderColor ? { borderWidth: UI.borderWidth, borderColor } : undefined]}
  >
    {children}
  </View>
);

const styles = StyleSheet.create({
  circle: {
    width: 52,
    height: 52,
    borderRadius: 26,
    marginBottom: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
