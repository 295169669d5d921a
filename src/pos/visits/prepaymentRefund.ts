import { call, put, select, takeEvery } from 'typed-redux-saga';
import { initialSteps, posStepCalendars } from '../../calendar/handOver';
import { idsOf, type Vevent } from '../../calendar/records';
import { veventsSelector } from '../../calendar/state';
import { currentBusinessCountryCode } from '../../core/business/selectors';
import { attempt } from '../../core/guarded';
import type { State } from '../../core/store/state';
import { PushToastAction } from '../../core/toasts/state';
import { ONLINE_PAIEMENT_METHOD } from '../../core/vocabulary';
import { customerSelector } from '../../customers/state';
import { parseDate } from '../../helpers/dates';
import { isMoreThan48HFromAppointment } from '../../helpers/time';
import {
  createPrepaymentRefundReceipt,
  newReceiptWasAddedToStack,
  paymentMethodWasAddedToReceipt,
  type RefundedStep,
  receiptWasRemovedFromStack,
} from '../sale/actions';
import type { CurrentReceiptLine } from '../sale/records';
import { validateReceipt } from '../validation/validation';
import { isStaff, serviceVatRate } from './lines';
import { veventsOf } from './payable';

/** What the salon keeps of a prepayment, as lines of the people who had reserved their time. */
export function prepaymentRefundLines(state: State, steps: readonly RefundedStep[], vevents: readonly Vevent[]) {
  const done = initialSteps(vevents);
  const lines = steps.map(({ serviceId, service, price, refundPrice }, index): CurrentReceiptLine => {
    const step = done[index] ?? done.at(-1);
    return {
      ...{ serviceId, title: service, price: price - refundPrice, quantity: 1 },
      vatRate: serviceVatRate(state, serviceId),
      ...(step && posStepCalendars(step, isStaff(state))),
    };
  });
  return { lines, totalPrice: lines.reduce((sum, { price }) => sum + (price ?? 0), 0) };
}

const startOf = (vevents: readonly Vevent[]): number =>
  Math.min(...vevents.map(({ start }) => parseDate(start, 'isoMinute').toMillis()));

function* keepReceipt(steps: readonly RefundedStep[], vevents: readonly Vevent[]) {
  const state = yield* select();
  const { lines, totalPrice } = prepaymentRefundLines(state, steps, vevents);
  const appointment = Object.fromEntries(vevents.map(({ id, calendars }) => [id, idsOf(calendars)]));
  const id = vevents[0]?.customer?.id;
  // The stored number has its country in it.
  const { phoneCountry: _, ...profile } = customerSelector(state, { customerId: id }) ?? {};
  const customer = id ? { ...profile, id } : null;
  yield* put(newReceiptWasAddedToStack({ lines, appointment, customer }));
  yield* put(paymentMethodWasAddedToReceipt({ paymentMethod: { method: ONLINE_PAIEMENT_METHOD, amount: totalPrice } }));
  const payload = { skipOnlinePayment: true, skipHistoryManagement: true, fromFees: true };
  const isStored = yield* call(validateReceipt, { payload });
  if (!isStored) yield* put(receiptWasRemovedFromStack({}));
  return isStored;
}

/**
 * A German salon that keeps a part of a prepayment shortly before the visit has earned it: that gets its receipt first,
 * and without one nothing is given back.
 */
function* buildPrepaymentRefundReceipt({ payload }: ReturnType<typeof createPrepaymentRefundReceipt>) {
  const { sequence, steps, refund } = payload;
  const vevents = veventsOf(sequence, yield* select(veventsSelector));
  const isGerman = (yield* select(currentBusinessCountryCode)) === 'DE';
  if (!isGerman || isMoreThan48HFromAppointment(startOf(vevents))) yield* put(receiptWasRemovedFromStack({}));
  else if (!(yield* call(keepReceipt, steps, vevents))) {
    yield* put(PushToastAction({ type: 'error', title: 'pos/validation/notRefunded' }));
    return;
  }
  if (refund) yield* call(async () => refund());
}

export function* prepaymentRefundReceiptSideEffects(): Generator {
  yield* takeEvery(createPrepaymentRefundReceipt, (request) => attempt(buildPrepaymentRefundReceipt, request));
}
