/*
 * Loads and follows a salon's clocks and codes, and carries out the requests that the screens
 * dispatch. `follow` waits in the background until the app and the module are ready, then puts the
 * first records into the store. Each request passes through `once`, which drops a repeat while the
 * same key is still being written, and runs a worker that writes first and confirms with a toast
 * afterwards. A code whose owner is clocked in is not deleted; a warning opens instead.
 */
import { DateTime } from 'luxon';
import { all, call, fork, put, select, take, takeEvery } from 'typed-redux-saga';
import { WarningIcon } from '../../components/indicators/WarningIcon';
import { WarningModal, type WarningModalProps } from '../../components/layers/WarningModal';
import { businessHasLoaded } from '../../core/business/actions';
import { businessNonDeletedCalendars } from '../../core/business/calendars';
import { businessHasTimeClockModuleEnabledSelector } from '../../core/business/selectors';
import { appHasLoaded, appLoadedStateChanged, currentPromptHasChanged } from '../../core/globalUI/state';
import { attempt } from '../../core/guarded';
import type { State } from '../../core/store/state';
import { PushToastAction } from '../../core/toasts/state';
import {
  deleteTimeClockCode as deleteStoredCode,
  persistTimeClock,
  persistTimeClockCode,
  pushTimeClockId,
  updateMapFromTimeclock,
} from '../../data/database';
import { monitorTimeClocks, monitorTimeClocksCodes } from '../../data/monitors';
import {
  abortTimeclockCodeDelete,
  businessTimeClocksCodes,
  createTimeClock,
  createTimeClockCode,
  deleteTimeClockCode,
  getCalendarIsClockedIn,
  timeclocksCodesHaveLoaded,
  timeclocksHaveLoaded,
  updateTimeClock,
  updateTimeClockCode,
} from './state';

/**
 * Takes the payload type from the action creator, so the workers' parameters follow any change to
 * the actions.
 */
type PayloadOf<Creator extends (...args: never) => { payload: unknown }> = ReturnType<Creator>['payload'];

/**
 * New ids are pushed under this path and ended clocks are updated under it, so both must go on
 * using the same one.
 */
const clocksOf = (businessId: string): string => `timeclocks_businesses/${businessId}`;

/** This week's clocks, with those that the agenda may show from the days before. */
function* followClocks(businessId: string) {
  // Midnight seven days ago: on Thursday 12 March this is Thursday 5 March, 00:00. Monday is at
  // most six days back, so the current week is always covered.
  const from = DateTime.now().startOf('day').minus({ weeks: 1 }).toMillis();
  yield* put(timeclocksHaveLoaded({ timeClocks: yield* call(monitorTimeClocks, businessId, from) }));
}

function* followCodes(businessId: string) {
  yield* put(timeclocksCodesHaveLoaded({ timeClocksCodes: yield* call(monitorTimeClocksCodes, businessId) }));
}

const canFollow = (state: State): boolean => appHasLoaded(state) && businessHasTimeClockModuleEnabledSelector(state);

/** The main screen comes first. The module can be switched on while the salon is open. */
function* follow(businessId: string) {
  // The state is checked before waiting, since both conditions may already hold. It is checked
  // again after each action, because the two can be met in either order and one alone is not
  // enough.
  while (!(yield* select(canFollow))) yield* take([businessHasLoaded, appLoadedStateChanged]);
  yield* all([call(followClocks, businessId), call(followCodes, businessId)]);
}

const confirmed = (what: string, name = '') =>
  PushToastAction({ type: 'success', title: `timeClock/toast/${what}`, titleArgs: { name } });

function* clockIn(businessId: string, { timeClock, name }: PayloadOf<typeof createTimeClock>) {
  // The id is needed before the clock can be stored. If either call throws, the toast below is not
  // reached.
  const id = yield* call(pushTimeClockId, clocksOf(businessId));
  yield* call(persistTimeClock, id, businessId, timeClock);
  yield* put(confirmed('open', name));
}

function* clockOut(businessId: string, { timeClockId, timeClock, name }: PayloadOf<typeof updateTimeClock>) {
  yield* call(updateMapFromTimeclock, `${clocksOf(businessId)}/${timeClockId}`, timeClock);
  yield* put(confirmed('closed', name));
}

/**
 * Looks the name up after the write, and stays silent if the calendar has been deleted by then.
 */
