import { runSaga, stdChannel } from 'redux-saga';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FirebaseEmitter } from '../../data/events';
import { monitor } from './monitor';

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
});

function start(isWhole: boolean, listen: () => Promise<unknown>) {
  const actions: unknown[] = [];
  const stop = vi.fn();
  const task = runSaga({ channel: stdChannel(), dispatch: (action: unknown) => actions.push(action) }, monitor, {
    event: 'NUMBERS_HAVE_CHANGED',
    start: listen,
    stop,
    isWhole,
    toAction: ({ numbers }) => (numbers === undefined ? undefined : { type: 'NUMBERS', payload: numbers }),
  });
  return { actions, stop, task };
}

const tell = (numbers?: number) => FirebaseEmitter.emit('NUMBERS_HAVE_CHANGED', { numbers });

test.each([
  [true, [20]],
  [false, Array.from({ length: 20 }, (_, index) => index + 1)],
])('of events that come too fast, the newest or all count (whole: %s)', async (isWhole, expected) => {
  const { actions, stop, task } = start(isWhole, async () => {
    for (let numbers = 1; numbers <= 20; numbers += 1) tell(numbers);
  });
  await vi.advanceTimersByTimeAsync(0);
  tell();
  expect(actions).toEqual(expected.map((payload) => ({ type: 'NUMBERS', payload })));
  task.cancel();
  expect(stop).toHaveBeenCalledTimes(1);
  tell(21);
  expect(actions).toHaveLength(expected.length);
});

test('a listener that fails is started again', async () => {
  const listen = vi.fn(async () => {}).mockRejectedValueOnce(new Error('Refused'));
  const { actions, task } = start(true, listen);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(listen).toHaveBeenCalledTimes(2);
  tell(1);
  expect(actions).toHaveLength(1);
  task.cancel();
});
