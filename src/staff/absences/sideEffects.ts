import { call, takeLatest } from 'typed-redux-saga';
import { checkUserCanDoAction } from '../../auth/access';
import { askActionAccessCode } from './actions';

function* answer({ payload: { action, callBackAfter } }: ReturnType<typeof askActionAccessCode>) {
  const isAllowed = yield* call(checkUserCanDoAction, action);
  callBackAfter?.(isAllowed);
}

export function* absencesSideEffects() {
  yield* takeLatest(askActionAccessCode, answer);
}
