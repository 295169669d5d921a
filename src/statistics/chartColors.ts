import { LEGACY_COLORS } from '../helpers/palette';

/** The colour of the slice at a place, when it has none of its own. After the last one they begin again. */
export const colorAt = (index: number): string => LEGACY_COLORS[index % LEGACY_COLORS.length] ?? '';
