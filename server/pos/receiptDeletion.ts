/*
 * Decides whether a cancelled sale may disappear, and removes it together with its cancellation.
 * The checks go from the salon's permission, through the match of the two receipts, to traces the
 * sale left elsewhere and the state of the current period. Nothing is written until all have
 * passed, and then the removals and the note about them go into one update.
 */
import { asList } from '../../src/helpers/lists';
import { hasDeletablePms } from '../../src/pos/cancellation/receiptDeletion';
import { isReversedBy } from '../../src/pos/cancellation/reversal';
import type { BackEnd } from '../backEnd';
import type { Database } from '../database/database';
import { isRecord, Refusal } from '../http/exchange';
import { readSalon, type Salon } from '../salons';
import { businessOf, receiptAt } from './records';

/**
 * Stored as it is in the current period's deletedReceipts, so renaming a field changes the stored
 * data.
 */
export interface CancelledSale {
  posPeriodId: string;
  receiptId: string;
  cancelledByPosPeriodId: string;
  cancelledByReceiptId: string;
}

/** Whether nothing was paid with these vouchers and packages, or all of it was given back. */
export async function areUnspent({ history }: BackEnd, businessId: string, ids: readonly string[]): Promise<boolean> {
  if (ids.length === 0) return true;
  // Payments and returns are summed per id, so 2900 paid and 2900 given back leave 0.
  const spent = new Map<string, number>();
  for (const { paidWith } of await history.sales(businessId)) {
    for (const [id, amount] of Object.entries(paidWith)) spent.set(id, (spent.get(id) ?? 0) + amount);
  }
  // An id that was never used and one whose sum is 0 both pass; any other sum, even a negative
  // one, does not.
  return ids.every((id) => !spent.get(id));
}

/** The law of one country only allows it, and its salons can refuse. */
export function mayDeleteReceipts(database: Database, salon: Salon): boolean {
  const { countryCode, settings } = businessOf(database, salon);
  // A salon without this setting may delete.
  return countryCode === 'BE' && !settings?.pos?.isHidingReceiptDeletion;
}

/** Removes a sale and its cancellation together. */
export async function deleteCancelledSale(
  backEnd: BackEnd,
  businessId: string,
  currentPeriodId: string,
  sale: CancelledSale,
) {
  const { database } = backEnd;
  const salon = readSalon(database, businessId);
  if (!mayDeleteReceipts(database, salon)) throw new Refusal(403, 'This salon deletes no receipts.');
  const { posPeriodId, receiptId, cancelledByPosPeriodId, cancelledByReceiptId } = sale;
  // A receipt that is missing or unreadable comes back as undefined and ends in the 400 below.
  const receipt = receiptAt(database, salon, posPeriodId, receiptId);
  const cancellation = receiptAt(database, salon, cancelledByPosPeriodId, cancelledByReceiptId);
  const [cancelled, cancelledBy] = [cancellation?.cancelling, receipt?.cancelledBy];
  // The cancellation must name both the period and the receipt of the sale. The sale's own mark
  // may be absent, but must not name another receipt.
  const belongTogether =
    cancelled?.periodId === posPeriodId &&
    cancelled.receiptId === receiptId &&
    // The mark on the sale can still be under way.
    (!cancelledBy || cancelledBy.receiptId === cancelledByReceiptId);
  if (!receipt || !cancellation || !belongTogether || !isReversedBy(receipt, cancellation))
    throw new Refusal(400, 'This is no cancelled sale with its cancellation.');
  const sold = receipt.lines.flatMap(({ emittedCuresId, emittedGiftVouchersId }) => [
    ...asList(emittedCuresId),
    ...asList(emittedGiftVouchersId),
  ]);
  // Either trace is enough to refuse. The sales history is searched only if the payment methods
  // have not already decided it.
  if (hasDeletablePms(receipt) || !(await areUnspent(backEnd, businessId, sold))) {
    throw new Refusal(403, 'This sale has left traces elsewhere and stays.');
  }

  const periods = `pos_periods/${businessId}`;
  // Read after the last awaited check. An await between here and the update would let another
  // deletion work out the same place.
  const current = database.read(salon.database, `${periods}/${currentPeriodId}`);
  if (!isRecord(current) || current['closedAt']) throw new Refusal(400, 'This period is not open.');
  const deleted = Object.keys(isRecord(current['deletedReceipts']) ? current['deletedReceipts'] : {});
  // One past the highest number in use: keys 0 and 1 give 2, and no keys give -1 + 1 = 0. Gaps are
  // not filled.
  const place = Math.max(-1, ...deleted.map(Number).filter(Number.isInteger)) + 1;
  // A null removes what lies at its path. Sent as one update, so that neither receipt goes without
  // the other or without the note.
  await database.update(salon.database, periods, {
    [`${posPeriodId}/receipts/${receiptId}`]: null,
    [`${cancelledByPosPeriodId}/receipts/${cancelledByReceiptId}`]: null,
    [`${currentPeriodId}/deletedReceipts/${place}`]: sale,
  });
}
