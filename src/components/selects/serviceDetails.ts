import { asList } from '../../helpers/lists';
import { formatPrice, formatPrices, joinPrices, type PriceRange } from '../../helpers/prices';
import { formatDuration } from '../../helpers/time';
import type { Translate } from '../../i18n/translation';

interface Stock {
  readonly quantity?: number | null;
}

/** What tells services and products of a catalogue apart besides their names. */
export interface Described {
  /** Minutes. */
  readonly duration?: number | null;
  /** Cents. */
  readonly price?: number | null;
  readonly prices?: PriceRange | null;
  readonly stocks?: readonly Stock[] | Readonly<Record<string, Stock>> | null;
}

/** The duration, price and stock of a service or product as a text that follows its name. */
export function serviceDetails({ duration, price, prices, stocks }: Described, translate: Translate): string {
  const inStock = asList(stocks).reduce((sum, { quantity }) => sum + (quantity ?? 0), 0);
  const pieces = [
    duration && formatDuration(duration, null, null, translate).trim(),
    prices ? joinPrices(formatPrices(prices, null, null, null, translate)) : price && formatPrice(price),
    inStock && translate('price/label/inStock', { number: inStock }),
  ].filter(Boolean);
  return pieces.length > 0 ? ` ${pieces.join(' - ')}` : '';
}
