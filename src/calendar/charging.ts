import { call, type SagaGenerator } from 'typed-redux-saga';
import { fetchVevent, persist } from '../data/database';
import type { Charge } from '../data/paymentPlatform';
import { ifPossible } from '../helpers/errors';
import {
  type CardCharge,
  ChargedMeanwhile,
  chargeCard,
  customerBearsFees,
  forgetCharge,
  isChargeOpen,
  paidBy,
  refundCharge,
  takeCharge,
} from '../onlinePayment/charges';
import { chargeValues, customerChargeValues } from './agreement';
import { idsOf, type Vevent } from './records';
import { tellPastDays, writeTogether } from './writing';

type Steps = readonly Vevent[];

/** Notes a charge in the customer's own copy of a visit. Nothing else waits for it. */
export async function noteForCustomer(steps: Steps, chargeId: string | null, fee: number | null = null) {
  const copy = customerChargeValues(steps, chargeId, fee);
  if (Object.keys(copy).length > 0) await ifPossible(persist('/', copy));
}

/** Notes with a visit, and in its customer's copy, by which charge it is paid, or takes the note off. */
export function* noteCharge(steps: Steps, chargeId: string | null, fee: number | null = null) {
  yield* call(writeTogether, { isAttendance: false, items: chargeValues(steps, chargeId), days: [] });
  const noted = steps.map((record) => ({ id: record.id, record: { ...record, chargeId } }));
  yield* call(tellPastDays, false, noted);
  yield* call(noteForCustomer, steps, chargeId, fee);
}

/** As the server knows it: days before those that are followed tell of no changes. */
export const presentVisit = ([first]: Steps): Promise<Partial<Vevent> | null> =>
  fetchVevent(first?.id ?? '', idsOf(first?.calendars)[0] ?? '');

export async function checkCharge(steps: Steps, chargeId: string | null): Promise<void> {
  const stored = await presentVisit(steps);
  if (!stored || stored.deletedAt || (stored.chargeId ?? null) !== chargeId) {
    throw new ChargedMeanwhile('Another tablet has settled the visit.');
  }
}

/** The visit holds a new charge before anything else is written, so that nobody charges a second time. */
function* chargeVisit(order: CardCharge): SagaGenerator<Charge> {
  const charge = yield* call(chargeCard, order);
  const fee = customerBearsFees(order.steps) ? (charge.application_fee_amount ?? 0) : null;
  yield* call(noteCharge, order.steps, charge.id, fee);
  yield* call(forgetCharge, order);
  return charge;
}

interface PaidVisit {
  readonly chargeId: string | null;
  /** The card was charged just now. */
  readonly made?: Charge;
}

interface VisitPayment extends CardCharge {
  /** What the known charge paid when the amount was chosen. */
  readonly paidBefore: number;
}

/** Brings what a visit's charge pays to the amount: charges what is missing, gives back what is too much. */
export function* payVisit(order: VisitPayment, onCharged: (charge: Charge) => void): SagaGenerator<PaidVisit> {
  const { businessId, steps, amount, paidBefore } = order;
  let chargeId = order.knownChargeId;
  let made: Charge | undefined;
  function* chargeNow() {
    made = yield* call(chargeVisit, { ...order, knownChargeId: chargeId });
    chargeId = made.id;
    onCharged(made);
  }
  if (yield* call(isChargeOpen, order)) yield* call(chargeNow);
  else yield* call(checkCharge, steps, chargeId);

  const present = chargeId ? yield* call(takeCharge, chargeId, businessId) : undefined;
  const paid = present ? paidBy(present, customerBearsFees(steps)) : 0;
  // Nobody has agreed to pay again what has gone back since.
  if (!made && paid < Math.min(amount, paidBefore)) throw new ChargedMeanwhile('Money has gone back meanwhile.');
  // One charge pays for a receipt, so that it can be given back with it: too small a one makes way for another.
  const isTooSmall = paid > 0 && paid < amount;
  if (chargeId && (paid > amount || isTooSmall)) {
    const refund = { chargeId, businessId, refundedBefore: present?.amount_refunded };
    yield* call(refundCharge, isTooSmall ? refund : { ...refund, amount: paid - amount });
  }
  if (paid < amount) yield* call(chargeNow);
  return { chargeId, made };
}
