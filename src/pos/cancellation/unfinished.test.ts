import { beforeEach, expect, test, vi } from 'vitest';
import { currentBusinessChanged, presenceStatusChanged } from '../../core/globalUI/state';
import { startStore } from '../../shell/store.fake';
import { exampleReceipt } from '../periods/examples.fake';
import { doubtCards, noteRefund, remindOfRefunds } from './unfinished';

const world = vi.hoisted(() => ({ device: new Map<string, string>(), status: '', refunded: 0 }));
vi.mock('../../core/environment', () => ({ env: { localStoragePrefix: '' } }));
vi.mock('../../platform/storage', async () => {
  const { storageOn } = await import('../../platform/storage.fake');
  return { storage: storageOn(world.device) };
});
vi.mock('../../data/thisWindow', () => ({ windowName: async () => 'tablet-0', isOpenElsewhere: async () => false }));
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  fetch: async () => world.status,
}));
vi.mock('../../data/paymentPlatform', () => ({
  askTerminal: async () => ({ paymentIntent: { charges: { data: [{ amount_refunded: world.refunded }] } } }),
}));

beforeEach(() => world.device.clear());

function openSalon() {
  const store = startStore();
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(presenceStatusChanged({ connected: true }));
  return store;
}
const sale = { periodId: 'p', receiptId: 'r', paymentIntentIds: ['pi'] };

test.each([
  ['is told when the page opens again', 'paid', 6890, 1],
  ['was cancelled all the same', 'cancelled', 6890, 0],
  ['has its money: nothing went back', 'paid', 0, 0],
])('a sale whose card was refunded before it was cancelled %s', async (_, status, refunded, told) => {
  Object.assign(world, { status, refunded });
  const store = openSalon();
  await store.run(() => noteRefund('salon', sale)).toPromise();
  await store.run(remindOfRefunds).toPromise();
  expect([store.getState().globalUI.promptQueue.length, world.device.size]).toEqual([told, told]);
});

test.each([
  ['has given back is told once there is a network', 6890, 1],
  ['has not given back is forgotten', 0, 0],
])('a sale without a network whose card another tablet %s', async (_, refunded, told) => {
  Object.assign(world, { status: 'paid', refunded });
  const store = openSalon();
  store.dispatch(presenceStatusChanged({ connected: false }));
  const receipt = { ...exampleReceipt({}), paymentIntentIds: ['pi'] };
  await store.run(() => doubtCards({ periodId: 'p', receiptId: 'r', receipt })).toPromise();
  expect([store.getState().globalUI.promptQueue.length, world.device.size]).toEqual([0, 1]);
  store.dispatch(presenceStatusChanged({ connected: true }));
  await vi.waitFor(() =>
    expect([store.getState().globalUI.promptQueue.length, world.device.size]).toEqual([told, told]),
  );
});

test.each([
  ['is told all the same', 6890, 1],
  ['is forgotten when nothing has gone back', 0, 0],
])('a refund that is done after the page was closed %s', async (_, refunded, told) => {
  vi.useFakeTimers();
  try {
    Object.assign(world, { status: 'paid', refunded: 0 });
    const store = openSalon();
    await store.run(() => noteRefund('salon', { ...sale, unanswered: ['pi'] })).toPromise();
    await store.run(remindOfRefunds).toPromise();
    world.refunded = refunded;
    expect([store.getState().globalUI.promptQueue.length, world.device.size]).toEqual([0, 1]);
    await vi.advanceTimersByTimeAsync(60_000);
    expect([store.getState().globalUI.promptQueue.length, world.device.size]).toEqual([told, told]);
  } finally {
    vi.useRealTimers();
  }
});
