import { configureStore } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import type { Action } from '../core/store/action';
import type { State } from '../core/store/state';
import { rootReducerWith } from './rootReducer';
import { salonSlices } from './salonSlices';

export const rootReducer = rootReducerWith(salonSlices);

/** The store as it is after the actions, with the real reducers. */
export const stateAfter = (...actions: readonly Action[]): State =>
  actions.reduce<State>(rootReducer, rootReducer(undefined, { type: 'START', payload: undefined }));

/** A store with the real reducers that runs the given tasks and remembers the actions that passed. */
export function startStore(...tasks: readonly (() => Generator)[]) {
  const middleware = createSagaMiddleware();
  const passed: Action[] = [];
  const store = configureStore({
    reducer: (state: State | undefined, action: Action) => {
      passed.push(action);
      return rootReducer(state, action);
    },
    devTools: false,
    middleware: (defaults) =>
      defaults({ thunk: false, serializableCheck: false, immutableCheck: false }).concat(middleware),
  });
  const run = (task: () => Generator) => middleware.run(task);
  const running = tasks.map(run);
  return {
    ...store,
    passed,
    types: () => passed.map(({ type }) => type),
    run,
    stop: () => {
      for (const task of running) task.cancel();
    },
  };
}
