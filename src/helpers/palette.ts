import { colors } from '../components/theme/colors';

/** Eight hues of five shades each, lightest first. */
const SHADES_BY_HUE = {
  orange: ['#F6AD55', '#ED8936', '#DD6B20', '#C05621', '#9C4221'],
  yellow: ['#F6E05E', '#ECC94B', '#D69E2E', '#B7791F', '#975A16'],
  purple: ['#B794F4', '#9F7AEA', '#805AD5', '#6B46C1', '#553C9A'],
  blue: ['#63B3ED', '#4299E1', '#3182CE', '#2B6CB0', '#2C5282'],
  pink: ['#F687B3', '#ED64A6', '#D53F8C', '#B83280', '#97266D'],
  red: ['#FC8181', '#F56565', '#E53E3E', '#C53030', '#9B2C2C'],
  teal: ['#4FD1C5', '#38B2AC', '#319795', '#2C7A7B', '#285E61'],
  green: ['#68D391', '#48BB78', '#38A169', '#2F855A', '#276749'],
} as const;

type Hue = keyof typeof SHADES_BY_HUE;

const SHADES = [100, 200, 300, 400, 500] as const;
const HUES_OF_A_ROW: readonly Hue[] = ['green', 'teal', 'blue', 'purple', 'pink', 'red', 'orange', 'yellow'];

/** The palette by name, such as `green300`; `noColor` is shown for a record that has none. */
export const COLORS_BY_NAME: Readonly<Record<string, string>> & { readonly noColor: string } = {
  ...Object.fromEntries(
    Object.entries(SHADES_BY_HUE).flatMap(([hue, shades]) =>
      shades.map((color, index) => [`${hue}${SHADES[index]}`, color]),
    ),
  ),
  noColor: colors.grey600,
};

/** The 40 colours as the picker shows them: a shade a row, darkest first. */
export const COLORS: readonly string[] = [4, 3, 2, 1, 0].flatMap((shade) =>
  HUES_OF_A_ROW.flatMap((hue) => SHADES_BY_HUE[hue][shade] ?? []),
);

/** Points of lightness from each colour of the palette to its lighter background. */
const LUMINOSITIES: Readonly<Record<Hue, readonly number[]>> = {
  orange: [20, 20, 23, 23, 26],
  yellow: [18, 20, 21, 23, 29],
  purple: [18, 20, 23, 23, 26],
  blue: [20, 20, 23, 23, 26],
  pink: [20, 20, 23, 23, 26],
  red: [18, 20, 23, 23, 26],
  teal: [20, 20, 23, 23, 26],
  green: [20, 20, 23, 23, 26],
};

export const LUMINOSITY_BY_COLOR: Readonly<Record<string, number>> = Object.fromEntries(
  HUES_OF_A_ROW.flatMap((hue) => SHADES_BY_HUE[hue].map((color, shade) => [color, LUMINOSITIES[hue][shade] ?? 0])),
);

/** The former palette; records that still carry one of these keep it. */
export const LEGACY_COLORS: readonly string[] = [
  '#ada7fc',
  '#d187ef',
  '#fda6f8',
  '#ec6f86',
  '#fe816d',
  '#ffba6d',
  '#ffdd75',
  '#daff75',
  '#b2f068',
  '#9ff3c3',
  '#6aecf4',
  '#45b4e7',
  '#4573e7',
  '#7e69ff',
  '#ad61ed',
  '#fddeee',
  '#ddd4e9',
  '#c0d5e8',
  '#cdecef',
  '#b4e3dd',
  '#cfecce',
  '#e0f3b1',
  '#feffb3',
  '#feebca',
  '#efe8cc',
];

export const UNAVAILABILITIES_PALETTE: readonly string[] = [
  colors.grey900,
  colors.grey800,
  colors.grey700,
  colors.grey600,
  colors.grey500,
  colors.grey400,
  colors.grey300,
  colors.grey200,
  colors.grey100,
];

export const colorIsLegacy = (color?: string | null): boolean =>
  Boolean(color) && LEGACY_COLORS.includes((color ?? '').trim().toLowerCase());
