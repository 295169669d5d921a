import { sortsDefinitions } from '../catalogue/definitions';
import { action } from '../core/store/action';
import type { Cure } from './cures';
import type { Discount } from './discounts';
import type { GiftVoucher } from './giftVouchers';
import type { LoyaltyProgram } from './loyaltyPrograms';

/** What people do with the discounts, loyalty programs, vouchers and packages that the salon offers. */

/** Changes hold the fields that the form changed. */
type DiscountFields = Pick<Discount, 'name' | 'color' | 'type' | 'value'>;

export const userCreatedDiscount = action<{ discount: DiscountFields }>('USER_CREATED_DISCOUNT');
export const userUpdatedDiscountInfo = action<{ discountId: string; discount: Partial<DiscountFields> }>(
  'USER_UPDATED_DISCOUNT_INFO',
);
export const userDeletedDiscount = action<{ discountId: string }>('USER_DELETED_DISCOUNT');
export const userRestoredDiscount = action<{ discountId: string }>('USER_RESTORED_DISCOUNT');
export const userSortedDiscounts = sortsDefinitions('USER_SORTED_DISCOUNTS');

export const userCreatedLoyaltyProgram = action<{ loyaltyProgram: LoyaltyProgram }>('USER_CREATED_LOYALTY_PROGRAM');
export const userUpdatedLoyaltyProgramInfo = action<{ loyaltyProgramId: string; loyaltyProgram: LoyaltyProgram }>(
  'USER_UPDATED_LOYALTY_PROGRAM_INFO',
);
export const userDeletedLoyaltyProgram = action<{ loyaltyProgramId: string }>('USER_DELETED_LOYALTY_PROGRAM');
export const userRestoredLoyaltyProgram = action<{ loyaltyProgramId: string }>('USER_RESTORED_LOYALTY_PROGRAM');
export const userSortedLoyaltyPrograms = sortsDefinitions('USER_SORTED_LOYALTY_PROGRAMS');

export const userCreatedGiftVoucher = action<{ giftVoucher: GiftVoucher }>('USER_CREATED_GIFT_VOUCHER');
export const userUpdatedGiftVoucherInfo = action<{ giftVoucherId: string; giftVoucher: GiftVoucher }>(
  'USER_UPDATED_GIFT_VOUCHER_INFO',
);
export const userDeletedGiftVoucher = action<{ giftVoucherId: string }>('USER_DELETED_GIFT_VOUCHER');
export const userRestoredGiftVoucher = action<{ giftVoucherId: string }>('USER_RESTORED_GIFT_VOUCHER');
export const userSortedGiftVouchers = sortsDefinitions('USER_SORTED_GIFT_VOUCHERS');

export const userCreatedCure = action<{ cure: Cure }>('USER_CREATED_CURE');
export const userUpdatedCureInfo = action<{ cureId: string; cure: Cure }>('USER_UPDATED_CURE_INFO');
export const userDeletedCure = action<{ cureId: string }>('USER_DELETED_CURE');
export const userRestoredCure = action<{ cureId: string }>('USER_RESTORED_CURE');
export const userSortedCures = sortsDefinitions('USER_SORTED_CURES');

/** Packages that were sold before take over the services of their definition. */
export const userUpdatedEmittedCuresServices = action<{ cureId: string; servicesIds: readonly string[] }>(
  'USER_UPDATED_EMITTED_CURES_SERVICES',
);