function* confirmCode(what: string, calendarId: string) {
  const calendar = (yield* select(businessNonDeletedCalendars)).get(calendarId);
  if (calendar) yield* put(confirmed(what, calendar.name));
}

function* createCode(businessId: string, { calendarId, timeClockCode: code }: PayloadOf<typeof createTimeClockCode>) {
  const now = Date.now();
  yield* call(persistTimeClockCode, calendarId, businessId, { code, createdAt: now, updatedAt: now });
  yield* call(confirmCode, 'createCode', calendarId);
}

function* updateCode(businessId: string, { calendarId, timeClockCode: code }: PayloadOf<typeof updateTimeClockCode>) {
  // Holds only what changes; `createdAt` is left out because it belongs to the first code.
  const change = { code, updatedAt: Date.now() };
  yield* call(updateMapFromTimeclock, `timeclock_codes/${businessId}/${calendarId}`, change);
  yield* call(confirmCode, 'updateCode', calendarId);
}

function* deleteCode(businessId: string, { calendarId }: PayloadOf<typeof deleteTimeClockCode>) {
  if (!(yield* select(businessHasTimeClockModuleEnabledSelector))) return;
  // The clock is ended by typing the code, so the code has to stay until its owner has left.
  if (yield* select(getCalendarIsClockedIn, { calendarId })) {
    const calendar = (yield* select(businessNonDeletedCalendars)).get(calendarId);
    yield* put(abortTimeclockCodeDelete({ name: calendar?.name }));
    return;
  }
  // Read before the write, because the code may be gone from the store once the write is done.
  const hadCode = (yield* select(businessTimeClocksCodes)).has(calendarId);
  // Whoever is deleted at this moment is still named.
  const calendar = (yield* select(businessNonDeletedCalendars)).get(calendarId);
  yield* call(deleteStoredCode, calendarId, businessId);
  // The deletion also runs for somebody without a code, but then nothing is announced.
  if (hadCode && calendar) yield* put(confirmed('deleteCode', calendar.name));
}

/**
 * With `multiple` the text speaks of a whole set, and no name is needed.
 */
function* warn({ payload: { name, multiple } }: ReturnType<typeof abortTimeclockCodeDelete>) {
  const componentProps: WarningModalProps = {
    icon: WarningIcon,
    localizedTitle: 'services/service/warningTitle',
    bodyText: `timeClock/code/${multiple ? 'abortDeleteSet' : 'abortDelete'}`,
    bodyTextArgs: { name },
    submitButtonText: 'common/close',
    onSubmit: () => undefined,
  };
  yield* put(currentPromptHasChanged({ component: WarningModal, componentProps: { ...componentProps } }));
}

/** Staff come and go, and get their codes. */
export function* timeClocksSideEffects({ businessId }: { readonly businessId: string }): Generator {
  // Keys of the writes in progress, shared by all the listeners below. Clocking in uses the
  // calendar id, clocking out the clock id. The three code requests share the prefix `code `, so
  // they exclude one another for a person without blocking that person's clock-in.
  const underWay = new Set<string>();
  /** Only a repeat for the same person is left out, as long as the first write runs. */
  function* once<Payload>(
    key: string,
    work: (businessId: string, payload: Payload) => Generator,
    payload: Payload,
  ): Generator {
    // The repeat is dropped, not queued: a double tap must not start two clocks.
    if (underWay.has(key)) return;
    underWay.add(key);
    // `finally` frees the key after an error or a cancellation too; otherwise that person's
    // requests would be ignored from then on.
    try {
      yield* attempt(work, businessId, payload);
    } finally {
      underWay.delete(key);
    }
  }
  // Forked, so that waiting for the module does not hold up the listeners below.
  yield* fork(follow, businessId);
  yield* takeEvery(createTimeClock, ({ payload }) => once(payload.timeClock.calendar, clockIn, payload));
  yield* takeEvery(updateTimeClock, ({ payload }) => once(payload.timeClockId, clockOut, payload));
  yield* takeEvery(createTimeClockCode, ({ payload }) => once(`code ${payload.calendarId}`, createCode, payload));
  yield* takeEvery(updateTimeClockCode, ({ payload }) => once(`code ${payload.calendarId}`, updateCode, payload));
  yield* takeEvery(deleteTimeClockCode, ({ payload }) => once(`code ${payload.calendarId}`, deleteCode, payload));
  yield* takeEvery(abortTimeclockCodeDelete, warn);
}
