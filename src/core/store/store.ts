import { configureStore } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { announceErrorsWith } from '../../helpers/errors';
import { rootTask } from '../rootTask';
import { PushToastAction } from '../toasts/state';
import { rootReducer } from './rootReducer';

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
