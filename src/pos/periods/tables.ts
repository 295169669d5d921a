/*
 * Turns the stored receipts and operations of a period into rows with a footer, a description of
 * its cash, and its revenues. The functions take plain data and leave it unchanged; the one thing
 * kept between calls is the cache of receipt rows. Records are sorted by time for the tables,
 * while the cash and revenue sums read them in stored order. Operations pass through one rule for
 * their sign, so the operations table and the cash balance agree.
 */
import { DateTime } from 'luxon';
import {
  ADJUSTMENT_PERIOD_OPERATION,
  CASH_PAIEMENT_METHOD,
  DEPOSIT_PERIOD_OPERATION,
  EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION,
  IMMEDIATE_REVENUE_TYPES,
  PAID_RECEIPT_STATUS,
  type PeriodOperationType,
  type ReceiptStatus,
  type RevenueType,
  WITHDRAWAL_PERIOD_OPERATION,
} from '../../core/vocabulary';
import { asList } from '../../helpers/lists';
import { compareTexts } from '../../helpers/ordering';
import { cashFromInstalments } from '../deferredPayments/instalments';
import type { DeferredPayment } from '../deferredPayments/records';
import {
  countedPayments,
  equalShares,
  isStaffList,
  kindOfLine,
  type StaffShares,
  type StoredReceipt,
  type StoredReceiptLine,
  staffOf,
  withoutVAT,
} from '../receipt';
import type { POSPeriodOperation, PosPeriod } from './records';

/** Amounts by a key, such as the payment method. What is missing is 0. */
export type Amounts = Readonly<Record<string, number>>;

/** The rows of a period, and the line below them that adds them up. */
export interface PeriodTable<Row, Footer> {
  readonly rows: readonly Row[];
  readonly footer: Footer & { readonly isFooter: true };
}

/**
 * A null, undefined or NaN amount counts as 0, so one incomplete record doesn't spoil the whole
 * sum.
 */
const sumOf = <Item>(items: readonly Item[], amount: (item: Item) => number | null | undefined): number =>
  items.reduce((sum, item) => sum + (amount(item) || 0), 0);

/**
 * A key appears only once an item has it, so readers have to expect undefined for the others.
 * Amounts of 5000 and -5000 under one key leave that key with 0.
 */
function amountsBy<Item>(items: readonly Item[], key: (item: Item) => string, amount: (item: Item) => number): Amounts {
  const amounts: Record<string, number> = {};
  for (const item of items) amounts[key(item)] = (amounts[key(item)] ?? 0) + amount(item);
  return amounts;
}

/** In the order in which they were made; of one moment, in the order of their ids. */
const inOrder = <Record extends { readonly createdAt: number }>(
  records: Readonly<{ [id: string]: Record }> | null | undefined,
): [string, Record][] =>
  Object.entries(records ?? {}).sort(
    ([id, one], [otherId, other]) => one.createdAt - other.createdAt || compareTexts(id, otherId),
  );

export interface ReceiptRow {
  readonly id: string;
  readonly sequence: number;
  readonly number: number;
  readonly date: DateTime;
  readonly customer?: string;
  readonly status: ReceiptStatus;
  /**
   * The sum of the line prices, not of the payments; negative when the lines are those of a
   * cancellation.
   */
  readonly total: number;
}

/** A receipt that did not change keeps its row, which then isn't drawn again. */
const receiptRows = new WeakMap<StoredReceipt, ReceiptRow>();

/**
 * The cache goes by the receipt object alone, id not included. A changed receipt must therefore
 * arrive as a new object: one altered in place would keep its old row. The WeakMap lets go of a
 * row once its receipt is no longer used elsewhere.
 */
