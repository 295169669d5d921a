/*
 * Runs the side effects and selectors against a real store, with the database and the monitors
 * replaced by mocks. Clocks and codes are put in by dispatching the actions that a monitor would
 * raise, and results are read from selectors, from the toasts that passed through the store, and
 * from the calls the mocks received. Every test starts on the same Thursday at 11:00 in a fixed
 * time zone, since what is running and what counts depends on the day.
 */
import { DateTime, Settings } from 'luxon';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { calendarsSideEffects } from '../../calendar/admin/sideEffects';
import { businessHasLoaded } from '../../core/business/actions';
import { userDeletedCalendar, userDeletedCalendarSet } from '../../core/business/calendars';
import { appLoadedStateChanged, currentBusinessChanged, currentTimeChanged } from '../../core/globalUI/state';
import { PushToastAction } from '../../core/toasts/state';
import * as database from '../../data/database';
import { monitorTimeClocks } from '../../data/monitors';
import { startStore } from '../../shell/store.fake';
import { timeClocksSideEffects } from './sideEffects';
import {
  abortTimeclockCodeDelete,
  createTimeClock,
  createTimeClockCode,
  deleteTimeClockCode,
  getCalendarIsClockedIn,
  getClockedMinutes,
  getRunningClock,
  timeclockAddedOrUpdated,
  timeclockCodeAddedOrUpdated,
  updateTimeClock,
} from './state';

vi.mock('../../core/environment', () => ({ env: {} }));
// Only the writing functions are replaced, and they succeed at once; the rest of the module stays
// real.
vi.mock('../../data/database', async (original) => ({
  ...(await original<typeof database>()),
  pushTimeClockId: vi.fn(async () => 'new'),
  persistTimeClock: vi.fn(async () => undefined),
  persistTimeClockCode: vi.fn(async () => undefined),
  deleteTimeClockCode: vi.fn(async () => undefined),
  updateMapFromTimeclock: vi.fn(async () => undefined),
  updateMap: vi.fn(async () => undefined),
}));
vi.mock('../../data/monitors', () => ({
  monitorTimeClocks: vi.fn(async () => ({})),
  monitorTimeClocksCodes: vi.fn(async () => ({})),
}));

/**
 * Reads the text in Luxon's default zone, so it gives the intended moment only after `beforeEach`
 * has set that zone.
 */
const at = (text: string) => DateTime.fromSQL(text).toMillis();
/**
 * Max is hidden in the agenda, which must not keep him from clocking in.
 */
const children = { lea: { name: 'Léa' }, max: { name: 'Max', appHidden: true }, zoe: { name: 'Zoé' } };
const loaded = (timeClock: boolean) =>
  businessHasLoaded({
    id: 'salon',
    business: { modules: { timeClock }, calendars: { staff: { system: 'people', children } } },
  });
let store: ReturnType<typeof startStore>;
/**
 * A real timer, as only `Date` is faked. It fires after the pending promise callbacks, so sagas
 * waiting for resolved mocks have moved on by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));
const toasts = () =>
  store.passed.flatMap(({ type, payload }) => (type === PushToastAction.type ? [Object(payload)] : []));
/**
 * Shortens a toast to the last part of its title and the name: `timeClock/toast/open` for Léa
 * becomes `open Léa`.
 */
const told = () => toasts().map(({ title, titleArgs }) => `${title.split('/').at(-1)} ${titleArgs.name}`);
/**
 * Using an id again replaces that clock, which is how a test ends a running one.
 */
const clock = (timeclockId: string, calendar: string, start: string, end?: string) =>
  store.dispatch(
    timeclockAddedOrUpdated({ timeclockId, timeclock: { calendar, start: at(start), end: end ? at(end) : undefined } }),
  );

beforeEach(async () => {
  vi.clearAllMocks();
  // Has to come before the first call of `at`, just below.
  Settings.defaultZone = 'Europe/Paris';
  // A Thursday
  vi.useFakeTimers({ now: at('2026-03-12 11:00'), toFake: ['Date'] });
  store = startStore(() => timeClocksSideEffects({ businessId: 'salon' }), calendarsSideEffects);
  for (const action of [currentTimeChanged(), currentBusinessChanged({ businessId: 'salon' }), loaded(true)]) {
    store.dispatch(action);
  }
  await settled();
});
afterEach(() => {
  // Stops the sagas, so that those of one test do not answer the actions of the next.
  store.stop();
  vi.useRealTimers();
  Settings.defaultZone = 'system';
});

