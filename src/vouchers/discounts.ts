/*
 * Defines the discounts part of the store. An action carries the whole record of discounts by id,
 * wholeCollection is told where the payload holds it, and the selectors read the result from
 * state.pos.discounts.
 */
import { definitionSelectors, wholeCollection } from '../catalogue/definitions';
import { action } from '../core/store/action';
import type { State } from '../core/store/state';
import type { DiscountType } from '../core/vocabulary';

export interface Discount {
  readonly name?: string;
  readonly color?: string | null;
  readonly type?: DiscountType;
  /** A whole percentage, or cents. */
  readonly value?: number;
  readonly sort?: number | null;
  readonly deletedAt?: number | null;
}

export const businessDiscountsHaveChanged = action<{ discounts?: Readonly<Record<string, Discount>> | null }>(
  'BUSINESS_DISCOUNTS_HAVE_CHANGED',
);

export const discounts = wholeCollection(businessDiscountsHaveChanged, (payload) => payload.discounts);

const selectors = definitionSelectors((state: State) => state.pos.discounts);
export const businessAllDiscounts = selectors.all;
export const businessDiscounts = selectors.kept;
export const businessHasDeletedDiscounts = selectors.hasDeleted;
export const businessUsesDiscounts = selectors.isUsed;
/**
 * Each call gives a new function, but they all use the one selectors object above, so the function
 * keeps no state of its own.
 */
export const getDiscountSelector =
  () =>
  (state: State, { discountId }: { discountId?: string | null }) =>
    selectors.one(state, discountId);
