import { createSelector } from '@reduxjs/toolkit';
import { Map } from 'immutable';
import { wholeCollection } from '../../catalogue/definitions';
import { businessPaymentMethods, paymentMethodsSelector } from '../../catalogue/paymentMethods/state';
import { currentDaySelector } from '../../core/clock';
import { action } from '../../core/store/action';
import type { State } from '../../core/store/state';
import { CANCELLED, CASH_IN, OUTDATED, PAID, UNPAID } from '../../core/vocabulary';
import { asList } from '../../helpers/lists';
import type { ReceiptPayment } from '../receipt';
import { enhanceDeferredPayment, isPending } from './instalments';
import type { DeferredPayment, DeferredPaymentCustomer, EnhancedDeferredPayment, MethodOfInstalment } from './records';

export const businessDeferredPaymentsHaveChanged = action<{
  deferredPayments?: Readonly<Record<string, DeferredPayment>> | null;
}>('BUSINESS_DEFERRED_PAYMENTS_HAVE_CHANGED');

export const addDeferredPaymentToReceipt = action<{
  customer?: DeferredPaymentCustomer | null;
  payments: readonly { paymentMethods: readonly Required<MethodOfInstalment>[]; dueDate: number; amount: number }[];
  paymentMethod?: unknown;
}>('USER_ADDED_DEFERRED_PAYMENT_TO_RECEIPT');
export const userPayDeadline = action<{ id: string; paymentIds: readonly string[]; amount?: number; method: string }>(
  'USER_PAY_DEADLINE',
);
export const userMarkAsUnpaid = action<{ id: string }>('USER_MARK_AS_UNPAID');
export const userCancelledDeferredPayment = action<{
  id: string;
  refundableDeferredPayment: number;
  refundMethods: readonly ReceiptPayment[];
}>('USER_CANCELLED_DEFERRED_PAYMENTS');

export const deferredPayments = wholeCollection(
  businessDeferredPaymentsHaveChanged,
  (payload) => payload.deferredPayments,
);

export const deferredPaymentsSelector = (state: State): Map<string, DeferredPayment> => state.pos.deferredPayments;

/** What is due moves with the calendar, so they are looked at again every day. */
export const enhancedDeferredPaymentsSelector = createSelector(
  [deferredPaymentsSelector, currentDaySelector],
  (records, today) => records.map((record, id) => enhanceDeferredPayment(record, id, today)),
);

const newestFirst = <Row extends { readonly createdAt?: number }>(rows: Iterable<Row>): Row[] =>
  [...rows].sort((a, b) => (b.createdAt ?? 0) - (a.createdAt ?? 0));

export const pendingDeferredPayments = createSelector([enhancedDeferredPaymentsSelector], (records) =>
  records.filter(isPending),
);
export const deferredPaymentsPending = createSelector([pendingDeferredPayments], (records) =>
  newestFirst(records.values()),
);
export const deferredPaymentsDeadlines = createSelector([pendingDeferredPayments], (records) =>
  Map(
    records
      .valueSeq()
      .flatMap(({ payments, customer, receiptId }) =>
        payments.map(([key, instalment]) => [key, { ...instalment, customer, receiptId }] as const),
      ),
  ),
);
export const deferredPaymentsToPayToday = createSelector(
  [deferredPaymentsDeadlines, currentDaySelector],
  (deadlines, today) => {
    const [from, to] = [today.toMillis(), today.plus({ days: 1 }).toMillis()];
    return deadlines.filter(({ dueDate = 0, paidAt }) => !paidAt && dueDate >= from && dueDate < to);
  },
);

export const getDeferredPayment = (
  state: State,
  { receiptId }: { receiptId?: string | null },
): EnhancedDeferredPayment | null | undefined =>
  receiptId ? enhancedDeferredPaymentsSelector(state).find((record) => record.receiptId === receiptId) : null;
export const getDeferredPaymentById = (state: State, { deferredPaymentId }: { deferredPaymentId?: string | null }) =>
  deferredPaymentId ? deferredPaymentsSelector(state).get(deferredPaymentId) : null;
export function amountAlreadyPaidForDeferredPayment(state: State, props: { receiptId?: string | null }): number | null {
  const record = getDeferredPayment(state, props);
  return record ? record.totalAmount - record.remainingToPay : null;
}
export const amountRemainingToPayForDeferredPayment = (state: State, props: { receiptId?: string | null }) =>
  getDeferredPayment(state, props)?.remainingToPay;

const ofCustomer = (customerId: string | null | undefined) => (record: EnhancedDeferredPayment) =>
  Boolean(customerId) && record.customer?.id === customerId;

export const allDeferredPaymentsByCustomers = (state: State, customerId?: string | null) =>
  enhancedDeferredPaymentsSelector(state).filter(ofCustomer(customerId));

const isOver = ({ status }: EnhancedDeferredPayment): boolean => [PAID, UNPAID, CANCELLED].includes(status);

/** Those that are over come last; the oldest first. */
export const deferredPaymentsByCustomers = createSelector(
  [enhancedDeferredPaymentsSelector, (_: State, customerId?: string | null) => customerId],
  (records, customerId) =>
    records
      .filter(ofCustomer(customerId))
      .valueSeq()
      .toArray()
      .sort((a, b) => Number(isOver(a)) - Number(isOver(b)) || (a.createdAt ?? 0) - (b.createdAt ?? 0)),
);
/** The customer owes something that is due. */
export const hasPendingDeferredPayments = (state: State, customerId?: string | null): boolean =>
  enhancedDeferredPaymentsSelector(state).some(
    (record) =>
      ofCustomer(customerId)(record) &&
      (record.status === OUTDATED || (record.status === CASH_IN && isPending(record))),
  );

/** One row for each instalment that was given up. */
export const unpaidTransactions = createSelector([enhancedDeferredPaymentsSelector], (records) =>
  newestFirst(
    records
      .filter(({ unpaidAt }) => unpaidAt)
      .valueSeq()
      .flatMap((record) => {
        const { createdAt, unpaidAt, totalAmount, customer, receiptId, periodId, payments } = record;
        const shared = { createdAt, unpaidAt, totalAmount, customer, receiptId, periodId };
        return payments.filter(([, { paidAt }]) => !paidAt).map(([, instalment]) => ({ ...instalment, ...shared }));
      }),
  ),
);

const capitalised = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

/** One row for each instalment that was paid, with the names of the ways in which it was. */
export const paidTransactions = createSelector(
  [enhancedDeferredPaymentsSelector, paymentMethodsSelector, businessPaymentMethods],
  (records, customMethods, builtIn) =>
    newestFirst(
      records.valueSeq().flatMap((record) =>
        record.payments
          .filter(([, { status, amount }]) => status === PAID && amount)
          .map(([, { dueDate, paidAt, amount, paymentMethods }]) => ({
            ...record,
            ...{ dueDate, paidAt, amount },
            paidAmount: record.totalAmount - record.remainingToPay,
            globalStatus: record.status,
            paymentMethods: asList(paymentMethods).flatMap(({ method }) => {
              if (!method) return [];
              const isBuiltIn = builtIn.some((known) => known === method);
              return isBuiltIn ? method : capitalised(customMethods.get(method)?.name ?? method);
            }),
          })),
      ),
    ),
);

/** The instalments that are still open, the next one first. */
export const deferredPaymentNextDeadlinesIds = (
  _: State,
  { deferredPayment }: { deferredPayment: EnhancedDeferredPayment },
): readonly string[] => deferredPayment.payments.filter(([, { paidAt }]) => !paidAt).map(([key]) => key);
