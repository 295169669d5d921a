import { Polygon, Svg } from '../../platform/drawing';
import { colors } from '../theme/colors';

const CORNERS = {
  right: '10,17 15,12 10,7',
  left: '14,7 9,12 14,17',
  up: '7,14 12,9 17,14',
  down: '7,10 12,15 17,10',
} as const;

interface CaretProps {
  /** Where the tip points. */
  direction?: keyof typeof CORNERS;
  size?: number;
  color?: string;
}

export const Caret = ({ direction = 'right', size = 24, color = colors.grey900 }: CaretProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
    <Polygon points={CORNERS[direction]} fill={color} />
  </Svg>
);
