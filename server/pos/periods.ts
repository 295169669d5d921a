/*
 * Walks through the register periods a salon opened in a given range and reduces a period to its
 * cash figures. The generator reads from the database and yields one period at a time, its
 * unreadable receipts set aside. The sums are a plain calculation on a period and the instalment
 * plans handed in, without any reading.
 */
import { sumOf } from '../../src/helpers/sums';
import { cashFromInstalments } from '../../src/pos/deferredPayments/instalments';
import type { DeferredPayment } from '../../src/pos/deferredPayments/records';
import type { POSPeriodOperation, PosPeriod } from '../../src/pos/periods/records';
import { withReadableReceipts } from '../../src/pos/readableReceipt';
import { turn } from '../customers/digest';
import type { Database } from '../database/database';
import { isRecord } from '../http/exchange';
import type { Salon } from '../salons';
import { withLists } from './records';

const DAY = 86_400_000;

type StoredPeriod = PosPeriod & { readonly createdAt: number };

/**
 * A numeric createdAt is required because the query index and the sorting both rest on it.
 */
const isPeriod = (value: unknown): value is StoredPeriod => isRecord(value) && typeof value['createdAt'] === 'number';

/**
 * The periods that were opened in a range, oldest first. They are read day by day, with turns for others between. The
 * receipts that can't be read stand apart.
 */
export async function* periodsOpened(
  database: Database,
  salon: Salon,
  { from, to }: { from: number; to: number },
): AsyncGenerator<[id: string, period: StoredPeriod, unreadable: Readonly<Record<string, unknown>>]> {
  // Windows are counted from `from`, not from midnight. Both ends are inclusive, so one ends a
  // millisecond before the next begins: with from 0 and to 100,000,000 they are 0 to 86,399,999
  // and 86,400,000 to 100,000,000.
  for (let start = from; start <= to; start += DAY) {
    const found = database.read(salon.database, `pos_periods/${salon.id}`, {
      index: 'createdAt',
      start: { value: start, inclusive: true },
      end: { value: Math.min(to, start + DAY - 1), inclusive: true },
    });
    const ofDay = Object.entries(found ?? {}).flatMap(([id, record]): [string, StoredPeriod][] => {
      const period = withLists(record);
      return isPeriod(period) ? [[id, period]] : [];
    });
    // Sorting within one window is enough for the whole order, since the windows themselves ascend
    // without overlapping.
    for (const [id, stored] of ofDay.sort(([, one], [, other]) => one.createdAt - other.createdAt)) {
      const period = withReadableReceipts(stored);
      // Whatever the stored period has and the readable one lacks, found by receipt id.
      const others = Object.entries(stored.receipts ?? {}).filter(([receiptId]) => !period.receipts?.[receiptId]);
      yield [id, period, Object.fromEntries(others)];
    }
    // The read above is not awaited, so without this pause a long range would hold up everything
    // else in the process.
    await turn();
  }
}

/** What a period took and gave in cash, with the instalments that were paid in it, and without its receipts. */
export function periodSums(period: PosPeriod, plans: Iterable<DeferredPayment>) {
  const { createdAt, closedAt, initialAmount, finalAmount, receipts, operations } = period;
  const all = Object.values(operations ?? {});
  const operated = (type: POSPeriodOperation['type']) =>
    sumOf(all.map((operation) => (operation.type === type ? (operation.amount ?? 0) : 0)));
  const payments = Object.values(receipts ?? {}).flatMap(({ paymentMethods }) => Object.values(paymentMethods ?? {}));
  // An open period gets neither closedAt nor finalAmount, while a closed one without a counted
  // amount gets 0. In cashIn, negative cash payments reduce the sum: 5200 and -2000 from receipts
  // plus 1000 from instalments make 4200.
  return {
    createdAt,
    ...(closedAt && { closedAt, finalAmount: finalAmount ?? 0 }),
    initialAmount: initialAmount ?? 0,
    deposit: operated('deposit'),
    withdrawal: operated('withdrawal'),
    exceptionalWithdrawal: operated('exceptionalWithdrawal'),
    adjustment: operated('adjustment'),
    cashIn:
      sumOf(payments.map(({ method, amount }) => (method === 'cash' ? amount : 0))) +
      cashFromInstalments(plans, period),
  };
}
