/*
 * Turns figures that may be missing into the texts shown for them, as prices, plain numbers,
 * percentages or bracketed figures of a compared period.
 */
import { formatFloatString } from '../../helpers/numbers';
import { formatPrice } from '../../helpers/prices';

type Figure = number | null | undefined;

export const formatValueAsPrice = (amount: Figure, withoutCurrency = false): string =>
  formatPrice(amount, withoutCurrency);

export const formatValueAsFloat = (value: Figure): string => formatFloatString(value);

/** Writes a fraction of 1. */
export const formatValueAsPercentage = (value: Figure, decimals = 1): string => {
  // An undefined value becomes NaN and reads "0 %", whereas null counts as 0 and reads "0.0 %" by
  // default; 0.256 gives "25.6 %".
  const percentage = (value === null ? 0 : Number(value)) * 100;
  return Number.isNaN(percentage) ? '0 %' : `${percentage.toFixed(decimals)} %`;
};

/** A figure of a compared period; one that is missing or 0 reads "(-)". */
export const formatPreviousValueAsAnyType = (
  value: Figure,
  format: (value: Figure) => string,
  withParenthesis = true,
): string => {
  // This placeholder keeps its parentheses even when withParenthesis is false.
  if (!value) return '(-)';
  return withParenthesis ? `(${format(value)})` : format(value);
};
