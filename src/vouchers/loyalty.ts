/*
 * Works out what a loyalty program means for one customer and one sale. One function tells whether
 * the membership still runs, one how many points the sale earns, and one which reward may be
 * applied. The last calls the second when a reward may use points from the same sale. They all
 * compute from their arguments and change nothing, so the caller has to store the points earned
 * and used.
 */
import { DateTime } from 'luxon';
import { type DiscountType, PERCENT_DISCOUNT_TYPE } from '../core/vocabulary';
import type { CustomerLoyalty } from '../customers/records';
import type { Restriction, Reward } from '../pos/receipt';
import { isPast } from './validity';

/** What the register reads of a loyalty program. */
export interface LoyaltyRules {
  readonly name?: string | null;
  readonly color?: string | null;
  readonly type?: 'visits' | 'amountSpent' | 'subscription' | null;
  readonly restrict?: 'services' | 'products' | null;
  /** So many points each time that so many visits, or so many cents, have come together. */
  readonly collects?: { readonly condition?: number | null; readonly points?: number | null } | null;
  readonly reward?: {
    readonly type?: 'discount' | 'custom' | null;
    readonly discountType?: DiscountType | null;
    readonly amount?: number | null;
    /** The points that it costs. */
    readonly condition?: number | null;
    readonly name?: string | null;
    readonly applyImmediately?: boolean | null;
  } | null;
  readonly validity?: {
    readonly expires?: boolean | null;
    readonly duration?: number | null;
    readonly unit?: 'days' | 'weeks' | 'months' | 'years' | null;
    readonly renew?: boolean | null;
  } | null;
  readonly deletedAt?: number | null;
}

type AmountByKind = Readonly<Record<'total' | Restriction, number>>;

/** What a sale comes to, after discounts and before. */
export interface ReceiptTotals extends AmountByKind {
  readonly beforeDiscount: AmountByKind;
}

interface Totalled {
  readonly totals: ReceiptTotals;
}

export interface ApplicableReward extends Omit<Reward, 'loyaltyId' | 'previouslyEarned' | 'applicableValue'> {
  readonly type: DiscountType;
  readonly amount: number;
  /**
   * How many times the reward is granted; absent for a subscription, which costs no points.
   */
  readonly quantity?: number;
}

/** Whether a customer's membership still counts. */
export function customerLoyaltyIsValid(program: LoyaltyRules, entry: CustomerLoyalty, now: DateTime): boolean {
  const { validity } = program;
  // Without an expiry, a membership lasts until the program or the entry is deleted.
  if (program.deletedAt || !validity?.expires) return !program.deletedAt && !entry.deletedAt;
  if (!entry.createdAt) return true;
  // With renew, the time runs from the last update of the entry, or from its creation if it was
  // never updated.
  const start = (validity.renew && entry.updatedAt) || entry.createdAt;
  // Luxon keeps to the calendar: one month from 31 January ends on the last day of February. A
  // missing duration ends the membership at its start.
  const end = DateTime.fromMillis(start).plus({ [validity.unit ?? 'months']: validity.duration ?? 0 });
  return !isPast(end.toMillis(), now.toMillis());
}

/** The points that a sale earns, or null. */
export function pointsFromVisit(
  program: LoyaltyRules | null | undefined,
  entry: CustomerLoyalty,
  { totals }: Totalled,
): number | null {
  if (!program?.collects || program.type === 'subscription') return null;
  const condition = program.collects.condition ?? 0;
  const points = program.collects.points ?? 0;
  const part = program.restrict ?? 'total';
  if (program.type === 'visits') {
    // The amount before discount decides, so a visit that was discounted to zero still counts.
    const counts = !program.restrict || totals.beforeDiscount[part] > 0;
    // The stored count lacks the present visit, hence the 1: with a condition of 10, 9 stored
    // visits are enough and 8 are not.
    return counts && (entry.visits ?? 0) + 1 >= condition ? points : null;
  }
  // Only full steps earn points: 3500 with a condition of 1000 and 2 points gives 3 * 2 = 6. A
  // total below one step gives 0, not null. A condition of 0 gives null and is never divided by.
  return totals[part] > 0 && condition > 0 ? Math.floor(totals[part] / condition) * points : null;
}

/** The reward that a program grants on this sale, or null. */
export function applicableReward(
  program: LoyaltyRules | null | undefined,
  entry: CustomerLoyalty,
  receipt: Totalled,
): ApplicableReward | null {
  if (!program || program.deletedAt || entry.deletedAt) return null;
  const { reward } = program;
  const restrict = program.restrict ?? null;
  if (restrict && receipt.totals.beforeDiscount[restrict] <= 0) return null;
  const granted = {
    isCustom: reward?.type === 'custom',
    type: reward?.discountType ?? PERCENT_DISCOUNT_TYPE,
    amount: reward?.amount ?? 0,
    name: program.name ?? null,
    rewardName: reward?.name ?? null,
    color: program.color ?? null,
    restrict,
  };
  // No points are involved, so quantity and pointsUsed are left out.
  if (program.type === 'subscription') return granted;
  if (program.type !== 'visits' && program.type !== 'amountSpent') return null;
  const cost = reward?.condition ?? 0;
  // Unless the reward applies immediately, only points saved before this sale can pay for it.
  const earnedNow = reward?.applyImmediately ? (pointsFromVisit(program, entry, receipt) ?? 0) : 0;
  const points = (entry.points ?? 0) + earnedNow;
  // A cost of 0 grants nothing, and stopping here also keeps the division below from dividing by
  // zero.
  if (cost === 0 || points < cost) return null;
  // A percentage is granted once, however many points there are. Otherwise 25 points at a cost of
  // 10 give a quantity of 2 and use 20 points.
  const quantity = reward?.discountType === PERCENT_DISCOUNT_TYPE ? 1 : Math.floor(points / cost);
  return { ...granted, quantity, pointsUsed: cost * quantity };
}
