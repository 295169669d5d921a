export { colors } from './colors';
export { fonts } from './fonts';
export { globalStyles, globalStylesRelooked } from './globalStyles';
export { rruleConfig } from './rruleConfig';
export { TEXT_COLORS } from './textColors';
export { UI } from './ui';
