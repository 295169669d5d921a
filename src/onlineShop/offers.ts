import type { ProductSets, ProductsTree } from '../catalogue/products/records';

/** To be fetched, or sent: the flag of a product, and the setting of the salon. */
export type Shop = 'clickAndCollect' | 'clickAndShop';

/** What changes when products are offered, or not any more: those that already are as wanted stay as they are. */
export const changedOffers = (sets: ProductSets, shop: Shop, productIds: readonly string[], isOffered: boolean) =>
  Object.fromEntries(
    Object.entries(sets).flatMap(([setId, { children }]) =>
      Object.entries(children ?? {}).flatMap(([id, product]): [string, boolean][] =>
        productIds.includes(id) && Boolean(product[shop]) !== isOffered
          ? [[`${setId}/children/${id}/${shop}`, isOffered]]
          : [],
      ),
    ),
  );

interface OfferedProduct {
  readonly id: string;
  readonly name: string;
  readonly isFirstLabel: boolean;
  readonly isSecondLabel: boolean;
}

/** Products by the names of their sets; sets of one name stand together. */
export function offeredProducts(tree: ProductsTree): Readonly<Record<string, readonly OfferedProduct[]>> {
  const groups: Record<string, OfferedProduct[]> = {};
  for (const { name, children } of tree.values()) {
    if (!name || children.size === 0) continue;
    const products = children.map(({ name: title = '', clickAndShop, clickAndCollect }, id) => ({
      ...{ id, name: title, isFirstLabel: Boolean(clickAndShop), isSecondLabel: Boolean(clickAndCollect) },
    }));
    groups[name] = [...(groups[name] ?? []), ...products.values()];
  }
  return groups;
}
