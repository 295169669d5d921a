import { sumOf } from '../../helpers/sums';
import type { Product, ProductsTree, ProductTreeSet, ProductType, StockBatch } from './records';

/** Units in stock. What a late sale left beside batches counts too. */
export const productStock = (product: Product | null | undefined): number =>
  sumOf(Object.values(product?.stocks ?? {}).map(({ quantity }) => quantity ?? 0)) + (product?.stock ?? 0);

/** Null when nothing tells what was paid. */
export function productStockValue(product: Product | null | undefined, type?: ProductType): number | null {
  if (!product?.stocks || (type && product.type !== type)) return null;
  return sumOf(
    Object.values(product.stocks).map(({ quantity, purchasePrice }) => (purchasePrice ?? 0) * (quantity ?? 0)),
  );
}

interface Values<Item> {
  valueSeq(): Iterable<Item>;
}

export function productsStockValue<Item>(
  items: Values<Item> | null | undefined,
  valueOf: (item: Item, type?: ProductType) => number | null,
  type?: ProductType,
): number | null {
  const values = [...(items?.valueSeq() ?? [])].flatMap((item) => valueOf(item, type) ?? []);
  return values.length > 0 ? sumOf(values) : null;
}

export const productSetStockValue = (set: ProductTreeSet | null | undefined, type?: ProductType): number | null =>
  productsStockValue(set?.children, productStockValue, type);

export const allStockValue = (tree: ProductsTree | null | undefined, type?: ProductType): number | null =>
  productsStockValue(tree, productSetStockValue, type);

/** The batches of a product as they are shown; an old stock is one batch without a price. */
export function formattedLegacyStock({ stocks, stock, createdAt }: Product): Product['stocks'] {
  if (stocks) return stocks;
  return stock ? { [Date.now()]: { quantity: stock, createdAt } } : undefined;
}

/** Oldest first; those of the same time by their id. */
export const batchesInOrder = ({ stocks }: Product): readonly (readonly [string, StockBatch])[] =>
  Object.entries(stocks ?? {}).sort(
    ([idA, a], [idB, b]) => (a.createdAt ?? 0) - (b.createdAt ?? 0) || (idA < idB ? -1 : 1),
  );

/**
 * What each batch gives when units leave the stock: the oldest first, and the last one also what isn't there. Some may have
 * left before, without a trace in the product yet.
 */
export function unitsTaken(product: Product, quantity: number, before?: ReadonlyMap<string, number>) {
  const batches = batchesInOrder(product);
  let rest = quantity;
  return batches.flatMap(([batchId, batch], place) => {
    const held = (batch.quantity ?? 0) - (before?.get(batchId) ?? 0);
    const taken = place === batches.length - 1 ? rest : Math.min(rest, Math.max(held, 0));
    if (taken <= 0) return [];
    rest -= taken;
    return [{ batchId, taken, purchasePrice: batch.purchasePrice }];
  });
}
