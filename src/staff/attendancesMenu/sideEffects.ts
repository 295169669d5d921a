import { call, put, takeLatest } from 'typed-redux-saga';
import { checkUserCanDoAction, type RestrictedAction } from '../../auth/access';
import { requestToggleAttendancesMenu, toggleAttendancesMenu } from './state';

const OPENING: RestrictedAction = 'canOpenAttendanceMenu';

function* open() {
  if (yield* call(checkUserCanDoAction, OPENING)) yield* put(toggleAttendancesMenu());
}

export function* attendancesMenuSideEffects() {
  yield* takeLatest(requestToggleAttendancesMenu, open);
}
