interface AnyAction {
  readonly type: string;
  readonly payload?: unknown;
}

const userIdOf = ({ payload }: AnyAction): unknown =>
  typeof payload === 'object' && payload !== null && 'uid' in payload ? payload.uid : undefined;

/** Nobody is signed in any more. */
export const signsOut = (action: AnyAction): boolean => action.type === 'AUTH_STATUS_CHANGED' && !userIdOf(action);

/** The salon that was open is left, by going to another one or by signing out. */
export const leavesBusiness = (action: AnyAction): boolean =>
  signsOut(action) || (action.type === 'USER_REQUEST_CHANGED_BUSINESS' && !userIdOf(action));
