import type { Action } from './action';

const userIdOf = ({ payload }: Action): unknown =>
  typeof payload === 'object' && payload !== null && 'uid' in payload ? payload.uid : undefined;

/** Nobody is signed in any more. */
export const signsOut = (action: Action): boolean => action.type === 'AUTH_STATUS_CHANGED' && !userIdOf(action);

/** The salon that was open is left, by going to another one or by signing out. */
export const leavesBusiness = (action: Action): boolean =>
  signsOut(action) || (action.type === 'USER_REQUEST_CHANGED_BUSINESS' && !userIdOf(action));
