import { configureStore } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { salonCodeComesFrom } from '../core/salonCode';
import { PushToastAction } from '../core/toasts/state';
import { announceErrorsWith } from '../helpers/errors';
import { loadSalonTexts } from '../i18n/translation';
import { loadCode } from '../platform/code';
import { rootReducerWith } from './rootReducer';
import { rootTask } from './rootTask';

const tasks = createSagaMiddleware();

/** Its two development checks would walk through thousands of customers at every action. No tool sees actions: some carry passwords. */
export const store = configureStore({
  reducer: rootReducerWith({}),
  devTools: false,
  middleware: (defaults) =>
    defaults({ thunk: false, serializableCheck: false, immutableCheck: false, actionCreatorCheck: false }).concat(
      tasks,
    ),
});

salonCodeComesFrom(async () => {
  const [salon] = await Promise.all([loadCode(() => import('./salon')), loadSalonTexts()]);
  store.replaceReducer(rootReducerWith(salon.salonSlices));
  tasks.run(salon.salonTask);
  return salon;
});

tasks.run(rootTask);

announceErrorsWith((message) => store.dispatch(PushToastAction({ type: 'error', body: message })));
