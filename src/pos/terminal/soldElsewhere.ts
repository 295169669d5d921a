import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { currentBusinessId } from '../../core/globalUI/state';
import { clearPendingReceiptTPE } from '../../core/localSettings';
import { closeModalNamed } from '../../core/modals';
import { PushToastAction } from '../../core/toasts/state';
import { receiptWasRemovedFromStack } from '../sale/actions';
import { currentReceipt, currentReceiptVisits } from '../sale/selectors';
import { cardsOf, cardsWithoutReceipt } from './keptSales';

/**
 * Another tablet can make the receipt of a visit that cards have paid here. Then the sale at hand leaves the till, since
 * there is nothing left to sell, nor to give back. Answers whether it did.
 */
export function* leaveSoldSale(): SagaGenerator<boolean> {
  const businessId = yield* select(currentBusinessId);
  const receipt = yield* select(currentReceipt);
  const cards = receipt ? cardsOf(receipt) : [];
  if (!businessId || !receipt?.keptId || cards.length === 0) return false;
  const { keptId: saleId } = receipt;
  const appointment = yield* select(currentReceiptVisits);
  if ((yield* call(cardsWithoutReceipt, businessId, appointment, cards)).length > 0) return false;
  if ((yield* select(currentReceipt))?.keptId !== saleId) return false;
  yield* put(receiptWasRemovedFromStack({ isCashed: true }));
  yield* put(closeModalNamed('POSPayment'));
  yield* put(PushToastAction({ type: 'info', title: 'pos/validation/soldElsewhere', duration: 10_000 }));
  yield* call(clearPendingReceiptTPE, { businessId, saleId });
  return true;
}
