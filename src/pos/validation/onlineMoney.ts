import { call, delay, put, race, type SagaGenerator, select } from 'typed-redux-saga';
import { isBookedWithCard } from '../../calendar/agreement';
import { noteCharge, payVisit, presentVisit } from '../../calendar/charging';
import type { Vevent } from '../../calendar/records';
import { stepsOfVisit } from '../../calendar/state';
import { currentBusinessId, isConnected } from '../../core/globalUI/state';
import { ONLINE_PAIEMENT_METHOD } from '../../core/vocabulary';
import type { Charge } from '../../data/paymentPlatform';
import { ifPossible } from '../../helpers/errors';
import { selectStripeId } from '../../onlinePayment/account/state';
import {
  type CardCharge,
  CHARGE_REASONS,
  type ChargePurpose,
  customerBearsFees,
  failureOf,
  forgetCharge,
  isChargeOpen,
  paidBy,
  refundCharge,
  repeatCharge,
} from '../../onlinePayment/charges';
import { onlineChargeHasChanged, receiptErrorWasFound, type Validation } from '../sale/actions';
import type { ReceiptAppointment } from '../sale/records';
import type { MovedMoney } from './money';
import type { PreparedReceipt } from './preparation';

/** The steps of the one visit in a sale that was booked with a card. */
function* visitWithCard(appointment: ReceiptAppointment | null): SagaGenerator<readonly Vevent[]> {
  const steps = yield* select(stepsOfVisit, Object.keys(appointment ?? {}));
  const booked = steps.find(isBookedWithCard);
  return steps.filter(({ sequence }) => sequence === booked?.sequence);
}

function* takeBack({ businessId, steps }: CardCharge, { id: chargeId }: Charge) {
  const veventId = steps[0]?.id ?? '';
  yield* call(refundCharge, { businessId, chargeId });
  yield* call(noteCharge, steps, null);
  yield* put(onlineChargeHasChanged({ veventId, onlineCharge: null }));
}

function* charge(order: Parameters<typeof payVisit>[0]): SagaGenerator<MovedMoney> {
  const userPaysFees = customerBearsFees(order.steps);
  const made: Charge[] = [];
  try {
    const { chargeId } = yield* call(payVisit, order, (charged: Charge) => made.push(charged));
    const last = made.at(-1);
    return {
      receiptFields: { chargeId, ...(userPaysFees && order.amount > 0 && { userPaysFees }) },
      ...(last && { takeBack: () => takeBack(order, last) }),
    };
  } finally {
    // The next try begins with what this one has charged.
    const last = made.at(-1);
    const fee = last?.application_fee_amount ?? 0;
    const onlineCharge = last && { id: last.id, amount: paidBy(last, userPaysFees), fee };
    const veventId = order.steps[0]?.id ?? '';
    if (onlineCharge) yield* put(onlineChargeHasChanged({ veventId, onlineCharge }));
  }
}

function* fail(error: string): SagaGenerator<undefined> {
  yield* put(receiptErrorWasFound({ error }));
  return undefined;
}

function* orFail(moving: SagaGenerator<MovedMoney | undefined>): SagaGenerator<MovedMoney | undefined> {
  try {
    return yield* moving;
  } catch (error) {
    console.warn('The money of a visit could not be moved.', error);
    return yield* call(fail, failureOf(error));
  }
}

/** Milliseconds that a sale waits for what the server knows of its visit. */
const PATIENCE = 3000;

/**
 * The visit is paid without the card that was left with it. This card may have paid all the same: its answer was missing, or
 * another tablet has charged it. The first goes back, the second stops the sale.
 */
function* payOtherwise({ appointment }: PreparedReceipt): SagaGenerator<MovedMoney | undefined> {
  const steps = yield* call(visitWithCard, appointment);
  const businessId = yield* select(currentBusinessId);
  if (steps.length === 0 || !businessId) return {};
  const open: ChargePurpose[] = [];
  for (const reason of CHARGE_REASONS) {
    const purpose = { businessId, steps, reason };
    if (yield* call(isChargeOpen, purpose)) open.push(purpose);
  }
  if (!(yield* select(isConnected))) return open.length > 0 ? yield* call(fail, 'cardNeedsConnection') : {};
  for (const purpose of open) {
    const charge = yield* call(repeatCharge, purpose);
    if (!charge) continue;
    yield* call(refundCharge, { businessId, chargeId: charge.id, refundedBefore: charge.amount_refunded });
    yield* call(noteCharge, steps, null);
  }
  const { visit } = yield* race({
    visit: call(() => ifPossible(presentVisit(steps))),
    isLate: delay(PATIENCE),
  });
  if (visit?.chargeId) return yield* call(fail, 'chargedMeanwhile');
  for (const purpose of open) yield* call(forgetCharge, purpose);
  return {};
}

/** What a sale says to be paid online is paid before there is a receipt for it. */
export function* moveOnlineMoney(receipt: PreparedReceipt, request: Validation): SagaGenerator<MovedMoney | undefined> {
  const ordered = receipt.lines.find(({ chargeId }) => chargeId);
  // An order of the shop was paid when it was placed.
  if (ordered) return { receiptFields: { chargeId: ordered.chargeId } };
  const known = receipt.onlineCharge;
  if (request.skipOnlinePayment) return { receiptFields: { chargeId: known?.id } };
  const amount = receipt.paymentMethods.reduce(
    (sum, payment) => (payment.method === ONLINE_PAIEMENT_METHOD ? sum + payment.amount : sum),
    0,
  );
  if (amount === 0 && !known) return yield* call(orFail, payOtherwise(receipt));
  const businessId = yield* select(currentBusinessId);
  if (!businessId || !(yield* select(isConnected))) return yield* call(fail, 'cardNeedsConnection');
  const order = {
    ...{ businessId, amount, paidBefore: known?.amount ?? 0 },
    ...{ reason: request.absent ?? ('visit' as const), knownChargeId: known?.id ?? null },
    steps: yield* call(visitWithCard, receipt.appointment),
    connectId: yield* select(selectStripeId),
  };
  return yield* call(orFail, charge(order));
}
