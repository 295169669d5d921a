import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import type { Absent } from '../../calendar/agreement';
import { feesOfVisit } from '../../calendar/agreement';
import { initialSteps, posStepCalendars } from '../../calendar/handOver';
import { idsOf, type Vevent } from '../../calendar/records';
import type { State } from '../../core/store/state';
import { ONLINE_PAIEMENT_METHOD } from '../../core/vocabulary';
import { customerSelector } from '../../customers/state';
import { sumOf } from '../../helpers/sums';
import { customerBearsFees } from '../../onlinePayment/charges';
import { newReceiptWasAddedToStack, paymentMethodWasAddedToReceipt, receiptWasRemovedFromStack } from '../sale/actions';
import type { CurrentReceiptLine, OnlineCharge } from '../sale/records';
import { currentReceiptError } from '../sale/selectors';
import { ownVisit } from '../sale/visits';
import { validateReceipt } from '../validation/validation';
import { isStaff, visitLines } from './lines';

/** Parts of an amount in whole cents, as large as their weights. */
function partsOf(amount: number, weights: readonly number[]): number[] {
  const whole = sumOf(weights);
  let reached = 0;
  return weights.map((_, index) => {
    const weight = sumOf(weights.slice(0, index + 1));
    const former = reached;
    reached = whole > 0 ? Math.round((amount * weight) / whole) : amount;
    return reached - former;
  });
}

/** A visit that didn't take place, and what the salon keeps of its price. */
export interface KeptPart {
  readonly vevents: readonly Vevent[];
  readonly why: Absent;
  readonly kept: number;
  /** What the customer has paid before. Without it, the card is charged now. */
  readonly onlineCharge: OnlineCharge | null;
}

/** What the salon keeps, as lines of the people who had reserved their time. */
export function keptLines(state: State, { vevents, why, kept }: KeptPart): CurrentReceiptLine[] {
  const steps = initialSteps(vevents);
  const fees = feesOfVisit(vevents, why);
  const isFee = sumOf(fees) === kept;
  const parts = partsOf(kept, isFee ? fees : steps.map(({ price }) => price ?? 0));
  const lines = steps.map((step, index): CurrentReceiptLine => {
    const staff = posStepCalendars(step, isStaff(state));
    return { serviceId: step.service, price: parts[index] ?? 0, quantity: 1, ...staff };
  });
  return visitLines(state, lines);
}

/** Makes the receipt for what the salon keeps. Answers why there is none, as the end of a key, or nothing. */
export function* keepReceipt(part: KeptPart): SagaGenerator<string | undefined> {
  const { vevents, kept, onlineCharge, why } = part;
  const state = yield* select();
  const id = vevents[0]?.customer?.id;
  // The stored number has its country in it.
  const { phoneCountry: _, ...profile } = customerSelector(state, { customerId: id }) ?? {};
  yield* put(
    newReceiptWasAddedToStack({
      lines: keptLines(state, part),
      visits: [
        ownVisit({
          appointment: Object.fromEntries(vevents.map((vevent) => [vevent.id, idsOf(vevent.calendars)])),
          userPaysFees: customerBearsFees(vevents),
          onlineCharge,
        }),
      ],
      customer: id ? { ...profile, id } : null,
    }),
  );
  yield* put(paymentMethodWasAddedToReceipt({ paymentMethod: { method: ONLINE_PAIEMENT_METHOD, amount: kept } }));
  const payload = { fromFees: true, ...(onlineCharge ? { skipOnlinePayment: true } : { absent: why }) };
  if (yield* call(validateReceipt, { payload })) return undefined;
  const reason = yield* select(currentReceiptError);
  yield* put(receiptWasRemovedFromStack({}));
  return reason ?? 'noReceiptOfFee';
}
