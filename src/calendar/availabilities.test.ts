/*
 * Runs the saga on its own, without a store, and checks which requests reach the mocked server
 * function. Events are emitted as the app would, and the fake clock moves past the pause in which
 * they are gathered.
 */
import { runSaga } from 'redux-saga';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AVAILABILITIES_WERE_INVALIDATED } from '../data/availabilities';
import { FirebaseEmitter } from '../data/events';
import { callLambda } from '../data/functions';
import { cacheAvailabilities } from './availabilities';

vi.mock('../data/functions', () => ({ callLambda: vi.fn(async () => ({})) }));

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

it('days are told together, and again until the server has heard of them', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const task = runSaga({}, cacheAvailabilities, { businessId: 'salon' });
  // The second argument of a call is the request.
  const told = () => vi.mocked(callLambda).mock.calls.map(([, request]) => request);
  const invalidate = (...invalidatedDays: string[]) =>
    FirebaseEmitter.emit(AVAILABILITIES_WERE_INVALIDATED, { invalidatedDays });

  // Three events in a row make one request; the one without days adds nothing to it.
  invalidate('2024-05-10');
  invalidate();
  invalidate('2024-05-11');
  await vi.advanceTimersByTimeAsync(600);
  expect(told()).toEqual([{ businessId: 'salon', days: ['2024-05-10', '2024-05-11'] }]);

  // Only the next call fails. Its day isn't lost but goes out again together with the following
  // one.
  vi.mocked(callLambda).mockRejectedValueOnce('offline');
  invalidate('2024-05-12');
  await vi.advanceTimersByTimeAsync(600);
  invalidate('2024-05-13');
  await vi.advanceTimersByTimeAsync(600);
  expect(told().at(-1)).toEqual({ businessId: 'salon', days: ['2024-05-12', '2024-05-13'] });

  // An event without a list, unlike one with an empty list, leads to a request that names no days.
  FirebaseEmitter.emit(AVAILABILITIES_WERE_INVALIDATED, {});
  await vi.advanceTimersByTimeAsync(600);
  expect(told().at(-1)).toEqual({ businessId: 'salon' });
  await vi.advanceTimersByTimeAsync(120_000);
  // The first request, the failed one, its repetition and the one without days; two quiet minutes
  // add none.
  expect(told()).toHaveLength(4);
  task.cancel();
});
