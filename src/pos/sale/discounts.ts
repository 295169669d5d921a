import { AMOUNT_DISCOUNT_TYPE, type DiscountType, PERCENT_DISCOUNT_TYPE } from '../../core/vocabulary';
import { adjustConsciousDiscounts } from '../discounts';
import type { LineDiscount, ReceiptDiscount, Restriction } from '../receipt';
import type { CurrentReceipt } from './records';
import { discountableTotals } from './totals';

export const DEFAULT_DISCOUNT = { type: PERCENT_DISCOUNT_TYPE } as const satisfies ReceiptDiscount;

interface Target {
  readonly discountIndex: number;
  /** Given for the part of the discount on one line. */
  readonly lineIndex?: number;
}

export function changeDiscount(
  receipt: CurrentReceipt,
  { discountIndex, lineIndex }: Target,
  change: (discount: LineDiscount, isOfLine: boolean) => LineDiscount,
): CurrentReceipt {
  const discounts = receipt.discounts ?? [];
  const discount = discounts[discountIndex];
  if (!discount) return receipt;
  if (lineIndex === undefined) {
    const changed = change(discount, false);
    return changed === discount ? receipt : { ...receipt, discounts: discounts.with(discountIndex, changed) };
  }
  const former = discount.lines?.[lineIndex] ?? undefined;
  const changed = change(former ?? {}, true);
  if (changed === former) return receipt;
  const lines = { ...discount.lines, [lineIndex]: changed };
  return { ...receipt, discounts: discounts.with(discountIndex, { ...discount, lines }) };
}

const CENTS = 100;

/** The figure that people see stays the same, as far as it can be a percentage. */
export function withDiscountType(discount: LineDiscount, type: DiscountType): LineDiscount {
  if (discount.type === type) return discount;
  const { value } = discount;
  if (value === undefined || value === null) return { ...discount, type };
  return {
    ...discount,
    type,
    value: type === AMOUNT_DISCOUNT_TYPE ? Math.round(value * CENTS) : Math.min(value / CENTS, 100),
  };
}

const isAdjustable = ({ reward, handSet, type }: ReceiptDiscount): boolean =>
  Boolean(reward) && !handSet && type === AMOUNT_DISCOUNT_TYPE;

const FILLED_IN_ORDER: readonly Restriction[] = ['products', 'services', 'giftVouchers'];

/**
 * Rewards in money are worth as much as the sale allows: they shrink with it and grow again, never above what they are
 * worth. Percentages of the whole sale count on what they leave.
 */
export function withAdjustedRewards(receipt: CurrentReceipt, former: CurrentReceipt): CurrentReceipt {
  const given = receipt.discounts;
  if (!given?.some(isAdjustable) || (receipt.lines === former.lines && given === former.discounts)) return receipt;
  const isSetAside = (discount: ReceiptDiscount) => !isAdjustable(discount) && discount.type === PERCENT_DISCOUNT_TYPE;
  const withDiscounts = (discounts: readonly ReceiptDiscount[]) => ({ lines: receipt.lines, discounts });
  const positionsOf = (restriction: Restriction | null) =>
    given.flatMap((discount, position) =>
      isAdjustable(discount) && (discount.reward?.restrict ?? null) === restriction ? [position] : [],
    );

  let discounts: readonly ReceiptDiscount[] = given.map((discount) =>
    isAdjustable(discount) || isSetAside(discount) ? { ...discount, value: 0 } : discount,
  );
  const totals = discountableTotals(withDiscounts(discounts));
  for (const kind of FILLED_IN_ORDER) discounts = adjustConsciousDiscounts(totals[kind], positionsOf(kind), discounts);
  discounts = adjustConsciousDiscounts(
    discountableTotals(withDiscounts(discounts)).total,
    positionsOf(null),
    discounts,
  );
  return {
    ...receipt,
    discounts: discounts.map((discount, position) => {
      const before = given[position];
      return before && (isSetAside(before) || before.value === discount.value) ? before : discount;
    }),
  };
}
