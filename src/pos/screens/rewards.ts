/*
 * Turns a customer's loyalty rewards into discounts for the sale, and words the question that is
 * put when some were forgotten. The two parts don't call each other: the caller decides in `apply`
 * what happens to the rewards.
 */
import type { PromptAction, PromptRecord } from '../../core/globalUI/records';
import type { Action } from '../../core/store/action';
import { AMOUNT_DISCOUNT_TYPE, PERCENT_DISCOUNT_TYPE } from '../../core/vocabulary';
import { formatPrice } from '../../helpers/prices';
import type { ReceiptDiscount } from '../receipt';
import type { UsableReward } from '../sale/selectors';

/** The rewards that the sale doesn't use yet, as discounts. */
export const rewardDiscounts = (
  usable: readonly UsableReward[],
  used: ReadonlySet<string>,
): readonly ReceiptDiscount[] =>
  usable
    .filter(({ loyaltyId }) => !used.has(loyaltyId))
    .map(({ type, amount, quantity, ...reward }) => {
      // A reward without a quantity counts once. Three of 500 are worth 1500, while four of 30
      // percent would make 120 and are cut to 100. Amounts have no such limit here.
      const worth = amount * (quantity ?? 1);
      const value = type === PERCENT_DISCOUNT_TYPE ? Math.min(worth, 100) : worth;
      return { type, value, reward: { ...reward, applicableValue: value } };
    });

const detailOf = ({ type, isCustom, name, rewardName, amount }: UsableReward) => {
  // A custom reward is named as such whatever its type, and whatever isn't an amount is worded as
  // a percentage. The figure is formatted as a price for amounts alone.
  const kind = isCustom ? 'customReward' : type === AMOUNT_DISCOUNT_TYPE ? 'amountReward' : 'percentReward';
  return {
    localizedText: `pos/forgotRewards/detail/${kind}`,
    localizedArgs: {
      name: name ?? '',
      rewardName: rewardName ?? '',
      amount: kind === 'amountReward' ? formatPrice(amount) : amount,
    },
  };
};

type Answer = (dispatch?: (action: Action) => unknown) => void;

/** A customer who could use a reward and wasn't asked. */
export function forgottenRewardsPrompt(
  rewards: readonly UsableReward[],
  { ignore, apply }: { ignore: Answer; apply: Answer },
): PromptRecord {
  const answer = (name: string, act: Answer): PromptAction => ({
    localizedText: `pos/forgotRewards/${name}`,
    captureDismiss: true,
    onPress: (dismiss, dispatch) => {
      // The prompt closes before the answer acts, so that anything the answer opens comes after
      // it.
      dismiss?.();
      act(dispatch);
    },
  });
  return {
    localizedText: 'pos/forgotRewards/text',
    details: rewards.map(detailOf),
    actions: [answer('ignore', ignore), answer('apply', apply)],
  };
}
