import { call, put, select, spawn, takeEvery, takeLatest, takeLeading } from 'typed-redux-saga';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessId, currentDayHasChanged, pushPromptToQueue } from '../../core/globalUI/state';
import { attempt } from '../../core/guarded';
import { PushToastAction } from '../../core/toasts/state';
import { selectCustomerToEdit } from '../../customers/state';
import { pushId, updateMap } from '../../data/database';
import { formatPrice } from '../../helpers/prices';
import { registerInstalments } from '../germany/fiscalInstalments';
import { askForConnection } from '../germany/fiscalSale';
import { paymentMethodWasAddedToReceipt } from '../sale/actions';
import { getNextReceiptData } from '../validation/openPeriod';
import { planWasMarkedAsUnpaid, userPayDeadlineEvent } from './actions';
import { pendingPaymentNotice } from './pendingPaymentNotice';
import {
  addDeferredPaymentToReceipt,
  businessDeferredPaymentsHaveChanged,
  deferredPaymentsToPayToday,
  getDeferredPaymentById,
  hasPendingDeferredPayments,
  userMarkAsUnpaid,
  userPayDeadline,
} from './state';

/** The salon is reminded of what is due today. */
function* remind() {
  const businessId = yield* select(currentBusinessId);
  const due = yield* select(deferredPaymentsToPayToday);
  if (!businessId || due.isEmpty()) return;
  const path = `pending_deferred_payments_notifications/${businessId}`;
  const id = yield* call(pushId, path);
  const deferredPayments = due
    .valueSeq()
    .map(({ deferredPaymentId }) => deferredPaymentId)
    .join();
  const reminder = { createdAt: Date.now(), type: 'deferredPaymentReminder', payload: { deferredPayments } };
  yield* call(updateMap, path, { [id]: reminder });
}

/** The instalments become payments of the sale at hand, each with its day. */
function* addToReceipt({ payload: { payments } }: ReturnType<typeof addDeferredPaymentToReceipt>) {
  for (const { paymentMethods, dueDate } of payments) {
    const [first] = paymentMethods;
    if (first) yield* put(paymentMethodWasAddedToReceipt({ paymentMethod: { ...first, dueDate } }));
  }
}

/** The money was taken twice, and the books tell of it once. */
const paidElsewhere = (amount: number, customer = '') =>
  pushPromptToQueue({
    localizedText: 'pos/deferredPayments/paidElsewhere',
    localizedArgs: { amount: formatPrice(amount), customer },
  });

function* pay({ payload: { id, paymentIds, method } }: ReturnType<typeof userPayDeadline>) {
  try {
    if (!(yield* askForConnection())) return;
    // The money belongs to a period of the register, as that of a sale does.
    if (!(yield* getNextReceiptData('receipt'))) return;
    const businessId = yield* select(currentBusinessId);
    const plan = yield* select(getDeferredPaymentById, { deferredPaymentId: id });
    const paidAt = Date.now();
    const open = paymentIds.filter((key) => plan?.payments?.[key] && !plan.payments[key].paidAt);
    if (open.length === 0) return;
    const amountOf = (key: string) => plan?.payments?.[key]?.amount ?? 0;
    // Each is a write of its own: of several, another tablet may have taken one before.
    for (const key of open) {
      const amount = amountOf(key);
      const path = `business_deferred_payments/${businessId}/${id}/payments/${key}`;
      const whenLate = paidElsewhere(amount, plan?.customer?.name);
      yield* call(updateMap, path, { paidAt, paymentMethods: [{ amount, method }] }, { whenLate });
    }
    yield* put(userPayDeadlineEvent());
    yield* spawn(registerInstalments, open.map(amountOf), method);
  } catch (error) {
    console.error('An instalment could not be paid.', error);
    yield* put(PushToastAction({ type: 'error', title: 'toasts/deferredPaymentTitle/failed' }));
  }
}

function* markAsUnpaid({ payload: { id } }: ReturnType<typeof userMarkAsUnpaid>) {
  try {
    const businessId = yield* select(currentBusinessId);
    yield* call(updateMap, `business_deferred_payments/${businessId}/${id}`, { unpaidAt: Date.now() });
    yield* put(planWasMarkedAsUnpaid());
  } catch (error) {
    console.error('A plan could not be given up.', error);
    yield* put(PushToastAction({ type: 'error', title: 'toasts/deferredPaymentTitle/failed' }));
  }
}

function* warn({ payload: { customerId } }: ReturnType<typeof selectCustomerToEdit>) {
  if (yield* select(hasPendingDeferredPayments, customerId)) yield* put(pendingPaymentNotice(customerId));
}

/** What happens to payments in instalments after the sale. They are planned and cancelled with their receipts. */
export function* deferredPaymentsSideEffects(): Generator {
  yield* takeLatest([businessDeferredPaymentsHaveChanged, currentDayHasChanged, businessHasLoaded], () =>
    attempt(remind),
  );
  yield* takeEvery(addDeferredPaymentToReceipt, addToReceipt);
  yield* takeLeading(userPayDeadline, pay);
  yield* takeLeading(userMarkAsUnpaid, markAsUnpaid);
  yield* takeLatest(selectCustomerToEdit, warn);
}
