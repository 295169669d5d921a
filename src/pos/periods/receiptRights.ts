import { currentBusinessCountryCode, isHidingReceiptDeletion } from '../../core/business/selectors';
import type { State } from '../../core/store/state';

/** Belgian salons may delete receipts, unless they chose not to. */
export const canDeleteReceiptsSelector = (state: State): boolean =>
  currentBusinessCountryCode(state) === 'BE' && !isHidingReceiptDeletion(state);

export const shouldDisplayReceiptNumberSelector = (state: State): boolean => !canDeleteReceiptsSelector(state);
