import {
  mdiCashRegister,
  mdiClockOutline,
  mdiContactlessPayment,
  mdiCreditCardOutline,
  mdiShoppingOutline,
  mdiWeb,
} from '@mdi/js';
import { colors } from '../../components/theme/colors';
import { Circle, Path, Svg } from '../../platform/drawing';

const DRAWINGS = {
  pos: mdiCashRegister,
  clickAndShop: mdiShoppingOutline,
  onlinePayment: mdiCreditCardOutline,
  tpe: mdiContactlessPayment,
  whiteLabelWebsite: mdiWeb,
  timeClock: mdiClockOutline,
} as const;

export type UpsellType = keyof typeof DRAWINGS;

/** A tablet that shows what the module is about. */
export const UpsellPicture = ({ upsellType, height }: { upsellType: UpsellType; height: number }) => (
  <Svg viewBox="0 0 64 34" width="100%" height={height} aria-hidden>
    <Circle cx={14} cy={20} r={11} fill={colors.green100} />
    <Circle cx={51} cy={13} r={9} fill={colors.turquoise200} />
    <Path d="M13 4h38a2 2 0 0 1 2 2v24a2 2 0 0 1-2 2H13a2 2 0 0 1-2-2V6a2 2 0 0 1 2-2z" fill={colors.grey900} />
    <Path d="M13.500 6h37v24h-37z" fill={colors.white} />
    <Path d="M16 9h9v1.400h-9zM16 12.500h6v1.400h-6zM16 16h8v1.400h-8zM42 23h6v3h-6z" fill={colors.grey200} />
    <Svg x={24} y={10} width={16} height={16} viewBox="0 0 24 24">
      <Path d={DRAWINGS[upsellType]} fill={colors.green600} />
    </Svg>
  </Svg>
);
