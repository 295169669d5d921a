/*
 * Runs the journal's saga on a fake store and checks which technical events reach the database.
 * Signing key, origin and database are replaced, and `updateMap` collects each write in
 * `written.events`. Advancing the fake clock by a millisecond lets the pending promises settle
 * before a test looks. A start writes code 80 first, so what a test causes stands from index 1 on.
 */
import { DateTime, Settings } from 'luxon';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { userRequestedAccountingPeriodExport } from '../accounting/state';
import { presenceStatusChanged } from '../core/globalUI/state';
import { starPrinterConnectionError } from '../pos/printer/state';
import { receiptWasRemovedFromStack } from '../pos/sale/actions';
import { EMPTY_RECEIPT } from '../pos/sale/currentReceipt';
import { ownVisit } from '../pos/sale/visits';
import { technicalEventsSideEffects } from './journal';
import { startStore } from './store.fake';

/**
 * The mock factories are lifted above the imports, so what they write to has to be hoisted with
 * them.
 */
const written = vi.hoisted(() => ({ events: [] as Record<string, unknown>[] }));

vi.mock('../core/environment', () => ({ env: {} }));
vi.mock('../core/localSettings', () => ({ getOrigin: async () => 'tablet' }));
vi.mock('../platform/BVSign', () => ({ BVSign: { publicKey: async () => 'key' } }));
// The number of events so far serves as the id, which makes the first path end in `/0`. The path
// is stored beside the event's own fields so that tests can check both.
vi.mock('../data/database', () => ({
  pushId: async () => String(written.events.length),
  updateMap: async (path: string, event: Record<string, unknown>) => written.events.push({ path, ...event }),
}));

beforeEach(() => {
  vi.useFakeTimers();
  // Empties the list for each test, which also starts the ids at 0 again.
  written.events.length = 0;
});
afterEach(() => {
  vi.useRealTimers();
  // Luxon's default zone is global, so a change made during one test would reach the next.
  Settings.defaultZone = 'system';
});

const codes = () => written.events.map(({ code }) => code);

async function start() {
  const store = startStore(() => technicalEventsSideEffects({ businessId: 'salon', userId: 'lea' }));
  // The saga waits for the origin before it listens. Without this pause the first actions of a
  // test would pass unheard.
  await vi.advanceTimersByTimeAsync(1);
  return store;
}

it('begins with the key that checks what this browser signs', async () => {
  const { dispatch, stop } = await start();
  expect(written.events).toEqual([
    expect.objectContaining({
      path: 'business_pos_technical_events/salon/0',
      code: 80,
      userId: 'lea',
      origin: 'tablet',
      payload: expect.objectContaining({ publicKey: 'key' }),
    }),
  ]);
  dispatch(starPrinterConnectionError());
  await vi.advanceTimersByTimeAsync(1);
  expect(codes()).toEqual([80, 150]);
  stop();
});

it('holds a waiting sale that was thrown away, with all that it held', async () => {
  const { dispatch, stop } = await start();
  const lines = [{ title: 'Coupe', price: 4500 }];
  const appointment = { visit: ['lea'] };
  const receipt = { ...EMPTY_RECEIPT, lines, visits: [ownVisit({ appointment })] };
  // A removal without a receipt writes nothing: the comparison below also checks the length, and
  // finds a single event.
  dispatch(receiptWasRemovedFromStack({}));
  dispatch(receiptWasRemovedFromStack({ index: 0, receipt }));
  await vi.advanceTimersByTimeAsync(1);
  expect(written.events.slice(1)).toMatchObject([{ code: 320, payload: { lines, appointment } }]);
  stop();
});

it('tells what was exported, and to whom', async () => {
  const { dispatch, stop } = await start();
  const emails = [
    { email: 'lea@salon.example', selected: true },
    { email: 'former@salon.example', selected: false },
  ];
  dispatch(userRequestedAccountingPeriodExport({ emails, format: 'archive' }));
  await vi.advanceTimersByTimeAsync(1);
  // The period's type is not in the action; it comes from the state. The address that was not
  // selected is left out.
  expect(written.events[1]).toMatchObject({
    code: 110,
    payload: { format: 'archive', periodType: 'byDay', emails: ['lea@salon.example'] },
  });
  stop();
});

it('holds what happened before the register was open, and what happens later, once', async () => {
  // The store starts without the journal, so the two actions below happen while nobody is
  // listening.
  const { dispatch, run, stop } = startStore();
  dispatch({ type: 'DEVICE_ORIGIN_CREATION', payload: {} });
  dispatch({ type: 'COMMITTING_OFFLINE_WRITES', payload: {} });
  const journal = () => run(() => technicalEventsSideEffects({ businessId: 'salon', userId: 'lea' }));
  const first = journal();
  await vi.advanceTimersByTimeAsync(1);
  dispatch({ type: 'APP_WAS_UPDATED', payload: { isMajor: false } });
  await vi.advanceTimersByTimeAsync(1);
  // Ended before the second begins, so that two journals never listen at once.
  first.cancel();
  const second = journal();
  await vi.advanceTimersByTimeAsync(1);
  // The first start gives 80 and the three actions give the four codes after it. The second start
  // adds only its own 80, so nothing is written twice.
  expect(codes()).toEqual([80, 902, 120, 123, 255, 80]);
  second.cancel();
  stop();
});

// A spell must last longer than 60 seconds: 60 leaves only the start, 61 adds the pair of codes.
it.each([
  [60, [80]],
  [61, [80, 70, 120]],
])('after %i seconds without a connection the journal holds %j', async (seconds, expected) => {
  const { dispatch, stop } = await start();
  dispatch(presenceStatusChanged({ connected: false }));
  await vi.advanceTimersByTimeAsync(30_000);
  // A repeated loss begins the spell anew. In the first row 90 seconds have passed since the first
  // loss but 60 since this one, so nothing is noted.
  dispatch(presenceStatusChanged({ connected: false }));
  const lostAt = DateTime.now();
  await vi.advanceTimersByTimeAsync(seconds * 1000);
  dispatch(presenceStatusChanged({ connected: true }));
  // A second return has no loss before it and adds no further pair.
  dispatch(presenceStatusChanged({ connected: true }));
  await vi.advanceTimersByTimeAsync(1);
  expect(codes()).toEqual(expected);
  if (expected.length > 1) expect(written.events[1]?.['timestamp']).toBe(lostAt.toFormat('yyyyMMddHHmmss'));
  stop();
});
