/*
 * Runs the notification side effects in a store whose database writes are replaced by a mock, and
 * compares the paths and values they would have written. The clock stands still at a fixed time,
 * so that ages can be tested to the millisecond.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { currentBusinessChanged } from '../core/globalUI/state';
import { updateMap } from '../data/database';
import { startStore } from '../shell/store.fake';
import type { BusinessNotification } from './records';
import { notificationsSideEffects } from './sideEffects';
import { businessNotificationsHaveChanged, updateClickedNotification, userSawNotifications } from './state';

vi.mock('../core/environment', () => ({ env: {} }));
vi.mock('../data/database', () => ({ updateMap: vi.fn(async () => {}) }));
vi.mock('../auth/state', async (original) => ({ ...(await original<object>()), currentUserId: () => 'lena' }));

const now = 1_700_000_000_000;
const days = 24 * 3_600_000;

beforeEach(() => {
  vi.useFakeTimers({ now });
  vi.clearAllMocks();
});

/**
 * Leaves out the third argument, the options, so that expectations name only path and values.
 */
const writes = () => vi.mocked(updateMap).mock.calls.map(([path, values]) => [path, values]);

function start(businessNotifications: Record<string, BusinessNotification>) {
  const store = startStore(notificationsSideEffects);
  // The business has to be set first: the removal looks it up when the notifications arrive and
  // writes nothing without it.
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessNotificationsHaveChanged({ businessNotifications }));
  return store;
}

it('removes what is a week old, whatever it is', () => {
  // Object() returns any, which lets a type through that the records don't know. At exactly seven
  // days it is removed; one millisecond younger counts as six whole days and stays, as does the
  // undated one.
  const unknown = Object({ type: 'quiz', createdAt: now - 7 * days });
  start({ unknown, recent: { type: 'global', createdAt: now - 7 * days + 1 }, undated: { type: 'global' } });
  expect(writes()).toEqual([['business_notifications/salon', { unknown: null }]]);
});

it('notes for one person what was seen; news of reviews wait until they are pressed', () => {
  const { dispatch } = start({
    news: { type: 'global' },
    seen: { type: 'global', readBy: { lena: true } },
    reviews: { type: 'review' },
  });
  // Receiving the notifications has already caused one write, an empty removal, which must not be
  // counted below.
  vi.clearAllMocks();
  dispatch(userSawNotifications());
  dispatch(updateClickedNotification({ notificationId: 'reviews' }));
  expect(writes()).toEqual(
    ['news', 'reviews'].map((id) => [`business_notifications/salon/${id}/readBy`, { lena: true }]),
  );
});
