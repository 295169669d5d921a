/*
 * Holds the catalogue as it is stored and derives the ordered trees and lookups from it. One full
 * tree is built first, and narrower ones are pruned from it; the maps by product id and by code
 * branch off from the stored sets. The memoised selectors rely on unchanged references, which is
 * why the reducer goes through `keepEqual`. The plain functions do the same steps for sets that
 * are passed in.
 */
import { createSelector } from '@reduxjs/toolkit';
import { Map, OrderedMap } from 'immutable';
import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import { keepEqual } from '../../helpers/keepEqual';
import type { Product, ProductSet, ProductSets, ProductsTree, ProductTreeSet } from './records';

/**
 * Carries the whole catalogue, not a difference: what is missing from it is gone, and null or
 * nothing empties the slice.
 */
export const businessProductsHaveChanged = action<{ products?: ProductSets | null }>('BUSINESS_PRODUCTS_HAVE_CHANGED');

/** Sets and products as they are stored. */
export const productsReducer = reducer<ProductSets>({}, (slice) =>
  slice.on(businessProductsHaveChanged, (state, { products }) => keepEqual(state, products ?? {})),
);

type Sorted = { readonly sort?: number | null };
/**
 * Entries without a position count as 0 and come before 1. The sort is stable, so equal positions
 * keep their stored order.
 */
const sorted = <Entry extends Sorted>(entries: Iterable<readonly [string, Entry]>): OrderedMap<string, Entry> =>
  OrderedMap([...entries].map(([id, entry]): [string, Entry] => [id, entry])).sortBy(({ sort }) => sort ?? 0);

export const productsSelector = (state: State): ProductSets => state.pos.products;
/**
 * Null, absent and 0 all mean that the entry is not deleted.
 */
const isKept = ({ deletedAt }: { readonly deletedAt?: number | null }): boolean => !deletedAt;

/** A tree in the order of the salon, deleted sets and products included. */
export const productsTreeOf = (sets: ProductSets): ProductsTree =>
  sorted(Object.entries(sets)).map((set) => ({ ...set, children: sorted(Object.entries(set.children ?? {})) }));

/** The sets that go on, each with the products that are wanted. */
const pruned = (tree: ProductsTree, isWanted: (product: Product, set: ProductTreeSet) => boolean): ProductsTree =>
  tree.filter(isKept).map((set) => ({ ...set, children: set.children.filter((product) => isWanted(product, set)) }));

const withoutEmptySets = (tree: ProductsTree): ProductsTree => tree.filter(({ children }) => children.size > 0);

/** A product without a type has that of its set. */
export const withDefaultTypes = (tree: ProductsTree): ProductsTree =>
  tree.map((set) => ({
    ...set,
    children: set.children.map((product) => (product.type ? product : { ...product, type: set.type ?? 'mixed' })),
  }));

/**
 * Deleted sets already fall out in `pruned`; the test passed here is for the products.
 */
export const keptProducts = (tree: ProductsTree): ProductsTree => pruned(tree, isKept);

/**
 * The other tree selectors build on this one, so the sorting is done once for each change of the
 * sets.
 */
export const businessAllProductsTree = createSelector([productsSelector], productsTreeOf);
export const businessProductsTree = createSelector([businessAllProductsTree], keptProducts);
export const businessProductsTreeWithoutEmptySets = createSelector([businessProductsTree], withoutEmptySets);
/**
 * Starts from the kept tree, so deleted entries are out. A price of 0 counts as none, and a set
 * that loses all its products stays.
 */
export const businessAllProductsTreeWithPrice = createSelector([businessProductsTree], (tree) =>
  pruned(tree, ({ price }) => (price ?? 0) > 0),
);
export const businessAllProductsTreeWithDefaultTypes = createSelector([businessAllProductsTree], withDefaultTypes);
/** What can be sold. */
const withoutTechnicalProducts = (tree: ProductsTree): ProductsTree =>
  withoutEmptySets(pruned(tree, (product, set) => (product.type ?? set.type) !== 'technical'));
/**
 * A product's own type wins over its set's: a 'resale' product in a technical set stays, one
 * without a type goes. Sets left empty go too.
 */
export const businessProductsTreeWithoutTechnicalProducts = createSelector(
  [businessProductsTree],
  withoutTechnicalProducts,
);
/**
 * Not memoised, so each call builds a new tree.
 */
export const productsForSale = (sets: ProductSets): ProductsTree =>
  withoutTechnicalProducts(keptProducts(productsTreeOf(sets)));

const withoutProducts = (tree: ProductsTree) =>
  tree.map(({ children: _, ...set }): Omit<ProductSet, 'children'> => set);
export const businessAllProductSets = createSelector([businessAllProductsTree], withoutProducts);
export const businessProductSets = createSelector([businessProductsTree], withoutProducts);
/**
 * A deleted set is enough, even if none of its products is marked.
 */
export const businessHasDeletedProducts = createSelector([businessAllProductsTree], (tree) =>
  tree.some((set) => !isKept(set) || set.children.some((product) => !isKept(product))),
);

/**
 * A product with the id of its set, which the flat map would otherwise lose.
 */
export interface ProductOfSet extends Product {
  /** Its set. */
  readonly category: string;
}

/** Every product by its id, deleted ones included: old receipts name them. */
export const businessProductsIn = (sets: ProductSets): Map<string, ProductOfSet> =>
  Map(
    Object.entries(sets).flatMap(([category, { children }]) =>
      Object.entries(children ?? {}).map(([id, product]): [string, ProductOfSet] => [id, { ...product, category }]),
    ),
  );
export const businessProducts = createSelector([productsSelector], businessProductsIn);
export const businessProductsNotDeleted = createSelector([businessProducts], (products) => products.filter(isKept));
/**
 * Codes become text, so a lookup by string also finds one that was stored as a number. If two
 * products share a code, the later one wins.
 */
export const businessEANCodes = createSelector([businessProductsNotDeleted], (products) =>
  Map(products.entrySeq().flatMap(([id, { eanCode }]): [string, string][] => (eanCode ? [[String(eanCode), id]] : []))),
);
/**
 * Counts sets, so a category without products is enough.
 */
export const businessUsesProducts = (state: State): boolean => businessProductsTree(state).size > 0;
/**
 * Counts products by their own mark, whatever the state of their set.
 */
export const businessHasAnyProducts = (state: State): boolean => businessProductsNotDeleted(state).size > 0;
/**
 * Reads only the product's own type, so one that merely inherits 'technical' makes this false. The
 * size is tested because `every` is true for an empty map.
 */
export const businessHasOnlyTechnicalProducts = createSelector(
  [businessProductsNotDeleted],
  (products) => products.size > 0 && products.every(({ type }) => type === 'technical'),
);

/**
 * Reads the stored records, so a deleted set is found as well.
 */
export const getProductSetSelector =
  () =>
  (state: State, { productSetId }: { productSetId?: string | null }): ProductSet | undefined =>
    productsSelector(state)[productSetId ?? ''];
export const getProductSelector =
  () =>
  (state: State, { productSetId, productId }: { productSetId?: string | null; productId?: string | null }) =>
    productsSelector(state)[productSetId ?? '']?.children?.[productId ?? ''];
