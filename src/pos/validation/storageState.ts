import { reducer } from '../../core/store/reducer';
import { receiptValidationWasAborted, receiptWasValidated, userValidatedReceipt } from '../sale/actions';

/** Whether a sale is on its way to the books: until it stands there, or until somebody or something has stopped it. */
export const saleIsBeingStored = reducer<boolean>(false, (slice) =>
  slice
    .on(userValidatedReceipt, () => true)
    .on(receiptWasValidated, () => false)
    .on(receiptValidationWasAborted, () => false),
);
