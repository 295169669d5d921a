import type { State } from '../../core/store/state';
import { businessAllLoyaltyPrograms } from '../../vouchers/loyaltyPrograms';
import { cardsInFile, cardsOfSale } from '../sale/cards';
import type { CurrentReceipt } from '../sale/records';
import { summed } from './consequences/sale';
import { knownLeft } from './inHand';

export type Spent = 'voucher' | 'package' | 'reward';

type Sale = Pick<CurrentReceipt, 'paymentMethods' | 'discounts' | 'customer' | 'customerWas'>;

/** A card of the customer holds less than the rewards of the sale take off it: another sale has used them. */
function isRewardSpent(state: State, sale: Sale): boolean {
  const { discounts, customer } = sale;
  const cards = cardsOfSale(sale, cardsInFile(state, customer));
  const held = (id: string, balance: 'points' | 'amount') => cards?.[id]?.[balance] ?? 0;
  const programs = businessAllLoyaltyPrograms(state);
  const rewards = (discounts ?? []).flatMap(({ reward, value }) =>
    reward?.loyaltyId ? [{ ...reward, id: reward.loyaltyId, value: value ?? 0 }] : [],
  );
  const money = summed(
    rewards.map(({ id, previouslyEarned, value, applicableValue }) => [
      id,
      previouslyEarned ? Math.min(value, applicableValue ?? value) : 0,
    ]),
  );
  const points = summed(rewards.map(({ id, pointsUsed }) => [id, pointsUsed ?? 0]));
  /** Where a reward counts at once, the rest comes from this very sale. */
  const offCard = ([id, used]: readonly [string, number]) =>
    programs.get(id)?.reward?.applyImmediately ? Math.min(used, customer?.loyalty?.[id]?.points ?? 0) : used;
  return (
    [...money].some(([id, used]) => used > held(id, 'amount')) ||
    [...points].some((used) => offCard(used) > held(used[0], 'points'))
  );
}

/**
 * What of a sale another one has used up since it was chosen. The server may know sooner than this tablet what is left of
 * vouchers and packages.
 */
export function spentPayment(
  state: State,
  sale: Sale,
  left: Readonly<Record<string, number | null>> = {},
): Spent | undefined {
  const isSpent = ([id, wanted]: readonly [string, number]) =>
    wanted > Math.min(knownLeft(state, id) ?? wanted, left[id] ?? wanted);
  const paid = summed(sale.paymentMethods.map(({ giftVoucherId, amount }) => [giftVoucherId ?? '', amount]));
  const visits = summed(
    sale.paymentMethods.map(({ emittedCureId, usedCureQuantity }) => [emittedCureId ?? '', usedCureQuantity ?? 0]),
  );
  if ([...paid].some(isSpent)) return 'voucher';
  if ([...visits].some(isSpent)) return 'package';
  return isRewardSpent(state, sale) ? 'reward' : undefined;
}
