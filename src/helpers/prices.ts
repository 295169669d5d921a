import type { Translate } from '../i18n/translation';
import { spokenLanguage } from './dates';

const NO_BREAK_SPACE = '\u00a0';

/**
 * Writes an amount of cents in euros. Whole euros stand without decimals in a sentence, and with them in a column of
 * amounts (`withDecimals`). Without currency, `parsePrice` reads the text back.
 */
export function formatPrice(amount?: number | null, withoutCurrency = false, withDecimals = false): string {
  const cents = Math.round(Math.abs(amount || 0));
  const thousands = withoutCurrency || spokenLanguage() === 'fr' ? NO_BREAK_SPACE : '.';
  const euros = String(Math.floor(cents / 100)).replace(/\B(?=(\d{3})+$)/g, thousands);
  const decimals = withDecimals || cents % 100 !== 0 ? `,${String(cents % 100).padStart(2, '0')}` : '';
  const sign = (amount ?? 0) < 0 && cents > 0 ? '-' : '';
  return `${sign}${euros}${decimals}${withoutCurrency ? '' : `${NO_BREAK_SPACE}€`}`;
}

/** What can stand in a field for a price: no letters, and no points between thousands, which would count as the comma. */
export const typedPrice = (text: string): string => text.replace(/[^\d\s.,-]/g, '').replace(/\.(?=.*,)/g, '');

/** Reads a typed price as cents, 0 when it is none. An empty field gives 0, or null when that is allowed. */
export function parsePrice(text: string | number | null | undefined, nullable?: false): number;
export function parsePrice(text: string | number | null | undefined, nullable: boolean): number | null;
export function parsePrice(text: string | number | null | undefined, nullable = false): number | null {
  if (!text) return nullable ? null : 0;
  const euros = Number.parseFloat(String(text).replace(/\s/g, '').replace(/,/g, '.'));
  const cents = Math.round(euros * 100);
  // Adding 0 turns -0 into 0.
  return Number.isFinite(cents) ? cents + 0 : 0;
}

/** The prices of a service, in cents. */
export interface PriceRange {
  readonly default?: number | null;
  readonly min?: number | null;
  /** May be infinite: no upper bound. */
  readonly max?: number | null;
  readonly onQuotation?: boolean | null;
}

/** A piece of a price display: a translated label, or an amount as text. */
type PricePiece = { readonly text: string } | { readonly price: string };

const price = (amount: number): PricePiece => ({ price: formatPrice(amount) });

function piecesOf(prices: PriceRange, translate: Translate, fixedAmount?: number | null): PricePiece[] | null {
  const label = (name: string): PricePiece => ({ text: translate(`price/label/${name}`) });
  const { min } = prices;
  const max = prices.max === Number.POSITIVE_INFINITY ? null : prices.max;
  if (prices.onQuotation) return [label('onQuotation')];
  if (fixedAmount !== undefined) return [price(fixedAmount ?? 0)];
  if (min && max) return [label('from'), price(Math.min(min, max)), label('to'), price(Math.max(min, max))];
  if (min) return [label('startingAt'), price(min)];
  if (max) return [label('upTo'), price(max)];
  return prices.default ? [price(prices.default)] : null;
}

/** One range that holds the prices of all variants. */
function rangeOf(catalogue: readonly PriceRange[]): PriceRange {
  const lowest = catalogue.flatMap((prices) => prices.default || prices.min || (prices.max ? 0 : []));
  const highest = catalogue.flatMap(
    (prices) => prices.default || prices.max || (prices.min || prices.onQuotation ? Number.POSITIVE_INFINITY : []),
  );
  return {
    min: lowest.length > 0 ? Math.min(...lowest) : null,
    max: highest.length > 0 ? Math.max(...highest) : null,
  };
}

/**
 * The price or price range of a service, read left to right, or null when it has none.
 * The prices of a catalogue go before its own; `isFixed` shows the given amount, the sum of the steps, in their place.
 */
export function formatPrices(
  prices: PriceRange | null | undefined,
  catalogue: readonly PriceRange[] | null | undefined,
  isFixed: boolean | null | undefined,
  fixedAmount: number | null | undefined,
  translate: Translate,
): PricePiece[] | null {
  if (!catalogue) return prices ? piecesOf(prices, translate, isFixed ? (fixedAmount ?? 0) : undefined) : null;
  const [first] = catalogue;
  if (!first) return null;
  const allOnQuotation = catalogue.every(({ onQuotation }) => onQuotation);
  const allAlike = typeof first.default === 'number' && catalogue.every((other) => other.default === first.default);
  return piecesOf(allOnQuotation || allAlike ? first : rangeOf(catalogue), translate);
}

/** The pieces as one line. */
export const joinPrices = (pieces: readonly PricePiece[] | null): string =>
  (pieces ?? []).map((piece) => ('text' in piece ? piece.text : piece.price).trim()).join(' ');
