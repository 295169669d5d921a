import { StyleSheet, type ViewStyle } from 'react-native';
import { useLook } from '../relooking';
import { colors, globalStyles, globalStylesRelooked, UI } from '../theme';

/** What the boxes of all fields share, whatever their look. */
export const fieldStyles = StyleSheet.create({
  focused: { borderColor: colors.green500, boxShadow: '0 0 5px rgba(72, 187, 120, 0.3)' },
  disabled: { backgroundColor: 'rgb(240, 240, 240)' },
});

/** Of one line, with its frame. */
export const FIELD_HEIGHT = { oldLook: UI.toolbarHeight, newLook: 56 + 2 * UI.borderWidth } as const;

const frames = StyleSheet.create({
  oldLook: { ...globalStyles.input, minHeight: FIELD_HEIGHT.oldLook, justifyContent: 'center' },
  newLook: { ...globalStylesRelooked.input, minHeight: FIELD_HEIGHT.newLook, justifyContent: 'center' },
});

/** For what stands beside text fields and looks like one, but opens something. */
export const useFieldFrame = () => useLook<ViewStyle>(frames.oldLook, frames.newLook);

// The ring that the page draws around what has the focus. Only styles of the element itself go before the rule of the
// page, so these stand in no style sheet.

/** For what shows its focus by other means. */
export const noOutline = { outlineWidth: 0 };

/** For what fills a surface that cuts off everything around it. */
export const innerOutline = { outlineOffset: -2 };

/** For a strong colour between white neighbours. */
export const lightOutline = { outlineColor: colors.white, outlineOffset: -5 };
