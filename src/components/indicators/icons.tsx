import {
  mdiAlertCircle,
  mdiBarcodeScan,
  mdiCheckCircle,
  mdiClose,
  mdiCookieOutline,
  mdiFileDownloadOutline,
  mdiInformation,
  mdiPaletteOutline,
  mdiPlus,
  mdiPrinterOutline,
  mdiShieldCheckOutline,
  mdiSortVariant,
  mdiSync,
} from '@mdi/js';
import { Glyph, type GlyphProps } from '../Glyph';
import { colors } from '../theme/colors';

type IconProps = Partial<Pick<GlyphProps, 'color' | 'size' | 'style'>>;

const icon = (path: string, defaults: { color: string; size: number }) => (props: IconProps) => (
  <Glyph path={path} {...defaults} {...props} />
);

const ofText = { color: colors.green800, size: 20 };
const ofButton = { color: colors.grey700, size: 20 };

export const CloseIcon = icon(mdiClose, { color: colors.grey900, size: 24 });
export const InfoCircleIcon = icon(mdiInformation, ofText);
export const CookieIcon = icon(mdiCookieOutline, ofText);
export const PrivacyShieldIcon = icon(mdiShieldCheckOutline, ofText);

export const PlusIcon = icon(mdiPlus, ofButton);
export const ColorPalletIcon = icon(mdiPaletteOutline, ofButton);
export const FileDownloadIcon = icon(mdiFileDownloadOutline, ofButton);
export const ExchangeIcon = icon(mdiSync, ofButton);
export const PrintIcon = icon(mdiPrinterOutline, ofButton);
export const ScanIcon = icon(mdiBarcodeScan, ofButton);
export const SortIcon = icon(mdiSortVariant, { ...ofButton, size: 16 });

export const ToastSuccessIcon = icon(mdiCheckCircle, { color: colors.green500, size: 24 });
export const ToastErrorIcon = icon(mdiAlertCircle, { color: colors.red400, size: 24 });
export const ToastInfoIcon = icon(mdiInformation, { color: colors.yellow500, size: 24 });
