/*
 * Turns the colour of a service and the state of a visit into CSS for its block: the declarations
 * of the box, the text colour, and the triangle and sign of the paid badge. `blockColors` reads
 * the colour once, darkens it if it is a legacy one, and then takes the first case that fits:
 * unpaid absence, plain mode, or a filled block that is paid or unpaid. The helpers calculate with
 * parsed colours, which `writeColor` turns back into text at the end.
 */
import { colors } from '../../components/theme/colors';
import {
  type Color,
  darken,
  hexOf,
  isDark,
  lighten,
  mix,
  parseColor,
  withLightness,
  writeColor,
} from '../../helpers/colors';
import { colorIsLegacy, LUMINOSITY_BY_COLOR } from '../../helpers/palette';
import type { AbsenceEntry } from '../../staff/absenceReasons';
import { type Stripes, striped } from './stripes';

const WHITE: Color = { red: 255, green: 255, blue: 255, alpha: 1 };
const BLACK: Color = { red: 0, green: 0, blue: 0, alpha: 1 };
const GREY = parseColor(colors.grey600) ?? BLACK;
const LIGHTNESS_OF_UNKNOWN = 46;

export interface BlockColors {
  /** Declarations of the box. */
  readonly box: string;
  readonly text: string;
  /** Of the triangle in the corner and of the sign on it. */
  readonly badge: string;
  readonly sign: string;
  readonly isLegacy: boolean;
}

interface Look {
  /** The colour of the service, else that of unavailable times. */
  readonly color?: string | null;
  readonly isColored: boolean;
  readonly isPaid: boolean;
  readonly isHighlighted: boolean;
  readonly absence?: AbsenceEntry;
  readonly stripes?: Stripes;
}

const filled = (background: Color) => `background-color:${writeColor(background)};`;
const edged = (color: Color) => `border-left:4px solid ${writeColor(color)};`;

function paidColors(color: Color, isLegacy: boolean) {
  if (isLegacy) {
    const background = mix(WHITE, lighten(color, 0.35), 0.8);
    return { background, edge: color, text: mix(mix(WHITE, color, 0.6), BLACK, 0.3) };
  }
  // A colour in the table has its lightness shifted by its own amount, and one that is not listed
  // gets a fixed lightness instead. The test is for undefined, since a listed 0 is a valid shift.
  const raise = LUMINOSITY_BY_COLOR[hexOf(color)];
  const background = withLightness(color, (lightness) =>
    raise === undefined ? LIGHTNESS_OF_UNKNOWN : lightness + raise,
  );
  return { background, text: darken(background, 0.3) };
}

/**
 * On these greys an unpaid block has grey700 text instead of white. Both sides are compared as
 * `hexOf` writes them, so the notation of the colour makes no difference.
 */
const LIGHT_GREYS = [colors.grey100, colors.grey200].map((grey) => hexOf(parseColor(grey) ?? WHITE));

function unpaidColors(color: Color, isLegacy: boolean) {
  if (isLegacy) return { background: mix(WHITE, color, 0.6), edge: color, text: darken(color, 0.75) };
  const isLight = LIGHT_GREYS.includes(hexOf(color));
  return { background: color, text: isLight ? (parseColor(colors.grey700) ?? BLACK) : WHITE };
}

/** Only what was read as a colour gets into the picture: the records come from elsewhere, too. */
const safe = (color: string | null | undefined, otherwise: Color): Color => parseColor(color) ?? otherwise;

function absenceColors(
  { border_color, pattern_color, text_color }: AbsenceEntry,
  isColored: boolean,
  stripes?: Stripes,
) {
  // Each colour falls back to grey by itself, so an entry with nothing but a text still gives a
  // complete box.
  const border = writeColor(safe(border_color, GREY));
  const line = writeColor(mix(WHITE, safe(pattern_color, GREY), 0.2));
  const broad = isColored ? colors.grey100 : colors.white;
  return {
    box: `${striped(stripes, broad, line) || `background-color:${broad};`}border:1px solid ${border};margin:1px 1px 2px 2px;`,
    text: writeColor(safe(text_color, GREY)),
  };
}

export function blockColors({ color, isColored, isPaid, isHighlighted, absence, stripes }: Look): BlockColors {
  const isLegacy = colorIsLegacy(color);
  const read = safe(color, GREY);
  const own = isLegacy ? darken(read, 0.25) : read;
  const badge = isLegacy || !isColored ? colors.grey400 : colors.white;
  // A paid absence goes on to the cases below and is coloured like any other paid block.
  if (absence && !isPaid) {
    const look = absenceColors(absence, isColored, stripes);
    return { ...look, badge, sign: look.text, isLegacy };
  }
  if (!isColored) {
    // Highlighting wins over payment here: a block that is both has green text.
    const text = isHighlighted ? colors.green500 : isPaid ? colors.grey700 : colors.grey900;
    return {
      box: filled(WHITE) + edged(own),
      text,
      badge: isHighlighted ? colors.green500 : badge,
      sign: colors.white,
      isLegacy,
    };
  }
  // Only legacy colours bring an edge, so other filled blocks have no left border.
  const look: { background: Color; edge?: Color; text: Color } = isPaid
    ? paidColors(own, isLegacy)
    : unpaidColors(own, isLegacy);
  const text = writeColor(look.text);
  // Highlighted text has to stand out from its background: grey400 on a dark one, grey900 on a
  // light one.
  const litText = isLegacy ? colors.white : isDark(look.background) ? colors.grey400 : colors.grey900;
  return {
    box: filled(look.background) + (look.edge ? edged(look.edge) : ''),
    text: isHighlighted ? litText : text,
    badge: isHighlighted ? (isLegacy ? colors.white : colors.grey900) : badge,
    sign: isLegacy ? (isHighlighted ? colors.grey400 : colors.white) : text,
    isLegacy,
  };
}
