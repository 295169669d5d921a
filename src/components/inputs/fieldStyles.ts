import { StyleSheet } from 'react-native';
import { colors } from '../theme';

/** What the boxes of all fields share, whatever their look. */
export const fieldStyles = StyleSheet.create({
  focused: { borderColor: colors.green500, boxShadow: '0 0 5px rgba(72, 187, 120, 0.3)' },
  disabled: { backgroundColor: 'rgb(240, 240, 240)' },
});

/**
 * For what shows its focus by other means than the ring that the page draws around focused elements. Not in a style
 * sheet: only styles of the element itself go before the rule of the page.
 */
export const noOutline = { outlineWidth: 0 };
