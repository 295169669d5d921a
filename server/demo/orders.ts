import { refundEntries } from '../payments/books';
import type { CardBooks } from './cards';
import type { Client } from './clients';
import type { Dice } from './dice';
import { total } from './records';
import type { ShelfProduct } from './register';
import type { Salon } from './salon';

/** Somebody has bought products in the online shop. */
interface ShopOrder {
  readonly orderId: string;
  /** Whether it is fetched at the salon or sent. */
  readonly kind: 'collect' | 'ship';
  readonly status: 'pending' | 'done' | 'cancelled';
  readonly createdAt: number;
  readonly customerId: string;
  readonly phone: string;
  readonly userInformation: {
    readonly name: string;
    readonly phone: string;
    readonly email: string;
    readonly deliveryAddress?: Readonly<Record<string, string>>;
  };
  readonly orders: readonly {
    readonly id: string;
    readonly name: string;
    readonly price: number;
    readonly vatRate: number;
    readonly quantity: number;
  }[];
  /** Of what is sent. */
  readonly shippingFees?: number;
  readonly chargeId: string;
}

const HOUR = 3_600_000;
const STREETS = ['3 montée des Carmélites', '21 rue du Mail', '8 place Tabareau', '40 rue Duviard'];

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
    const buyer = buyers[buyers.length - 1 - index];
    const offered = products.filter(({ online }) => online === 'fetchedOrSent' || (online && kind === 'collect'));
    if (!buyer || offered.length === 0) return [];
    const { name, phone, record } = buyer;
    const lines = quantities.map((quantity, place) => {
      const product = offered[(index + place) % offered.length] as ShelfProduct;
      const { id, name: title, price, vatRate = defaultVatRate } = product;
      return { id, name: title, price, vatRate, quantity };
    });
    const fees = kind === 'ship' ? deliveryFees : 0;
    const createdAt = now - hoursAgo * HOUR;
    const amount = total(lines.map(({ price, quantity }) => price * quantity)) + fees;
    const charge = books.charge(createdAt, amount, { transactionType: 'onlineShop', customerName: name });
    if (status === 'cancelled') {
      const refund = { id: books.newId('re'), at: createdAt + 20 * HOUR, amount, returnsFee: true };
      books.add(refundEntries(charge, refund, business.timeZone));
    }
    const [firstName = '', ...lastNames] = name.split(' ');
    return [
      {
        orderId: dice.accountId().slice(0, 8).toLowerCase(),
        ...{ kind, status, createdAt, phone, customerId: buyer.id, chargeId: charge.id },
        userInformation: {
          ...{ name, phone, email: String(record.email) },
          ...(kind === 'ship' && {
            deliveryAddress: {
              ...{ firstName, lastName: lastNames.join(' '), address1: dice.pick(STREETS) },
              ...{ zip: business.address.postalCode, city: business.address.locality },
            },
          }),
        },
        orders: lines,
        ...(fees > 0 && { shippingFees: fees }),
      },
    ];
  });
  return Object.fromEntries(orders.map((order) => [order.orderId, order]));
}
