import type { Map } from 'immutable';
import { call, delay, fork, put, race, retry, select, take, takeLatest } from 'typed-redux-saga';
import { defaultCalendarChanged, defaultCalendarsChanged } from '../auth/state';
import { passedDaysHaveLoaded } from '../calendar/actions';
import { fetchDays, followCalendars } from '../calendar/loading';
import { calendarVeventsSelector } from '../calendar/state';
import { businessHasLoaded } from '../core/business/actions';
import { businessAllCalendars } from '../core/business/calendars';
import type { Calendar } from '../core/business/records';
import { businessHasTimeClockModuleEnabledSelector } from '../core/business/selectors';
import {
  appHasLoaded,
  currentBusinessId,
  currentPromptHasChanged,
  isConnected,
  presenceStatusChanged,
} from '../core/globalUI/state';
import { attempt } from '../core/guarded';
import {
  setIntervals,
  setLastVisitedCalendar,
  setLastVisitedCalendars,
  setWeekCalendarMode,
} from '../core/localSettings';
import { leavesBusiness } from '../core/store/leaving';
import {
  calendarPeriodTypeChanged,
  calendarsVisibilityChanged,
  calendarTimeIntervalChanged,
  navInCalendar,
  userToggledWeekCalendarMode,
} from './actions';
import {
  getCurrentPeriodLoadingState,
  getHasWeekCalendarMode,
  getIsMultiWeekMode,
  getVisibleCalendars,
  passedDays,
  periodTypeIsDay,
} from './selectors';

/** The agenda begins next time where the user has left it. */
function* rememberCalendars({ payload }: { readonly payload: { readonly fromHistory?: boolean } }) {
  const businessId = yield* select(currentBusinessId);
  if (payload.fromHistory || !businessId) return;
  const visible = yield* select(getVisibleCalendars);
  const [calendarId] = visible;
  if ((yield* select(periodTypeIsDay)) || (yield* select(getIsMultiWeekMode))) {
    yield* put(defaultCalendarsChanged(Object.fromEntries(visible.map((id) => [id, true]))));
    yield* call(setLastVisitedCalendars, { businessId, calendarIds: visible });
  } else if (calendarId) {
    yield* put(defaultCalendarChanged(calendarId));
    yield* call(setLastVisitedCalendar, { businessId, calendarId });
  }
}

const TRIES = 10;
const PAUSE_BETWEEN_TRIES = 3000;

function* fetchPassedDays() {
  const period = yield* select(passedDays);
  const [first, last] = [period[0], period.at(-1)];
  // Should the connection be lost meanwhile, they are asked for anew once it is back.
  if (!first || !last || !(yield* select(isConnected))) return;
  const calendarIds = (yield* select(businessAllCalendars)).keySeq().toArray();
  const hasTimeClock = yield* select(businessHasTimeClockModuleEnabledSelector);
  const contents = yield* call(fetchDays, calendarIds, { first, last, hasTimeClock });
  yield* put(passedDaysHaveLoaded({ calendarIds, period, contents }));
}

/**
 * Days before those that are followed are fetched whenever they are shown; what is held stays on screen meanwhile. A
 * connection that comes back slowly is told before each of the salon's databases can be reached.
 */
function* loadPassedDays() {
  const isWanted = (yield* select(passedDays)).length > 0;
  if (isWanted && !(yield* select(isConnected))) {
    const isHeld = yield* select(getCurrentPeriodLoadingState);
    if (!isHeld) yield* put(currentPromptHasChanged({ localizedText: 'calendar/noOfflineLoading' }));
  } else yield* retry(TRIES, PAUSE_BETWEEN_TRIES, fetchPassedDays);
}

/** The server completes a new calendar some moments after it was asked for. */
const PAUSE_BEFORE_FOLLOWING = 2000;

/** Calendars that were added while the salon is open. */
function* followNewCalendars() {
  if (!(yield* select(appHasLoaded))) return;
  const followed = yield* select(calendarVeventsSelector);
  const added = (yield* select(businessAllCalendars)).filter((_, id) => !followed.has(id));
  const from = yield* select(({ calendarUI }) => calendarUI.loadingRef);
  if (added.isEmpty() || !from) return;
  yield* delay(PAUSE_BEFORE_FOLLOWING);
  const calendarIds = added.keySeq().toArray();
  const hasTimeClock = yield* select(businessHasTimeClockModuleEnabledSelector);
  yield* call(followCalendars, { calendarIds, from, hasTimeClock });
  yield* call(show, added.filter(canBeShown));
}

const canBeShown = ({ deletedAt, appHidden }: Calendar): boolean => !deletedAt && !appHidden;

function* show(calendars: Map<string, Calendar>) {
  if (calendars.isEmpty() || !(yield* select(periodTypeIsDay))) return;
  yield* put(calendarsVisibilityChanged({ calendarIds: calendars.keySeq().toArray(), visible: true }));
}

/** Calendars that were deleted or hidden, and are there again. */
function* showRestoredCalendars() {
  let former = yield* select(businessAllCalendars);
  while (true) {
    yield* take(businessHasLoaded);
    const current = yield* select(businessAllCalendars);
    const restored = current.filter((calendar, id) => {
      const was = former.get(id);
      return was && !canBeShown(was) && canBeShown(calendar);
    });
    former = current;
    if (yield* select(appHasLoaded)) yield* call(show, restored);
  }
}

/** What arrives after the salon was left would stand in the next one. */
function* loadWhileOpen(load: () => Generator) {
  yield* race([call(attempt, load), take(leavesBusiness)]);
}

/** Without a connection nothing came, and nothing was heard of these days. */
function* loadMissedDays() {
  if ((yield* select(appHasLoaded)) && (yield* select(isConnected))) yield* call(loadPassedDays);
}

export function* calendarLoadingSideEffects() {
  yield* takeLatest([calendarsVisibilityChanged.type, calendarPeriodTypeChanged.type], (action: never) =>
    attempt(rememberCalendars, action),
  );
  yield* takeLatest([navInCalendar.type, calendarPeriodTypeChanged.type], () => loadWhileOpen(loadPassedDays));
  yield* takeLatest(presenceStatusChanged, () => loadWhileOpen(loadMissedDays));
  yield* takeLatest(calendarTimeIntervalChanged, ({ payload }) =>
    attempt(setIntervals, { intervals: payload.interval }),
  );
  yield* takeLatest(userToggledWeekCalendarMode, function* () {
    const hasWeekCalendarMode = yield* select(getHasWeekCalendarMode);
    yield* call(attempt, setWeekCalendarMode, { hasWeekCalendarMode });
  });
  yield* takeLatest(businessHasLoaded, () => loadWhileOpen(followNewCalendars));
  yield* fork(showRestoredCalendars);
}
