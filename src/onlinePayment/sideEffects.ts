import { buffers } from 'redux-saga';
import { actionChannel, call, delay, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import { settleVisit } from '../calendar/actions';
import { presenceStatusChanged } from '../core/globalUI/state';
import { attempt } from '../core/guarded';
import type { Action, ActionCreator } from '../core/store/action';
import { PushToastAction } from '../core/toasts/state';
import { failureOf } from './charges';
import { NotSettled } from './connection';
import { resumeKeptFees, settle } from './settling';
import {
  onlinePaymentAttemptWithoutPos,
  payWithoutRegister,
  refundNoPos,
  refundWithoutRegister,
} from './withoutRegister';

interface Answers {
  readonly onSucceed?: () => void;
  readonly onFailed?: (reason: string) => void;
}

interface Line {
  readonly type: string;
  readonly work: (action: Action) => SagaGenerator<void>;
}

/** How money is moved; whoever asked for it hears how that ended, and everybody when nobody listens. */
const answers = <Payload extends Answers>(
  creator: ActionCreator<never, Payload>,
  move: (payload: Payload) => SagaGenerator<void>,
): Line => ({
  type: creator.type,
  *work(action) {
    const payload = action.payload as Payload;
    try {
      yield* call(move, payload);
      payload.onSucceed?.();
    } catch (error) {
      console.warn('The money of a visit could not be moved.', error);
      const reason = error instanceof NotSettled ? error.message : failureOf(error);
      if (payload.onFailed) payload.onFailed(reason);
      else yield* put(PushToastAction({ type: 'error', body: `pos/paymentForm/error/${reason}` }));
    }
  },
});

const REQUESTS: readonly Line[] = [
  answers(settleVisit, settle),
  answers(onlinePaymentAttemptWithoutPos, payWithoutRegister),
  answers(refundNoPos, refundWithoutRegister),
];

/** Milliseconds without a request after which a fee is looked after that nobody has finished. */
const PAUSE = 60_000;

/** Requests wait in line: no card is asked twice at the same moment. */
export function* onlinePaymentSideEffects(): Generator {
  const requests = yield* actionChannel<Action>(
    REQUESTS.map(({ type }) => type),
    buffers.expanding(),
  );
  yield* call(attempt, resumeKeptFees);
  while (true) {
    const { action } = yield* race({
      action: take(requests),
      isBack: take(presenceStatusChanged),
      isQuiet: delay(PAUSE),
    });
    const line = REQUESTS.find(({ type }) => type === action?.type);
    if (line && action) yield* call(line.work, action);
    // Whoever still has the fee before him can try once more.
    else if ((yield* select(({ globalUI }) => globalUI.currentRoute?.name)) !== 'Fee')
      yield* call(attempt, resumeKeptFees);
  }
}
