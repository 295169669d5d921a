import { configureStore } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { PushToastAction } from '../core/toasts/state';
import { announceErrorsWith } from '../helpers/errors';
import { rootReducer } from './rootReducer';
import { rootTask } from './rootTask';

const tasks = createSagaMiddleware();

/** Its two development checks would walk through thousands of customers at every action. No tool sees actions: some carry passwords. */
export const store = configureStore({
  reducer: rootReducer,
  devTools: false,
  middleware: (defaults) =>
    defaults({ thunk: false, serializableCheck: false, immutableCheck: false, actionCreatorCheck: false }).concat(
      tasks,
    ),
});

tasks.run(rootTask);

announceErrorsWith((message) => store.dispatch(PushToastAction({ type: 'error', title: message })));
