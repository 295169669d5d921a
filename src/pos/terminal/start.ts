import type { Task } from 'redux-saga';
import { call, cancel, fork, select, take, takeEvery, takeLeading } from 'typed-redux-saga';
import { businessHasLoaded } from '../../core/business/actions';
import { hideStripeTPE } from '../../core/business/countryGates';
import { businessHasStripeTPEModuleEnabledSelector } from '../../core/business/selectors';
import { attempt, guarded } from '../../core/guarded';
import type { State } from '../../core/store/state';
import { loadCode } from '../../platform/code';
import { RefundPaymentsTPE, SettlePayment } from './actions';

const hasTerminal = (state: State): boolean =>
  businessHasStripeTPEModuleEnabledSelector(state) && !hideStripeTPE(state);

function* loadedTerminal() {
  const { terminalSideEffects } = yield* call(() => loadCode(() => import('./sideEffects')));
  yield* call(terminalSideEffects);
}

/** What cards have paid is looked after also where the salon has given up its readers. */
export function* cardPaymentsSideEffects(): Generator {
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
