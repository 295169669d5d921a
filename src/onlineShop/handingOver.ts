import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { salonVatRate } from '../core/business/selectors';
import { openModal } from '../core/modals';
import { ONLINE_PAIEMENT_METHOD } from '../core/vocabulary';
import {
  newReceiptWasAddedToStack,
  paymentMethodWasAddedToReceipt,
  userUpdateReceiptClickAndCollectOrder,
} from '../pos/sale/actions';
import { customerAtTill } from '../pos/sale/customerAtTill';
import { salonTranslator } from '../pos/validation/transmission';
import type { userRequestedClickAndCollectReceipt } from './actions';
import { totalOfOrder } from './orders/records';
import { findOrder } from './orders/state';
import { linesOfOrder } from './saleLines';

/** An order becomes the sale at hand, which is paid already; what was at hand waits in the queue. */
export function* openOrderSale({
  payload: { orderId },
}: ReturnType<typeof userRequestedClickAndCollectReceipt>): SagaGenerator<void> {
  const found = yield* select(findOrder, orderId);
  if (!found) return;
  const { order, isClickAndShop } = found;
  const { name, phone } = order.userInformation;
  const translate = yield* call(salonTranslator);
  const customer = (yield* select(customerAtTill, order.customerId)) ?? { id: order.customerId, name, phone };
  const lines = linesOfOrder(order, isClickAndShop, translate, yield* select(salonVatRate));
  yield* put(newReceiptWasAddedToStack({ lines, customer }));
  yield* put(userUpdateReceiptClickAndCollectOrder({ order, isClickAndCollect: !isClickAndShop, isClickAndShop }));
  const paymentMethod = { method: ONLINE_PAIEMENT_METHOD, amount: totalOfOrder(order) };
  yield* put(paymentMethodWasAddedToReceipt({ paymentMethod }));
  yield* put(openModal('POSPayment', {}));
}
