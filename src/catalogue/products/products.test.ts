/*
 * Runs the selectors, the reducer and the stock values over one small catalogue. It enters the
 * state once through the change action, and the first two tests read from that; the last calls the
 * reducer directly to compare object identity.
 */
import { expect, it, vi } from 'vitest';
import { stateAfter } from '../../shell/store.fake';
import type { ProductSets } from './records';
import {
  businessAllProductsTreeWithDefaultTypes,
  businessEANCodes,
  businessHasOnlyTechnicalProducts,
  businessProducts,
  businessProductsHaveChanged,
  businessProductsTree,
  businessProductsTreeWithoutTechnicalProducts,
  productsReducer,
} from './state';
import { allStockValue, formattedLegacyStock, productStock, productStockValue } from './stock';

// Vitest hoists this above the imports, so the modules already find the empty environment when
// they load.
vi.mock('../../core/environment', () => ({ env: {} }));

/**
 * The stored order differs from `sort`. The tube has no type in a technical set, mint is technical
 * itself, the rose is deleted in a set that is kept, and the last set is deleted as a whole.
 */
const products = {
  colours: {
    name: 'Couleurs',
    type: 'technical',
    sort: 2,
    children: { tube: { name: 'Tube', stocks: { a: { quantity: 3, purchasePrice: 1000 }, b: { quantity: 2 } } } },
  },
  shampoos: {
    name: 'Shampoings',
    sort: 1,
    children: {
      oat: { name: 'Avoine', eanCode: '1', sort: 2, stock: 7 },
      mint: { name: 'Menthe', type: 'technical', eanCode: '2', sort: 1 },
      gone: { name: 'Rose', eanCode: '3', deletedAt: 5 },
    },
  },
  empty: { name: 'Vide', sort: 3, deletedAt: 5, children: {} },
} as const;

const state = stateAfter(businessProductsHaveChanged({ products }));
/**
 * Lists product ids by set. `toEqual` ignores the order of object keys, so the order of the sets
 * needs its own check.
 */
const namesIn = (tree: ReturnType<typeof businessProductsTree>) =>
  tree.map(({ children }) => children.keySeq().toArray()).toObject();

it('the catalogue has its order, without what is deleted or can only be used in the salon', () => {
  expect([...businessProductsTree(state).keys()]).toEqual(['shampoos', 'colours']);
  expect(namesIn(businessProductsTree(state))).toEqual({ shampoos: ['mint', 'oat'], colours: ['tube'] });
  expect(namesIn(businessProductsTreeWithoutTechnicalProducts(state))).toEqual({ shampoos: ['oat'] });
  expect(businessEANCodes(state).toObject()).toEqual({ 1: 'oat', 2: 'mint' });
  expect(businessProducts(state).get('gone')?.category).toBe('shampoos');
  expect(businessHasOnlyTechnicalProducts(state)).toBe(false);
});

// The tube is worth 3 × 1000 = 3000; the two units without a price add nothing. Its type comes
// from its set, so asking for 'resale' gives null.
it('a stock has a value as far as its prices are known', () => {
  const tree = businessAllProductsTreeWithDefaultTypes(state);
  const tube = tree.get('colours')?.children.get('tube');
  expect([productStock(tube), productStockValue(tube), productStockValue(tube, 'resale')]).toEqual([5, 3000, null]);
  expect([allStockValue(tree), allStockValue(tree, 'technical'), allStockValue(tree, 'mixed')]).toEqual([
    3000,
    3000,
    null,
  ]);
  // The single old number counts as units but tells no price. The batch made from it has the
  // current time as its key, so only the values are compared.
  const oat = products.shampoos.children.oat;
  expect([productStock(oat), productStockValue(oat)]).toEqual([7, null]);
  expect(Object.values(formattedLegacyStock(oat) ?? {})).toEqual([{ quantity: 7, createdAt: undefined }]);
});

// The clones are equal but new objects, so `toBe` holds only if the reducer keeps what it had.
it('a change leaves every other product the same object', () => {
  const changed = { ...products, colours: { ...products.colours, name: 'Colorations' } };
  const take = (held: ProductSets | undefined, incoming?: ProductSets) =>
    productsReducer(held, businessProductsHaveChanged({ products: incoming && structuredClone(incoming) }));
  const held = take(undefined, products);
  expect(take(held, changed)['shampoos']).toBe(held['shampoos']);
  expect(take(held, products)).toBe(held);
  expect(take(held)).toEqual({});
});
