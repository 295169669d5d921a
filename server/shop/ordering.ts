/*
 * Places an order in the demo shop without a customer at a screen. It goes through the salons
 * until one has the shop open, something to offer and a customer who can be reached, and orders
 * there only. The charge is made first, then the order is stored and its stock taken, and the
 * mails to the salon go out last.
 */
import { randomBytes } from 'node:crypto';
import { notifiedAddresses } from '../../src/onlineShop/orders/notifiedAddresses';
import { totalOfOrder } from '../../src/onlineShop/orders/records';
import type { BackEnd } from '../backEnd';
import { makeCharge } from '../payments/ledger';
import { fieldsIn, readSalon, type Salon, salonIds, textIn } from '../salons';
import { orderMail } from './mails';
import { newOrder, STREETS } from './newOrder';
import { type Shop, type ShopOrder, storeOrder } from './orders';
import { productsOf, takeStock } from './stock';

/**
 * The same word names the settings of the shop and the mark on a product that is sold this way.
 */
const FLAGS = { collect: 'clickAndCollect', ship: 'clickAndShop' } as const;

const pick = <Item>(items: readonly Item[]): Item | undefined => items[Math.floor(Math.random() * items.length)];

function someBuyer({ database, businessId }: Shop, salon: Salon) {
  const customers = fieldsIn(database.read(salon.database, `business_customers/${businessId}`));
  // A customer without a name, phone or email is left out, as the order carries all three.
  const reachable = Object.entries(customers).flatMap(([id, record]) => {
    const [name, phone, email] = ['name', 'phone', 'email'].map((field) => textIn(record, field));
    return name && phone && email ? [{ id, name, phone, email }] : [];
  });
  return pick(reachable);
}

/** Lets a customer order two products, as the public page would: they are paid at once, and the salon hears of it. */
export async function placeOrder({ database, outbox }: BackEnd, kind: ShopOrder['kind']): Promise<string> {
  for (const businessId of salonIds(database)) {
    const shop = { database, businessId };
    const salon = readSalon(database, businessId);
    const record = `businesses/${businessId}`;
    const settings = fieldsIn(database.read(salon.database, `${record}/settings`));
    const isOpen = database.read(salon.database, `${record}/modules/clickAndCollect`) === true;
    const { status, deliveryFees } = fieldsIn(settings[FLAGS[kind]]);
    if (!isOpen || status !== true) continue;
    // The rate of a product goes first, then that of the salon, then 0.2.
    const defaultVatRate = Number(fieldsIn(settings['pos'])['defaultVatRate'] ?? 0.2);
    const offered = productsOf(shop).filter((product) => !product.deletedAt && product.price && product[FLAGS[kind]]);
    const lines = [...offered].slice(0, 2).map(([id, { name = '', price, vatRate }]) => {
      return { id, name, price: price ?? 0, vatRate: vatRate ?? defaultVatRate, quantity: 1 };
    });
    const buyer = someBuyer(shop, salon);
    if (!buyer || lines.length === 0) continue;
    const address = database.read(salon.database, `${record}/address`);
    const fees = kind === 'ship' ? Number(deliveryFees ?? 0) : 0;
    const metadata = { transactionType: 'onlineShop', customerName: buyer.name };
    // Two products at 500 and 700 cents with fees of 590 make a charge of 1790.
    const amount = totalOfOrder({ orders: lines, shippingFees: fees });
    // The order needs the id of its charge, and if the charge fails, neither the order nor the
    // stock has been touched.
    const charge = await makeCharge(shop, { amount, metadata });
    const order = newOrder({
      ...{ orderId: randomBytes(4).toString('hex'), kind, status: 'pending', createdAt: Date.now() },
      ...{ chargeId: charge.id, buyer, lines, fees, street: pick(STREETS) ?? '' },
      ...{ zip: textIn(address, 'postalCode'), city: textIn(address, 'locality') },
    });
    await Promise.all([storeOrder(shop, order), takeStock(shop, order)]);
    const notified = database.read(salon.database, `business_click_and_collect_notifications/${businessId}`);
    for (const { email } of notifiedAddresses(Object(notified))) await outbox.send(orderMail(email, salon, order));
    // The id stands last, after a colon and a space: the tests cut it off there.
    return `${buyer.name} has ordered ${lines.map(({ name }) => name).join(' and ')} at ${salon.name}: ${order.orderId}`;
  }
  return 'No salon has such a shop that is open and offers something.';
}
