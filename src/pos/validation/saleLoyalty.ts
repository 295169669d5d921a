import type { DateTime } from 'luxon';
import type { CustomerLoyalty } from '../../customers/records';
import { customerLoyaltyIsValid, type LoyaltyRules, pointsFromVisit, type ReceiptTotals } from '../../vouchers/loyalty';
import type { AppliedLoyalty, ReceiptDiscount } from '../receipt';
import { usedReward } from '../sale/selectors';

type Keyed<Entry> = Readonly<Record<string, Entry>>;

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
    const isUsed = discounts.some(({ reward }) => reward?.loyaltyId === loyaltyId);
    // A deleted program earns nothing more, but what is on its card can be used.
    if (!program || card.deletedAt || (program.deletedAt && !isUsed)) return [loyaltyId, card, null];
    const isValid = customerLoyaltyIsValid(program, card, now);
    const renews = Boolean(program.validity?.renew) && !program.deletedAt;
    const earned = isValid || renews ? (pointsFromVisit(program, card, { totals }) ?? 0) : 0;
    const renewsNow = renews && (!program.restrict || totals.beforeDiscount[program.restrict] > 0);
    // What was used had been there when the sale began: a corrected ticket can be older than that.
    const was = { ...balancesOf(card), ...(renewsNow && !isValid && !isUsed && { points: 0, amount: 0 }) };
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
