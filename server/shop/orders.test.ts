/*
 * Checks the life of an online order against a running test server: placed, taken in hand, sold,
 * cancelled and refunded. Orders come from the same command that fills the demo shop, requests go
 * through the server with the token of one sign-in, and results are read straight from the
 * database. All tests share this server and its salon, so stock, receipts and the payment mode
 * outlast a test. Each test therefore places its own order and compares with what it has measured
 * itself.
 */
import { DateTime } from 'luxon';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { productStock } from '../../src/catalogue/products/stock';
import { command } from '../control/commands';
import { defaultDatabase } from '../database/names';
import { chargeOf } from '../payments/ledger';
import { startTestServer, type TestServer } from '../server.fake';
import { orderOf, type Shop, storeOrder } from './orders';
import { productsOf } from './stock';

let server: TestServer;
let token: string;
let shop: Shop;

beforeAll(async () => {
  vi.spyOn(console, 'log').mockReturnValue();
  server = await startTestServer();
  ({ token } = await server.signIn());
  const { database } = server.backEnd;
  const salons = Object.entries(database.read(defaultDatabase, 'businesses') ?? {});
  // Orders are placed at the first salon that can take one. The tests rely on that being this
  // French one, since an order is looked up under its salon.
  shop = { database, businessId: salons.find(([, { countryCode }]) => countryCode === 'FR')?.[0] ?? '' };
});
afterAll(() => server.close());

const ask = (name: string, request = {}) => server.call(name, { businessId: shop.businessId, ...request }, token);
/**
 * Takes what follows the last colon and space of the answer, which is the order id.
 */
const place = async (kind: string): Promise<string> =>
  (await command(['shop', kind], server.backEnd)).text.split(': ').at(-1) ?? '';
/**
 * Stock is listed in the order of the lines, so two results can be compared place by place.
 */
const stockOf = (orderId: string) => {
  const products = productsOf(shop);
  return orderOf(shop, orderId).orders.map(({ id }) => productStock(products.get(id)));
};
const refunded = (orderId: string) => chargeOf(shop, orderOf(shop, orderId).chargeId).amount_refunded;

it('takes an order with its products and money, tells the salon, and tells the buyer when it is on its way', async () => {
  const orderId = await place('ship');
  const { dataCasInDynamo } = (await ask('fetchOrdersClickAndCollect')).reply;
  const [order] = dataCasInDynamo.filter((each: { orderId: string }) => each.orderId === orderId);
  expect(order).toMatchObject({ status: 'pending', shippingFees: 590, orders: [{ quantity: 1 }, { quantity: 1 }] });
  // The sum starts at the shipping fees of 590, and prices can simply be added because each
  // quantity is 1.
  const paid = order.orders.reduce((sum: number, { price }: { price: number }) => sum + price, 590);
  expect(chargeOf(shop, order.chargeId).amount).toBe(paid);
  expect(await server.lastMessage()).toContain(`To: ${server.demo.email}`);
  // The address in the request must have no effect: the mail goes to the one kept with the order.
  await ask('sendClickAndShopExpeditionEmail', { orderId, userInformation: { email: 'other@example.com' } });
  expect(await server.lastMessage()).toContain(`To: ${order.userInformation.email}`);
  expect((await server.call('fetchOrdersClickAndCollect', { businessId: 'other' }, token)).status).toBe(403);
});

it('takes its products from the oldest batches that have some, and leaves the stock of past days as it was', async () => {
  const { orders } = orderOf(shop, await place('collect'));
  // An order takes the first two products on offer, so the next one is expected to contain this
  // product again.
  const [id = ''] = orders.map((line) => line.id);
  const path = `business_products/${shop.businessId}/${productsOf(shop).get(id)?.category}/children/${id}`;
  const batches = (left: number) => ({
    a: { quantity: 0, purchasePrice: 900, createdAt: 1 },
    b: { quantity: left, purchasePrice: 700, createdAt: 2 },
    c: { quantity: 5, purchasePrice: 500, createdAt: 3 },
  });
  // Batch a is empty and b has one piece left. The next order must skip a, empty b and leave the
  // five of c alone.
  await shop.database.write(defaultDatabase, `${path}/stocks`, batches(1));
  const date = DateTime.now().minus({ days: 1 }).toFormat('yyyyMMdd');
  const yesterday = async () => (await ask('getProductsState', { date })).reply;
  // This is read after the batches are written, so that only the order and its cancellation can
  // make a difference.
  const before = await yesterday();
  const orderId = await place('collect');
  expect(productsOf(shop).get(id)?.stocks).toEqual(batches(0));
  expect(await yesterday()).toEqual(before);
  await ask('cancelOrderClickAndCollect', { orderId, tablet: 'a' });
  expect(await yesterday()).toEqual(before);
});

