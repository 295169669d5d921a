import { isPlainRecord } from '../helpers/records';
import type { StoredReceipt } from './receipt';

/**
 * Whether a stored receipt can be shown and counted. A mark can have come without its receipt, and must not keep the
 * others of its day from view.
 */
export const isReadableReceipt = (value: unknown): value is StoredReceipt => {
  if (!isPlainRecord(value) || typeof value['createdAt'] !== 'number') return false;
  const lines = Object.values(value['lines'] ?? {});
  return typeof value['lines'] === 'object' && lines.length > 0 && lines.every(isPlainRecord);
};

type Receipts = Readonly<Record<string, StoredReceipt>>;

/** The same period, as long as all of its receipts can be read. */
export function withReadableReceipts<Period extends { readonly receipts?: Receipts | null }>(period: Period): Period {
  const receipts = Object.entries(period.receipts ?? {});
  const readable = receipts.filter(([, receipt]) => isReadableReceipt(receipt));
  return readable.length === receipts.length ? period : { ...period, receipts: Object.fromEntries(readable) };
}
