import { CANCELLATION_RECEIPT_STATUS, CANCELLED_RECEIPT_STATUS } from '../../src/core/vocabulary';
import { asList } from '../../src/helpers/lists';
import type { ClickAndCollectOrder } from '../../src/onlineShop/orders/records';
import type { ReceiptReference, StoredReceipt } from '../../src/pos/receipt';
import { awaited } from '../database/awaited';
import type { Database } from '../database/database';
import { serverDatabase } from '../database/names';
import { Refusal } from '../http/exchange';
import { isInOtherHands } from '../inHand';
import { isRefunded, refundCharge } from '../payments/ledger';
import { asPlatform } from '../payments/mode';
import { periodsOpened } from '../pos/periods';
import { receiptIn } from '../pos/records';
import { databaseOfSalon, readSalon, textIn } from '../salons';
import { returnStock } from './stock';

export interface ShopOrder extends ClickAndCollectOrder {
  /** Whether it is fetched at the salon or sent. */
  readonly kind: 'collect' | 'ship';
  readonly userInformation: ClickAndCollectOrder['userInformation'] & { readonly email?: string };
}

/**
 * The online shop of a salon. Whatever is read and written here within one turn of the event loop belongs together, since
 * writes are visible at once.
 */
export interface Shop {
  readonly database: Database;
  readonly businessId: string;
}

const pathOf = (businessId: string, orderId: string) => `shop_orders/${businessId}/${orderId}`;

/** Orders are written here alone, so what lies there is what was written. */
const readIn = (stored: unknown): ShopOrder => {
  const order = stored as ShopOrder;
  return { ...order, orders: asList(order.orders) };
};

export function orderOf({ database, businessId }: Shop, orderId: string): ShopOrder {
  const stored = database.read(serverDatabase, pathOf(businessId, orderId));
  if (!stored) throw new Refusal(404, `No such order: ${orderId}`);
  return readIn(stored);
}

export const storeOrder = ({ database, businessId }: Shop, order: ShopOrder) =>
  database.write(serverDatabase, pathOf(businessId, order.orderId), order);

const change = ({ database, businessId }: Shop, orderId: string, fields: Partial<ShopOrder>) =>
  database.update(serverDatabase, pathOf(businessId, orderId), fields);

const allOrders = ({ database, businessId }: Shop): ShopOrder[] =>
  Object.values(database.read(serverDatabase, `shop_orders/${businessId}`) ?? {}).map(readIn);

/** Only one tablet at a time sells an order or cancels it. Answers whether it is this one. */
async function takeInHand(shop: Shop, orderId: string, tablet: string): Promise<boolean> {
  const { status, inHand } = orderOf(shop, orderId);
  if (status !== 'pending' || isInOtherHands(inHand, tablet)) return false;
  await change(shop, orderId, { inHand: { tablet, since: Date.now() } });
  return true;
}

/** An order is handed over once: the same sale may say so again, another one is refused. */
async function closeOrder(shop: Shop, orderId: string, receipt: ReceiptReference): Promise<void> {
  const { status, receiptInformation } = orderOf(shop, orderId);
  if (status === 'done' && receiptInformation?.receiptId === receipt.receiptId) return;
  if (status !== 'pending') throw new Refusal(409, 'This order is not pending any more.');
  await change(shop, orderId, { status: 'done', receiptInformation: receipt });
}

/** The products come back with the money. Somebody else may have asked for the same meanwhile. */
async function noteRefunded(shop: Shop, orderId: string): Promise<void> {
  const order = orderOf(shop, orderId);
  if (order.status !== 'pending') return;
  await Promise.all([change(shop, orderId, { status: 'cancelled' }), returnStock(shop, order)]);
}

/** Gives the money and the products of a pending order back. */
export async function cancelOrder(shop: Shop, orderId: string, tablet: string): Promise<void> {
  // It may be sold without this having been said.
  await closeSoldOrders(shop);
  const { status, chargeId } = orderOf(shop, orderId);
  if (status === 'cancelled') return;
  if (status === 'done') throw new Refusal(409, 'This order was handed over: its sale can be cancelled.');
  if (!(await takeInHand(shop, orderId, tablet))) throw new Refusal(409, 'Another tablet has this order in hand.');
  const refund = { chargeId, key: `order ${orderId}`, metadata: { transactionType: 'onlineShop' }, returnsFee: true };
  await asPlatform(shop.database, () => refundCharge(shop, refund));
  await noteRefunded(shop, orderId);
}

