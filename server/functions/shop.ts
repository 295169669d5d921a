/*
 * Lets a salon list, hand over and cancel the orders of its online shop, and tell a customer that
 * a parcel is on its way. Each function checks the keys it needs and leaves the change to the
 * order module, which gets the database together with the salon's id.
 */
import { Refusal } from '../http/exchange';
import { readSalon } from '../salons';
import { expeditionMail } from '../shop/mails';
import { cancelOrder, currentOrders, handOverOrder, noteCancelledSale, orderOf } from '../shop/orders';
import { forSalon, requiredKey } from './function';

/** What salons do with the orders of their online shop. */
export const shopFunctions = {
  fetchOrdersClickAndCollect: forSalon(async (request, businessId, _caller, { database }) => {
    // Naming an order means that a tablet is selling it, and then the tablet must be named too.
    // Otherwise this is `false`, which becomes `undefined` for `currentOrders`.
    const selling = request['orderId'] !== undefined && {
      orderId: requiredKey(request, 'orderId'),
      tablet: requiredKey(request, 'tablet'),
    };
    const orders = await currentOrders({ database, businessId }, selling || undefined);
    // Splits the orders by kind and drops `kind` from each, since the list it lands in already
    // tells it.
    const ofKind = (wanted: string) => orders.flatMap(({ kind, ...order }) => (kind === wanted ? [order] : []));
    return { dataCacInDynamo: ofKind('collect'), dataCasInDynamo: ofKind('ship') };
  }),

  closedOrderClickAndCollect: forSalon(async (request, businessId, _caller, { database }) => {
    const receipt = { periodId: requiredKey(request, 'periodId'), receiptId: requiredKey(request, 'receiptId') };
    await handOverOrder({ database, businessId }, requiredKey(request, 'orderId'), receipt);
    return {};
  }),

  cancelOrderClickAndCollect: forSalon(async (request, businessId, _caller, { database }) => {
    const [shop, orderId] = [{ database, businessId }, requiredKey(request, 'orderId')];
    // The two ways need different facts: noting a cancelled sale takes the order alone, cancelling
    // the order itself also takes the tablet.
    if (request['smartCancel'] === true) await noteCancelledSale(shop, orderId);
    else await cancelOrder(shop, orderId, requiredKey(request, 'tablet'));
    return {};
  }),

  /** The address stands in the order: what a request says about it is not asked. */
  sendClickAndShopExpeditionEmail: forSalon(async (request, businessId, _caller, { database, outbox }) => {
    const order = orderOf({ database, businessId }, requiredKey(request, 'orderId'));
    const { email } = order.userInformation;
    // An order that is collected has no parcel, so it is refused even if it has an address.
    if (order.kind !== 'ship' || !email) throw new Refusal(400, 'There is nobody to tell about this parcel.');
    const message = expeditionMail(email, readSalon(database, businessId), order);
    // Declared once more, it is still one message.
    await outbox.send({ ...message, name: `expedition-${order.orderId}` });
    return {};
  }),
};
