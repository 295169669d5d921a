import type { Task } from 'redux-saga';
import { call, cancel, fork, put, select, take, takeEvery, takeLeading } from 'typed-redux-saga';
import { veventAddedOrUpdated } from '../../calendar/actions';
import { idsOf } from '../../calendar/records';
import { stepsOfVisit } from '../../calendar/state';
import { businessHasLoaded } from '../../core/business/actions';
import { hideStripeTPE } from '../../core/business/countryGates';
import { businessHasStripeTPEModuleEnabledSelector } from '../../core/business/selectors';
import { currentBusinessId, isConnected } from '../../core/globalUI/state';
import { attempt, guarded } from '../../core/guarded';
import { getPendingReceiptsTPE } from '../../core/localSettings';
import type { State } from '../../core/store/state';
import { loadCode } from '../../platform/code';
import { currentReceiptVisits, hasCardPayment } from '../sale/selectors';
import { RefundPaymentsTPE, RemovePaymentIntent, SettlePayment } from './actions';
import { selectPaymentIntentIdRefunding, selectPaymentIntents } from './state';

const hasTerminal = (state: State): boolean =>
  businessHasStripeTPEModuleEnabledSelector(state) && !hideStripeTPE(state);

function* loadedTerminal() {
  const { terminalSideEffects } = yield* call(() => loadCode(() => import('./sideEffects')));
  yield* call(terminalSideEffects);
}

/** Payments by card whose page has closed before there was a receipt. */
function* offerLeftSales() {
  const businessId = yield* select(currentBusinessId);
  const left = businessId ? yield* call(getPendingReceiptsTPE, { businessId }) : {};
  if (Object.keys(left).length === 0) return;
  const { offerKeptSales } = yield* call(() => loadCode(() => import('./settling')));
  yield* call(offerKeptSales);
}

/** A visit names the cards that have paid it before there is a receipt. One that has its money back isn't named any more. */
function* askUnnamedCards(state: State) {
  const visit = stepsOfVisit(state, Object.keys(currentReceiptVisits(state) ?? {}));
  const named = new Set(visit.flatMap(({ tpeChargeIds }) => idsOf(tpeChargeIds)));
  if (!isConnected(state) || selectPaymentIntentIdRefunding(state) !== null) return;
  for (const { id: paymentIntentId } of selectPaymentIntents(state)) {
    if (named.has(paymentIntentId)) continue;
    yield* put(RemovePaymentIntent({ paymentIntentId }));
    yield* put(SettlePayment({ paymentIntentId }));
  }
}

/** The visit of the sale at hand has a receipt by now, or its card has its money back. */
function* followVisit({ payload: { veventId, vevent } }: ReturnType<typeof veventAddedOrUpdated>) {
  const state = yield* select();
  const isAtHand = veventId in (currentReceiptVisits(state) ?? {}) && hasCardPayment(state);
  // Its own receipt reaches this tablet a moment before the sale has ended.
  if (!isAtHand || state.pos.saleIsBeingStored) return;
  if (!vevent?.receipt) return yield* call(askUnnamedCards, state);
  const { leaveSoldSale } = yield* call(() => loadCode(() => import('./soldElsewhere')));
  yield* call(attempt, leaveSoldSale);
}

/** What cards have paid is looked after also where the salon has given up its readers. */
export function* cardPaymentsSideEffects(): Generator {
  yield* fork(guarded, offerLeftSales);
  yield* takeEvery(veventAddedOrUpdated, followVisit);
  yield* takeEvery(SettlePayment, function* (request: ReturnType<typeof SettlePayment>) {
    const { settlePayment } = yield* call(() => loadCode(() => import('./payment')));
    yield* call(attempt, settlePayment, request);
  });
  yield* takeLeading(RefundPaymentsTPE, function* (request: ReturnType<typeof RefundPaymentsTPE>) {
    const { refundPayment } = yield* call(() => loadCode(() => import('./refunding')));
    yield* call(attempt, refundPayment, request);
  });
}

/** Runs the card terminal while the salon has one; the others load none of it. */
export function* terminalWhereUsed(): Generator {
  yield* fork(cardPaymentsSideEffects);
  let running: Task | undefined;
  while (true) {
    const isWanted = yield* select(hasTerminal);
    if (isWanted) running ??= yield* fork(guarded, loadedTerminal);
    else if (running) {
      yield* cancel(running);
      running = undefined;
    }
    yield* take(businessHasLoaded);
  }
}
