import { combineReducers } from '@reduxjs/toolkit';
import { auth } from '../../auth/state';
import { localeReducer } from '../../i18n/locale';
import { businesses } from '../business/state';
import { globalUI } from '../globalUI/state';
import { toasts } from '../toasts/state';

/** The slices of the store, one line each, in the order in which they see an action. */
export const rootReducer = combineReducers({
  auth,
  businesses,
  globalUI,
  localeReducer,
  toasts,
});

export type State = ReturnType<typeof rootReducer>;
