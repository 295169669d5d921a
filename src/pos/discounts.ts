import { AMOUNT_DISCOUNT_TYPE, PERCENT_DISCOUNT_TYPE } from '../core/vocabulary';
import type { LineDiscount, ReceiptDiscount, Restriction, SoldItem } from './receipt';

interface DiscountableLine extends SoldItem {
  readonly price?: number | null;
  readonly paymentCureId?: string | null;
}

interface DiscountableReceipt<Line> {
  readonly lines?: readonly Line[] | null;
  readonly discounts?: readonly ReceiptDiscount[] | null;
}

type Discounted<Line> = Line & {
  /** In cents; absent where nothing can be taken off. */
  readonly discount?: number;
};

/** Under this name stands in `amountByDiscounts` what discounts without a definition took. */
export const FREE_DISCOUNT = 'free';

const RESTRICTED_KEYS = {
  services: 'serviceId',
  products: 'productId',
  giftVouchers: 'giftVoucherId',
} as const satisfies Record<Restriction, keyof SoldItem>;

/** Whether a line is of the kind that a reward works on. */
export const isRestrictedTo = (line: SoldItem, restriction: Restriction): boolean =>
  line[RESTRICTED_KEYS[restriction]] !== undefined;

const fits = (line: SoldItem, { reward }: LineDiscount): boolean =>
  !reward?.restrict || Boolean(line[RESTRICTED_KEYS[reward.restrict]]);

/** What a package pays is not discounted. */
export const isDiscountable = (line: DiscountableLine): boolean => !(line.serviceId && line.paymentCureId);

/**
 * Takes the discounts off the lines, each as `discount`, and tells how much each definition took. On a line come first
 * its own amounts, then its own percentages, its share of the receipt's amounts and the receipt's percentages; each
 * percentage counts on what the others left.
 */
export function applyDiscountWithDetails<Line extends DiscountableLine>({
  lines: allLines,
  discounts: allDiscounts,
}: DiscountableReceipt<Line>): {
  discountedLines: readonly Discounted<Line>[];
  amountByDiscounts: Readonly<Record<string, number>>;
} {
  const lines = allLines ?? [];
  const discounts = allDiscounts ?? [];
  const amountByDiscounts: Record<string, number> = {};
  const places = lines.flatMap((line, index) =>
    isDiscountable(line) ? [{ line, index, price: line.price ?? 0 }] : [],
  );
  const sum = places.reduce((total, { price }) => total + price, 0);
  if (discounts.length === 0 || sum <= 0) return { discountedLines: lines, amountByDiscounts };

  const note = ({ discountId }: LineDiscount, amount: number): number => {
    const key = discountId ?? FREE_DISCOUNT;
    amountByDiscounts[key] = (amountByDiscounts[key] ?? 0) + amount;
    return amount;
  };
  const percentOf = (rest: number, discount: LineDiscount): number =>
    note(discount, Math.round((rest * (discount.value ?? 0)) / 100) + 0);

  const whole = discounts.filter((discount) => !discount.lines);
  const amounts = whole.filter(({ type }) => type === AMOUNT_DISCOUNT_TYPE);
  const percentages = whole.filter(({ type, value }) => type === PERCENT_DISCOUNT_TYPE && value);
  const given = amounts.reduce((total, discount) => total + note(discount, discount.value ?? 0), 0);
  // Too large a discount is refused, but a package can pay the most of a sale later.
  const amount = places.length < lines.length ? Math.min(given, sum) : given;

  // What costs nothing can't bear the cents that are left over.
  const last = places.findLastIndex(({ price }) => price !== 0);
  let shared = 0;
  const taken = new Map(
    places.map(({ line, index, price }, place) => {
      const own = discounts.flatMap((discount) => {
        const found = discount.lines?.[index];
        return price !== 0 && found && !found.skip && found.value ? [found] : [];
      });
      let discount = 0;
      for (const entry of own.filter(({ type }) => type === AMOUNT_DISCOUNT_TYPE)) {
        discount += note(entry, entry.value ?? 0);
      }
      for (const entry of own.filter((each) => each.type === PERCENT_DISCOUNT_TYPE && fits(line, each))) {
        discount += percentOf(price - discount, entry);
      }
      const share = place === last ? amount - shared : Math.round((amount * price) / sum) + 0;
      shared += share;
      discount += share;
      for (const entry of percentages.filter((each) => fits(line, each))) {
        discount += percentOf(price - discount, entry);
      }
      return [index, discount];
    }),
  );
  return {
    discountedLines: lines.map((line, index) => {
      const discount = taken.get(index);
      return discount === undefined ? line : { ...line, discount };
    }),
    amountByDiscounts,
  };
}

/**
 * Gives amount rewards, by their positions, what they may take of a total: the first ones first, none more than it is
 * worth.
 */
export function adjustConsciousDiscounts(
  total: number,
  positions: readonly number[],
  discounts: readonly ReceiptDiscount[],
): readonly ReceiptDiscount[] {
  let rest = Math.max(total, 0);
  return discounts.map((discount, position) => {
    if (rest === 0 || !positions.includes(position)) return discount;
    const value = discount.value ?? 0;
    const more = Math.min(rest, (discount.reward?.applicableValue ?? 0) - value);
    rest -= more;
    return { ...discount, value: value + more };
  });
}
