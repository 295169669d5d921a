/*
 * Builds the record of an order from a buyer, the chosen lines and a street, without storing it.
 */
import type { ShopOrder } from './orders';

/** Where customers of the demo salons live. */
export const STREETS = ['3 montée des Carmélites', '21 rue du Mail', '8 place Tabareau', '40 rue Duviard'];

interface Placed extends Pick<ShopOrder, 'orderId' | 'kind' | 'status' | 'createdAt' | 'chargeId'> {
  readonly buyer: { readonly id: string; readonly name: string; readonly phone: string; readonly email: string };
  readonly lines: ShopOrder['orders'];
  readonly fees: number;
  readonly street: string;
  readonly zip: string;
  readonly city: string;
}

/** An order as the shop keeps it. */
export function newOrder({ buyer, lines, fees, street, zip, city, ...order }: Placed): ShopOrder {
  const { id: customerId, name, phone, email } = buyer;
  // The first word is the first name and the rest the last name: "Anne de Vries" becomes "Anne"
  // and "de Vries".
  const [firstName = '', ...lastNames] = name.split(' ');
  const deliveryAddress = { firstName, lastName: lastNames.join(' '), address1: street, zip, city };
  // Spreading false adds nothing, so an order to collect has no address or fees at all, rather
  // than empty ones.
  const isSent = order.kind === 'ship';
  return {
    ...order,
    ...{ customerId, phone, orders: lines },
    userInformation: { name, phone, email, ...(isSent && { deliveryAddress }) },
    ...(isSent && fees > 0 && { shippingFees: fees }),
  };
}
