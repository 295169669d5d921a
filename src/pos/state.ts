import { combineReducers } from '@reduxjs/toolkit';
import { accountingPeriodSequences, visibleAccountingPeriod } from '../accounting/state';
import { paymentMethodsReducer as paymentMethods } from '../catalogue/paymentMethods/state';
import { productsReducer as products } from '../catalogue/products/state';
import { stocks } from '../catalogue/stocks/state';
import { cures, emittedCures } from '../vouchers/cures';
import { discounts } from '../vouchers/discounts';
import { emittedGiftVouchers, giftVouchers } from '../vouchers/giftVouchers';
import { loyaltyPrograms } from '../vouchers/loyaltyPrograms';
import { deferredPayments } from './deferredPayments/state';
import { currentPeriod, periodSequences, periods, visiblePeriod } from './periods/state';
import { receiptDeletion } from './receiptDeletionState';
import { receiptCancellation } from './sale/cancellationState';
import { receiptsSequenceReducer as receiptsSequence } from './sale/receiptsSequence';
import { receiptsStackReducer as receiptsStack } from './sale/receiptsStack';
import { saleIsBeingStored } from './sale/storageState';

/** The slices of the register, one line each. */
export const pos = combineReducers({
  accountingPeriodSequences,
  currentPeriod,
  cures,
  deferredPayments,
  discounts,
  emittedCures,
  emittedGiftVouchers,
  giftVouchers,
  loyaltyPrograms,
  paymentMethods,
  periodSequences,
  periods,
  products,
  receiptCancellation,
  receiptsSequence,
  receiptsStack,
  receiptDeletion,
  stocks,
  visibleAccountingPeriod,
  saleIsBeingStored,
  visiblePeriod,
});
