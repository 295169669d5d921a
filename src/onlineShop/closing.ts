import { call, delay, put, type SagaGenerator, select } from 'typed-redux-saga';
import { waitForConnection } from '../core/connection/waitForConnection';
import { currentBusinessId } from '../core/globalUI/state';
import type { userDeletedReceipt } from '../pos/cancellation/receiptDeletionState';
import { storedReceiptSelector } from '../pos/periods/receiptSelector';
import type { StoredReceipt } from '../pos/receipt';
import type { receiptWasCancelled, receiptWasValidated } from '../pos/sale/actions';
import { cancelOrder, closeOrder } from './orders/calls';
import { fetchClickAndCollectOrders } from './orders/state';

const PAUSE = 5000;

/** Tells the server until it has answered. What a closed page has left unsaid, the server finds in the receipts. */
function* tell(ask: (businessId: string) => Promise<unknown>): SagaGenerator<void> {
  const businessId = yield* select(currentBusinessId);
  if (!businessId) return;
  while (true) {
    yield* call(waitForConnection);
    try {
      yield* call(ask, businessId);
      break;
    } catch (error) {
      console.warn('The server has not taken what became of an order.', error);
      // A text is an answer, too.
      if (typeof error === 'string') break;
      yield* delay(PAUSE);
    }
  }
  yield* put(fetchClickAndCollectOrders());
}

const orderOf = (receipt?: StoredReceipt | null) => receipt?.clickAndCollectOrderId ?? receipt?.clickAndShopOrderId;

export function* closeSoldOrder({ payload: { receipt, ...reference } }: ReturnType<typeof receiptWasValidated>) {
  const orderId = orderOf(receipt);
  if (orderId) yield* call(tell, (businessId: string) => closeOrder(businessId, orderId, reference));
}

function* cancelReturnedOrder(receipt?: StoredReceipt | null): SagaGenerator<void> {
  const orderId = orderOf(receipt);
  if (orderId) yield* call(tell, (businessId: string) => cancelOrder(businessId, orderId, { smartCancel: true }));
}

export function* followCancellation({ payload }: ReturnType<typeof receiptWasCancelled>) {
  yield* call(cancelReturnedOrder, yield* select(storedReceiptSelector, payload));
}

/** A sale that is deleted was cancelled before. */
export function* followDeletion({ payload }: ReturnType<typeof userDeletedReceipt>) {
  if (payload.cancelledByReceiptId) yield* call(cancelReturnedOrder, payload.receipt);
}
