import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import {
  deleteFreePrePayedVevent,
  deleteVevent,
  nullCancelRateVeventRefunded,
  nullNoShowRateVeventRefunded,
  requestVevents,
  updateVeventHonoredStatus,
  type VisitSettlement,
} from '../calendar/actions';
import { feeOfVisit, isLate, startOfVisit } from '../calendar/agreement';
import { checkCharge, presentVisit } from '../calendar/charging';
import { fetchRequestedVevents } from '../calendar/fetching';
import { idsOf, type Vevent } from '../calendar/records';
import type { Answered } from '../calendar/requests';
import { stepsOfVisit } from '../calendar/state';
import { hasPOS, isGerman } from '../core/business/countryGates';
import { currentBusinessId, isConnected } from '../core/globalUI/state';
import { clearKeptFee, getKeptFees, setKeptFee } from '../core/localSettings';
import type { Action } from '../core/store/action';
import type { State } from '../core/store/state';
import { fetch, waiting } from '../data/database';
import type { Charge } from '../data/paymentPlatform';
import { isOpenElsewhere, windowName } from '../data/thisWindow';
import { isPlainRecord } from '../helpers/records';
import { isMoreThan48HFromAppointment } from '../helpers/time';
import { heardInTime, takeInHand } from '../pos/validation/inHand';
import { keepReceipt } from '../pos/visits/prepaymentRefund';
import { selectStripeId } from './account/state';
import {
  type CardCharge,
  ChargedMeanwhile,
  chargeCard,
  customerBearsFees,
  forgetCharge,
  holdCharge,
  isChargeOpen,
  isPartOfPrice,
  keptOf,
  paidBy,
  refundCharge,
  repeatCharge,
  takeCharge,
} from './charges';
import { NotSettled, needConnection } from './connection';

/** Waits until the calendar has written. */
function* written<Payload extends Answered>(ask: (payload: Payload) => Action, payload: Payload) {
  let answers: Required<Pick<Answered, 'onSucceed' | 'onFailed'>> | undefined;
  const answer = new Promise<void>((onSucceed, onFailed) => {
    answers = { onSucceed: () => onSucceed(), onFailed };
  });
  yield* put(ask({ ...payload, ...answers }));
  yield* call(() => answer);
}

/** One write takes the visit away or marks it, and holds the charge that was made for it. */
function* finish({ why, ids }: VisitSettlement, charge?: { readonly chargeId: string; readonly fee: number | null }) {
  const visit = { veventId: ids[0] ?? '', initialSequence: ids, ...charge };
  if (why === 'cancel') yield* call(written, deleteVevent, visit);
  else yield* call(written, updateVeventHonoredStatus, { ...visit, honored: false });
}

// In Germany, what is kept shortly before the visit or after it has been earned: it needs a receipt

interface KeptFee extends Pick<VisitSettlement, 'why' | 'ids' | 'chargeId'> {
  readonly calendars: Readonly<Record<string, string>>;
  readonly kept: number;
  /** The window in which it was decided. */
  readonly owner: string;
}

const isKeptFee = (value: unknown): value is KeptFee => isPlainRecord(value) && Array.isArray(value['ids']);

const needsReceipt = (state: State, steps: readonly Vevent[]): boolean =>
  isGerman(state) && hasPOS(state) && !isMoreThan48HFromAppointment(startOfVisit(steps).toMillis());

/** Also when the write of it hasn't reached the server yet. */
async function hasReceipt([first]: readonly Vevent[]): Promise<boolean> {
  const path = `calendar_vevents/${idsOf(first?.calendars)[0]}/${first?.id}/r`;
  return Object.keys(await waiting(path)).length > 0 || Boolean(await fetch(path));
}

/** What was kept for the visit before, when its receipt was made. */
function* keptBefore(businessId: string, steps: readonly Vevent[]): SagaGenerator<number | undefined> {
  const former = (yield* call(getKeptFees, { businessId }))[steps[0]?.id ?? ''];
  return isKeptFee(former) && (yield* call(hasReceipt, steps)) ? former.kept : undefined;
}

interface Due {
  readonly settlement: VisitSettlement;
  readonly steps: readonly Vevent[];
  readonly businessId: string;
}

/** Notes what is kept before its receipt is made: should the page close then, the rest still goes back. */
function* makeReceipt({ settlement, steps, businessId }: Due, kept: number, paid?: Charge) {
  const { why, ids, chargeId } = settlement;
  const visitId = steps[0]?.id ?? '';
  const calendars = Object.fromEntries(steps.map((step) => [step.id, step.calendars]));
  const fee: KeptFee = { why, ids, chargeId, calendars, kept, owner: yield* call(windowName) };
  yield* call(setKeptFee, { businessId, visitId, fee });
  const onlineCharge = paid ? { id: paid.id, amount: kept, fee: paid.application_fee_amount ?? 0 } : null;
  const reason = yield* call(keepReceipt, { vevents: steps, why, kept, onlineCharge });
  if (!reason) return;
  yield* call(clearKeptFee, { businessId, visitId });
  throw new NotSettled(reason);
}

// The two ways in which a visit was booked

/** A colleague may have kept the fee by now. A server that doesn't answer holds up nobody, since no money moves. */
function* checkNothingCharged(steps: readonly Vevent[]) {
  const stored = (yield* heardInTime(() => presentVisit(steps))) ?? steps[0];
  if (stored?.chargeId) throw new ChargedMeanwhile('Another tablet has charged the card.');
}

