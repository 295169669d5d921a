/** Rounds halves upwards. */
export const formatFloat = (number?: number | null, decimals = 2): number =>
  Math.round((number ?? 0) * 10 ** decimals) / 10 ** decimals;

export const formatFloatString = (number?: number | null, decimals = 2): string =>
  String(formatFloat(number, decimals));

/** The value followed by its sign; a value that is already a text stands as it is written. */
export const formatPercentage = (value?: number | string | null): string => (Number(value) ? `${value} %` : '0 %');

/** The change from the previous to the current value in percent, 0 when there is nothing to compare with. */
export const calculateEvol = (current?: number | null, previous?: number | null): number =>
  previous ? (((current ?? Number.NaN) - previous) / Math.abs(previous)) * 100 : 0;

export const isNumeric = (value: unknown): boolean =>
  !Number.isNaN(Number(value)) && !Number.isNaN(Number.parseFloat(String(value)));
