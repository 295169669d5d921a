import { DateTime } from 'luxon';
import {
  CANCELLED,
  CASH_IN,
  CASH_PAIEMENT_METHOD,
  COMING,
  CURE_PAIEMENT_METHOD,
  DEFERRED_PAYMENT_METHOD,
  GIFT_VOUCHER_PAIEMENT_METHOD,
  OUTDATED,
  PAID,
  REFUND,
  UNPAID,
} from '../../core/vocabulary';
import { asList } from '../../helpers/lists';
import type {
  DeferredPayment,
  DeferredPaymentStatus,
  EnhancedDeferredPayment,
  EnhancedInstalment,
  Instalment,
} from './records';

type Entry<Item> = readonly [string, Item];

const sumOf = <Item>(items: readonly Item[], amount: (item: Item) => number | undefined): number =>
  items.reduce((sum, item) => sum + (amount(item) ?? 0), 0);

const byDueDate = <Item extends Instalment>([, a]: Entry<Item>, [, b]: Entry<Item>): number =>
  (a.dueDate ?? 0) - (b.dueDate ?? 0);

/** What is due by the end of the day is paid with the sale, also when midnight has passed since it was chosen. */
export const isPaidWithSale = ({ dueDate }: { readonly dueDate?: number | null }, at: number): boolean =>
  Boolean(dueDate) && Number(dueDate) <= DateTime.fromMillis(at).endOf('day').toMillis();

const DAYS_OF_GRACE = 7;

/** How soon something is due, by the calendar of the salon. */
function dueStatus(dueDate: number | undefined, today: DateTime<boolean>): DeferredPaymentStatus {
  const day = DateTime.fromMillis(dueDate ?? Number.NaN).startOf('day');
  if (!day.isValid) return 'error';
  if (day < today.minus({ days: DAYS_OF_GRACE })) return OUTDATED;
  return day <= today.plus({ days: 1 }) ? CASH_IN : COMING;
}

function statusOfInstalment(
  instalment: Instalment,
  record: DeferredPayment,
  today: DateTime<boolean>,
): DeferredPaymentStatus {
  if (instalment.status === REFUND) return REFUND;
  if (instalment.paidAt) return PAID;
  if (instalment.unpaidAt) return UNPAID;
  if (record.cancelledAt) return CANCELLED;
  if (record.unpaidAt) return UNPAID;
  return dueStatus(instalment.dueDate, today);
}

const withAmount = (instalment: EnhancedInstalment, amount: number, changes: Partial<EnhancedInstalment>) => {
  const [first, ...others] = asList(instalment.paymentMethods);
  return { ...instalment, ...changes, amount, paymentMethods: [{ ...first, amount }, ...others] };
};

const NOT_GIVEN_BACK: readonly string[] = [DEFERRED_PAYMENT_METHOD, CURE_PAIEMENT_METHOD, GIFT_VOUCHER_PAIEMENT_METHOD];
const ORDER_OF_CANCELLED: readonly DeferredPaymentStatus[] = [PAID, REFUND, UNPAID, CANCELLED];

/** All that were given back become one row, in the place of the first of them; likewise all that were cancelled. */
function merged(entries: readonly EnhancedInstalment[], status: DeferredPaymentStatus): readonly EnhancedInstalment[] {
  const alike = entries.filter((entry) => entry.status === status);
  const [first] = alike;
  if (!first || alike.length === 1) return entries;
  const whole = withAmount(
    first,
    sumOf(alike, ({ amount }) => amount),
    {},
  );
  return entries.flatMap((entry) => (entry === first ? whole : entry.status === status ? [] : entry));
}

/** What became of the instalments when their sale was cancelled: some were paid, some given back, some never due. */
function afterCancellation(
  record: DeferredPayment,
  ordered: readonly Entry<EnhancedInstalment>[],
): readonly Entry<EnhancedInstalment>[] {
  const stored = Object.entries(record.payments ?? {});
  const refundable = record.refundableDeferredPayment ?? 0;
  const refundSum = sumOf(asList(record.refundMethods), ({ method, amount }) =>
    NOT_GIVEN_BACK.includes(method) ? 0 : amount,
  );
  const refunded = -refundSum;
  const paidTotal = sumOf(stored, ([, { paidAt, amount }]) => (paidAt ? amount : 0));
  const total = sumOf(stored, ([, { amount }]) => amount);
  const firstUnpaid = stored.find(([, { paidAt }]) => !paidAt)?.[0];

  const entries: EnhancedInstalment[] = [];
  const isSplit = () => entries.some(({ hasBeenSplit }) => hasBeenSplit);
  for (const [key, instalment] of ordered) {
    const amount = instalment.amount ?? 0;
    if (refundable < 0) {
      if (isSplit()) continue;
      if (instalment.paidAt || key !== firstUnpaid) {
        entries.push({ ...instalment, paymentId: key });
        continue;
      }
      entries.push(
        withAmount(instalment, refundSum, {
          paymentId: `${key}part1`,
          status: record.unpaidAt ? UNPAID : PAID,
          paidAt: record.cancelledAt,
        }),
        withAmount(instalment, -refundable, {
          paymentId: `${key}part2`,
          status: CANCELLED,
          cancelledAt: record.cancelledAt,
          hasBeenSplit: true,
        }),
      );
      continue;
    }
    const place = stored.findIndex(([id]) => id === key);
    const cumulated = sumOf(stored.slice(0, place + 1), ([, each]) => each.amount);
    if (instalment.paidAt && !isSplit() && cumulated > paidTotal - refunded) {
      if (total - refundable <= 0 || amount === 0) {
        entries.push({ ...instalment, paymentId: key, status: REFUND });
        continue;
      }
      // What was given back is the end of what had been paid.
      const givenBack = Math.min(cumulated - (paidTotal - refunded), amount);
      entries.push(
        withAmount(instalment, amount - givenBack, { paymentId: `${key}part1`, status: PAID, hasBeenSplit: true }),
        withAmount(instalment, givenBack, { paymentId: `${key}part2`, status: REFUND }),
      );
      continue;
    }
    const { status } = instalment;
    const final = () => {
      if (record.unpaidAt) return status === PAID ? PAID : UNPAID;
      if (status === CANCELLED) return CANCELLED;
      return status === PAID && isSplit() ? REFUND : PAID;
    };
    entries.push({ ...instalment, paymentId: key, status: final() });
  }

  const shown = merged(
    merged(
      entries.filter(({ amount }) => amount),
      REFUND,
    ),
    CANCELLED,
  );
  return [...shown]
    .sort((a, b) => ORDER_OF_CANCELLED.indexOf(a.status) - ORDER_OF_CANCELLED.indexOf(b.status))
    .map((entry) => [entry.paymentId ?? '', entry] as const);
}

