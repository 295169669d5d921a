/*
 * Turns what people do to discounts, loyalty programs, gift vouchers and cures into values to
 * write to the database. For each action, answer passes the payload, state.pos and the moment to a
 * function that returns the values by path. That function builds them for one entry or for a whole
 * order, then puts them below the collection of the current business. Nothing here changes the
 * store itself.
 */
import type { Map } from 'immutable';
import { answering, type Moment } from '../catalogue/answering';
import { changeEntry, deleteEntry, nextSort, restoreEntry, sortEntries, type Values } from '../catalogue/commands';
import type { State } from '../core/store/state';
import { below } from '../helpers/records';
import * as user from './actions';

const answer = answering((state: State) => state.pos);

/**
 * The name is fixed first, the business only when an action is handled. For business "salon",
 * "a/sort" in business_discounts becomes "business_discounts/salon/a/sort".
 */
const inCollection =
  (name: string) =>
  ({ businessId }: Moment, values: Values): Values =>
    below(`${name}/${businessId}`, values);

/**
 * These names are the places in the database, so changing one sends the writes elsewhere.
 */
const inDiscounts = inCollection('business_discounts');
const inPrograms = inCollection('business_loyalty_programs');
const inVouchers = inCollection('business_gift_vouchers');
const inCures = inCollection('business_cures');

/** A new entry follows all others, also those that are deleted. */
const createEntry = (
  fields: object,
  others: Map<string, { readonly sort?: number | null }>,
  { newId }: Moment,
): Values => ({
  [newId()]: { ...fields, sort: nextSort(others.toObject()) },
});

/** Writes what people do with what the salon offers beside services and products. */
export function* definitionsSideEffects(): Generator {
  // Creating needs the present entries from the state, to find the next rank. Each yield* runs to
  // its end before the next begins, so the answers are set up one after another.
  yield* answer(user.userCreatedDiscount, ({ discount }, { discounts }, now) =>
    inDiscounts(now, createEntry(discount, discounts, now)),
  );
  // Only the given fields are written: { value: 5 } for "a" becomes "a/value": 5, and the other
  // fields stay as they are.
  yield* answer(user.userUpdatedDiscountInfo, ({ discountId, discount }, _, now) =>
    inDiscounts(now, changeEntry(discountId, discount)),
  );
  // The entry is kept and only gets the time in deletedAt, which is why it can be restored.
  yield* answer(user.userDeletedDiscount, ({ discountId }, _, now) =>
    inDiscounts(now, deleteEntry(discountId, now.at)),
  );
  // Sets deletedAt back to null and leaves the rest of the entry alone.
  yield* answer(user.userRestoredDiscount, ({ discountId }, _, now) => inDiscounts(now, restoreEntry(discountId)));
  // The payload lists the ids in their new order: c, a, b get the ranks 1, 2, 3.
  yield* answer(user.userSortedDiscounts, ({ sort }, _, now) => inDiscounts(now, sortEntries(sort)));

  yield* answer(user.userCreatedLoyaltyProgram, ({ loyaltyProgram }, { loyaltyPrograms }, now) =>
    inPrograms(now, createEntry(loyaltyProgram, loyaltyPrograms, now)),
  );
  // A null is passed on as a value, so { collects: null } writes null to "a/collects".
  yield* answer(user.userUpdatedLoyaltyProgramInfo, ({ loyaltyProgramId, loyaltyProgram }, _, now) =>
    inPrograms(now, changeEntry(loyaltyProgramId, loyaltyProgram)),
  );
  yield* answer(user.userDeletedLoyaltyProgram, ({ loyaltyProgramId }, _, now) =>
    inPrograms(now, deleteEntry(loyaltyProgramId, now.at)),
  );
  yield* answer(user.userRestoredLoyaltyProgram, ({ loyaltyProgramId }, _, now) =>
    inPrograms(now, restoreEntry(loyaltyProgramId)),
  );
  yield* answer(user.userSortedLoyaltyPrograms, ({ sort }, _, now) => inPrograms(now, sortEntries(sort)));

  // These are the vouchers on offer; the ones that were sold are in emittedGiftVouchers and are
  // not touched here.
  yield* answer(user.userCreatedGiftVoucher, ({ giftVoucher }, { giftVouchers }, now) =>
    inVouchers(now, createEntry(giftVoucher, giftVouchers, now)),
  );
  yield* answer(user.userUpdatedGiftVoucherInfo, ({ giftVoucherId, giftVoucher }, _, now) =>
    inVouchers(now, changeEntry(giftVoucherId, giftVoucher)),
  );
  yield* answer(user.userDeletedGiftVoucher, ({ giftVoucherId }, _, now) =>
    inVouchers(now, deleteEntry(giftVoucherId, now.at)),
  );
  yield* answer(user.userRestoredGiftVoucher, ({ giftVoucherId }, _, now) =>
    inVouchers(now, restoreEntry(giftVoucherId)),
  );
  yield* answer(user.userSortedGiftVouchers, ({ sort }, _, now) => inVouchers(now, sortEntries(sort)));

  // Cures follow the same pattern in their own collection; the first one ever gets rank 1.
  yield* answer(user.userCreatedCure, ({ cure }, { cures }, now) => inCures(now, createEntry(cure, cures, now)));
  yield* answer(user.userUpdatedCureInfo, ({ cureId, cure }, _, now) => inCures(now, changeEntry(cureId, cure)));
  yield* answer(user.userDeletedCure, ({ cureId }, _, now) => inCures(now, deleteEntry(cureId, now.at)));
  yield* answer(user.userRestoredCure, ({ cureId }, _, now) => inCures(now, restoreEntry(cureId)));
  yield* answer(user.userSortedCures, ({ sort }, _, now) => inCures(now, sortEntries(sort)));
}
