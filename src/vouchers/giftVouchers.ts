/*
 * Holds two collections apart: the vouchers that the salon offers as models, and those that were
 * sold. Each has its own action and its own place in state.pos. The selectors for sold vouchers
 * build on one another: the raw map, then the map without deleted entries, then the expired or
 * active ones. At the end, a plain function links a receipt to the vouchers that it sold and to
 * those that paid for it.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { Map } from 'immutable';
import { definitionSelectors, wholeCollection } from '../catalogue/definitions';
import { action } from '../core/store/action';
import type { State } from '../core/store/state';
import { asList } from '../helpers/lists';
import type { StoredReceipt } from '../pos/receipt';
import { type Expiring, isPast } from './validity';

type Keyed<Entry> = Readonly<Record<string, Entry>>;
type Restriction = 'none' | 'services' | 'products';

/** A voucher as the salon offers it. */
export interface GiftVoucher extends Expiring {
  readonly name?: string;
  readonly title?: string;
  readonly color?: string | null;
  /** Cents; absent when the amount is chosen at the sale. */
  readonly defaultAmount?: number | null;
  readonly isVariableAmount?: boolean;
  readonly restrict?: Restriction | null;
  readonly onlinePurchasable?: boolean;
  readonly vatRate?: number;
  readonly variant?: readonly string[];
  readonly sort?: number | null;
  readonly deletedAt?: number | null;
}

/** A voucher that was sold. */
export interface EmittedGiftVoucher {
  /** The code that stands on it: eight digits. */
  readonly id: number;
  readonly modelId?: string;
  /** What is left, in cents. Tablets that used the last of it together can bring it below zero. */
  readonly amount?: number;
  readonly restrict?: Restriction | null;
  readonly expires?: number | null;
  readonly boughtAt?: number;
  readonly customer?: string | null;
  readonly expiredAt?: number | null;
  readonly deletedAt?: number | null;
  readonly userId?: string;
  readonly userBuyingKey?: string;
}

export const businessGiftVouchersHaveChanged = action<{ giftVouchers?: Keyed<GiftVoucher> | null }>(
  'BUSINESS_GIFT_VOUCHERS_HAVE_CHANGED',
);
export const emittedGiftVouchersHaveChanged = action<{ emittedGiftVouchers?: Keyed<EmittedGiftVoucher> | null }>(
  'EMITTED_GIFT_VOUCHERS_HAVE_CHANGED',
);

export const giftVouchers = wholeCollection(businessGiftVouchersHaveChanged, (payload) => payload.giftVouchers);
export const emittedGiftVouchers = wholeCollection(
  emittedGiftVouchersHaveChanged,
  (payload) => payload.emittedGiftVouchers,
);

const selectors = definitionSelectors((state: State) => state.pos.giftVouchers);
export const businessAllGiftVouchers = selectors.all;
export const businessGiftVouchers = selectors.kept;
export const businessHasDeletedGiftVouchers = selectors.hasDeleted;
export const businessUsesGiftVouchers = selectors.isUsed;
export const getGiftVoucherSelector =
  () =>
  (state: State, { giftVoucherId }: { giftVoucherId?: string | null }) =>
    selectors.one(state, giftVoucherId);

export const emittedGiftVouchersSelector = (state: State): Map<string, EmittedGiftVoucher> =>
  state.pos.emittedGiftVouchers;
/**
 * A deletion only sets deletedAt, so deleted vouchers remain in the raw map and have to be
 * filtered out here.
 */
export const businessEmittedGiftVouchers = createSelector([emittedGiftVouchersSelector], (emitted) =>
  emitted.filter(({ deletedAt }) => !deletedAt),
);
/**
 * This starts from the filtered map, so a deleted voucher with a past date does not count.
 */
export const hasExpiredGiftVouchers = createSelector([businessEmittedGiftVouchers], (emitted) =>
  emitted.some(({ expires }) => isPast(expires)),
);

/** In lists, a voucher carries its key. */
export interface ListedGiftVoucher extends EmittedGiftVoucher {
  /**
   * The key in the map, which is not the same as id, the number that stands on the voucher.
   */
  readonly voucherId: string;
}

/**
 * The key is copied into each row first, because toList drops the keys. Negating the date turns
 * the ascending sort round: 200 and 100 become -200 and -100, so 200 comes first. A voucher
 * without boughtAt counts as 0 and goes to the end.
 */
const newestFirst = (emitted: Map<string, EmittedGiftVoucher>): ListedGiftVoucher[] =>
  emitted
    .map((voucher, voucherId) => ({ ...voucher, voucherId }))
    .toList()
    .sortBy(({ boughtAt }) => -(boughtAt ?? 0))
    .toArray();

export const allEmittedGiftVouchersSortedByPurchaseDate = createSelector([emittedGiftVouchersSelector], newestFirst);
/**
 * A voucher must have an end date that is not past to be listed here; one without expires appears
 * only in the full list.
 */
export const businessActiveEmittedVouchers = createSelector([businessEmittedGiftVouchers], (emitted) =>
  newestFirst(emitted.filter(({ expires }) => expires && !isPast(expires))),
);

/** The vouchers that a receipt sold, with what each was sold for, and what vouchers paid of it. */
export function giftVouchersOfReceipt(receipt: StoredReceipt | undefined, emitted: Map<string, EmittedGiftVoucher>) {
  // Only payments with a giftVoucherId count towards the used amount: 3000 with one and 2000
  // without give 3000.
  const payments = asList(receipt?.paymentMethods);
  return {
    purchasedGiftVouchers: asList(receipt?.lines).flatMap((line) => {
      // A line may hold a single id instead of a list. It becomes text, since the map has string
      // keys.
      const older = 'emittedGiftVoucherId' in line ? [String(line.emittedGiftVoucherId)] : [];
      // The list wins when a line has both.
      const ids = line.emittedGiftVouchersId ? asList(line.emittedGiftVouchersId) : older;
      // The price of a line covers its whole quantity: 10000 for 2 vouchers is 5000 each. A
      // missing or zero quantity counts as 1, which avoids dividing by zero.
      const amount = (line.price || 0) / (line.quantity || 1);
      // A sold voucher that is not in the map is still returned, with modelId undefined.
      return ids.map((id) => ({ id, amount, modelId: emitted.get(id)?.modelId }));
    }),
    usedGiftVoucherAmount: payments.reduce((sum, { giftVoucherId, amount }) => sum + (giftVoucherId ? amount : 0), 0),
  };
}
