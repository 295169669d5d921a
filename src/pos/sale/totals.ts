import type { ReceiptTotals } from '../../vouchers/loyalty';
import { applyDiscountWithDetails, isDiscountable, isRestrictedTo } from '../discounts';
import type { ReceiptDiscount, Restriction } from '../receipt';
import type { CurrentReceiptLine } from './records';

interface Priced {
  readonly lines: readonly CurrentReceiptLine[];
  readonly discounts?: readonly ReceiptDiscount[] | null;
}

export interface DiscountedLine extends CurrentReceiptLine {
  /** In whole cents, as everything that leaves the sale at hand. */
  readonly price: number;
  /** Null when nothing was taken off. */
  readonly priceBeforeDiscount: number | null;
}

const wholePrice = ({ price }: CurrentReceiptLine): number => Math.round(price ?? 0) + 0;

function discounted({ lines, discounts }: Priced): readonly DiscountedLine[] {
  const wholeLines = lines.map((line) => ({ ...line, price: wholePrice(line) }));
  return applyDiscountWithDetails({ lines: wholeLines, discounts }).discountedLines.map(
    ({ discount = 0, ...line }) => ({
      ...line,
      price: line.price - discount,
      priceBeforeDiscount: discount ? line.price : null,
    }),
  );
}

interface Computed {
  readonly discounts: Priced['discounts'];
  readonly lines: readonly DiscountedLine[];
}

const computed = new WeakMap<readonly CurrentReceiptLine[], Computed>();

/** The lines with what they really cost. Computed once, since every change and every screen asks for it. */
export function linesWithDiscounts({ lines, discounts }: Priced): readonly DiscountedLine[] {
  const known = computed.get(lines);
  if (known && known.discounts === discounts) return known.lines;
  const result = discounted({ lines, discounts });
  computed.set(lines, { discounts, lines: result });
  return result;
}

const sumOf = (
  lines: readonly DiscountedLine[],
  amount: (line: DiscountedLine) => number,
  kind?: Restriction,
): number => lines.reduce((sum, line) => (!kind || isRestrictedTo(line, kind) ? sum + amount(line) : sum), 0);

const byKind = (lines: readonly DiscountedLine[], amount: (line: DiscountedLine) => number) => ({
  total: sumOf(lines, amount),
  services: sumOf(lines, amount, 'services'),
  products: sumOf(lines, amount, 'products'),
  giftVouchers: sumOf(lines, amount, 'giftVouchers'),
});

export function totalsOf(receipt: Priced): ReceiptTotals {
  const lines = linesWithDiscounts(receipt);
  return {
    ...byKind(lines, ({ price }) => price),
    beforeDiscount: byKind(lines, ({ price, priceBeforeDiscount }) => priceBeforeDiscount ?? price),
  };
}

/** What further discounts can take. */
export const discountableTotals = (receipt: Priced) =>
  byKind(linesWithDiscounts(receipt).filter(isDiscountable), ({ price }) => price);
