/*
 * Reads a salon's register records from the database and hands them out as typed values. Stored
 * values are mostly turned back into lists where their keys call for it, and then checked. What
 * fails the check is left out of a collection or becomes undefined as a single receipt, whereas a
 * missing business record throws. Instalment plans skip the conversion and keep their keys.
 */
import type { PaymentMethod } from '../../src/catalogue/paymentMethods/state';
import type { Business } from '../../src/core/business/records';
import type { DeferredPayment } from '../../src/pos/deferredPayments/records';
import { isReadableReceipt } from '../../src/pos/readableReceipt';
import type { StoredReceipt } from '../../src/pos/receipt';
import type { LoyaltyRules } from '../../src/vouchers/loyalty';
import type { Database } from '../database/database';
import { isRecord } from '../http/exchange';
import type { Salon } from '../salons';

/** The tree keeps lists as records "0", "1", …: the register's rules know them as the clients of the database give them. */
export function withLists(value: unknown): unknown {
  if (!isRecord(value)) return value;
  // Children are converted first, so lists at any depth are restored.
  const entries = Object.entries(value).map(([key, child]) => [key, withLists(child)] as const);
  // Names stand behind numbers: one look is enough for most records.
  if (!/^\d/.test(entries.at(-1)?.[0] ?? '')) return Object.fromEntries(entries);
  // Leading zeros and more than nine digits do not count as a place. They become NaN, which fails
  // the comparison below.
  const places = entries.map(([key]) => (/^(0|[1-9]\d{0,8})$/.test(key) ? Number(key) : Number.NaN));
  // Some gaps are allowed, but each place must be below twice the number of entries. Keys 0, 1 and
  // 3 make a list, as 3 < 6; keys 5 and 9 stay a record, as 5 is not below 4.
  if (places.length === 0 || !places.every((place) => place < 2 * places.length)) return Object.fromEntries(entries);
  const list: unknown[] = [];
  // Children go to their own places, so keys 0, 1 and 3 give a list of length 4 with a hole at 2.
  for (const [index, [, child]] of entries.entries()) list[places[index] ?? 0] = child;
  return list;
}

type Check<Entry> = (value: unknown) => value is Entry;

const isBusiness: Check<Business> = (value): value is Business => isRecord(value) && typeof value['name'] === 'string';
const isProgram: Check<LoyaltyRules> = (value): value is LoyaltyRules => isRecord(value);
const isPaymentMethod: Check<PaymentMethod> = (value): value is PaymentMethod => isRecord(value);
/**
 * Checked on the record as the database gives it, before any conversion to lists.
 */
const isDeferredPayment: Check<DeferredPayment> = (value): value is DeferredPayment =>
  isRecord(value) && isRecord(value['payments']);

/**
 * Entries that fail the check are skipped silently, so one bad record doesn't block the rest. A
 * missing node gives an empty map.
 */
function collection<Entry>(database: Database, salon: Salon, node: string, isEntry: Check<Entry>): Map<string, Entry> {
  const records = Object.entries(database.read(salon.database, `${node}/${salon.id}`) ?? {});
  return new Map(
    records.flatMap(([id, record]): [string, Entry][] => {
      const entry = withLists(record);
      return isEntry(entry) ? [[id, entry]] : [];
    }),
  );
}

/**
 * Lists are restored before the check, so the receipt is judged in the form in which it is
 * returned.
 */
export const receiptIn = (value: unknown): StoredReceipt | undefined => {
  const receipt = withLists(value);
  return isReadableReceipt(receipt) ? receipt : undefined;
};

export const receiptAt = (database: Database, salon: Salon, periodId: string, receiptId: string) =>
  receiptIn(database.read(salon.database, `pos_periods/${salon.id}/${periodId}/receipts/${receiptId}`));

export function businessOf(database: Database, salon: Salon): Business {
  const business = withLists(database.read(salon.database, `businesses/${salon.id}`));
  if (!isBusiness(business)) throw new Error('The salon has no record');
  return business;
}

export const paymentMethodsOf = (database: Database, salon: Salon) =>
  collection(database, salon, 'business_payment_methods', isPaymentMethod);
export const loyaltyProgramsOf = (database: Database, salon: Salon) =>
  collection(database, salon, 'business_loyalty_programs', isProgram);

/** Instalments are known by their keys, also where these are numbers. */
export const deferredPaymentsOf = (database: Database, salon: Salon): Map<string, DeferredPayment> =>
  new Map(
    Object.entries(database.read(salon.database, `business_deferred_payments/${salon.id}`) ?? {}).flatMap(
      ([id, record]): [string, DeferredPayment][] => (isDeferredPayment(record) ? [[id, record]] : []),
    ),
  );
