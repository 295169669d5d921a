import { combineReducers } from '@reduxjs/toolkit';
import { auth } from '../../auth/state';
import { globalUI } from '../globalUI/state';

/** The slices of the store, one line each, in the order in which they see an action. */
export const rootReducer = combineReducers({
  auth,
  globalUI,
});

export type State = ReturnType<typeof rootReducer>;
