import { call, type SagaGenerator } from 'typed-redux-saga';

let last: Promise<void> = Promise.resolve();

/** Receipts of this window are numbered, signed and stored one after the other. */
export function* oneAtATime<Result>(task: () => SagaGenerator<Result>): SagaGenerator<Result> {
  const former = last;
  let finish = (): void => undefined;
  last = new Promise((resolve) => {
    finish = resolve;
  });
  try {
    yield* call(() => former);
    return yield* task();
  } finally {
    finish();
  }
}
