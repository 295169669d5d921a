/*
 * Defines the actions by which a user asks for a change to categories or products. They carry ids
 * and entered fields only; the side effects work out what has to be stored, such as the position
 * of a new entry.
 */
import { action } from '../../core/store/action';
import type { BatchChange, NewBatch, StockMovement } from '../stocks/changes';
import type { Product, ProductSet } from './records';

interface OfSet {
  readonly productSetId: string;
}
interface OfProduct extends OfSet {
  readonly productId: string;
}
/**
 * Products have actions of their own, so the type keeps a category's children out of its edits.
 */
type SetFields = Omit<ProductSet, 'children'>;
/**
 * Both forms of stock are left out, so that an edit of the details can't overwrite quantities.
 * Those travel as batch changes in `userUpdatedProductStocks`.
 */
type ProductFields = Omit<Product, 'stocks' | 'stock'>;

export const userCreatedProductSet = action<{ productSet: SetFields }>('USER_CREATED_PRODUCT_SET');
/** Holds what the form changed, as the update of a product does. */
export const userUpdatedProductSetInfo = action<OfSet & { productSet: SetFields }>('USER_UPDATED_PRODUCT_SET_INFO');
export const userDeletedProductSet = action<OfSet>('USER_DELETED_PRODUCT_SET');
export const userRestoredProductSet = action<OfSet>('USER_RESTORED_PRODUCT_SET');
export const userSortedProductSets = action<{ sort: readonly string[] }>('USER_SORTED_PRODUCT_SETS');

export const userCreatedProduct = action<OfSet & { product: ProductFields & { stocks?: readonly NewBatch[] } }>(
  'USER_CREATED_PRODUCT',
);
export const userUpdatedProductInfo = action<
  OfProduct & {
    /** The set in which the product was; `productSetId` is the one that was chosen. */
    initialProductSetId: string;
    product: ProductFields;
  }
>('USER_UPDATED_PRODUCT_INFO');
export const userUpdatedProductStocks = action<OfProduct & { stocks: readonly BatchChange[]; movement: StockMovement }>(
  'USER_UPDATED_PRODUCT_STOCKS',
);
export const userDeletedProduct = action<OfProduct>('USER_DELETED_PRODUCT');
export const userRestoredProduct = action<OfProduct>('USER_RESTORED_PRODUCT');
/**
 * `sort` lists the product ids in their new order, all of the one set.
 */
export const userSortedProducts = action<OfSet & { sort: readonly string[] }>('USER_SORTED_PRODUCTS');
