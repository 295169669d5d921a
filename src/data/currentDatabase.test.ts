/*
 * Runs the reducer and the sagas of the current database without a store, with fetch, the monitors
 * and the application state replaced. `resolve` runs the lookup alone, while `start` runs all side
 * effects over a channel and records every action. Timers are fake, so a test that meets a pause
 * has to advance them before it awaits the result.
 */
import { runSaga, stdChannel } from 'redux-saga';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ApplicationState } from '../platform/applicationState';
import {
  appShouldReload,
  appStateSideEffects,
  currentDatabase,
  currentDatabaseIsNotInSync,
  currentDatabaseWasResolved,
  currentDatabaseWasSet,
  resolveAndSetCurrentDatabase,
} from './currentDatabase';
import { setCurrentDatabase } from './monitors';

/**
 * Mock factories are moved above the imports, so what they share with the tests has to be hoisted
 * as well.
 */
const { states } = vi.hoisted(() => {
  const states: { tell: (state: ApplicationState) => void } = { tell: () => {} };
  return { states };
});

vi.mock('../core/environment', () => ({
  env: { businessesPartitionEndpoint: 'https://partition/' },
  waitEnvToBeDefined: async () => 'LAB',
}));
vi.mock('./monitors', () => ({ leaveSalon: vi.fn(), setCurrentDatabase: vi.fn(async () => {}) }));
vi.mock('../platform/applicationState', () => ({
  onApplicationState: (tell: (state: ApplicationState) => void) => {
    // Keeps the listener of the saga's event channel, so that a test can play the application
    // state. The function returned is the unsubscribe that the channel needs.
    states.tell = tell;
    return () => {};
  },
}));

/**
 * Builds a new response for each call, because a body can be read only once. An undefined name is
 * dropped by JSON, which makes the field missing.
 */
const shard = (shardName: unknown) => async () => new Response(JSON.stringify({ shardName }));
const asked = vi.spyOn(globalThis, 'fetch');

beforeEach(() => {
  vi.useFakeTimers();
  for (const method of ['log', 'warn', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {});
});

afterEach(() => {
  vi.useRealTimers();
  asked.mockReset();
});

const resolve = (): Promise<string> => runSaga({}, resolveAndSetCurrentDatabase, 'salon').toPromise();

test.each([
  ['master', 'DEFAULT'],
  ['migrating', 'DEFAULT'],
  ['', 'DEFAULT'],
  [undefined, 'DEFAULT'],
  ['brivane-7', 'brivane-7'],
])('a salon on "%s" is opened on %s', async (name, database) => {
  asked.mockImplementation(shard(name));
  expect(await resolve()).toBe(database);
  expect(setCurrentDatabase).toHaveBeenLastCalledWith(database);
});

test('the question is asked ten times, with longer and longer pauses, and then answered with the default', async () => {
  asked.mockRejectedValue(new TypeError('Failed to fetch'));
  const start = Date.now();
  const resolved = resolve();
  await vi.runAllTimersAsync();
  expect(await resolved).toBe('DEFAULT');
  expect(asked).toHaveBeenCalledTimes(10);
  // The pause after each failure is 100 ms times the attempt, counted from 0: 0 + 100 + ... + 900
  // = 4500, with the one after the last failure included.
  expect(Date.now() - start).toBe(4500);
});

test('an error is no answer, even when it can be read', async () => {
  asked.mockResolvedValueOnce(Response.json({ message: 'Too many requests' }, { status: 429 }));
  asked.mockImplementation(shard('brivane-7'));
  const resolved = resolve();
  await vi.runAllTimersAsync();
  expect(await resolved).toBe('brivane-7');
});

test('a salon that has moved while it was open must be opened again', () => {
  const isOutOfSync = (...actions: { type: string; payload: unknown }[]) =>
    currentDatabaseIsNotInSync({ currentDatabase: actions.reduce(currentDatabase, undefined) } as never);
  const set = currentDatabaseWasSet({ database: 'DEFAULT' });
  const loaded = (db?: string) => ({ type: 'BUSINESS_HAS_LOADED', payload: { id: 'salon', business: { db } } });
  // Nothing has been opened yet, so there is no database to differ from.
  expect(isOutOfSync(loaded())).toBe(false);
  expect(isOutOfSync(set, loaded())).toBe(false);
  expect(isOutOfSync(set, loaded('brivane-7'))).toBe(true);
  expect(isOutOfSync(set, currentDatabaseWasResolved({ database: 'brivane-7' }))).toBe(true);
});

function start() {
  const globalUI = { connected: true, currentBusiness: 'salon' };
  const channel = stdChannel();
  const actions: { type: string; payload: unknown }[] = [];
  const dispatch = (action: { type: string; payload: unknown }) => {
    actions.push(action);
    // Feeds the action back, so that the watchers also hear what the sagas themselves put.
    channel.put(action);
  };
  const task = runSaga({ channel, dispatch, getState: () => ({ globalUI }) }, appStateSideEffects);
  return { globalUI, actions, dispatch, task };
}

test('the shard is looked up each time the application comes to the front with a connection', async () => {
  asked.mockImplementation(shard('brivane-7'));
  const { globalUI, actions, task } = start();
  const show = async (state: ApplicationState) => {
    states.tell(state);
    await vi.runAllTimersAsync();
    return asked.mock.calls.length;
  };
  expect(await show('active')).toBe(1);
  // Active after active is no return to the front, so nothing is asked.
  expect(await show('active')).toBe(1);
  await show('background');
  globalUI.connected = false;
  // After waiting 3 seconds in vain the check returns false, and the state before stays
  // "background". The next "active" therefore still counts as a return.
  expect(await show('active')).toBe(1);
  globalUI.connected = true;
  expect(await show('active')).toBe(2);
  expect(actions).toEqual(Array(2).fill(currentDatabaseWasResolved({ database: 'brivane-7' })));
  task.cancel();
});

test('a reload leaves the salon and opens it again', () => {
  const { actions, dispatch, task } = start();
  dispatch(appShouldReload());
  // The first recorded action is the reload request itself.
  expect(actions.slice(1)).toEqual([
    { type: 'USER_REQUEST_CHANGED_BUSINESS', payload: {} },
    { type: 'USER_SELECT_BUSINESS', payload: { businessId: 'salon' } },
  ]);
  task.cancel();
});
