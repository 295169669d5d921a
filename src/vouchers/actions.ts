import { sortsDefinitions } from '../catalogue/definitions';
import { action } from '../core/store/action';
import type { Discount } from './discounts';

/** What people do with the discounts, loyalty programs, vouchers and packages that the salon offers. */

type DiscountFields = Pick<Discount, 'name' | 'color' | 'type' | 'value'>;

export const userCreatedDiscount = action<{ discount: DiscountFields }>('USER_CREATED_DISCOUNT');
/** Holds the fields that the form changed. */
export const userUpdatedDiscountInfo = action<{ discountId: string; discount: Partial<DiscountFields> }>(
  'USER_UPDATED_DISCOUNT_INFO',
);
export const userDeletedDiscount = action<{ discountId: string }>('USER_DELETED_DISCOUNT');
export const userRestoredDiscount = action<{ discountId: string }>('USER_RESTORED_DISCOUNT');
export const userSortedDiscounts = sortsDefinitions('USER_SORTED_DISCOUNTS');

export const userDeletedLoyaltyProgram = action<{ loyaltyProgramId: string }>('USER_DELETED_LOYALTY_PROGRAM');
export const userRestoredLoyaltyProgram = action<{ loyaltyProgramId: string }>('USER_RESTORED_LOYALTY_PROGRAM');
export const userSortedLoyaltyPrograms = sortsDefinitions('USER_SORTED_LOYALTY_PROGRAMS');

export const userDeletedGiftVoucher = action<{ giftVoucherId: string }>('USER_DELETED_GIFT_VOUCHER');
export const userRestoredGiftVoucher = action<{ giftVoucherId: string }>('USER_RESTORED_GIFT_VOUCHER');
export const userSortedGiftVouchers = sortsDefinitions('USER_SORTED_GIFT_VOUCHERS');

export const userDeletedCure = action<{ cureId: string }>('USER_DELETED_CURE');
export const userRestoredCure = action<{ cureId: string }>('USER_RESTORED_CURE');
export const userSortedCures = sortsDefinitions('USER_SORTED_CURES');
