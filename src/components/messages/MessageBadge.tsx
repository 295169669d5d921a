import { Circle, Path, Svg } from '../../platform/drawing';
import { colors } from '../theme/colors';

const BADGES = {
  info: { disc: '#F6E05E', ring: '#D69E2E', sign: '#975A16', path: 'M14 9.6v5.2M14 17.2v1.6' },
  success: { disc: '#68D391', ring: '#38A169', sign: '#276749', path: 'm10.6 14.2 2.4 2.4 4.4-4.8' },
  error: { disc: '#FC8181', ring: '#E53E3E', sign: '#9B2C2C', path: 'm11.4 11.4 5.2 5.2M16.6 11.4l-5.2 5.2' },
} as const;

export type MessageType = keyof typeof BADGES;

export function MessageBadge({ type }: { type: MessageType }) {
  const { disc, ring, sign, path } = BADGES[type];
  return (
    <Svg width={28} height={28} viewBox="0 0 28 28" aria-hidden fill="none" style={{ flexShrink: 0 }}>
      <Circle cx={14} cy={14} r={14} fill={disc} />
      <Circle cx={14} cy={14} r={8.5} fill={colors.white} stroke={ring} strokeWidth={1.5} />
      <Path d={path} stroke={sign} strokeWidth={1.8} />
    </Svg>
  );
}
