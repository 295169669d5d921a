import { colors } from '../../components/theme';

interface RateColors {
  readonly backgroundColor: string;
  readonly color: string;
}

/** Each holds for rates below it; the last one also for those above. */
const BANDS: readonly (readonly [below: number, colors: RateColors])[] = [
  [0.01, { backgroundColor: colors.grey200, color: colors.grey800 }],
  [0.15, { backgroundColor: colors.green100, color: colors.green900 }],
  [0.3, { backgroundColor: colors.green200, color: colors.green900 }],
  [0.45, { backgroundColor: colors.green300, color: colors.green900 }],
  [0.6, { backgroundColor: colors.green400, color: colors.green900 }],
  [0.75, { backgroundColor: colors.green500, color: colors.white }],
  [0.9, { backgroundColor: colors.green600, color: colors.white }],
];
const FULL: RateColors = { backgroundColor: colors.green700, color: colors.white };

/** The fuller, the darker. */
export const colorsOfRate = (rate: number): RateColors => BANDS.find(([below]) => rate < below)?.[1] ?? FULL;

export const formatRate = (rate: number): string => `${Math.round(100 * rate)}%`;

/** By how many points a rate differs from the compared one, such as "(+10)". */
export function formatPoints(difference = 0): string {
  if (!difference) return '(-)';
  return `(${difference > 0 ? '+' : '-'}${Math.round(100 * Math.abs(difference))})`;
}
