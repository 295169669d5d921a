/*
 * Checks which of the received notifications reach the state, and how they are then divided for
 * one reader. System and version are fixed at Android and 11.0.1, so that the targets give the
 * same result everywhere.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { stateAfter } from '../shell/store.fake';
import type { BusinessNotifications } from './records';
import { businessNotificationsHaveChanged, getBusinessNotifications, getUnread, isUnread, order } from './state';

vi.mock('../core/environment', () => ({ env: {} }));
vi.mock('../platform/system', () => ({ systemName: 'android' }));
vi.mock('../core/deviceInformation', async (original) => ({
  ...(await original<object>()),
  getAppVersion: () => '11.0.1',
}));

afterEach(() => void vi.restoreAllMocks());

const hours = 3_600_000;
const ago = (count: number) => Date.now() - count * hours;

/**
 * Goes through the real action and reducer and returns the ids that were kept; the cast lets
 * unknown types in.
 */
const shownOf = (received: object) =>
  Object.keys(
    getBusinessNotifications(
      stateAfter(businessNotificationsHaveChanged({ businessNotifications: received as BusinessNotifications })),
    ),
  );

it('shows what it knows how to show, and what is meant for this version', () => {
  const received = {
    known: { type: 'global' },
    unknown: { type: 'quiz' },
    here: { type: 'global', target: { 'pro-app-android': '11.x' } },
    later: { type: 'global', target: { 'pro-app-android': '>=11.1.0' } },
    elsewhere: { type: 'global', target: { 'pro-app-ios': '*' } },
  };
  expect(shownOf(received)).toEqual(['known', 'here']);

  // 'newest' cannot be read as a range, and that gives up the version filter for the whole batch:
  // 'later', hidden above, is now shown as well.
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  expect(shownOf({ ...received, odd: { type: 'global', target: { 'pro-app-android': 'newest' } } })).toContain('later');
  expect(warn).toHaveBeenCalled();
});

it('tells each reader what is new, and news of reviews as long as one waits', () => {
  const notifications: BusinessNotifications = {
    reviews: { type: 'review', createdAt: ago(1) },
    seenReviews: { type: 'review', createdAt: ago(2), readBy: { lena: true } },
    old: { type: 'global', createdAt: ago(144) },
    seen: { type: 'global', createdAt: ago(30), readBy: { lena: true } },
    seenLongAgo: { type: 'global', createdAt: ago(50), readBy: { lena: true } },
    undated: { type: 'appUpdate', readBy: { lena: true } },
    former: { type: 'global', reviews: {} },
  };
  const groups = (reviewsCount?: number) => Object.values(order(notifications, 'lena', reviewsCount)).map(Object.keys);
  // 'old' is six days old but unread, so it stays in the first group. Of the read ones, 30 hours
  // make one day and 50 hours two, which parts 'seen' from 'seenLongAgo'; undated counts as 0
  // days. 'former' has a reviews field and appears nowhere.
  expect(groups(2)).toEqual([['reviews', 'old'], ['seenReviews', 'seen', 'undated'], ['seenLongAgo']]);
  // Without a count no review is waiting, so 'reviews' moves to the read ones.
  expect(groups()).toEqual([['old'], ['reviews', 'seenReviews', 'seen', 'undated'], ['seenLongAgo']]);
  // None of the marks belong to this reader, so everything but 'former' is unread.
  expect(Object.keys(getUnread(notifications, 'max', 1))).toHaveLength(6);
  expect(isUnread(notifications, 'seen', 'max')).toBe(true);
  expect(isUnread(notifications, 'gone', 'max')).toBe(false);
});
