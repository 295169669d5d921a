import { StyleSheet } from 'react-native';
import { colors } from '../theme';

/** What the boxes of all fields share, whatever their look. */
export const fieldStyles = StyleSheet.create({
  focused: { borderColor: colors.green500, boxShadow: '0 0 5px rgba(72, 187, 120, 0.3)' },
  disabled: { backgroundColor: 'rgb(240, 240, 240)' },
});

// The ring that the page draws around what has the focus. Only styles of the element itself go before the rule of the
// page, so these stand in no style sheet.

/** For what shows its focus by other means. */
export const noOutline = { outlineWidth: 0 };

/** For what fills a surface that cuts off everything around it. */
export const innerOutline = { outlineOffset: -2 };

/** For a strong colour between white neighbours. */
export const lightOutline = { outlineColor: colors.white, outlineOffset: -5 };
