import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { patiently } from '../../core/connection/patience';
import { currentBusinessId, isConnected } from '../../core/globalUI/state';
import { getAuthToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import { windowName } from '../../data/thisWindow';
import type { ReceiptReference } from '../../pos/receipt';
import type { ClickAndCollectOrder } from './records';
import { findOrder, type OnlineOrders, setClickAndCollectOrders } from './state';

type Orders = readonly ClickAndCollectOrder[];

const newestFirst = (orders: Orders): Orders => [...orders].sort((one, other) => other.createdAt - one.createdAt);

/** An order that this tablet is about to sell is kept for it. */
export async function askOrders(
  businessId: string,
  selling?: { readonly orderId: string; readonly tablet: string },
): Promise<OnlineOrders> {
  const request = { businessId, isNewVersionWithClickAndShop: true, ...selling };
  const { dataCacInDynamo, dataCasInDynamo } = await callLambda<{ dataCacInDynamo?: Orders; dataCasInDynamo?: Orders }>(
    'fetchOrdersClickAndCollect',
    request,
  );
  if (!Array.isArray(dataCacInDynamo) || !Array.isArray(dataCasInDynamo)) throw new Error('The orders did not come.');
  return { dataCac: newestFirst(dataCacInDynamo), dataCas: newestFirst(dataCasInDynamo) };
}

/** An order was handed over with a sale. */
export const closeOrder = (businessId: string, orderId: string, { periodId, receiptId }: ReceiptReference) =>
  callLambda('closedOrderClickAndCollect', { orderId, receiptId, periodId, businessId });

/** Gives money and products of a pending order back. With `smartCancel`, the register has done both. */
export async function cancelOrder(businessId: string, orderId: string, options: { readonly smartCancel?: true } = {}) {
  const caller = { firebaseToken: await getAuthToken(), tablet: await windowName() };
  return callLambda('cancelOrderClickAndCollect', { orderId, businessId, ...caller, ...options });
}

export const tellBuyer = (businessId: string, orderId: string) =>
  callLambda('sendClickAndShopExpeditionEmail', { orderId, businessId });

type OrderProblem = 'orderIsUnknown' | 'orderIsClosed' | 'orderIsInHand';

/** Why an order can't be handed over now. Only the server knows what other tablets have done with it. */
export function* orderProblem(orderId: string): SagaGenerator<OrderProblem | undefined> {
  const businessId = yield* select(currentBusinessId);
  if (!businessId || !(yield* select(isConnected))) return 'orderIsUnknown';
  const tablet = yield* call(windowName);
  try {
    const orders = yield* patiently(() => call(askOrders, businessId, { orderId, tablet }));
    yield* put(setClickAndCollectOrders({ orders }));
  } catch (error) {
    console.warn('The state of an order is not known.', error);
    return 'orderIsUnknown';
  }
  const order = (yield* select(findOrder, orderId))?.order;
  if (order?.status !== 'pending') return 'orderIsClosed';
  return order.inHand && order.inHand.tablet !== tablet ? 'orderIsInHand' : undefined;
}
