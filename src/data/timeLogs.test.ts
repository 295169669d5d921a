/*
 * Runs the saga on a channel of its own, with a fixed clock, a prepared answer from the web and a
 * mocked pushMap, and compares the log that would be written. The tests go through logged, which
 * announces two salons, of which only the first may leave a log, and returns that log with the
 * address that was asked.
 */
import { runSaga, stdChannel } from 'redux-saga';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setTimeZone } from '../helpers/dates';
import { pushMap } from './database';
import { timeLogsSideEffects } from './timeLogs';

vi.mock('../core/environment', () => ({ env: { timeZoneEndpoint: 'https://time/', timeZoneKey: 'KEY' } }));
vi.mock('./database', () => ({ pushMap: vi.fn() }));

beforeEach(() => {
  // Only Date is replaced, so timers go on as usual. The moment is 09:00 in Paris and 03:00 in New
  // York.
  vi.useFakeTimers({ now: new Date('2026-03-02T09:00:00+01:00'), toFake: ['Date'] });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  setTimeZone('Europe/Paris');
});

afterEach(() => {
  vi.useRealTimers();
  // logged expects exactly one push and reads the first, so no call of an earlier test may remain.
  vi.mocked(pushMap).mockClear();
});

async function logged(answer: () => Promise<Response>) {
  const asked = vi.spyOn(globalThis, 'fetch').mockImplementation(answer);
  const channel = stdChannel();
  const task = runSaga({ channel, dispatch: () => undefined }, timeLogsSideEffects);
  for (const id of ['first', 'second']) {
    channel.put({ type: 'BUSINESS_HAS_LOADED', payload: { id, business: { name: `The ${id}` } } });
  }
  await task.toPromise();
  expect(pushMap).toHaveBeenCalledTimes(1);
  return [vi.mocked(pushMap).mock.calls[0]?.[1], String(asked.mock.calls.at(-1)?.[0])];
}

// The offset is cut towards zero: 90 seconds ahead give 1, 90 behind give -1, and 30 ahead give 0.
test.each([
  ['2026-03-02 09:01:30', 1],
  ['2026-03-02 08:58:30', -1],
  ['2026-03-02 09:00:30', 0],
])('when the web says %s, the device that says 09:00 is %i minutes late', async (internetTime, offset) => {
  const [log, address] = await logged(async () => new Response(JSON.stringify({ formatted: internetTime })));
  expect(log).toEqual({
    businessId: 'first',
    businessName: 'The first',
    localTime: '2026-03-02 09:00:00',
    internetTime,
    offset,
  });
  expect(address).toBe('https://time/v2/get-time-zone?key=KEY&format=json&by=zone&zone=Europe%2FParis');
});

// Without formatted in the answer, the text "undefined" is no valid date, which leads to the same
// fallback as a failed request.
test.each([
  ['no answer', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['an error', async () => new Response('{"status":"FAILED"}')],
])('%s of the web counts as the time of the device', async (_, answer) => {
  const [log] = await logged(answer);
  expect(log).toMatchObject({ internetTime: '2026-03-02 09:00:00', offset: 0 });
});

// 09:00 from the web is read in the zone of the device, whose clock shows 03:00: six hours, or 360
// minutes.
test.each([
  ['shows by how much', '{"formatted":"2026-03-02 09:00:00"}', { internetTime: '2026-03-02 09:00:00', offset: 360 }],
  ['is compared with itself without an answer', '', { internetTime: '2026-03-02 03:00:00', offset: 0 }],
])('a device set to another zone than its salon %s', async (_, answer, expected) => {
  setTimeZone('America/New_York');
  const [log] = await logged(async () => {
    // The salon that has loaded brings its own.
    setTimeZone('Europe/Paris');
    return new Response(answer);
  });
  expect(log).toMatchObject({ localTime: '2026-03-02 03:00:00', ...expected });
});
