import { combineReducers } from '@reduxjs/toolkit';
import { accountingStats } from '../accounting/accountingStats';
import { accountingPeriodSequences, visibleAccountingPeriod } from '../accounting/state';
import { paymentMethodsReducer as paymentMethods } from '../catalogue/paymentMethods/state';
import { productsReducer as products } from '../catalogue/products/state';
import { stocks } from '../catalogue/stocks/state';
import { clickAndCollectOrdersReducer as clickAndCollect } from '../onlineShop/orders/state';
import { receiptCancellation } from '../pos/cancellation/cancellationState';
import { receiptDeletion } from '../pos/cancellation/receiptDeletionState';
import { deferredPayments } from '../pos/deferredPayments/state';
import { currentPeriod, openPeriods, periodSequences, periods, visiblePeriod } from '../pos/periods/state';
import { receiptsStackReducer as receiptsStack } from '../pos/sale/receiptsStack';
import { receiptsSequenceReducer as receiptsSequence } from '../pos/validation/receiptsSequence';
import { saleIsBeingStored } from '../pos/validation/storageState';
import { cures, emittedCures } from '../vouchers/cures';
import { discounts } from '../vouchers/discounts';
import { emittedGiftVouchers, giftVouchers } from '../vouchers/giftVouchers';
import { loyaltyPrograms } from '../vouchers/loyaltyPrograms';

/** The slices of the register, one line each. */
export const pos = combineReducers({
  accountingPeriodSequences,
  accountingStats,
  clickAndCollect,
  currentPeriod,
  cures,
  deferredPayments,
  discounts,
  emittedCures,
  emittedGiftVouchers,
  giftVouchers,
  loyaltyPrograms,
  openPeriods,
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