test('of the clocks without an end that began today the latest runs, also for who is hidden', () => {
  // Begun on Monday and never ended, so by Thursday it is a forgotten clock-out.
  clock('old', 'max', '2026-03-09 09:00');
  expect(getCalendarIsClockedIn(store.getState(), { calendarId: 'max' })).toBe(false);
  clock('first', 'max', '2026-03-12 09:00');
  clock('second', 'max', '2026-03-12 10:00');
  clock('ended', 'max', '2026-03-10 09:00', '2026-03-10 12:30');
  const minutes = (isWeek: boolean) => getClockedMinutes(store.getState(), { calendarId: 'max', isWeek });
  expect(getRunningClock(store.getState(), { calendarId: 'max' })?.id).toBe('second');
  // Only the clock from 10:00 runs, which makes 60 minutes at 11:00; the one from 09:00 counts
  // nothing. The week adds Tuesday's 09:00 to 12:30, which is 210 minutes.
  expect([minutes(false), minutes(true)]).toEqual([60, 60 + 210]);
  // The next minute, and then the next day
  vi.setSystemTime(at('2026-03-12 11:01'));
  store.dispatch(currentTimeChanged());
  expect(minutes(false)).toBe(61);
  vi.setSystemTime(at('2026-03-13 00:00'));
  store.dispatch(currentTimeChanged());
  expect(getRunningClock(store.getState(), { calendarId: 'max' })).toBeUndefined();
  // At midnight the clock from 10:00 turns into a forgotten one and its hour is lost, while
  // Tuesday's 210 minutes remain.
  expect([minutes(false), minutes(true)]).toEqual([0, 210]);
});

test('everybody who types is served, and only a repeat of the same person is left out', async () => {
  const arrive = (calendar: string, name: string) => createTimeClock({ timeClock: { calendar, start: 1 }, name });
  // Dispatched without a pause, so Léa's second arrival meets her first write still under way and
  // is dropped. Zoé has another key and goes through.
  for (const action of [arrive('lea', 'Léa'), arrive('zoe', 'Zoé'), arrive('lea', 'Léa')]) store.dispatch(action);
  store.dispatch(updateTimeClock({ timeClockId: 'a', timeClock: { end: 2 }, name: 'Max' }));
  await settled();
  // Sorted, because the order in which the writes finish does not matter here.
  expect(told().sort()).toEqual(['closed Max', 'open Léa', 'open Zoé']);
  expect(database.updateMapFromTimeclock).toHaveBeenCalledWith('timeclocks_businesses/salon/a', { end: 2 });
});

test('a new code is confirmed by its own write, not by that of somebody else', async () => {
  // Will hold the resolver of the pending write, so that the test decides when the database
  // answers.
  let write: () => void = () => undefined;
  vi.mocked(database.persistTimeClockCode).mockReturnValueOnce(
    new Promise((resolve) => {
      write = resolve;
    }),
  );
  store.dispatch(createTimeClockCode({ calendarId: 'lea', timeClockCode: '0123' }));
  // Somebody else's code arrives while Léa's write is still open; it must not set off her toast.
  store.dispatch(timeclockCodeAddedOrUpdated({ calendarId: 'zoe', timeclockCode: { code: '9999' } }));
  await settled();
  expect(told()).toEqual([]);
  write();
  await settled();
  expect(told()).toEqual(['createCode Léa']);
  // The third argument is the stored record. The code stays a string, which keeps its leading
  // zero.
  expect(vi.mocked(database.persistTimeClockCode).mock.lastCall?.[2]).toMatchObject({ code: '0123' });
});

test('who is clocked in keeps the code and stays, and so does the whole team', async () => {
  store.dispatch(timeclockCodeAddedOrUpdated({ calendarId: 'lea', timeclockCode: { code: '1204' } }));
  clock('running', 'lea', '2026-03-12 09:00');
  // One object carries the fields for all three deletions: of the code, of the person and of the
  // whole team.
  const of = { calendarSetId: 'staff', calendarId: 'lea', name: 'Léa' };
  for (const action of [deleteTimeClockCode(of), userDeletedCalendar(of), userDeletedCalendarSet(of)]) {
    store.dispatch(action);
    await settled();
  }
  const warnings = store.passed.filter(({ type }) => type === abortTimeclockCodeDelete.type);
  // The team's warning carries `multiple` and no name.
  expect(warnings.map(({ payload }) => payload)).toEqual([{ name: 'Léa' }, { name: 'Léa' }, { multiple: true }]);
  expect(database.deleteTimeClockCode).not.toHaveBeenCalled();
  expect(database.updateMap).not.toHaveBeenCalled();

  // Ends the clock under the same id, after which the team can be deleted.
  clock('running', 'lea', '2026-03-12 09:00', '2026-03-12 10:00');
  store.dispatch(userDeletedCalendarSet(of));
  await settled();
  expect(database.updateMap).toHaveBeenCalledOnce();
  // Nobody is told of codes that there never were.
  expect(told()).toEqual(['deleteCode Léa']);
});

test('clocks are followed as soon as the salon has the module', async () => {
  // The store from `beforeEach` is stopped and its calls are forgotten, so that only the new one
  // can reach the monitor.
  store.stop();
  vi.clearAllMocks();
  store = startStore(() => timeClocksSideEffects({ businessId: 'salon' }));
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(loaded(false));
  store.dispatch(appLoadedStateChanged({ hasLoaded: true }));
  await settled();
  // The app has loaded but the module is off, so `follow` goes on waiting.
  expect(monitorTimeClocks).not.toHaveBeenCalled();
  store.dispatch(loaded(true));
  await settled();
  // A week before Thursday 12 March, counted from midnight and not from 11:00.
  expect(monitorTimeClocks).toHaveBeenCalledWith('salon', at('2026-03-05 00:00'));
});
