/*
 * Checks which database paths are written when someone creates, updates, deletes, restores or
 * sorts a discount, a loyalty program, a gift voucher or a cure. Each row of the table gives an
 * action, the collection it belongs to and the expected values by path. The test starts a store
 * with the side effects, fills in some existing entries, dispatches the action and compares the
 * single call to persist.
 */
import { expect, it, vi } from 'vitest';
import { currentBusinessChanged } from '../core/globalUI/state';
import { persist } from '../data/database';
import { startStore } from '../shell/store.fake';
import * as user from './actions';
import { businessDiscountsHaveChanged } from './discounts';
import { businessLoyaltyProgramsHaveChanged } from './loyaltyPrograms';
import { definitionsSideEffects } from './sideEffects';

vi.mock('../core/environment', () => ({ env: {} }));
// The rest of the module stays real. Only the write and the making of ids are replaced, so that
// nothing leaves the test and a created entry has the known key "new".
vi.mock('../data/database', async (original) => ({
  ...(await original<object>()),
  persist: vi.fn(async () => {}),
  pushIds: vi.fn(async () => ['new']),
}));

const sort = ['c', 'a', 'b'];
/**
 * The ranks follow the order of the ids in sort and start at 1.
 */
const sorted = { 'c/sort': 1, 'a/sort': 2, 'b/sort': 3 };
/**
 * The time of deletion comes from the clock, so any number will do.
 */
const deleted = { 'a/deletedAt': expect.any(Number) };
const restored = { 'a/deletedAt': null };
const discount = { name: 'Friends', color: null, type: 'percent', value: 12.5 } as const;
const loyaltyProgram = { name: 'Card' };
const giftVoucher = { name: 'Bon 80 €' };
const cure = { quantity: 5 };

// The sort of a created entry follows from what the test puts in the store: 8 for discounts, 3 for
// programs, and 1 for vouchers and cures, which have no entries.
it.each([
  [user.userCreatedDiscount({ discount }), 'business_discounts', { new: { ...discount, sort: 8 } }],
  [user.userUpdatedDiscountInfo({ discountId: 'a', discount: { value: 5 } }), 'business_discounts', { 'a/value': 5 }],
  [user.userDeletedDiscount({ discountId: 'a' }), 'business_discounts', deleted],
  [user.userRestoredDiscount({ discountId: 'a' }), 'business_discounts', restored],
  [user.userSortedDiscounts({ sort }), 'business_discounts', sorted],
  [
    user.userCreatedLoyaltyProgram({ loyaltyProgram }),
    'business_loyalty_programs',
    { new: { ...loyaltyProgram, sort: 3 } },
  ],
  [
    user.userUpdatedLoyaltyProgramInfo({ loyaltyProgramId: 'a', loyaltyProgram: { collects: null } }),
    'business_loyalty_programs',
    { 'a/collects': null },
  ],
  [user.userDeletedLoyaltyProgram({ loyaltyProgramId: 'a' }), 'business_loyalty_programs', deleted],
  [user.userRestoredLoyaltyProgram({ loyaltyProgramId: 'a' }), 'business_loyalty_programs', restored],
  [user.userSortedLoyaltyPrograms({ sort }), 'business_loyalty_programs', sorted],
  [user.userCreatedGiftVoucher({ giftVoucher }), 'business_gift_vouchers', { new: { ...giftVoucher, sort: 1 } }],
  [
    user.userUpdatedGiftVoucherInfo({ giftVoucherId: 'a', giftVoucher }),
    'business_gift_vouchers',
    { 'a/name': 'Bon 80 €' },
  ],
  [user.userDeletedGiftVoucher({ giftVoucherId: 'a' }), 'business_gift_vouchers', deleted],
  [user.userRestoredGiftVoucher({ giftVoucherId: 'a' }), 'business_gift_vouchers', restored],
  [user.userSortedGiftVouchers({ sort }), 'business_gift_vouchers', sorted],
  [user.userCreatedCure({ cure }), 'business_cures', { new: { ...cure, sort: 1 } }],
  [user.userUpdatedCureInfo({ cureId: 'a', cure }), 'business_cures', { 'a/quantity': 5 }],
  [user.userDeletedCure({ cureId: 'a' }), 'business_cures', deleted],
  [user.userRestoredCure({ cureId: 'a' }), 'business_cures', restored],
  [user.userSortedCures({ sort }), 'business_cures', sorted],
])('writes what $type changes, and no more', async (action, collection, written) => {
  // The mock is shared by all rows, so calls from the row before would break the check for exactly
  // one call.
  vi.mocked(persist).mockClear();
  // The side effects have to run before the action is dispatched, or nothing would answer it.
  const store = startStore(definitionsSideEffects);
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  // The deleted discount has the highest sort on purpose: a new one must get 7 + 1 = 8, not 5 + 1
  // = 6.
  store.dispatch(businessDiscountsHaveChanged({ discounts: { a: { sort: 5 }, gone: { sort: 7, deletedAt: 1 } } }));
  store.dispatch(businessLoyaltyProgramsHaveChanged({ loyaltyPrograms: { a: { sort: 2 } } }));
  store.dispatch(action);
  // Turns a short path such as "a/value" into "business_discounts/salon/a/value".
  const values = Object.fromEntries(
    Object.entries(written).map(([path, value]) => [`${collection}/salon/${path}`, value]),
  );
  // The write comes after the dispatch has returned, so the test waits for it. Comparing the whole
  // object also catches a path too many.
  await vi.waitFor(() => expect(persist).toHaveBeenCalledExactlyOnceWith('/', values));
  store.stop();
});