function rowOf(id: string, receipt: StoredReceipt): ReceiptRow {
  const known = receiptRows.get(receipt);
  if (known) return known;
  const { sequence, number, createdAt, customer, status, lines } = receipt;
  const row = {
    id,
    sequence,
    number,
    date: DateTime.fromMillis(createdAt),
    customer: customer?.name,
    status: status ?? PAID_RECEIPT_STATUS,
    total: sumOf(asList(lines), ({ price }) => price),
  };
  receiptRows.set(receipt, row);
  return row;
}

export function receiptsTable({ receipts }: PosPeriod): PeriodTable<ReceiptRow, { count: number; total: number }> {
  // Rows are looked up after sorting, so a new receipt changes the list but not the row objects of
  // the others.
  const rows = inOrder(receipts).map(([id, receipt]) => rowOf(id, receipt));
  return { rows, footer: { isFooter: true, count: rows.length, total: sumOf(rows, ({ total }) => total) } };
}

/** A row for each payment of each receipt. */
export interface PaymentRow {
  readonly receiptId: string;
  /**
   * Position among the counted payments of the receipt, from 0; together with receiptId it
   * identifies the row.
   */
  readonly paymentIndex: number;
  /**
   * The same on each row of one receipt, so that a row knows how many belong together.
   */
  readonly paymentsCount: number;
  readonly sequence: number;
  readonly number: number;
  readonly method: string;
  readonly total: number;
}

interface PaymentsFooter {
  /**
   * Counts payments, not receipts: one paid partly in cash and partly by card adds 2.
   */
  readonly count: number;
  readonly total: number;
  /** Sum and number of payments, by method. */
  readonly amounts: Amounts;
  readonly counts: Amounts;
}

export function paymentsTable({ receipts }: PosPeriod): PeriodTable<PaymentRow, PaymentsFooter> {
  const rows = inOrder(receipts).flatMap(([receiptId, receipt]) => {
    // The amounts come from countedPayments and not straight from the stored ones, because a
    // deferred payment is stored without a sign even on a cancellation. A cancelled sale of 9000
    // thus counts as -9000 here.
    const payments = countedPayments(receipt);
    const { sequence, number } = receipt;
    return payments.map((payment, paymentIndex) => ({
      receiptId,
      paymentIndex,
      paymentsCount: payments.length,
      sequence,
      number,
      method: payment.method,
      total: payment.amount || 0,
    }));
  });
  const methodOf = ({ method }: PaymentRow) => method;
  return {
    rows,
    footer: {
      isFooter: true,
      count: rows.length,
      total: sumOf(rows, ({ total }) => total),
      amounts: amountsBy(rows, methodOf, ({ total }) => total),
      counts: amountsBy(rows, methodOf, () => 1),
    },
  };
}

/**
 * Only a deposit adds; any other type takes away, so an adjustment of 200 counts as -200.
 * Subtracting from 0 instead of negating keeps an amount of 0 from becoming -0.
 */
const signed = ({ type, amount = 0 }: POSPeriodOperation): number =>
  type === DEPOSIT_PERIOD_OPERATION ? amount : 0 - amount;

export interface OperationRow {
  readonly id: string;
  readonly date: DateTime;
  readonly type: PeriodOperationType;
  /** As it was entered, and as it counts in the balance. */
  readonly entered: number;
  readonly amount: number;
  readonly comment: string;
  readonly withdrawalType?: string | null;
}

export function operationsTable({
  operations,
}: PosPeriod): PeriodTable<OperationRow, { count: number; total: number; amounts: Amounts }> {
  const rows = inOrder(operations).map(([id, operation]) => ({
    id,
    date: DateTime.fromMillis(operation.createdAt),
    type: operation.type,
    entered: operation.amount ?? 0,
    amount: signed(operation),
    comment: operation.comment ?? '',
    withdrawalType: operation.withdrawalType,
  }));
  return {
    rows,
    footer: {
      isFooter: true,
      count: rows.length,
      total: sumOf(rows, ({ amount }) => amount),
      amounts: amountsBy(
        rows,
        ({ type }) => type,
        ({ amount }) => amount,
      ),
    },
  };
}

