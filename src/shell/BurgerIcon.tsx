/*
 * Draws three bars whose round ends, one unit beyond each line, just fill the 20 by 14 box.
 */
import { colors } from '../components/theme/colors';
import { Path, Svg } from '../platform/drawing';

export const BurgerIcon = () => (
  <Svg width={20} height={14} viewBox="0 0 20 14" aria-hidden>
    <Path d="M1 1h18M1 7h18M1 13h18" stroke={colors.grey900} strokeWidth={2} strokeLinecap="round" />
  </Svg>
);
