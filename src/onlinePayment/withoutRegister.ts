import { call, type SagaGenerator, select } from 'typed-redux-saga';
import { chargeValues, priceOfVisit } from '../calendar/agreement';
import { noteForCustomer, payVisit } from '../calendar/charging';
import type { Vevent } from '../calendar/records';
import { stepsOfVisit } from '../calendar/state';
import { withoutCardFields } from '../calendar/veventWrites';
import { tellPastDays, writeTogether } from '../calendar/writing';
import { currentBusinessId } from '../core/globalUI/state';
import { action } from '../core/store/action';
import { persist } from '../data/database';
import type { Charge } from '../data/paymentPlatform';
import { ifPossible } from '../helpers/errors';
import { below } from '../helpers/records';
import { selectStripeId } from './account/state';
import { customerBearsFees, paidBy, requestRefund, retrieveCharge } from './charges';
import { needConnection } from './connection';

/** Salons without the register charge and refund a visit's card from its form. */

interface OfVisit {
  readonly ids: readonly string[];
  /** The charge that was known when somebody pressed the button. */
  readonly chargeId: string | null;
  readonly onSucceed: () => void;
  /** With the end of a key of `pos/paymentForm/error`. */
  readonly onFailed: (reason: string) => void;
}
export const onlinePaymentAttemptWithoutPos = action<OfVisit>('ONLINE_PAYMENT_ATTEMPT_WITHOUT_POS');
export const refundNoPos = action<OfVisit>('REFUND_NO_POS');

/** What was paid beyond the price of a prepaid visit, or else all of it. */
export function refundOf(charge: Charge, steps: readonly Vevent[]): number {
  const paid = paidBy(charge, customerBearsFees(steps));
  const beyond = steps[0]?.isPrePayment ? paid - priceOfVisit(steps) : 0;
  return beyond > 0 ? beyond : paid;
}

export function* payWithoutRegister({ ids, chargeId }: OfVisit): SagaGenerator<void> {
  yield* call(needConnection);
  const steps = yield* select(stepsOfVisit, ids);
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const connectId = yield* select(selectStripeId);
  const amount = priceOfVisit(steps);
  const order = { businessId, connectId, steps, amount, reason: 'visit' as const, knownChargeId: chargeId };
  yield* call(payVisit, { ...order, paidBefore: 0 }, () => undefined);
}

const BOOKING_FIELDS = [
  'paymentMethod',
  'isPrePayment',
  'isDeposit',
  'userPaysFees',
  'last4',
  'cancelRate',
  'lateCancellationDelay',
  'noshowRate',
] as const;
const PAID_FIELDS = [...BOOKING_FIELDS, 'chargeId', 'tpeChargeIds'] as const;

const without = (fields: readonly string[]) => Object.fromEntries(fields.map((field) => [field, null]));

/** Nothing is left of what was agreed online. */
function* forgetBooking(steps: readonly Vevent[]) {
  const items = { ...withoutCardFields(steps), ...chargeValues(steps, null) };
  yield* call(writeTogether, { isAttendance: false, items, days: [] });
  const told = steps.map((step) => ({ id: step.id, record: { ...step, ...without(PAID_FIELDS) } }));
  yield* call(tellPastDays, false, told);
  const [first] = steps;
  if (!first?.isPrePayment) yield* call(noteForCustomer, steps, null);
  else if (first.customer?.id) {
    const copy = below(`user_vevents/${first.customer.id}/${first.sequence}`, without([...BOOKING_FIELDS, 'chargeId']));
    yield* call(() => ifPossible(persist('/', copy)));
  }
}

export function* refundWithoutRegister({ ids, chargeId }: OfVisit): SagaGenerator<void> {
  yield* call(needConnection);
  const steps = yield* select(stepsOfVisit, ids);
  const businessId = (yield* select(currentBusinessId)) ?? '';
  if (!chargeId) return;
  const charge = yield* call(retrieveCharge, chargeId, businessId, true);
  const amount = refundOf(charge, steps);
  const isWhole = amount === paidBy(charge, customerBearsFees(steps));
  if (amount > 0) {
    const isPrePayment = Boolean(steps[0]?.isPrePayment);
    const refund = {
      ...{ chargeId, refundedBefore: charge.amount_refunded },
      amount: isPrePayment ? amount : null,
      transactionType: isPrePayment ? 'prepayment' : 'classicOnlinePayment',
    };
    yield* call(requestRefund, businessId, refund);
  }
  // What still pays a part of the visit stays known.
  if (isWhole) yield* call(forgetBooking, steps);
}
