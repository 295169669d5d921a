import type { StoredReceipt, StoredReceiptLine } from '../receipt';

/** Receipts as a period keeps them, with what a test says. */
export const exampleLine = (changes: Partial<StoredReceiptLine> = {}): StoredReceiptLine => ({
  title: 'Brushing',
  serviceId: 'brushing',
  price: 1200,
  vatRate: 0.2,
  ...changes,
});

export const exampleReceipt = (changes: Partial<StoredReceipt> = {}): StoredReceipt => ({
  number: 1,
  sequence: 1,
  createdAt: 1000,
  requestedAt: 1000,
  gdhTimestamp: '20260301090500',
  lines: [exampleLine()],
  paymentMethods: [{ method: 'cash', amount: 1200 }],
  ...changes,
});
