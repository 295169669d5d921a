import { StyleSheet } from 'react-native';
import { colors } from '../theme';

/** What the boxes of all fields share, whatever their look. */
export const fieldStyles = StyleSheet.create({
  focused: { borderColor: colors.green500, boxShadow: '0 0 5px rgba(72, 187, 120, 0.3)' },
  disabled: { backgroundColor: 'rgb(240, 240, 240)' },
  // The border of the box shows the focus in place of the browser's own ring.
  noOutline: { outlineWidth: 0 },
});
