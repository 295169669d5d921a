import { createSelector } from '@reduxjs/toolkit';
import type { Map } from 'immutable';
import { definitionSelectors, wholeCollection } from '../catalogue/definitions';
import { action } from '../core/store/action';
import type { State } from '../core/store/state';
import { asList } from '../helpers/lists';
import { sumOf } from '../helpers/sums';
import type { StoredReceipt } from '../pos/receipt';
import type { Expiring } from './validity';

type Keyed<Entry> = Readonly<Record<string, Entry>>;

/** A package of prepaid visits as the salon offers it. */
export interface Cure extends Expiring {
  readonly name?: string;
  readonly color?: string | null;
  readonly price?: number;
  /** Visits. */
  readonly quantity?: number;
  /** What a visit can pay, by id. */
  readonly services?: Keyed<true>;
  readonly vatRate?: number;
  readonly sort?: number | null;
  readonly deletedAt?: number | null;
}

/** A package that a customer has. */
export interface EmittedCure {
  readonly id?: string;
  readonly modelId?: string;
  readonly customerId?: string;
  /** Whoever it was bought for, when that isn't the customer of the receipt. */
  readonly cureCustomerId?: string | null;
  readonly customerName?: string | null;
  readonly price?: number;
  /** Value of a visit; the last one takes the rest of the division. */
  readonly unitPrice?: number;
  readonly lastVisitPrice?: number;
  /** Visits left, and what they are worth. Tablets that used the last one together can bring them below zero. */
  readonly quantity?: number;
  readonly remainingAmount?: number;
  readonly services?: Keyed<true>;
  readonly seller?: string | null;
  readonly boughtAt?: number;
  readonly expires?: number | null;
  readonly deletedAt?: number | null;
}

export const businessCuresHaveChanged = action<{ cures?: Keyed<Cure> | null }>('BUSINESS_CURES_HAVE_CHANGED');
export const emittedCuresHaveChanged = action<{ emittedCures?: Keyed<EmittedCure> | null }>(
  'EMITTED_CURES_HAVE_CHANGED',
);

export const cures = wholeCollection(businessCuresHaveChanged, (payload) => payload.cures);
export const emittedCures = wholeCollection(emittedCuresHaveChanged, (payload) => payload.emittedCures);

const selectors = definitionSelectors((state: State) => state.pos.cures);
export const businessAllCures = selectors.all;
export const businessCures = selectors.kept;
export const businessHasDeletedCures = selectors.hasDeleted;
export const businessUsesCures = selectors.isUsed;
export const getCureSelector =
  () =>
  (state: State, { cureId }: { cureId?: string | null }) =>
    selectors.one(state, cureId);

export const emittedCuresSelector = (state: State): Map<string, EmittedCure> => state.pos.emittedCures;
export const businessEmittedCures = createSelector([emittedCuresSelector], (emitted) =>
  emitted.filter(({ deletedAt }) => !deletedAt),
);
export const hasExpiredCures = (state: State): boolean =>
  businessEmittedCures(state).size < emittedCuresSelector(state).size;

const newestFirst = (emitted: Map<string, EmittedCure>) =>
  emitted
    .toList()
    .sortBy(({ boughtAt }) => -(boughtAt ?? 0))
    .toArray();
export const allEmittedCuresSortedByPurchaseDate = createSelector([emittedCuresSelector], newestFirst);
export const emittedCuresSortedByPurchaseDate = createSelector([businessEmittedCures], newestFirst);

/** What so many visits that are left of a package are worth. */
export const valueOfVisits = ({ unitPrice = 0, lastVisitPrice = 0 }: EmittedCure, visits: number): number =>
  visits > 0 ? unitPrice * (visits - 1) + lastVisitPrice : 0;

/** What was used of a package, counted from its own price. */
function usedValue(cure: EmittedCure, soldFor: number): number {
  const price = cure.price ?? soldFor;
  if ((cure.quantity ?? 0) <= 0) return price;
  return price - (cure.remainingAmount || valueOfVisits(cure, cure.quantity ?? 0));
}

/** What was used of the packages that a receipt sold. One that is gone counts as unused. */
export function curesOfReceipt(receipt: StoredReceipt | undefined, emitted: Map<string, EmittedCure>) {
  const payments = asList(receipt?.paymentMethods);
  const paidHere = (id: string) =>
    payments.reduce((sum, { emittedCureId, amount }) => sum + (emittedCureId === id ? amount : 0), 0);
  const lines = asList(receipt?.lines).filter(({ emittedCuresId }) => emittedCuresId);
  const sold = lines.flatMap(({ emittedCuresId, price, quantity }) =>
    asList(emittedCuresId).map((id) => {
      const cure = emitted.get(id);
      const amount = cure ? usedValue(cure, (price || 0) / (quantity || 1)) : 0;
      return { id, amount, modelId: cure?.modelId, usedHere: paidHere(id) };
    }),
  );
  const cureUsedAmount = sumOf(sold.map(({ amount }) => amount));
  const cureUsedInCurrentReceiptAmount = sumOf(sold.map(({ usedHere }) => usedHere));
  const last = lines.at(-1);
  return {
    purchasedCures: sold.map(({ id, amount, modelId }) => ({ id, amount, modelId })),
    cureUsedAmount,
    cureUsedInCurrentReceiptAmount,
    amountUsedOutsideOfReceipt: cureUsedAmount - cureUsedInCurrentReceiptAmount,
    curePrice: (last?.price || 0) / (last?.quantity || 1),
  };
}
