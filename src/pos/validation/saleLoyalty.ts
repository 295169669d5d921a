import type { DateTime } from 'luxon';
import type { State } from '../../core/store/state';
import type { Cards, CustomerLoyalty } from '../../customers/records';
import { customerSelector } from '../../customers/state';
import { customerLoyaltyIsValid, type LoyaltyRules, pointsFromVisit, type ReceiptTotals } from '../../vouchers/loyalty';
import type { AppliedLoyalty, ReceiptDiscount } from '../receipt';
import type { CurrentReceipt } from '../sale/records';
import { usedReward } from '../sale/selectors';

type Keyed<Entry> = Readonly<Record<string, Entry>>;

type CustomerOfSale = Pick<CurrentReceipt, 'customer' | 'customerWas'>;

const cardsWhenChosen = ({ customer, customerWas }: CustomerOfSale): Cards => (customerWas ?? customer)?.loyalty ?? {};

/** The cards as the customer's file has them now, with those that begin at the till. */
export const cardsBeforeSale = (state: State, sale: CustomerOfSale): Cards => ({
  ...cardsWhenChosen(sale),
  ...customerSelector(state, { customerId: sale.customer?.id })?.loyalty,
});

function withTyped(card: CustomerLoyalty, typed: CustomerLoyalty, was: CustomerLoyalty = {}): CustomerLoyalty {
  const balance = (field: keyof Balances) => (card[field] ?? 0) + (typed[field] ?? 0) - (was[field] ?? 0);
  const balances = { points: balance('points'), amount: balance('amount'), visits: balance('visits') };
  return { ...card, ...balances, ...(was.deletedAt && !typed.deletedAt && { deletedAt: null }) };
}

/** The same cards with what was typed at the till since the customer was chosen. */
export function cardsOfSale(state: State, sale: CustomerOfSale): Cards | undefined {
  const typed = sale.customer?.loyalty;
  if (!typed) return undefined;
  const chosen = cardsWhenChosen(sale);
  const held = Object.entries(cardsBeforeSale(state, sale)).flatMap(([id, card]): [string, CustomerLoyalty][] => {
    const [now, was] = [typed[id], chosen[id]];
    if (now) return [[id, withTyped(card, now, was)]];
    const isTakenAway = was && !was.deletedAt;
    return isTakenAway ? [] : [[id, card]];
  });
  return { ...typed, ...Object.fromEntries(held) };
}

interface LoyaltyOfSale {
  readonly loyalty?: Keyed<CustomerLoyalty> | null;
  readonly programs: { get(id: string): LoyaltyRules | undefined };
  readonly discounts: readonly ReceiptDiscount[];
  readonly totals: ReceiptTotals;
  readonly now: DateTime;
}

interface Balances {
  readonly points: number;
  readonly amount: number;
  readonly visits: number;
}

const balancesOf = ({ points, amount, visits }: CustomerLoyalty): Balances => ({
  points: points ?? 0,
  amount: amount ?? 0,
  visits: visits ?? 0,
});

/** What is left after rewards were used; what a reward was worth beyond the sale is credited. */
function afterRewards(
  balances: Balances,
  loyaltyId: string,
  earned: number,
  { discounts, programs }: LoyaltyOfSale,
): Balances {
  // A subscription grants its reward on every sale: what is left of it is not kept.
  const kept = discounts.filter(({ reward }) => reward?.previouslyEarned || reward?.pointsUsed);
  const { usedAmount, yieldedAmount } = usedReward(kept, loyaltyId);
  const appliesAtOnce = programs.get(loyaltyId)?.reward?.applyImmediately;
  const pointsUsed = discounts
    .filter(({ reward }) => reward?.loyaltyId === loyaltyId && reward.pointsUsed)
    .reduce((sum, { reward }) => sum + (reward?.pointsUsed ?? 0) - (appliesAtOnce ? earned : 0), 0);
  return {
    ...balances,
    points: Math.max(balances.points - pointsUsed, 0),
    amount: balances.amount - usedAmount + yieldedAmount,
  };
}

/** Visits are counted until they make points. */
function afterVisit(balances: Balances, earned: number, program: LoyaltyRules, totals: ReceiptTotals): Balances {
  if (earned > 0) return { ...balances, points: balances.points + earned, visits: 0 };
  const isCounted =
    program.type === 'visits' &&
    (program.collects?.condition ?? 0) > 1 &&
    (!program.restrict || totals.beforeDiscount[program.restrict] > 0);
  return isCounted ? { ...balances, visits: balances.visits + 1 } : balances;
}

const orNull = (value: number): number | null => value || null;

/**
 * What a sale leaves on the cards of its customer, and what it did to them: `points` and `amount` as they are given back
 * when the sale is cancelled, `visits` as they were added.
 */
export function computeLoyalty(sale: LoyaltyOfSale): {
  newLoyalty: Keyed<CustomerLoyalty> | null;
  appliedLoyalty: Keyed<AppliedLoyalty> | null;
} {
  const { loyalty, programs, discounts, totals, now } = sale;
  if (!loyalty) return { newLoyalty: null, appliedLoyalty: null };
  const cards = Object.entries(loyalty).map(([loyaltyId, card]): [string, CustomerLoyalty, AppliedLoyalty | null] => {
    const program = programs.get(loyaltyId);
    if (!program || program.deletedAt || card.deletedAt) return [loyaltyId, card, null];
    const isValid = customerLoyaltyIsValid(program, card, now);
    const renews = Boolean(program.validity?.renew);
    const earned = isValid || renews ? (pointsFromVisit(program, card, { totals }) ?? 0) : 0;
    const renewsNow = renews && (!program.restrict || totals.beforeDiscount[program.restrict] > 0);
    const was = { ...balancesOf(card), ...(renewsNow && !isValid && { points: 0, amount: 0 }) };
    const isUsed = discounts.some(({ reward }) => reward?.loyaltyId === loyaltyId);
    const left = isUsed ? afterRewards(was, loyaltyId, earned, sale) : afterVisit(was, earned, program, totals);
    return [
      loyaltyId,
      { ...card, ...left, ...(renewsNow && { __renew: true }) },
      {
        points: orNull(was.points - left.points),
        amount: orNull(was.amount - left.amount),
        visits: orNull(left.visits - was.visits),
      },
    ];
  });
  return {
    newLoyalty: Object.fromEntries(cards.map(([loyaltyId, card]) => [loyaltyId, card])),
    appliedLoyalty: Object.fromEntries(cards.flatMap(([id, , applied]) => (applied ? [[id, applied]] : []))),
  };
}
