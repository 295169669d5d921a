import { asList } from '../../helpers/lists';
import { kindOfLine, type StoredReceipt, type StoredReceiptLine } from '../receipt';

type WithLines = Pick<StoredReceipt, 'lines'>;

/** What a cancellation may hold beside the lines that it takes back: what was used or delivered, and stays paid. */
const staysPaid = ({ isAdjustment, isDeliveryFees, vatRate, serviceId, productId }: StoredReceiptLine): boolean =>
  Boolean(isAdjustment || isDeliveryFees) || (vatRate === 0 && !serviceId && !productId);

const sumOf = (lines: readonly StoredReceiptLine[]): number => lines.reduce((sum, { price }) => sum + (price || 0), 0);

/**
 * Whether each line of the sale stands in the cancellation with the opposite price. What else stands there gives nothing
 * back but visits that packages have paid.
 */
export function isReversedBy(sale: WithLines, cancellation: WithLines): boolean {
  const left = asList(cancellation.lines);
  const isWhole = asList(sale.lines).every((line) => {
    const place = left.findIndex(
      (other) =>
        kindOfLine(other) === kindOfLine(line) &&
        other.title === line.title &&
        (other.price || 0) + (line.price || 0) === 0,
    );
    return place >= 0 && left.splice(place, 1).length === 1;
  });
  const paidByPackages = asList(sale.lines).filter(({ paymentCureId }) => paymentCureId);
  return isWhole && left.every(staysPaid) && sumOf(left) + sumOf(paidByPackages) >= 0;
}