/** The instalments of a record as they stand today. */
export function enhancePayments(
  record: DeferredPayment,
  deferredPaymentId: string,
  today: DateTime<boolean> = DateTime.now().startOf('day'),
): readonly Entry<EnhancedInstalment>[] {
  const ordered = Object.entries(record.payments ?? {})
    .map(
      ([key, instalment]) =>
        [key, { ...instalment, status: statusOfInstalment(instalment, record, today), deferredPaymentId }] as const,
    )
    .sort(byDueDate);
  return record.cancelledAt ? afterCancellation(record, ordered) : ordered;
}

/** Instalments that nobody has paid yet, the next one first. */
const openInstalments = ({ payments = {} }: DeferredPayment): readonly Entry<Instalment>[] =>
  Object.entries(payments)
    .filter(([, { paidAt }]) => !paidAt)
    .sort(byDueDate);

function statusOf(
  record: DeferredPayment,
  next: Instalment | undefined,
  today: DateTime<boolean>,
): DeferredPaymentStatus {
  if (record.cancelledAt) return CANCELLED;
  if (record.refundPayments) return REFUND;
  if (!next) return PAID;
  return record.unpaidAt ? UNPAID : dueStatus(next.dueDate, today);
}

export function enhanceDeferredPayment(
  record: DeferredPayment,
  id: string,
  today: DateTime<boolean> = DateTime.now().startOf('day'),
): EnhancedDeferredPayment {
  const open = openInstalments(record);
  const next = open[0]?.[1];
  const status = statusOf(record, next, today);
  const isCancelled = status === CANCELLED;
  return {
    ...record,
    id,
    totalAmount: sumOf(Object.values(record.payments ?? {}), ({ amount }) => amount),
    remainingToPay: isCancelled ? 0 : sumOf(open, ([, { amount }]) => amount),
    remainingDeadlines: isCancelled ? 0 : open.length,
    nextDeadline: next?.dueDate,
    nextAmountDeadline: next?.amount,
    status,
    payments: enhancePayments(record, id, today),
  };
}

/** Neither given up nor cancelled, with something left to pay. */
export const isPending = ({ unpaidAt, cancelledAt, payments }: EnhancedDeferredPayment): boolean =>
  !unpaidAt && !cancelledAt && payments.some(([, { paidAt }]) => !paidAt);

/** A period of the register, as far as it tells what was paid in it. */
interface Span {
  readonly createdAt?: number | null;
  readonly closedAt?: number | null;
}

const isWithin = (moment: number | null | undefined, { createdAt, closedAt }: Span): boolean =>
  Boolean(moment) && Number(moment) > Number(createdAt) && (!closedAt || Number(moment) < closedAt);

const instalmentsPaidIn = (records: Iterable<DeferredPayment>, period: Span | undefined) =>
  period
    ? [...records].flatMap((record) =>
        Object.values(record.payments ?? {})
          .filter(({ paidAt }) => isWithin(paidAt, period))
          .map((instalment) => ({ record, instalment, paid: asList(instalment.paymentMethods)[0] })),
      )
    : [];

/** What instalments brought into the drawer during a period. */
export const cashFromInstalments = (records: Iterable<DeferredPayment>, period: Span | undefined): number =>
  sumOf(instalmentsPaidIn(records, period), ({ instalment, paid }) =>
    paid?.method === CASH_PAIEMENT_METHOD ? instalment.amount : 0,
  );

/** A row for each instalment paid during a period, the newest sale first, and their totals; null when there was none. */
export function instalmentRows(records: Iterable<DeferredPayment>, period: Span | undefined) {
  const rows = instalmentsPaidIn(records, period)
    .map(({ record, paid }) => ({
      createdAt: record.createdAt,
      customer: record.customer,
      method: paid?.method ?? '',
      amount: paid?.amount ?? 0,
    }))
    .sort((a, b) => (b.createdAt ?? 0) - (a.createdAt ?? 0));
  if (rows.length === 0) return null;
  const amounts: Record<string, number> = {};
  for (const { method, amount } of rows) amounts[method] = (amounts[method] ?? 0) + amount;
  return { rows, footer: { isFooter: true as const, total: sumOf(rows, ({ amount }) => amount), amounts } };
}
