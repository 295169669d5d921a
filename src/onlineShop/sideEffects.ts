import { call, put, type SagaGenerator, select, takeEvery, takeLatest, takeLeading } from 'typed-redux-saga';
import { currentUserEmail } from '../auth/state';
import { productsSelector } from '../catalogue/products/state';
import { saveBusinessFields } from '../core/business/saving';
import { currentBusinessId } from '../core/globalUI/state';
import { attempt } from '../core/guarded';
import { PushToastAction } from '../core/toasts/state';
import { userDeletedReceipt } from '../pos/cancellation/receiptDeletionState';
import { receiptWasCancelled, receiptWasValidated } from '../pos/sale/actions';
import * as user from './actions';
import { closeSoldOrder, followCancellation, followDeletion } from './closing';
import { openOrderSale } from './handingOver';
import { changedOffers, type Shop } from './offers';
import { askOrders, tellBuyer } from './orders/calls';
import { keyOfAddress } from './orders/notifiedAddresses';
import { fetchClickAndCollectOrders, setClickAndCollectOrders } from './orders/state';

type Values = Readonly<Record<string, unknown>>;

/** An address that hears of new orders from now on. */
function* addressValues(email = ''): SagaGenerator<Values> {
  const key = keyOfAddress(email);
  const place = `business_click_and_collect_notifications/${yield* select(currentBusinessId)}`;
  return key ? { [`${place}/${key}`]: Date.now() } : {};
}

/** Whoever opens the shop hears of its orders. */
function* switchShop(shop: Shop, isOn: boolean): SagaGenerator<void> {
  const beside = isOn ? yield* call(addressValues, yield* select(currentUserEmail)) : {};
  yield* saveBusinessFields({ [`settings/${shop}/status`]: isOn }, beside);
}

function* saveDelivery(fields: Values, displayToast: boolean): SagaGenerator<void> {
  const below = Object.entries(fields).map(([name, value]) => [`settings/clickAndShop/${name}`, value]);
  if (!(yield* saveBusinessFields(Object.fromEntries(below))) || !displayToast) return;
  yield* put(PushToastAction({ type: 'success', title: 'toasts/paramsSavedTitle', body: 'toasts/paramsSavedBody' }));
}

function saveSentence({ payload }: ReturnType<typeof user.updateClickAndShopDeliverySentence>) {
  const { displayToast, ...sentence } = payload;
  const { firstDayDeliveryEstimation: first, lastDayDeliveryEstimation: last, parcelCarrier } = sentence;
  // Customers read it in French in every country.
  const explanationSentence = `Envoyé sous ${first} à ${last} jours via ${parcelCarrier}`;
  return saveDelivery({ ...sentence, explanationSentence }, displayToast);
}

function* offer(shop: Shop, { products, isVisible }: { products: readonly string[]; isVisible: boolean }) {
  const values = changedOffers(yield* select(productsSelector), shop, products, isVisible);
  if (Object.keys(values).length === 0) return;
  const place = `business_products/${yield* select(currentBusinessId)}`;
  yield* saveBusinessFields(
    {},
    Object.fromEntries(Object.entries(values).map(([path, value]) => [`${place}/${path}`, value])),
  );
}

function* loadOrders(): SagaGenerator<void> {
  const businessId = yield* select(currentBusinessId);
  if (businessId) yield* put(setClickAndCollectOrders({ orders: yield* call(askOrders, businessId) }));
}

function* tellOfParcel({ payload: { orderId } }: ReturnType<typeof user.userSentClickAndShopOrder>) {
  try {
    yield* call(tellBuyer, (yield* select(currentBusinessId)) ?? '', orderId);
  } catch (error) {
    console.warn('The buyer was not told of the parcel.', error);
    yield* put(PushToastAction({ type: 'error', title: 'onlineShop/errors/buyerNotTold' }));
  }
}

/** The online shop: its settings, its products, and what becomes of its orders. */
export function* clickAndCollectSideEffects(): Generator {
  yield* takeEvery(user.clickAndCollectToggle, ({ payload }) => switchShop('clickAndCollect', payload.toggle));
  yield* takeEvery(user.clickAndShopToggle, ({ payload }) => switchShop('clickAndShop', payload.toggle));
  yield* takeEvery(user.updateClickAndShopDeliverySentence, saveSentence);
  yield* takeEvery(user.updateClickAndShopDeliveryFees, ({ payload: { deliveryFees, displayToast } }) =>
    saveDelivery({ deliveryFees }, displayToast),
  );
  yield* takeEvery(user.clickAndCollectAddMailNotification, function* ({ payload: { mail } }) {
    yield* saveBusinessFields({}, yield* call(addressValues, mail));
  });
  yield* takeEvery(user.userRemovedNotifiedAddress, function* ({ payload: { key } }) {
    const place = `business_click_and_collect_notifications/${yield* select(currentBusinessId)}`;
    yield* saveBusinessFields({}, { [`${place}/${key}`]: null });
  });
  yield* takeEvery(user.businessProductsSetClickAndCollect, ({ payload }) => offer('clickAndCollect', payload));
  yield* takeEvery(user.businessProductsSetClickAndShop, ({ payload }) => offer('clickAndShop', payload));
  yield* takeLatest(fetchClickAndCollectOrders, () => attempt(loadOrders));
  yield* takeLeading(user.userRequestedClickAndCollectReceipt, (action) => attempt(openOrderSale, action));
  yield* takeEvery(user.userSentClickAndShopOrder, tellOfParcel);
  yield* takeEvery(receiptWasValidated, closeSoldOrder);
  yield* takeEvery(receiptWasCancelled, followCancellation);
  yield* takeEvery(userDeletedReceipt, followDeletion);
}
