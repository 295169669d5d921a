import { call, delay } from 'typed-redux-saga';
import { handleError } from '../helpers/errors';

const PAUSE_BEFORE_RESTART = 1000;

/** Runs a task; one that fails is logged and started again, so that an error never silences the other tasks. */
export function* guarded<Args extends readonly unknown[]>(
  task: (...args: Args) => Generator,
  ...args: Args
): Generator {
  while (true) {
    try {
      yield* call(task, ...args);
      return;
    } catch (error) {
      console.error(`The task ${task.name} failed and starts again.`, error);
      yield* delay(PAUSE_BEFORE_RESTART);
    }
  }
}

/** Runs one step of several; a failure is told, and the next step follows all the same. */
export function* attempt<Args extends readonly unknown[]>(
  step: (...args: Args) => Generator | Promise<unknown>,
  ...args: Args
): Generator {
  try {
    yield* call(step, ...args);
  } catch (error) {
    handleError(error);
  }
}