it('is handed over by one sale only', async () => {
  const orderId = await place('collect');
  const sale = { createdAt: 1, lines: [{ title: 'Soap', price: 500 }] };
  const sold = { ...sale, clickAndCollectOrderId: orderId };
  // Two receipts name the order and the third does not.
  await shop.database.write(defaultDatabase, `pos_periods/${shop.businessId}/p/receipts`, { r1: sold, r2: sold, sale });
  const close = async (receiptId: string) =>
    (await ask('closedOrderClickAndCollect', { orderId, receiptId, periodId: 'p' })).status;
  // The sale without the order is refused with 400. The first receipt closes the order and may say
  // so again, while the second meets an order that is done and gets 409.
  expect([await close('sale'), await close('r1'), await close('r1'), await close('r2')]).toEqual([400, 200, 200, 409]);
  expect((await ask('cancelOrderClickAndCollect', { orderId, tablet: 'a' })).status).toBe(409);
  expect((await ask('cancelOrderClickAndCollect', { orderId, smartCancel: true })).status).toBe(200);
  // The register has refunded it.
  expect([orderOf(shop, orderId).status, refunded(orderId)]).toEqual(['cancelled', 0]);
});

it('is in one hand at a time, until a sale that was given up has had its time', async () => {
  const orderId = await place('collect');
  const sell = async (tablet: string) => {
    await ask('fetchOrdersClickAndCollect', { orderId, tablet });
    return orderOf(shop, orderId).inHand?.tablet;
  };
  // Either tablet may win, so the rest of the test goes by the one that did.
  const [first] = await Promise.all([sell('a'), sell('b')]);
  const other = first === 'a' ? 'b' : 'a';
  expect([await sell(other), await sell(first ?? '')]).toEqual([first, first]);
  expect((await ask('cancelOrderClickAndCollect', { orderId, tablet: other })).status).toBe(409);
  // The hold is set two minutes back and given to a whoever won before, so that b is surely the
  // other tablet.
  await storeOrder(shop, { ...orderOf(shop, orderId), inHand: { tablet: 'a', since: Date.now() - 120_000 } });
  expect(await sell('b')).toBe('b');
});

it('gives money and products of a pending order back once, and nothing while the platform refuses', async () => {
  const orderId = await place('collect');
  const ordered = stockOf(orderId);
  await command(['payments', 'refuse'], server.backEnd);
  expect((await ask('cancelOrderClickAndCollect', { orderId, tablet: 'a' })).status).toBe(402);
  // Status and stock change only after the refund has succeeded, so a refusal leaves both as they
  // were.
  expect([orderOf(shop, orderId).status, stockOf(orderId)]).toEqual(['pending', ordered]);
  // The mode belongs to the whole server: without this, later refunds would be refused too.
  await command(['payments', 'ok'], server.backEnd);
  // Both requests come from one tablet, so the hold does not keep them apart. Stock must still
  // rise by 1 and not by 2, because only a pending order returns its products.
  await Promise.all([1, 2].map(() => ask('cancelOrderClickAndCollect', { orderId, tablet: 'a' })));
  expect(stockOf(orderId)).toEqual(ordered.map((stock) => stock + 1));
  expect(refunded(orderId)).toBe(chargeOf(shop, orderOf(shop, orderId).chargeId).amount);
});

it('learns from the platform that the money of an order has gone back, though its answer was lost', async () => {
  const orderId = await place('collect');
  const ordered = stockOf(orderId);
  await command(['payments', 'lost'], server.backEnd);
  // The money goes back but the call fails, so the step that cancels the order is not reached and
  // it stays pending.
  await expect(ask('cancelOrderClickAndCollect', { orderId, tablet: 'a' })).rejects.toThrow();
  await command(['payments', 'ok'], server.backEnd);
  expect(orderOf(shop, orderId).status).toBe('pending');
  // Fetching the orders compares pending ones with their charges. Two tablets do so at once, and
  // the products must still come back a single time.
  await Promise.all(['a', 'b'].map((tablet) => ask('fetchOrdersClickAndCollect', { orderId, tablet })));
  expect(orderOf(shop, orderId).status).toBe('cancelled');
  expect(stockOf(orderId)).toEqual(ordered.map((stock) => stock + 1));
});

it('learns from the receipts what a closed tablet has left unsaid', async () => {
  const orderId = await place('collect');
  const receipts = `pos_periods/${shop.businessId}/today/receipts`;
  const sale = { createdAt: Date.now(), number: 1, sequence: 1, clickAndCollectOrderId: orderId };
  const statusNow = async () => {
    await ask('fetchOrdersClickAndCollect');
    return orderOf(shop, orderId);
  };
  // The sale is written straight to the database and no request reports it, so fetching the orders
  // has to find it.
  await shop.database.write(defaultDatabase, `pos_periods/${shop.businessId}/today`, {
    createdAt: Date.now(),
    receipts: { one: { ...sale, lines: [{ title: 'Soap', price: 500 }] } },
  });
  const receiptInformation = { periodId: 'today', receiptId: 'one' };
  expect(await statusNow()).toMatchObject({ status: 'done', receiptInformation });
  // The cancelled sale is found through the receipt noted on the order, so the step before must
  // have closed it.
  await shop.database.write(defaultDatabase, `${receipts}/one/status`, 'cancelled');
  expect((await statusNow()).status).toBe('cancelled');
});
