/*
 * Runs the remote control's saga in a store with fake timers and a fake `fetch`, and counts the
 * questions it sends. Before each test a professional is signed in and a salon is opened, so one
 * question has already been asked and answered with a maintenance. The tests then send signals,
 * leave the salon or consent to terms, and look at the calls, the state and the last action.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { authStatusChanged } from '../../auth/state';
import { businessHasLoaded } from '../../core/business/actions';
import { currentAppVersionIs, currentBusinessChanged } from '../../core/globalUI/state';
import type { Action } from '../../core/store/action';
import { startStore } from '../store.fake';
import { remoteControlSideEffects } from './sideEffects';
import { getRemoteControlState, remoteControlSignalled, userSubmitRemoteControlToUpdate } from './state';

/**
 * Vitest moves `vi.mock` above the imports, so what a factory uses must be created by
 * `vi.hoisted`.
 */
const server = vi.hoisted(() => ({ callLambda: vi.fn() }));

// No `environnement` is given, so the pause after a signal has the long limit rather than the one
// of the lab.
vi.mock('../../core/environment', () => ({ env: { remoteControlEndpoint: 'https://control.example/' } }));
vi.mock('../../data/accounts', () => ({ getUserToken: async () => 'token' }));
vi.mock('../../data/monitors', () => ({ monitorRemoteControl: async () => {} }));
vi.mock('../../data/functions', () => server);

/**
 * The pause is random but at most this long, so advancing the clock by it passes any pause.
 */
const LONGEST_DELAY = 180_000;
const ping = vi.fn<typeof fetch>();
let store: ReturnType<typeof startStore>;

async function follow(...actions: readonly Action[]) {
  for (const action of actions) {
    store.dispatch(action);
    // Advancing by nothing still runs the saga's `delay(0)` and the promises behind it, so each
    // action has its effect before the next.
    await vi.advanceTimersByTimeAsync(0);
  }
}

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', ping);
  for (const level of ['log', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  ping.mockReset().mockImplementation(async () => Response.json({ status: 'maintenance' }));
  store = startStore(remoteControlSideEffects);
  // The user, the version and the salon come before the load, because the question reads the first
  // two from the store and a change of salon would end the following.
  await follow(
    authStatusChanged({ uid: 'lea' }),
    currentAppVersionIs('11.0.1-v12'),
    currentBusinessChanged({ businessId: 'a' }),
  );
  await follow(businessHasLoaded({ id: 'a', business: { name: 'Salon A' } }));
});

afterEach(() => {
  store.stop();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const status = () => getRemoteControlState(store.getState()).status;

it('asks for orders as soon as a salon is open', () => {
  const [address, request] = ping.mock.lastCall ?? [];
  expect(address).toBe('https://control.example/pingRemoteControl');
  expect(JSON.parse(String(request?.body))).toMatchObject({
    app: 'pro-app',
    codepushVersion: 'v12',
    businessId: 'a',
    business: { name: 'Salon A' },
    userId: 'lea',
  });
  expect(status()).toBe('maintenance');
});

it('asks again some time after a signal; no answer is no order', async () => {
  ping.mockRejectedValue(new Error('Failed to fetch'));
  // The second load starts nothing, as the salon is already followed. The two questions are the
  // one from the preparation and the one after the signal.
  await follow(businessHasLoaded({ id: 'a', business: {} }), remoteControlSignalled());
  await vi.advanceTimersByTimeAsync(LONGEST_DELAY);
  expect(ping).toHaveBeenCalledTimes(2);
  expect(status()).toBe('idle');
});

// The last column counts the preparation's question too: 1 means that leaving during the pause
// dropped the signal, 2 that it was still answered.
it.each([
  ['another salon', currentBusinessChanged({ businessId: 'b' }), 1],
  ['a sign-out', authStatusChanged({}), 1],
  ['another report of the same professional', authStatusChanged({ uid: 'lea' }), 2],
])('a signal followed by %s', async (_, action, questions) => {
  await follow(remoteControlSignalled(), action);
  await vi.advanceTimersByTimeAsync(LONGEST_DELAY);
  expect(ping).toHaveBeenCalledTimes(questions);
});

it.each([
  ['termsUpdate/success', () => server.callLambda.mockResolvedValue({})],
  ['termsUpdate/error', () => server.callLambda.mockRejectedValue('unknown terms')],
])('tells whether the consent arrived: %s', async (title, prepare) => {
  prepare();
  await follow(userSubmitRemoteControlToUpdate({ termsId: 't' }));
  expect(server.callLambda).toHaveBeenCalledWith('consentToProTerms', {
    userToken: 'token',
    businessId: 'a',
    termsId: 't',
  });
  expect(store.passed.at(-1)).toMatchObject({ payload: { title } });
});
