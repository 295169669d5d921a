import { combineReducers } from '@reduxjs/toolkit';
import { auth } from '../../auth/state';
import { customers, searchReducer } from '../../customers/state';
import { currentDatabase } from '../../data/currentDatabase';
import { localeReducer } from '../../i18n/locale';
import { businesses } from '../business/state';
import { globalUI } from '../globalUI/state';
import { maintenanceMode, remoteControl } from '../remoteControl/state';
import { toasts } from '../toasts/state';

/** The slices of the store, one line each, in the order in which they see an action. */
export const rootReducer = combineReducers({
  auth,
  businesses,
  currentDatabase,
  customers,
  globalUI,
  maintenanceMode,
  searchReducer,
  localeReducer,
  remoteControl,
  toasts,
});

export type State = ReturnType<typeof rootReducer>;
