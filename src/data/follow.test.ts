/*
 * Runs the `follow` saga outside a store, against a mocked listener and a fake clock, to check
 * that it starts over after a failure. `start` collects the dispatched actions in `seen`, and
 * `tell` plays the database by calling the callback that the saga handed to `listenToValue`.
 */
import { runSaga, stdChannel } from 'redux-saga';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { action } from '../core/store/action';
import type { Stored } from '../platform/firebase/protocol';
import { follow } from './follow';
import { listenToValue, stopListening } from './listening';

vi.mock('./listening', () => ({ listenToValue: vi.fn(async () => {}), stopListening: vi.fn(async () => {}) }));
vi.mock('./shards', () => ({ databaseOf: async () => 'salon' }));

const discountsHaveChanged = action<{ discounts: Stored }>('DISCOUNTS_HAVE_CHANGED');

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
});

function start() {
  const seen: Stored[] = [];
  const task = runSaga({ channel: stdChannel(), dispatch: (heard: unknown) => seen.push(heard) }, () =>
    follow('business_discounts/salon', (discounts) => {
      if (discounts === 'broken') throw new Error('It could not be read in.');
      return discountsHaveChanged({ discounts });
    }),
  );
  // Each restart hands over a new callback, so the latest call is looked up at the time of
  // telling; the channel behind an older one is closed.
  const tell = (value: Stored) => vi.mocked(listenToValue).mock.lastCall?.[1](value);
  return { seen, task, tell };
}

test('what cannot be listened to, or taken in, is asked for again', async () => {
  vi.mocked(listenToValue).mockRejectedValueOnce(new Error('Refused'));
  const { seen, task, tell } = start();
  await vi.advanceTimersByTimeAsync(5000);
  expect(listenToValue).toHaveBeenCalledTimes(2);
  tell('first');
  tell('broken');
  await vi.advanceTimersByTimeAsync(5000);
  // One call was refused, one ended when "broken" threw, and the third is now listening.
  expect(listenToValue).toHaveBeenCalledTimes(3);
  tell('second');
  expect(seen).toEqual(['first', 'second'].map((discounts) => discountsHaveChanged({ discounts })));
  task.cancel();
  // The channel is closed after each of the two failures and once on cancelling, so even the
  // refused listener is stopped.
  expect(stopListening).toHaveBeenCalledTimes(3);
});