/**
 * The keys of operationsBalances are derived from this list. A type added here makes the compiler
 * ask for its balance in describeCash.
 */
const STORED_OPERATIONS = [
  DEPOSIT_PERIOD_OPERATION,
  WITHDRAWAL_PERIOD_OPERATION,
  EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION,
  ADJUSTMENT_PERIOD_OPERATION,
] as const;

export interface CashDescription {
  readonly isDefined: true;
  readonly initialAmount: number;
  /** By type of operation, as they count in the balance. */
  readonly operationsBalances: Readonly<Record<(typeof STORED_OPERATIONS)[number], number>>;
  /** Cash that sales brought in, and that cancellations took out. */
  readonly cashEntries: number;
  /**
   * Zero or negative, so it is added to cashEntries and not subtracted.
   */
  readonly cashExits: number;
  /**
   * Entries and exits together: 5000 and -5000 give 0.
   */
  readonly cashPayments: number;
  readonly operationsBalance: number;
  /** The cash that should lie in the drawer. */
  readonly balance: number;
}

/**
 * Needs no closed period: a missing initial amount, missing receipts and missing operations count
 * as nothing. The deferred payments are gone through once, in cashFromInstalments, so an iterator
 * that can't be restarted will do.
 */
export function describeCash(period: PosPeriod, deferredPayments: Iterable<DeferredPayment>): CashDescription {
  const cash = Object.values(period.receipts ?? {})
    .flatMap(({ paymentMethods }) => asList(paymentMethods))
    .filter(({ method }) => method === CASH_PAIEMENT_METHOD)
    .map(({ amount }) => amount || 0);
  // Splitting by sign puts each payment on one side and adds 0 to the other, so the two sums
  // together are again the whole.
  const cashEntries = sumOf(cash, (amount) => Math.max(amount, 0));
  const cashExits = sumOf(cash, (amount) => Math.min(amount, 0));
  const operations = Object.values(period.operations ?? {});
  const balanceOf = (type: PeriodOperationType) =>
    sumOf(
      operations.filter((operation) => operation.type === type),
      signed,
    );
  // Taken over all operations rather than from the balances by type, so an operation of a type not
  // listed there still counts in the balance.
  const operationsBalance = sumOf(operations, signed);
  const initialAmount = period.initialAmount ?? 0;
  const cashPayments = cashEntries + cashExits;
  return {
    isDefined: true,
    initialAmount,
    operationsBalances: {
      deposit: balanceOf(DEPOSIT_PERIOD_OPERATION),
      withdrawal: balanceOf(WITHDRAWAL_PERIOD_OPERATION),
      exceptionalWithdrawal: balanceOf(EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION),
      adjustment: balanceOf(ADJUSTMENT_PERIOD_OPERATION),
    },
    cashEntries,
    cashExits,
    cashPayments,
    operationsBalance,
    balance: initialAmount + operationsBalance + cashPayments + cashFromInstalments(deferredPayments, period),
  };
}

export interface PeriodRevenues {
  readonly total: number;
  /** Without vouchers and packages, which count when they are used. */
  readonly totalRevenue: number;
  /**
   * What the receipts count by all methods, deferred payments included; it can differ from the
   * revenue, for instance when vouchers are sold.
   */
  readonly paymentMethodsTotal: number;
  readonly vatExcluded: number;
  readonly vatTotal: number;
  /**
   * Every receipt of the period, cancellations too.
   */
  readonly receiptsCount: number;
  /** By the id of whatever was sold. */
  readonly services: Amounts;
  readonly calendars: Readonly<Record<'people' | 'resources', Amounts>>;
  /**
   * Taken from all lines, so vouchers and packages have their sums here although totalRevenue
   * leaves them out.
   */
  readonly types: Readonly<Record<RevenueType, number>>;
}

