import type { Product } from '../products/records';
import { batchesInOrder } from '../products/stock';

export const discountedPrice = (price: number | null, discount: number | null): number =>
  Math.round(((price ?? 0) * (100 - (discount || 0))) / 100);

interface Proposal {
  /** Before the discount. */
  readonly price: number | null;
  readonly discount: number | null;
}

/** What the next delivery of the product will probably cost. */
export function proposedPurchase(product: Product, sessionDiscount?: number, suggestedPrice?: number): Proposal {
  const newestFirst = batchesInOrder(product)
    .map(([, batch]) => batch)
    .reverse();
  const discount = sessionDiscount || newestFirst.find((batch) => batch.discount)?.discount || null;
  const last = newestFirst.find(({ purchasePrice }) => purchasePrice !== null && purchasePrice !== undefined);
  const paid = last ? (last.purchasePrice ?? null) : (suggestedPrice ?? null);
  const granted = last?.discount || 0;
  // Nothing tells the price of what was given for nothing.
  const price = paid === null || granted >= 100 ? null : Math.round((paid / (100 - granted)) * 100);
  return { price, discount };
}