/** The salon asks for no fee. One that was asked for without an answer may still be charged: then it goes back. */
function* chargeNothing({ settlement, steps, businessId }: Due) {
  const charge = yield* call(repeatCharge, { businessId, steps, reason: settlement.why });
  if (charge) {
    yield* call(refundCharge, { chargeId: charge.id, businessId, refundedBefore: charge.amount_refunded });
  }
  yield* call(finish, settlement);
}

function* chargeFee(due: Due) {
  const { settlement, steps, businessId } = due;
  const { why, chargeId: knownChargeId } = settlement;
  const amount = feeOfVisit(settlement.steps ?? steps, why);
  if (yield* select(needsReceipt, steps)) {
    if ((yield* call(keptBefore, businessId, steps)) === undefined) yield* call(makeReceipt, due, amount);
    yield* call(finish, settlement);
    return;
  }
  const connectId = yield* select(selectStripeId);
  const order: CardCharge = { businessId, connectId, steps, amount, knownChargeId, reason: why };
  const { id: chargeId, application_fee_amount = 0 } = yield* call(chargeCard, order);
  yield* call(finish, settlement, { chargeId, fee: customerBearsFees(steps) ? application_fee_amount : null });
}

function* giveBack(due: Due, chargeId: string) {
  const { settlement, steps, businessId } = due;
  const { why, keepsFee } = settlement;
  let kept = yield* call(keptBefore, businessId, steps);
  const needsBooks = kept === undefined && (yield* select(needsReceipt, steps));
  const charge = yield* call(needsBooks ? takeCharge : holdCharge, chargeId, businessId);
  // What had gone back before an answer was lost is not paid any more: nothing goes back twice.
  const paid = paidBy(charge, customerBearsFees(steps));
  if (kept === undefined) {
    const decided = settlement.charge ?? charge;
    kept = keepsFee ? keptOf(decided, settlement.steps ?? steps, why) : 0;
    if (paid < kept) throw new ChargedMeanwhile('Money has gone back meanwhile.');
    if (kept > 0 && needsBooks) yield* call(makeReceipt, due, kept, decided);
  }
  const amount = paid - kept;
  if (amount > 0) {
    const kind = keepsFee === undefined ? {} : { type: why, isFull: kept === 0 };
    const refund = { chargeId, businessId, amount, refundedBefore: charge.amount_refunded, ...kind };
    yield* call(refundCharge, { ...refund, isDeposit: isPartOfPrice(charge) });
  }
  yield* call(finish, settlement);
}

/** The money of a visit that doesn't take place moves first. When it can't, the visit stays as it was. */
export function* settle(settlement: VisitSettlement): SagaGenerator<void> {
  const { ids, chargeId, why, keepsFee } = settlement;
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const steps = yield* select(stepsOfVisit, ids);
  const wasLate = isLate(steps);
  const due = { settlement, steps, businessId };
  const purpose = { businessId, steps, reason: why };
  const isOpen = yield* call(isChargeOpen, purpose);
  if (chargeId || keepsFee || isOpen) {
    yield* call(needConnection);
    if ((yield* call(keptBefore, businessId, steps)) === undefined) {
      // A tablet that cashes the visit can have lost its connection before its receipt arrived.
      const { inOtherHands } = yield* call(takeInHand, businessId, { visit: ids });
      if (yield* call(hasReceipt, steps)) {
        yield* call(forgetCharge, purpose);
        throw new ChargedMeanwhile('The visit has been cashed.');
      }
      if (inOtherHands) throw new NotSettled('chargeIsInHand');
      // An earlier try may have got somewhere without an answer.
      if (!isOpen) yield* call(checkCharge, steps, chargeId);
    }
  } else yield* call(checkNothingCharged, steps);
  if (chargeId) yield* call(giveBack, due, chargeId);
  else if (keepsFee) yield* call(chargeFee, due);
  else yield* call(chargeNothing, due);
  yield* call(clearKeptFee, { businessId, visitId: ids[0] ?? '' });
  yield* call(forgetCharge, purpose);
  if (keepsFee !== undefined) return;
  if (why === 'noshow') yield* put(nullNoShowRateVeventRefunded({ type: 'noShow' }));
  else yield* put(wasLate ? nullCancelRateVeventRefunded({ type: 'cancel' }) : deleteFreePrePayedVevent());
}

function* resumeKeptFee(businessId: string, visitId: string, fee: unknown): SagaGenerator<void> {
  if (isKeptFee(fee)) {
    if (yield* call(isOpenElsewhere, fee.owner)) return;
    yield* call(fetchRequestedVevents, requestVevents({ veventIds: fee.calendars }));
    const steps = yield* select(stepsOfVisit, fee.ids);
    // The visit has not come in time: no visit is ever gone.
    if (steps.length === 0) return;
    if (yield* call(hasReceipt, steps)) {
      yield* call(settle, { why: fee.why, ids: fee.ids, chargeId: fee.chargeId, keepsFee: true });
      return;
    }
  }
  yield* call(clearKeptFee, { businessId, visitId });
}

/** Fees whose receipt was made before a page closed or the connection broke: the rest of their money goes back now. */
export function* resumeKeptFees() {
  const businessId = yield* select(currentBusinessId);
  if (!businessId || !(yield* select(isConnected))) return;
  for (const [visitId, fee] of Object.entries(yield* call(getKeptFees, { businessId }))) {
    try {
      yield* call(resumeKeptFee, businessId, visitId, fee);
    } catch (error) {
      // It is tried again a moment later, and nobody has asked for it just now.
      console.warn('What a receipt doesn’t tell of has not gone back yet.', error);
    }
  }
}
