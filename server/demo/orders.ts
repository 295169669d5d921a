/*
 * Makes a few online orders for the demo salon at fixed ages and books their payments as it goes.
 * Every order takes a buyer and products from the lists given, gets a charge from the shared card
 * books, and becomes a record that names that charge. The books are changed along the way, so a
 * second call would charge again.
 */
import { refundEntries } from '../payments/books';
import { newOrder, STREETS } from '../shop/newOrder';
import type { ShopOrder } from '../shop/orders';
import type { CardBooks } from './cards';
import type { Client } from './clients';
import type { Dice } from './dice';
import { total } from './records';
import type { ShelfProduct } from './register';
import type { Salon } from './salon';

const HOUR = 3_600_000;

const ORDERS = [
  { kind: 'collect', status: 'pending', hoursAgo: 5, quantities: [1, 1] },
  { kind: 'ship', status: 'pending', hoursAgo: 29, quantities: [2] },
  { kind: 'collect', status: 'pending', hoursAgo: 52, quantities: [1] },
  { kind: 'collect', status: 'cancelled', hoursAgo: 100, quantities: [1] },
] as const;

/** Orders of the online shop by their ids, each paid when it was placed. */
export function shopOrders(
  { business, settings }: Salon,
  products: readonly ShelfProduct[],
  regulars: readonly Client[],
  books: CardBooks,
  now: number,
  dice: Dice,
): Readonly<Record<string, ShopOrder>> {
  const buyers = regulars.filter(({ isOnline }) => isOnline);
  const { deliveryFees = 0 } = (settings.clickAndShop ?? {}) as { deliveryFees?: number };
  const { defaultVatRate } = settings.pos;

  const orders = ORDERS.flatMap(({ kind, status, hoursAgo, quantities }, index): ShopOrder[] => {
    // Counts back from the last online client, so each order has a different entry of the list.
    // With three such clients the fourth order finds index -1 and is left out.
    const buyer = buyers[buyers.length - 1 - index];
    const offered = products.filter(({ online }) => online === 'fetchedOrSent' || (online && kind === 'collect'));
    if (!buyer || offered.length === 0) return [];
    const { name, phone, record } = buyer;
    const lines = quantities.map((quantity, place) => {
      // The remainder wraps round a short list: with one product on offer, both lines of the first
      // order hold it.
      const product = offered[(index + place) % offered.length] as ShelfProduct;
      const { id, name: title, price, vatRate = defaultVatRate } = product;
      return { id, name: title, price, vatRate, quantity };
    });
    const fees = kind === 'ship' ? deliveryFees : 0;
    const createdAt = now - hoursAgo * HOUR;
    const amount = total(lines.map(({ price, quantity }) => price * quantity)) + fees;
    const charge = books.charge(createdAt, amount, { transactionType: 'onlineShop', customerName: name });
    if (status === 'cancelled') {
      // An order placed 100 hours ago is refunded 80 hours ago, so the refund does not lie ahead
      // of now. The amount is that of the whole charge.
      const refund = { id: books.newId('re'), at: createdAt + 20 * HOUR, amount, returnsFee: true };
      books.add(refundEntries(charge, refund, business.timeZone));
    }
    const { postalCode: zip, locality: city } = business.address;
    return [
      newOrder({
        ...{ orderId: dice.accountId().slice(0, 8).toLowerCase(), kind, status, createdAt, lines, fees },
        ...{ chargeId: charge.id, street: dice.pick(STREETS), zip, city },
        buyer: { id: buyer.id, name, phone, email: String(record.email) },
      }),
    ];
  });
  return Object.fromEntries(orders.map((order) => [order.orderId, order]));
}
