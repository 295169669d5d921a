import type { State } from '../../../core/store/state';
import { customerChanges } from '../../../customers/changes';
import type { Cards, Customer } from '../../../customers/records';
import { currentCustomerId, customerSelector } from '../../../customers/state';
import { increment } from '../../../data/values';
import { below } from '../../../helpers/records';
import type { StoredReceipt } from '../../receipt';
import { cardsBeforeSale, cardsInFile } from '../../sale/cards';
import type { ReceiptCustomer } from '../../sale/records';
import type { CancellationAtHand, Consequence, SaleAtHand } from './sale';
import type { Values } from './values';

/** Packages have values of their own, and are never written as a whole. */
export const profileOf = ({ phoneCountry: _, cures: __, ...customer }: ReceiptCustomer): Customer => customer;

/** A new customer is written whole; of a known one what was changed at the till, and the cards. */
export function customerChanged({ businessId, at, state, receipt, loyalty }: SaleAtHand): Consequence {
  const { customer, customerWas, isNewCustomer } = receipt;
  if (!customer?.id) return { values: {} };
  const { id, ...profile } = profileOf(customer);
  const customerId = currentCustomerId(state, { customerId: id }) ?? customer.id;
  const changes = customerChanges({
    customerId,
    customer: isNewCustomer ? profile : { ...profile, id },
    customerWas: isNewCustomer
      ? null
      : { ...profileOf(customerWas ?? customer), loyalty: cardsBeforeSale(receipt, cardsInFile(state, customer)) },
    present: customerSelector(state, { customerId }),
    loyalty,
    at,
  });
  return { values: below(`business_customers/${businessId}`, changes ?? {}) };
}

/** What the cards of the customer get back when a sale is cancelled. */
const returnedCards = ({ appliedLoyalty }: Pick<StoredReceipt, 'appliedLoyalty'>) =>
  Object.entries(appliedLoyalty ?? {}).map(
    ([loyaltyId, { points, amount, visits }]) =>
      [loyaltyId, { points: points ?? 0, amount: amount ?? 0, visits: -(visits ?? 0) }] as const,
  );

/** The cards of a customer as the cancellation of a sale leaves them. */
export function cardsAfterCancellation(state: State, sale: Pick<StoredReceipt, 'customer' | 'appliedLoyalty'>): Cards {
  const held = customerSelector(state, { customerId: sale.customer?.id })?.loyalty;
  const returned = returnedCards(sale).map(([loyaltyId, { points, amount, visits }]) => {
    const card = held?.[loyaltyId];
    const changed = {
      points: (card?.points ?? 0) + points,
      amount: (card?.amount ?? 0) + amount,
      visits: (card?.visits ?? 0) + visits,
    };
    return [loyaltyId, { ...card, ...changed }];
  });
  return { ...held, ...Object.fromEntries(returned) };
}

/** Points, money and visits go back to what they would be without the sale. */
export function loyaltyReturned({ businessId, state, sale }: CancellationAtHand): Values {
  const customerId = currentCustomerId(state, { customerId: sale.customer?.id });
  if (!customerId) return {};
  return Object.fromEntries(
    returnedCards(sale).flatMap(([loyaltyId, returned]) =>
      Object.entries(returned)
        .filter(([, difference]) => difference !== 0)
        .map(([field, difference]) => [
          `business_customers/${businessId}/${customerId}/loyalty/${loyaltyId}/${field}`,
          increment(difference),
        ]),
    ),
  );
}
