/*
 * Holds the clocks and codes of the salon and derives from them who is clocked in and for how
 * long. The loading actions replace a whole map, the monitor actions change single entries, and
 * the request actions leave this slice alone, as the side effects answer them. Selectors build on
 * one another: deleted clocks are filtered out first, then running clocks and sums of ended ones
 * are computed for everybody at once, and `getClockedMinutes` joins the two for one person.
 */
import { createSelector } from '@reduxjs/toolkit';
import { Map } from 'immutable';
import { businessOrderedPeopleCalendars } from '../../core/business/calendars';
import { hideTimeClock } from '../../core/business/countryGates';
import { businessHasTimeClockModuleEnabledSelector } from '../../core/business/selectors';
import { currentDaySelector } from '../../core/clock';
import { currentTimeSelector } from '../../core/globalUI/state';
import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import { keepEqual } from '../../helpers/keepEqual';
import { runningClocks, type TimeClock, type TimeClockCode } from './clocks';

type Stored<Value> = Readonly<Record<string, Value>>;

/**
 * A payload without clocks still counts as loaded and gives an empty map, not null.
 */
export const timeclocksHaveLoaded = action<{ timeClocks?: Stored<TimeClock> }>('TIMECLOCKS_HAVE_LOADED');
export const timeclocksCodesHaveLoaded = action<{ timeClocksCodes?: Stored<TimeClockCode> }>(
  'TIMECLOCKS_CODES_HAVE_LOADED',
);
/** These four are raised by the monitors. */
export const timeclockAddedOrUpdated = action<{ timeclockId: string; timeclock: TimeClock }>(
  'TIMECLOCK_ADDED_OR_UPDATED',
);
export const timeclockRemoved = action<{ timeclockId: string }>('TIMECLOCK_REMOVED');
export const timeclockCodeAddedOrUpdated = action<{ calendarId: string; timeclockCode: TimeClockCode }>(
  'TIMECLOCK_CODE_ADDED_OR_UPDATED',
);
export const timeclockCodeDeleted = action<{ calendarId: string }>('TIMECLOCK_CODE_DELETED');

/** Somebody comes; the name is for the toast. */
export const createTimeClock = action<{ timeClock: TimeClock; name?: string }>('TIMECLOCK_CREATION_REQUESTED');
/** Somebody goes. */
export const updateTimeClock = action<{ timeClockId: string; timeClock: Partial<TimeClock>; name?: string }>(
  'TIMECLOCK_UPDATE_REQUESTED',
);
export const createTimeClockCode = action<{ calendarId: string; timeClockCode: string }>(
  'TIMECLOCK_CODE_CREATION_REQUESTED',
);
export const updateTimeClockCode = action<{ calendarId: string; timeClockCode: string }>(
  'TIMECLOCK_CODE_UPDATE_REQUESTED',
);
export const deleteTimeClockCode = action<{ calendarId: string }>('TIMECLOCK_CODE_DELETE_REQUESTED');
/** Who is clocked in keeps the code, and stays. */
export const abortTimeclockCodeDelete = action<{ name?: string; multiple?: boolean }>('ABORT_TIMECLOCK_DELETE');

interface TimeClocks {
  /** Of the last week, deleted ones included; null until they have come. */
  readonly data: Map<string, TimeClock> | null;
  /** By calendar. */
  readonly timeclocksCodes: Map<string, TimeClockCode> | null;
}

/**
 * These stand in for null with the same reference on every call, so memoized selectors do not
 * compute again for nothing.
 */
const noClocks: Map<string, TimeClock> = Map();
const noCodes: Map<string, TimeClockCode> = Map();

/**
 * A single entry that comes before the first load creates the map. A removal before the load
 * leaves null, so that the data does not pass for loaded.
 */
