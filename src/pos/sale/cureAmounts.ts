import { equalAmounts } from '../receipt';
import type { ApplicableCure, CurrentReceipt } from './records';
import { linesWithDiscounts } from './totals';

const isUsedUp = ({ lines }: Pick<ApplicableCure, 'lines'>): boolean =>
  Object.values(lines).some(({ willBeThelastUse }) => willBeThelastUse);

/** What the visits of a package pay. Its last visit takes what is left of the price. */
export const amountOfCure = (cure: ApplicableCure): number =>
  isUsedUp(cure)
    ? cure.remainingAmount || cure.unitPrice * (cure.quantity - 1) + cure.lastVisitPrice
    : cure.unitPrice * cure.quantity;

/** Of a price, what each visit is worth. */
export function visitPrices(price: number, visits: number): { unitPrice: number; lastVisitPrice: number } {
  const unitPrice = Math.floor(price / visits);
  return { unitPrice, lastVisitPrice: price - (visits - 1) * unitPrice };
}

/** A package that is sold and used on the same sale is worth what its line really costs. */
export function pricedNewCure(receipt: CurrentReceipt, cure: ApplicableCure): ApplicableCure {
  const line = linesWithDiscounts(receipt).find(({ emittedCuresId }) => emittedCuresId?.includes(cure.id));
  if (!line || !cure.isNew || cure.price) return cure;
  const place = line.emittedCuresId?.indexOf(cure.id) ?? 0;
  const price = equalAmounts(line.price, line.quantity || 1)[place] ?? 0;
  return { ...cure, price, remainingAmount: price, ...visitPrices(price, cure.originalQuantity || 1) };
}