/**
 * Steps without a seller are gathered under this one key. They take a share like a seller does, so
 * the named sellers don't get the part that nobody is named for.
 */
const NO_SELLER = '';

/** The calendars that share a line: those it names, its seller, or the sellers of its steps. */
function sharesOf({ calendars, seller, steps }: StoredReceiptLine, receipt: StoredReceipt): StaffShares {
  // The order decides: calendars named on the line win over its seller, and the steps are asked
  // last.
  if (calendars) return calendars;
  if (seller) return [seller];
  // A seller on the receipt itself also keeps the steps from being asked, and the line then goes
  // to nobody.
  if (receipt.seller || !steps) return [];
  // The set lets a seller of several steps share once, in the order of first appearance, which
  // settles who gets the rest in equalShares.
  const sellers = [...new Set(asList(steps).map((step) => step.seller ?? NO_SELLER))];
  return sellers.length > 0 ? equalShares(sellers) : [];
}

export function revenuesOf(
  { receipts }: PosPeriod,
  calendarTypes: { get(id: string): 'people' | 'resources' | undefined },
): PeriodRevenues {
  const all = Object.values(receipts ?? {});
  const lines = all.flatMap((receipt) =>
    asList(receipt.lines).map((line) => ({ line, receipt, price: line.price || 0, type: kindOfLine(line) })),
  );
  // Only these lines count as revenue, for VAT and for calendars. The others, such as vouchers,
  // still count in total, types and services.
  const immediate = lines.filter(({ type }) => IMMEDIATE_REVENUE_TYPES.some((each) => each === type));
  const services: Record<string, number> = {};
  for (const { line, price } of lines) {
    // The first id that is there names what was sold; a line without any is left out of services
    // but not out of the totals.
    const id = line.serviceId ?? line.productId ?? line.giftVoucherId ?? line.cureId;
    if (id) services[id] = (services[id] ?? 0) + price;
  }
  const calendars: Record<'people' | 'resources', Record<string, number>> = { people: {}, resources: {} };
  for (const { line, receipt, price } of immediate) {
    const shares = sharesOf(line, receipt);
    // A list gives each calendar the whole price, a record only its share: 1000 for [lea, max] is
    // 1000 each, but with 0.333 and 0.667 it is 333 and 667. Each share is rounded on its own, to
    // keep whole amounts.
    const attributed = isStaffList(shares)
      ? staffOf(shares).map((id) => [id, price] as const)
      : Object.entries(shares).map(([id, share]) => [id, Math.round(price * share)] as const);
    for (const [id, amount] of attributed) {
      // An id without a type, such as that of a calendar that is gone, gets no entry; its amount
      // stays in the total revenue.
      const type = calendarTypes.get(id);
      if (type) calendars[type][id] = (calendars[type][id] ?? 0) + amount;
    }
  }
  const totalRevenue = sumOf(immediate, ({ price }) => price);
  // Worked out line by line, since each has its own rate, and one without a rate counts as 0%. The
  // VAT is then what remains of the revenue, so both parts always add up to it: 1200 at 20% is
  // 1000 and 200.
  const vatExcluded = sumOf(immediate, ({ line, price }) => withoutVAT(price, line.vatRate || 0));
  const ofType = (wanted: RevenueType) =>
    sumOf(
      lines.filter(({ type }) => type === wanted),
      ({ price }) => price,
    );
  return {
    total: sumOf(lines, ({ price }) => price),
    totalRevenue,
    paymentMethodsTotal: sumOf(all.flatMap(countedPayments), ({ amount }) => amount),
    vatExcluded,
    vatTotal: totalRevenue - vatExcluded,
    receiptsCount: all.length,
    services,
    calendars,
    types: {
      serviceId: ofType('serviceId'),
      productId: ofType('productId'),
      giftVoucherId: ofType('giftVoucherId'),
      other: ofType('other'),
      cureId: ofType('cureId'),
    },
  };
}
