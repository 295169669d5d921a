/*
 * Writes the two mails of the online shop: one tells the salon of an order, the other tells the
 * buyer that it is on its way. Both take their phrases from one table by the language of the
 * salon, so a buyer reads that language too. Both are put together from blocks with an empty line
 * between them, and share the list of goods with its total and the postal address. Nothing is sent
 * here: the caller gets a message and hands it on.
 */
import type { Language } from '../../src/i18n/languages';
import { totalOfOrder } from '../../src/onlineShop/orders/records';
import type { Message } from '../outbox';
import type { Salon } from '../salons';
import type { ShopOrder } from './orders';

/**
 * A phrase is a function where a name or an order id stands inside it, since each language puts
 * them in another place.
 */
interface Texts {
  readonly placed: (orderId: string) => string;
  readonly from: (name: string) => string;
  readonly toCollect: string;
  readonly toShip: string;
  readonly fees: string;
  readonly total: string;
  readonly shipped: (salon: string) => string;
  readonly onItsWay: (name: string, orderId: string) => string;
}

/** Between a name and its amount: French sets a space before it. */
const colons: Readonly<Record<Language, string>> = { fr: '\u00a0:', de: ':', nl: ':' };

/**
 * The type asks for every phrase in every language, so a new language does not compile until its
 * texts are complete.
 */
const texts: Readonly<Record<Language, Texts>> = {
  fr: {
    placed: (orderId) => `Nouvelle commande en ligne ${orderId}`,
    from: (name) => `${name} vient de passer commande dans votre boutique en ligne.`,
    toCollect: 'La commande sera retirée au salon.',
    toShip: 'La commande est à expédier à\u00a0:',
    fees: 'Frais de livraison',
    total: 'Total payé en ligne',
    shipped: (salon) => `${salon} a expédié votre commande`,
    onItsWay: (name, orderId) => `Bonjour ${name},\n\nVotre commande ${orderId} est en route\u00a0:`,
  },
  de: {
    placed: (orderId) => `Neue Onlinebestellung ${orderId}`,
    from: (name) => `${name} hat in Ihrem Onlineshop bestellt.`,
    toCollect: 'Die Bestellung wird im Salon abgeholt.',
    toShip: 'Die Bestellung ist zu versenden an:',
    fees: 'Versandkosten',
    total: 'Online bezahlt',
    shipped: (salon) => `${salon} hat Ihre Bestellung versendet`,
    onItsWay: (name, orderId) => `Guten Tag ${name},\n\nIhre Bestellung ${orderId} ist unterwegs:`,
  },
  nl: {
    placed: (orderId) => `Nieuwe online bestelling ${orderId}`,
    from: (name) => `${name} heeft in uw webshop besteld.`,
    toCollect: 'De bestelling wordt in het salon afgehaald.',
    toShip: 'De bestelling moet worden verzonden naar:',
    fees: 'Verzendkosten',
    total: 'Online betaald',
    shipped: (salon) => `${salon} heeft uw bestelling verzonden`,
    onItsWay: (name, orderId) => `Beste ${name},\n\nUw bestelling ${orderId} is onderweg:`,
  },
};

/**
 * Gives one line for each product, then the shipping fees if there are any, then the total. Two
 * soaps at 450 cents give a line that starts with "2 ×" and ends with the amount for 900 cents.
 */
function linesOf(order: ShopOrder, { language, countryCode }: Salon): string {
  // Amounts are kept in cents: 590 becomes 5.90 euros. Language and country together decide how it
  // is written, while the currency is the euro everywhere.
  const money = (cents: number) =>
    new Intl.NumberFormat(`${language}-${countryCode}`, { style: 'currency', currency: 'EUR' }).format(cents / 100);
  const { fees, total } = texts[language];
  const colon = colons[language];
  return [
    ...order.orders.map(
      ({ name, price = 0, quantity = 0 }) => `${quantity} × ${name}${colon} ${money(quantity * price)}`,
    ),
    ...(order.shippingFees ? [`${fees}${colon} ${money(order.shippingFees)}`] : []),
    `${total}${colon} ${money(totalOfOrder(order))}`,
  ].join('\n');
}

function addressOf({ userInformation: { deliveryAddress } }: ShopOrder): string {
  const { firstName, lastName, address1, address2, zip, city } = deliveryAddress ?? {};
  const lines = [[firstName, lastName], [address1], [address2], [zip, city]];
  // Parts that are missing vanish, and a line without any part becomes an empty list, which
  // flatMap drops. So an address without a second line has no gap, and an order without an address
  // gives an empty text.
  return lines.flatMap((parts) => parts.filter(Boolean).join(' ') || []).join('\n');
}

/** Tells the salon of an order. */
export function orderMail(to: string, salon: Salon, order: ShopOrder): Message {
  const { placed, from, toCollect, toShip } = texts[salon.language];
  const next = order.kind === 'collect' ? toCollect : `${toShip}\n${addressOf(order)}`;
  const text = [from(order.userInformation.name ?? ''), linesOf(order, salon), next].join('\n\n');
  // The id is in capitals for the reader alone. Orders are stored under the id as it was made, so
  // one copied from a mail has to be put back into small letters before it is looked up.
  return { to, subject: placed(order.orderId.toUpperCase()), text };
}

/** Tells the buyer that the parcel has left. */
export function expeditionMail(to: string, salon: Salon, order: ShopOrder): Message {
  const { shipped, onItsWay } = texts[salon.language];
  const opening = onItsWay(order.userInformation.name ?? '', order.orderId.toUpperCase());
  const text = [opening, linesOf(order, salon), addressOf(order), salon.name].join('\n\n');
  return { to, subject: shipped(salon.name), text };
}
