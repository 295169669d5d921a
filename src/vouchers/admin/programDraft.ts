import type { DiscountType } from '../../core/vocabulary';
import { AMOUNT_DISCOUNT_TYPE, PERCENT_DISCOUNT_TYPE } from '../../core/vocabulary';
import {
  LOYALTY_PROGRAM_TYPE_AMOUNT_SPENT,
  LOYALTY_PROGRAM_TYPE_SUBSCRIPTION,
  LOYALTY_PROGRAM_TYPE_VISITS,
  type LoyaltyProgram,
  REWARD_TYPE_CUSTOM,
  REWARD_TYPE_DISCOUNT,
} from '../loyaltyPrograms';
import { discountIn } from './discountValue';

export const TYPES = [
  LOYALTY_PROGRAM_TYPE_VISITS,
  LOYALTY_PROGRAM_TYPE_AMOUNT_SPENT,
  LOYALTY_PROGRAM_TYPE_SUBSCRIPTION,
] as const;
export const REWARD_TYPES = [REWARD_TYPE_DISCOUNT, REWARD_TYPE_CUSTOM] as const;

type Typed = number | null;

/** A loyalty card as its form holds it. Amounts are cents; an emptied field is null. */
export interface ProgramDraft {
  readonly name: string;
  readonly color: string | null;
  readonly mustSubscribe: boolean;
  readonly price: number;
  readonly expires: boolean;
  readonly duration: Typed;
  /** The form speaks of months; a card that was made elsewhere keeps its own unit. */
  readonly unit: NonNullable<NonNullable<LoyaltyProgram['validity']>['unit']>;
  readonly renew: boolean;
  readonly type: (typeof TYPES)[number];
  readonly restrict: 'none' | 'services' | 'products';
  /** So many visits, or so many cents, earn so many points. */
  readonly condition: Typed;
  readonly points: Typed;
  /** The points that a reward costs. */
  readonly cost: Typed;
  readonly rewardType: (typeof REWARD_TYPES)[number];
  readonly discountType: DiscountType;
  readonly amount: Typed;
  readonly gift: string;
  readonly applyImmediately: boolean;
}

const NEW_PROGRAM: ProgramDraft = {
  name: '',
  color: null,
  mustSubscribe: true,
  price: 0,
  expires: false,
  duration: 12,
  unit: 'months',
  renew: true,
  type: LOYALTY_PROGRAM_TYPE_VISITS,
  restrict: 'none',
  condition: 1,
  points: 1,
  cost: 10,
  rewardType: REWARD_TYPE_DISCOUNT,
  discountType: PERCENT_DISCOUNT_TYPE,
  amount: 10,
  gift: '',
  applyImmediately: true,
};

export function draftOfProgram(stored?: LoyaltyProgram): ProgramDraft {
  if (!stored) return NEW_PROGRAM;
  const { validity, collects, reward } = stored;
  const type = stored.type || LOYALTY_PROGRAM_TYPE_VISITS;
  return {
    name: stored.name || '',
    color: stored.color || null,
    mustSubscribe: stored.mustSubscribe || false,
    price: stored.price || 0,
    expires: validity?.expires || false,
    duration: validity?.duration || 12,
    unit: validity?.unit || 'months',
    renew: validity?.renew || false,
    type,
    restrict: stored.restrict || 'none',
    condition: collects?.condition || (type === LOYALTY_PROGRAM_TYPE_AMOUNT_SPENT ? 1000 : 1),
    points: collects?.points || 1,
    cost: reward?.condition ?? 10,
    rewardType: reward?.type || REWARD_TYPE_CUSTOM,
    discountType: reward?.discountType || PERCENT_DISCOUNT_TYPE,
    amount: reward?.amount ?? 10,
    gift: reward?.name || '',
    applyImmediately: reward?.applyImmediately || false,
  };
}

/** A number of visits becomes as many euros. */
export function withType(draft: ProgramDraft, type: ProgramDraft['type']): ProgramDraft {
  const [wasAmount, isAmount] = [draft.type, type].map((each) => each === LOYALTY_PROGRAM_TYPE_AMOUNT_SPENT);
  const condition = draft.condition ?? 0;
  if (wasAmount === isAmount) return { ...draft, type };
  return { ...draft, type, condition: isAmount ? condition * 100 : Math.ceil(condition / 100) };
}

export const withDiscountType = (draft: ProgramDraft, discountType: DiscountType): ProgramDraft =>
  discountType === draft.discountType
    ? draft
    : { ...draft, discountType, amount: discountIn(discountType, draft.amount ?? 0) };

/** Subscribers get a discount at each visit, whatever the card gave before. */
export const givesDiscount = ({ type, rewardType }: ProgramDraft): boolean =>
  type === LOYALTY_PROGRAM_TYPE_SUBSCRIPTION || rewardType === REWARD_TYPE_DISCOUNT;

/** What keeps a card from being saved: the keys of the texts that say it. */
export function problemsOfProgram(draft: ProgramDraft): readonly string[] {
  const { name, gift, type, condition, points, expires, duration } = draft;
  return [
    !name && 'loyaltyPrograms/errors/missingName',
    !gift && !givesDiscount(draft) && 'loyaltyPrograms/errors/missingRewardName',
    type !== LOYALTY_PROGRAM_TYPE_SUBSCRIPTION && !(condition && points) && 'loyaltyPrograms/errors/invalidCollects',
    expires && !duration && 'emittedCures/errorExtends',
  ].filter((problem) => problem !== false);
}

export function programOf(draft: ProgramDraft): LoyaltyProgram {
  const { name, color, type, mustSubscribe, price, expires, duration, unit, renew, restrict, discountType } = draft;
  const isSubscription = type === LOYALTY_PROGRAM_TYPE_SUBSCRIPTION;
  const amount = draft.amount ?? 0;
  return {
    name,
    color,
    type,
    mustSubscribe,
    price: mustSubscribe ? price : 0,
    validity: expires ? { expires, duration, unit, renew } : { expires },
    restrict: restrict === 'none' ? null : restrict,
    collects: isSubscription ? null : { condition: draft.condition, points: draft.points },
    reward: {
      condition: draft.cost,
      ...(givesDiscount(draft)
        ? {
            type: REWARD_TYPE_DISCOUNT,
            discountType,
            amount: discountType === AMOUNT_DISCOUNT_TYPE ? amount : Math.min(amount, 100),
          }
        : { type: REWARD_TYPE_CUSTOM, name: draft.gift }),
      ...(draft.applyImmediately && { applyImmediately: true }),
    },
  };
}
