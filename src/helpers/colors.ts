/** A colour by its parts: red, green and blue from 0 to 255, opacity from 0 to 1. */
export interface Color {
  readonly red: number;
  readonly green: number;
  readonly blue: number;
  readonly alpha: number;
}

/**
 * Exactly three or six digits; forms with opacity digits are refused.
 */
const HEX = /^#([\da-f]{3}|[\da-f]{6})$/i;
/**
 * Parts may be separated by commas or spaces, the opacity also by a slash. Percentages don't
 * match, and the size of the numbers isn't checked.
 */
const RGB = /^rgba?\(\s*([\d.]+)[\s,]+([\d.]+)[\s,]+([\d.]+)(?:[\s,/]+([\d.]+))?\s*\)$/i;

/** Reads "#38A169", "#fff", "rgb(56, 161, 105)" and "rgba(…)"; anything else is no colour. */
export function parseColor(text: string | null | undefined): Color | undefined {
  const trimmed = (text ?? '').trim();
  const [, digits] = HEX.exec(trimmed) ?? [];
  if (digits) {
    // Short digits are doubled, so "#fff" reads as "ffffff".
    const pairs = digits.length === 3 ? [...digits].map((digit) => digit + digit) : (digits.match(/../g) ?? []);
    const [red = 0, green = 0, blue = 0] = pairs.map((pair) => Number.parseInt(pair, 16));
    return { red, green, blue, alpha: 1 };
  }
  const parts = RGB.exec(trimmed);
  if (!parts) return undefined;
  // A missing opacity is an undefined group and is dropped here, so the default of 1 applies. An
  // opacity of "0" is a non-empty string and stays.
  const [red = 0, green = 0, blue = 0, alpha = 1] = parts.slice(1).flatMap((part) => (part ? [Number(part)] : []));
  return { red, green, blue, alpha };
}

export function writeColor({ red, green, blue, alpha }: Color): string {
  const parts = [red, green, blue].map(Math.round).join(', ');
  return alpha < 1 ? `rgba(${parts}, ${alpha})` : `rgb(${parts})`;
}

/**
 * Opacity is left out. Padding keeps two digits for each part: 5 becomes "05".
 */
export const hexOf = ({ red, green, blue }: Color): string =>
  `#${[red, green, blue].map((part) => Math.round(part).toString(16).padStart(2, '0')).join('')}`.toUpperCase();

/** Changes the lightness, from 0 to 100, and keeps hue and saturation. */
export function withLightness(color: Color, change: (lightness: number) => number): Color {
  const parts = [color.red / 255, color.green / 255, color.blue / 255] as const;
  const [highest, lowest] = [Math.max(...parts), Math.min(...parts)];
  const former = (highest + lowest) / 2;
  // The callback works from 0 to 100; its result is clamped, so lightening stops at white.
  const wanted = Math.min(100, Math.max(0, change(former * 100))) / 100;
  const spread = highest - lowest;
  // Grey, black and white have no spread; without this case black and white would divide 0 by 0.
  const saturation = spread === 0 ? 0 : spread / (1 - Math.abs(2 * former - 1));
  const newSpread = saturation * (1 - Math.abs(2 * wanted - 1));
  // Where a part lies between the lowest (0) and the highest (1). Keeping these places keeps the
  // hue; for grey, 0.5 makes all parts equal.
  const place = (part: number) => (spread === 0 ? 0.5 : (part - lowest) / spread);
  const [red, green, blue] = parts.map((part) => 255 * (wanted + newSpread * (place(part) - 0.5)));
  return { ...color, red: red ?? 0, green: green ?? 0, blue: blue ?? 0 };
}

/**
 * The ratio is relative: 0.5 takes a lightness of 42 to 21.
 */
export const darken = (color: Color, ratio: number): Color =>
  withLightness(color, (lightness) => lightness * (1 - ratio));
/**
 * Black stays black, since its lightness of 0 is multiplied.
 */
export const lighten = (color: Color, ratio: number): Color =>
  withLightness(color, (lightness) => lightness * (1 + ratio));

/** The base with so much of the other colour in it. */
export function mix(base: Color, other: Color, weight: number): Color {
  // Weight 0 gives the base and 1 the other colour; opacity is mixed as well.
  const part = (name: keyof Color) => weight * other[name] + (1 - weight) * base[name];
  return { red: part('red'), green: part('green'), blue: part('blue'), alpha: part('alpha') };
}

/** As the eye weighs the parts. */
export const isDark = ({ red, green, blue }: Color): boolean => (299 * red + 587 * green + 114 * blue) / 1000 < 128;