/** The register has given back money and products with the sale. */
export async function noteCancelledSale(shop: Shop, orderId: string): Promise<void> {
  if (orderOf(shop, orderId).status !== 'cancelled') await change(shop, orderId, { status: 'cancelled' });
}

const orderIn = ({ clickAndCollectOrderId, clickAndShopOrderId }: StoredReceipt) =>
  clickAndCollectOrderId || clickAndShopOrderId;

/** A tablet says that it has sold an order. */
export async function handOverOrder(shop: Shop, orderId: string, receipt: ReceiptReference): Promise<void> {
  const { businessId, database } = shop;
  const path = `pos_periods/${businessId}/${receipt.periodId}/receipts/${receipt.receiptId}`;
  const sale = receiptIn(await awaited(database, databaseOfSalon(database, businessId), path));
  if (!sale || orderIn(sale) !== orderId) throw new Refusal(400, 'This receipt has not sold the order.');
  await closeOrder(shop, orderId, receipt);
}

const DAY = 86_400_000;
/** After so long without a network, nobody waits for a sale any more. */
const LATEST_ARRIVAL = 7 * DAY;
const searchPath = (businessId: string) => `shop_searches/${businessId}`;

/** Finds out what tablets that were closed too early have not said: which sales have handed over an order. */
async function closeSoldOrders(shop: Shop): Promise<void> {
  const pending = new Map(
    allOrders(shop).flatMap((order) => (order.status === 'pending' ? [[order.orderId, order]] : [])),
  );
  if (pending.size === 0) return;
  const { database, businessId } = shop;
  const oldest = Math.min(...[...pending.values()].map(({ createdAt }) => createdAt)) - DAY;
  // An order that nobody fetches would otherwise have a year of sales read each time.
  const from = Math.max(oldest, Number(database.read(serverDatabase, searchPath(businessId)) ?? 0) - LATEST_ARRIVAL);
  const to = Date.now();
  const salon = readSalon(database, businessId);
  for await (const [periodId, { receipts }] of periodsOpened(database, salon, { from, to })) {
    for (const [receiptId, receipt] of Object.entries(receipts ?? {})) {
      const orderId = orderIn(receipt);
      if (!orderId || !pending.has(orderId) || receipt.status === CANCELLATION_RECEIPT_STATUS) continue;
      if (orderOf(shop, orderId).status === 'pending') await closeOrder(shop, orderId, { periodId, receiptId });
    }
  }
  await database.write(serverDatabase, searchPath(businessId), to);
}

/** The same of sales that were taken back. */
async function cancelReturnedOrders(shop: Shop): Promise<void> {
  const { database } = readSalon(shop.database, shop.businessId);
  for (const { orderId, status, receiptInformation } of allOrders(shop)) {
    if (status !== 'done' || !receiptInformation) continue;
    const { periodId, receiptId } = receiptInformation;
    const sale = shop.database.read(database, `pos_periods/${shop.businessId}/${periodId}/receipts/${receiptId}`);
    if (textIn(sale, 'status') === CANCELLED_RECEIPT_STATUS) await noteCancelledSale(shop, orderId);
  }
}

/** The money of an order can go back without the answer that says so. */
async function cancelRefundedOrders(shop: Shop): Promise<void> {
  for (const { orderId, status, chargeId } of allOrders(shop)) {
    if (status === 'pending' && isRefunded(shop, chargeId)) await noteRefunded(shop, orderId);
  }
}

/** All orders as they stand now. The one that a tablet is about to sell is kept for it, if it can be. */
export async function currentOrders(shop: Shop, selling?: { orderId: string; tablet: string }): Promise<ShopOrder[]> {
  await closeSoldOrders(shop);
  await cancelReturnedOrders(shop);
  await cancelRefundedOrders(shop);
  if (selling) await takeInHand(shop, selling.orderId, selling.tablet);
  return allOrders(shop);
}
