import { increment } from '../../data/values';
import type { Values } from '../commands';
import type { Product, StockBatch } from '../products/records';
import { batchesInOrder, productStock } from '../products/stock';

/** What is written when stock comes and goes: differences, so that what is sold meanwhile stays sold. */

export interface NewBatch {
  readonly isNew: true;
  readonly quantity: number;
  /** Cents without VAT, the discount taken off; null when it isn't known. */
  readonly purchasePrice: number | null;
  readonly discount: number | null;
}

export interface BatchDifference {
  readonly stockId: string;
  readonly difference: number;
}

export type BatchChange = NewBatch | BatchDifference;

export interface StockMovement {
  /** Below 0 for what was taken. */
  readonly quantity: number;
  readonly purchasePrice: PriceChoice;
  readonly motive: string | null;
  readonly discount: number | null;
}

/** The batch that was bought at this price, the one without a price, or all of them. */
export type PriceChoice = number | null | 'any';

/** Stands for a batch: the one number that older products have, and what a late sale left beside the batches. */
export const LOOSE = 'stock';

type Lot = readonly [stockId: string, quantity: number];

const lotsOf = (product: Product): readonly Lot[] => [
  ...(product.stock ? [[LOOSE, product.stock] as const] : []),
  ...batchesInOrder(product).map(([id, { quantity }]): Lot => [id, quantity ?? 0]),
];

/** What there is at each price, from the oldest. Two tablets can each have made a batch for the same delivery. */
export function lotsByPrice(product: Product): ReadonlyMap<number | null, readonly Lot[]> {
  const lots = new Map<number | null, readonly Lot[]>();
  for (const [id, { purchasePrice = null, quantity }] of batchesInOrder(product)) {
    lots.set(purchasePrice, [...(lots.get(purchasePrice) ?? []), [id, quantity ?? 0]]);
  }
  return lots;
}

export const unitsIn = (lots: readonly Lot[] = []): number => lots.reduce((sum, [, quantity]) => sum + quantity, 0);

/** A stock without batches becomes one. */
const firstBatch = ({ stock }: Product, change: number, bought: Pick<NewBatch, 'purchasePrice' | 'discount'>) => {
  const batch: NewBatch = { isNew: true, quantity: (stock ?? 0) + change, ...bought };
  return stock ? [batch, { stockId: LOOSE, difference: -stock }] : [batch];
};

export function addedStock(product: Product, { quantity, purchasePrice, discount }: Omit<NewBatch, 'isNew'>) {
  const [same] = lotsByPrice(product).get(purchasePrice) ?? [];
  if (same) return [{ stockId: same[0], difference: quantity }];
  if (batchesInOrder(product).length === 0) return firstBatch(product, quantity, { purchasePrice, discount });
  return [{ isNew: true, quantity, purchasePrice, discount } as const];
}

export function canTake(product: Product, quantity: number, choice: PriceChoice): boolean {
  if (choice !== 'any') return unitsIn(lotsByPrice(product).get(choice)) >= quantity;
  return lotsOf(product).length > 0 && productStock(product) >= quantity;
}

/** Of all batches, or those of the chosen price, the oldest gives first. */
export function takenStock(product: Product, quantity: number, choice: PriceChoice): readonly BatchChange[] {
  if (batchesInOrder(product).length === 0)
    return firstBatch(product, -quantity, { purchasePrice: null, discount: null });
  let rest = quantity;
  const lots = choice === 'any' ? lotsOf(product) : (lotsByPrice(product).get(choice) ?? []);
  return lots.flatMap(([stockId, held]) => {
    // One below zero is filled up.
    const taken = Math.min(rest, held);
    rest -= taken;
    return taken === 0 ? [] : [{ stockId, difference: -taken }];
  });
}

/**
 * What a removal from all batches changed in each, so that the stock of a past day can put it back where it was.
 * A stock without batches has only one place.
 */
export const shareOfBatches = (changes: readonly BatchChange[]): Readonly<Record<string, number>> | null =>
  changes.some((change) => 'isNew' in change)
    ? null
    : Object.fromEntries(changes.flatMap((change) => ('isNew' in change ? [] : [[change.stockId, change.difference]])));

/** The stock of a product that is not stored yet. */
export function changedDraft(stocks: NonNullable<Product['stocks']>, changes: readonly BatchChange[], at: number) {
  const changed: Record<string, StockBatch> = { ...stocks };
  for (const change of changes) {
    if ('isNew' in change) {
      const { isNew: _, ...batch } = change;
      changed[at] = { ...batch, createdAt: at };
    } else {
      const batch = changed[change.stockId];
      changed[change.stockId] = { ...batch, quantity: (batch?.quantity ?? 0) + change.difference };
    }
  }
  return changed;
}

export const newBatches = (
  batches: readonly NewBatch[],
  { at, newId }: { readonly at: number; readonly newId: () => string },
): Readonly<Record<string, StockBatch>> =>
  Object.fromEntries(batches.map(({ isNew: _, ...batch }) => [newId(), { ...batch, createdAt: at + 1 }]));

/** The changes by paths below the product. */
export const stockValues = (changes: readonly BatchChange[], moment: Parameters<typeof newBatches>[1]): Values =>
  Object.assign(
    {},
    ...changes.map((change) => {
      if ('isNew' in change) {
        return Object.fromEntries(
          Object.entries(newBatches([change], moment)).map(([id, batch]) => [`stocks/${id}`, batch]),
        );
      }
      const path = change.stockId === LOOSE ? LOOSE : `stocks/${change.stockId}/quantity`;
      return { [path]: increment(change.difference) };
    }),
  );
