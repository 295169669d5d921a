/*
 * Runs the opening of a salon in a store against a fake server and compares the actions that come
 * out, in their order. A test first fills the server's nodes with the salon, its customers or what
 * the tablet remembers, then calls `open`, which gives back what passed while the saga ran. The
 * last test calls `windowStart` directly with fixed days.
 */
import { Map } from 'immutable';
import { DateTime, Settings } from 'luxon';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { server } from '../auth/backEnd.fake';
import { localSettingsHaveLoaded } from '../auth/state';
import { presenceStatusChanged } from '../core/globalUI/state';
import type { Action } from '../core/store/action';
import { openBusiness, windowStart } from './openBusiness';
import { startStore } from './store.fake';

vi.mock('../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
// One fake stands for these three modules, so the nodes that a test sets answer the reads of
// settings and of the database alike.
vi.mock('../core/localSettings', () => import('../auth/backEnd.fake'));
vi.mock('../data/database', () => import('../auth/backEnd.fake'));
vi.mock('../data/monitors', () => import('../auth/backEnd.fake'));

/**
 * `former` is deleted and `store` is hidden, which leaves three to show. The sort puts `max`
 * before `lea`, against their order in the record.
 */
const calendars = {
  staff: { children: { former: { deletedAt: 1 }, lea: { sort: 2 }, max: { sort: 1 } } },
  rooms: { children: { cabin: {}, store: { appHidden: true } } },
};

beforeEach(() => {
  vi.stubGlobal('fetch', async () => Response.json({ shardName: 'second' }));
  vi.spyOn(console, 'log').mockImplementation(() => {});
  server.nodes.clear();
  server.nodes.set('businesses/salon', { timeZone: 'Europe/Brussels', calendars });
});

afterEach(() => {
  vi.unstubAllGlobals();
  // The opening changes luxon's default zone, which is global and would carry over into the next
  // test.
  Settings.defaultZone = 'system';
});

async function open(): Promise<readonly Action[]> {
  const { dispatch, passed, run } = startStore();
  server.raise = (type, payload) => dispatch({ type, payload });
  // The saga waits for a connection before anything else. This action passes before the count is
  // taken, so it stays out of the result.
  dispatch(presenceStatusChanged({ connected: true }));
  const before = passed.length;
  await run(() => openBusiness('salon')).toPromise();
  return passed.slice(before);
}

it('goes from the place of the salon to the main screen, in its time zone', async () => {
  expect((await open()).map(({ type }) => type)).toEqual([
    'CURRENT_DATABASE_WAS_SET',
    'CURRENT_BUSINESS_CHANGED',
    'BUSINESS_HAS_LOADED',
    'CURRENT_TIME_CHANGED',
    'LOCAL_SETTINGS_HAVE_LOADED',
    'CALENDARS_VISIBILITY_CHANGED',
    'CALENDAR_LOADING_REF_HAS_BEEN_SET',
    'APP_LOADED_STATE_CHANGED',
  ]);
  expect(DateTime.now().zoneName).toBe('Europe/Brussels');
});

it('shows the main screen with the customers as they were read, and follows them from then on', async () => {
  const customers = Map({ ada: { name: 'Ada' } });
  server.nodes.set('business_customers/salon', customers);
  const opening = await open();
  expect(opening.map(({ type }) => type).slice(-3)).toEqual([
    'BUSINESS_CUSTOMERS_HAVE_LOADED',
    'CALENDAR_LOADING_REF_HAS_BEEN_SET',
    'APP_LOADED_STATE_CHANGED',
  ]);
  expect(server.calls.at(-1)).toEqual(['monitorBusinessCustomers', 'salon', customers]);
});

const all = ['lea', 'max', 'cabin'];

// Only the fields given in a row are compared; the last two rows say nothing about intervals.
it.each<[string, Readonly<Record<string, unknown>>, object]>([
  ['nothing', {}, { calendar: 'max', calendars: all, intervals: null, hasWeekCalendarMode: null }],
  [
    'how the agenda was left',
    { calendar: 'max', calendars: ['cabin', 'max'], intervals: '15', hasWeekCalendarMode: true },
    { calendar: 'max', calendars: ['cabin', 'max'], intervals: 15, hasWeekCalendarMode: true },
  ],
  ['a calendar that is gone', { calendars: ['former', 'max', 'store'] }, { calendars: ['max'] }],
  ['only calendars that are gone', { calendars: ['former', 'store'] }, { calendars: all }],
])('the tablet remembers %s', async (_, remembered, expected) => {
  for (const [key, value] of Object.entries(remembered)) server.nodes.set(key, value);
  const settings = (await open()).find(({ type }) => type === localSettingsHaveLoaded.type);
  expect(settings?.payload).toMatchObject({ business: 'salon', ...expected });
});

// Weeks begin on Monday: 15 May 2024 is a Wednesday, its week begins on the 13th, and two weeks
// earlier is 29 April. One minute before that Monday it is still the week of 6 May, hence 22
// April.
it.each([
  ['2024-05-15T10:00', '2024-04-29'],
  ['2024-05-13T00:00', '2024-04-29'],
  ['2024-05-12T23:59', '2024-04-22'],
])('on %s the followed days begin on %s', (now, from) => {
  expect(windowStart(DateTime.fromISO(now))).toBe(from);
});
