const WEEKS_PER_YEAR = 52.15;

/** Out of the mean weeks between two visits. */
export const visitsPerYear = (weeks: number): number =>
  weeks > 0 ? Math.round((100 * WEEKS_PER_YEAR) / weeks) / 100 : 0;

/** A figure of a table, with two decimals at most. */
export const writtenFigure = (value: number): string => String(Math.round(value * 100) / 100).replace('.', ',');
