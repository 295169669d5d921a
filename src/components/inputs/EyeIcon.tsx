/*
 * Draws an open or a struck-through eye with `Glyph`.
 */
import { mdiEye, mdiEyeOff } from '@mdi/js';
import type { StyleProp, ViewStyle } from 'react-native';
import { Glyph } from '../Glyph';

interface EyeIconProps {
  color: string;
  /** Struck through. */
  closed?: boolean;
  size?: number;
  /**
   * The mdi paths fill a 24-unit square, so a larger value draws the eye smaller.
   */
  viewBoxSize?: number;
  style?: StyleProp<ViewStyle>;
}

export const EyeIcon = ({ closed = false, size = 24, viewBoxSize = 24, ...props }: EyeIconProps) => (
  <Glyph {...props} path={closed ? mdiEyeOff : mdiEye} size={size} viewBox={`0 0 ${viewBoxSize} ${viewBoxSize}`} />
);