export const timeClocks = reducer<TimeClocks>({ data: null, timeclocksCodes: null }, (slice) =>
  slice
    .on(timeclocksHaveLoaded, (state, payload) => ({ ...state, data: Map(payload.timeClocks ?? {}) }))
    .on(timeclockAddedOrUpdated, (state, { timeclockId, timeclock }) => {
      const data = state.data ?? noClocks;
      return { ...state, data: data.set(timeclockId, keepEqual(data.get(timeclockId), timeclock)) };
    })
    .on(timeclockRemoved, (state, { timeclockId }) => ({ ...state, data: state.data?.delete(timeclockId) ?? null }))
    .on(timeclocksCodesHaveLoaded, (state, { timeClocksCodes = {} }) => ({
      ...state,
      timeclocksCodes: Map(timeClocksCodes),
    }))
    .on(timeclockCodeAddedOrUpdated, (state, { calendarId, timeclockCode }) => ({
      ...state,
      timeclocksCodes: (state.timeclocksCodes ?? noCodes).set(calendarId, timeclockCode),
    }))
    .on(timeclockCodeDeleted, (state, { calendarId }) => ({
      ...state,
      timeclocksCodes: state.timeclocksCodes?.delete(calendarId) ?? null,
    })),
);

/** Whether the salon clocks its staff. */
export const getHasTimeClock = (state: State): boolean =>
  businessHasTimeClockModuleEnabledSelector(state) && !hideTimeClock(state);

/**
 * An empty map counts as come: a salon without codes gets the pad, not an endless indicator.
 */
export const timeClocksCodesHaveCome = (state: State): boolean => state.timeClocks.timeclocksCodes !== null;
export const businessTimeClocksCodes = (state: State): Map<string, TimeClockCode> =>
  state.timeClocks.timeclocksCodes ?? noCodes;

export const businessTimeClocks = createSelector([({ timeClocks }: State) => timeClocks.data], (data) =>
  (data ?? noClocks).filter(({ deletedAt }) => !deletedAt),
);

/**
 * A number and not a DateTime: memoized selectors compare inputs by identity, and two DateTime
 * objects for the same day would differ.
 */
const startOfToday = (state: State): number => currentDaySelector(state).toMillis();

/**
 * The inputs stand in the order of the parameters of `runningClocks`. The day is one of them, so a
 * clock stops running at midnight without any change to the clocks.
 */
const getRunningClocks = createSelector([businessTimeClocks, startOfToday], runningClocks);

/** The clock that the next code of somebody ends, whatever the agenda shows. */
export const getRunningClock = (state: State, { calendarId }: { readonly calendarId: string }) =>
  getRunningClocks(state).get(calendarId);

export const getCalendarIsClockedIn = (state: State, of: { readonly calendarId: string }): boolean =>
  getRunningClock(state, of) !== undefined;

/** The staff, each with the code if there is one. */
export const calendarsWithTimeClockCodes = createSelector(
  [businessOrderedPeopleCalendars, businessTimeClocksCodes],
  (people, codes) => people?.map((calendar, id) => ({ ...calendar, timeClockCode: codes.get(id)?.code ?? '' })),
);

/**
 * Each call makes a selector with its own cache, so today and the week do not push each other out.
 * One pass sums the milliseconds of everybody.
 */
const clockedTime = (from: (state: State) => number) =>
  createSelector([businessTimeClocks, from], (clocks, start) => {
    // `Map` is the Immutable one in this file, so the native one has to be reached through
    // `globalThis`.
    const ended = new globalThis.Map<string, number>();
    for (const { calendar, start: began, end } of clocks.values()) {
      // A clock counts in full for the day it began. From 23:00 yesterday to 01:00 today it adds
      // nothing to today, but 120 minutes to the week if yesterday belongs to it.
      if (end && began >= start) ended.set(calendar, (ended.get(calendar) ?? 0) + end - began);
    }
    return ended;
  });

const clockedToday = clockedTime(startOfToday);
/**
 * Luxon's weeks begin on Monday.
 */
const clockedThisWeek = clockedTime((state) => currentDaySelector(state).startOf('week').toMillis());

/** What somebody has worked today or this week, until this minute. */
export function getClockedMinutes(
  state: State,
  { calendarId, isWeek }: { readonly calendarId: string; readonly isWeek: boolean },
): number {
  // Holds ended clocks only, and a running clock has no end, so adding the two counts nothing
  // twice.
  const ended = (isWeek ? clockedThisWeek : clockedToday)(state).get(calendarId) ?? 0;
  const running = getRunningClock(state, { calendarId });
  // The time in the store can be older than the start: with 11:00:00 in the store and a start at
  // 11:00:30, this gives 0 and not minus 30 seconds.
  const since = running ? Math.max(0, currentTimeSelector(state).toMillis() - running.start) : 0;
  // Rounded down after adding: 30.5 ended and 30.5 running minutes make 61, where rounding each
  // would give 60.
  return Math.floor((ended + since) / 60_000);
}
