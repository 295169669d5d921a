/*
 * Turns what users do to calendars into writes for the open salon. The last generator gives each
 * action a worker, which works out a map of paths and values and hands it to `write`. Where the
 * services of a calendar change too, `chooseSkills` announces the new formulas instead of writing
 * them. Creation takes another path: it leaves a request for the server and waits until the
 * calendar appears in the store.
 */
import { call, delay, put, race, select, take, takeEvery } from 'typed-redux-saga';
import {
  changeEntry,
  deleteEntry,
  deleteSet,
  nextSort,
  placeIn,
  recolourSet,
  restoreEntry,
  restoreSet,
  sortEntries,
} from '../../catalogue/commands';
import { businessAllServicesTree } from '../../catalogue/services/state';
import { businessHasLoaded, serviceFormulasWereUpdated } from '../../core/business/actions';
import {
  businessCalendarTypes,
  getCalendar,
  getCalendarSet,
  userCreatedCalendar,
  userDeletedCalendar,
  userDeletedCalendarSet,
  userRestoredCalendar,
  userRestoredCalendarSet,
  userSortedCalendarSets,
  userSortedCalendars,
  userUpdatedCalendarInfo,
  userUpdatedCalendarSetInfo,
} from '../../core/business/calendars';
import { currentBusinessId, currentPromptHasChanged, isConnected } from '../../core/globalUI/state';
import { attempt } from '../../core/guarded';
import { availabilitiesWereInvalidated } from '../../data/availabilities';
import { persist, pushId, updateMap } from '../../data/database';
import { abortTimeclockCodeDelete, deleteTimeClockCode, getCalendarIsClockedIn } from '../../staff/timeClocks/state';
import { skillUpdates } from './skills';

/**
 * Takes a worker's parameter type from the action creator, so the two can't drift apart.
 */
type PayloadOf<Creator extends (...args: never) => { payload: unknown }> = ReturnType<Creator>['payload'];

/** Writes below the calendars of the open salon. */
function* write(values: Readonly<Record<string, unknown>>) {
  // A change that comes to nothing makes no call to the database.
  if (Object.keys(values).length === 0) return;
  const businessId = yield* select(currentBusinessId);
  // The keys are paths relative to this one, such as 'staff/children/tom/name'.
  yield* call(updateMap, `businesses/${businessId}/calendars`, values);
}

/**
 * `skills` is the whole list the calendar shall have, not an addition: a service missing from it
 * loses the calendar. An empty list therefore takes the calendar out of the formulas that name it,
 * apart from services that are sequences.
 */
function* chooseSkills(calendarId: string, skills: readonly string[]) {
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const services = yield* select(businessAllServicesTree);
  const calendarTypes = yield* select(businessCalendarTypes);
  const formulaUpdates = skillUpdates({ services, calendarTypes, calendarId, skills });
  yield* put(serviceFormulasWereUpdated({ businessId, formulaUpdates }));
}

function* changeSet({ calendarSetId, calendarSet }: PayloadOf<typeof userUpdatedCalendarSetInfo>) {
  // The colour is taken out because `recolourSet` needs the set's present contents for it. Without
  // a colour in the payload, only the other fields are changed.
  const { color, ...others } = calendarSet;
  const set = (yield* select(getCalendarSet, { calendarSetId })) ?? {};
  const recoloured = color === undefined ? {} : recolourSet(calendarSetId, set, color);
  yield* call(write, { ...changeEntry(calendarSetId, others), ...recoloured });
}

/** Who is clocked in stays; the codes of the others go with them. */
function* withoutCodes(calendarIds: readonly string[], warning: PayloadOf<typeof abortTimeclockCodeDelete>) {
  const state = yield* select();
  // Everybody is checked before the first code is deleted. If one of five people is clocked in,
  // all five codes stay, and the false result tells the caller to delete nothing.
  if (calendarIds.some((calendarId) => getCalendarIsClockedIn(state, { calendarId }))) {
    yield* put(abortTimeclockCodeDelete(warning));
    return false;
  }
  for (const calendarId of calendarIds) yield* put(deleteTimeClockCode({ calendarId }));
  return true;
}

function* removeSet({ calendarSetId }: PayloadOf<typeof userDeletedCalendarSet>) {
  const set = (yield* select(getCalendarSet, { calendarSetId })) ?? {};
  // Has to come before the write, since a refusal must leave the set untouched.
  if (!(yield* call(withoutCodes, Object.keys(set.children ?? {}), { multiple: true }))) return;
  yield* call(write, deleteSet(calendarSetId, set, Date.now()));
}

function* bringBackSet({ calendarSetId }: PayloadOf<typeof userRestoredCalendarSet>) {
  const set = (yield* select(getCalendarSet, { calendarSetId })) ?? {};
  yield* call(write, restoreSet(calendarSetId, set));
}

/**
 * Milliseconds until the user is told that it takes long; the waiting itself goes on after that.
 */
const LONGEST_WAIT = 30_000;

/**
 * A prompt with a single button to close it. It also serves for the notice about a slow server,
 * where nothing has failed.
 */
