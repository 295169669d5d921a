import type { Task } from 'redux-saga';
import { call, cancel, fork, select, take } from 'typed-redux-saga';
import { businessHasLoaded } from '../../core/business/actions';
import { hideStripeTPE } from '../../core/business/countryGates';
import { businessHasStripeTPEModuleEnabledSelector } from '../../core/business/selectors';
import { guarded } from '../../core/guarded';
import type { State } from '../../core/store/state';
import { loadCode } from '../../platform/code';

const hasTerminal = (state: State): boolean =>
  businessHasStripeTPEModuleEnabledSelector(state) && !hideStripeTPE(state);

function* loadedTerminal() {
  const { terminalSideEffects } = yield* call(() => loadCode(() => import('./sideEffects')));
  yield* call(terminalSideEffects);
}

/** Runs the card terminal while the salon has one; the others load none of it. */
export function* terminalWhereUsed(): Generator {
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
