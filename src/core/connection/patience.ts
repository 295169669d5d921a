import { call, delay, race, type SagaGenerator, take } from 'typed-redux-saga';
import { presenceStatusChanged } from '../globalUI/state';
import { waitForConnection } from './waitForConnection';

const PATIENCE = 30_000;

/** Ends when an answer has been awaited for too long, not counting the time without a connection. */
function* patience(): SagaGenerator<true> {
  while (true) {
    yield* call(waitForConnection);
    const { isOver } = yield* race({ isOver: delay(PATIENCE), changed: take(presenceStatusChanged) });
    if (isOver) return true;
  }
}

/** Runs a task that waits for the server. It fails when the answer takes too long, so that no screen waits for ever. */
export function* patiently<Result>(task: () => SagaGenerator<Result>): SagaGenerator<Result> {
  const { done } = yield* race({
    done: call(function* () {
      return { result: yield* task() };
    }),
    isOver: call(patience),
  });
  if (!done) throw new Error('The server has not answered in time.');
  return done.result;
}
