import { all, call, delay, fork } from 'typed-redux-saga';

type Task = () => Generator;

/** The long-running tasks of the domains, one line each, in the order in which they start. */
const DOMAIN_TASKS: readonly Task[] = [];

/** A task that failed is logged and started again, so that one error never silences the others. */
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
      yield* delay(1000);
    }
  }
}

export function* rootTask(): Generator {
  yield* all(DOMAIN_TASKS.map((task) => fork(guarded, task)));
}
