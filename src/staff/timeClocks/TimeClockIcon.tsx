/*
 * Draws the timer outline, small and green by default, cropped to 18 by 22 units of its 24-unit
 * square.
 */
import { mdiTimerOutline } from '@mdi/js';
import { Glyph } from '../../components/Glyph';
import { colors } from '../../components/theme';

interface TimeClockIconProps {
  size?: number;
  color?: string;
}

export const TimeClockIcon = ({ size = 14, color = colors.green500 }: TimeClockIconProps) => (
  <Glyph path={mdiTimerOutline} color={color} size={size} viewBox="3 1 18 22" />
);