const refusal = (localizedText: string) =>
  currentPromptHasChanged({ localizedText, actions: [{ localizedText: 'actions/ok' }] });

function* untilItIsThere(place: { readonly calendarSetId: string; readonly calendarId: string }) {
  // Looks before it waits, so a calendar that is there already ends it at once. A business may
  // load without the calendar, hence the loop.
  while (!(yield* select(getCalendar, place))) yield* take(businessHasLoaded);
}

/** The server makes the calendar, since others have to learn of it, too. */
function* requestCalendar({ calendarSetId, calendar }: PayloadOf<typeof userCreatedCalendar>) {
  const businessId = yield* select(currentBusinessId);
  // Taken from the set's present children, so the new calendar goes to the end.
  const sort = nextSort((yield* select(getCalendarSet, { calendarSetId }))?.children);
  // The id is made here, before the server does anything. It names the request and is also what
  // `untilItIsThere` looks for.
  const calendarId = yield* call(pushId, `businesses/${businessId}/calendars/${calendarSetId}/children`);
  const request = { calendarSetId, calendar: { ...calendar, sort } };
  yield* call(persist, `business_pending_calendars/${businessId}/${calendarId}`, request);
  return { calendarSetId, calendarId };
}

function* create(wanted: PayloadOf<typeof userCreatedCalendar>) {
  // Ends before the spinner shows and before a request is written.
  if (!(yield* select(isConnected))) return yield* put(refusal('calendars/calendar/noOfflineCreation'));
  yield* put(currentPromptHasChanged({ globalSpinner: true }));
  try {
    const place = yield* call(requestCalendar, wanted);
    // The race cancels whichever loses. If the calendar comes first, `isLate` is undefined and the
    // prompt is cleared.
    const { isLate } = yield* race({ isThere: call(untilItIsThere, place), isLate: delay(LONGEST_WAIT) });
    yield* put(isLate ? refusal('calendars/calendar/creationTakesTime') : currentPromptHasChanged(null));
    // Returns at once if the calendar came in time. Otherwise it waits on without limit, so the
    // chosen services aren't lost; `chooseSkills` reads the types of calendars from the store and
    // so must run after the arrival.
    yield* call(untilItIsThere, place);
    return yield* call(chooseSkills, place.calendarId, wanted.services ?? []);
  } catch (error) {
    // Takes the place of the spinner, which would otherwise stay; the error then goes on to the
    // caller.
    yield* put(refusal('calendars/calendar/notCreated'));
    throw error;
  }
}

function* change({ calendarSetId, calendarId, calendar, services }: PayloadOf<typeof userUpdatedCalendarInfo>) {
  yield* call(write, changeEntry(placeIn(calendarSetId, calendarId), calendar));
  // No list leaves the services alone, whereas an empty one takes them all away.
  if (services) yield* call(chooseSkills, calendarId, services);
}

/** Whoever is gone does no service any more. */
function* remove({ calendarSetId, calendarId, name }: PayloadOf<typeof userDeletedCalendar>) {
  // Somebody who is clocked in keeps calendar, code and services.
  if (!(yield* call(withoutCodes, [calendarId], { name }))) return;
  yield* call(write, deleteEntry(placeIn(calendarSetId, calendarId), Date.now()));
  yield* call(chooseSkills, calendarId, []);
  // Comes last, after the calendar is marked as deleted and the new formulas are announced.
  yield* call(availabilitiesWereInvalidated);
}

/**
 * `takeEvery` starts a worker per action without ending earlier ones, so a creation that still
 * waits for the server holds up nothing else.
 */
export function* calendarsSideEffects(): Generator {
  yield* takeEvery(userUpdatedCalendarSetInfo, ({ payload }) => attempt(changeSet, payload));
  yield* takeEvery(userDeletedCalendarSet, ({ payload }) => attempt(removeSet, payload));
  yield* takeEvery(userRestoredCalendarSet, ({ payload }) => attempt(bringBackSet, payload));
  yield* takeEvery(userSortedCalendarSets, ({ payload: { sort } }) => attempt(write, sortEntries(sort)));
  yield* takeEvery(userCreatedCalendar, ({ payload }) => attempt(create, payload));
  yield* takeEvery(userUpdatedCalendarInfo, ({ payload }) => attempt(change, payload));
  yield* takeEvery(userDeletedCalendar, ({ payload }) => attempt(remove, payload));
  yield* takeEvery(userRestoredCalendar, ({ payload: { calendarSetId, calendarId } }) =>
    attempt(write, restoreEntry(placeIn(calendarSetId, calendarId))),
  );
  // The ids become paths before they are numbered: 'tom', 'lea' in 'staff' gives
  // 'staff/children/tom/sort' 1 and 'staff/children/lea/sort' 2.
  yield* takeEvery(userSortedCalendars, ({ payload: { calendarSetId, sort } }) =>
    attempt(write, sortEntries(sort.map((calendarId) => placeIn(calendarSetId, calendarId)))),
  );
}
