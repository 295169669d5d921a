import type { State } from '../../core/store/state';
import type { Cards, CustomerLoyalty } from '../../customers/records';
import { customerSelector } from '../../customers/state';
import type { CurrentReceipt } from './records';

type CustomerOfSale = Pick<CurrentReceipt, 'customer' | 'customerWas'>;

const NO_BALANCES = { points: 0, amount: 0, visits: 0 };

function withTyped(card: CustomerLoyalty, typed: CustomerLoyalty, was: CustomerLoyalty = {}): CustomerLoyalty {
  const balance = (field: keyof typeof NO_BALANCES) => (card[field] ?? 0) + (typed[field] ?? 0) - (was[field] ?? 0);
  const balances = { points: balance('points'), amount: balance('amount'), visits: balance('visits') };
  return { ...card, ...balances, ...(was.deletedAt && !typed.deletedAt && { deletedAt: null }) };
}

/** What was typed on cards, done to the same cards as they are elsewhere. `was` are those that people had before them. */
export function withTypedCards(cards: Cards, typed: Cards, was: Cards): Cards {
  const isTakenAway = (id: string) => !typed[id] && was[id] && !was[id].deletedAt;
  const changed = Object.entries(typed).map(([id, card]): [string, CustomerLoyalty] => [
    id,
    withTyped(cards[id] ?? { ...card, ...NO_BALANCES }, card, was[id]),
  ]);
  return {
    ...Object.fromEntries(Object.entries(cards).filter(([id]) => !isTakenAway(id))),
    ...Object.fromEntries(changed),
  };
}

const cardsWhenChosen = ({ customer, customerWas }: CustomerOfSale): Cards => (customerWas ?? customer)?.loyalty ?? {};

export const cardsInFile = (state: State, customer: CustomerOfSale['customer'] | undefined): Cards | undefined =>
  customerSelector(state, { customerId: customer?.id })?.loyalty;

/** The cards of the customer without the sale: those of the file, and those that begin at the till. */
export const cardsBeforeSale = (sale: CustomerOfSale, inFile: Cards | undefined): Cards => ({
  ...cardsWhenChosen(sale),
  ...inFile,
});

/** The same cards with what was typed at the till since the customer was chosen. */
export const cardsOfSale = (sale: CustomerOfSale, inFile: Cards | undefined): Cards | undefined =>
  sale.customer?.loyalty && withTypedCards(cardsBeforeSale(sale, inFile), sale.customer.loyalty, cardsWhenChosen(sale));
