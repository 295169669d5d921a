import { combineReducers } from '@reduxjs/toolkit';
import { paymentMethodsReducer as paymentMethods } from '../catalogue/paymentMethods/state';
import { productsReducer as products } from '../catalogue/products/state';
import { cures, emittedCures } from '../vouchers/cures';
import { discounts } from '../vouchers/discounts';
import { emittedGiftVouchers, giftVouchers } from '../vouchers/giftVouchers';
import { loyaltyPrograms } from '../vouchers/loyaltyPrograms';
import { deferredPayments } from './deferredPayments/state';

/** The slices of the register, one line each. */
export const pos = combineReducers({
  cures,
  deferredPayments,
  discounts,
  emittedCures,
  emittedGiftVouchers,
  giftVouchers,
  loyaltyPrograms,
  paymentMethods,
  products,
});
