import { all, call, put, select, takeLatest } from 'typed-redux-saga';
import { checkUserCanDoAction, type RestrictedAction } from '../../auth/access';
import { calendarPeriodTypeChanged, userToggledWeekCalendarMode } from '../actions';
import { getHasWeekCalendarMode } from '../selectors';
import { getIsDisplayingAttendancesMenu, requestToggleAttendancesMenu, toggleAttendancesMenu } from './menuState';

const OPENING: RestrictedAction = 'canOpenAttendanceMenu';

function* open() {
  if (yield* call(checkUserCanDoAction, OPENING)) yield* put(toggleAttendancesMenu());
}

/** A week of several calendars side by side has no room for it. */
function* closeInWeekMode() {
  const isOpen = yield* select(getIsDisplayingAttendancesMenu);
  if (isOpen && (yield* select(getHasWeekCalendarMode))) yield* put(toggleAttendancesMenu());
}

export function* attendancesMenuSideEffects() {
  yield* all([
    takeLatest(requestToggleAttendancesMenu, open),
    takeLatest([userToggledWeekCalendarMode, calendarPeriodTypeChanged], closeInWeekMode),
  ]);
}
