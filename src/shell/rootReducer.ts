import { combineReducers } from '@reduxjs/toolkit';
import { auth } from '../auth/state';
import { businesses } from '../core/business/state';
import { globalUI } from '../core/globalUI/state';
import { toasts } from '../core/toasts/state';
import { blacklistedNumbers } from '../customers/blacklist/state';
import { customers, searchReducer } from '../customers/state';
import { currentDatabase } from '../data/currentDatabase';
import { localeReducer } from '../i18n/locale';
import { maintenanceMode, remoteControl } from './remoteControl/state';

/** The slices of the store, one line each, in the order in which they see an action. */
export const rootReducer = combineReducers({
  auth,
  blacklistedNumbers,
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
