/*
 * Holds the notifications of the current business and works out which of them are unread, recently
 * read or old for the current user. Incoming ones pass a filter by type and by version before they
 * replace the slice. The selectors then combine the slice with the user's id and the number of
 * pending reviews, and both the badge and the groups rest on the same predicate, unreadBy.
 */
import { createSelector } from '@reduxjs/toolkit';
import { currentUserId } from '../auth/state';
import { getAppVersion } from '../core/deviceInformation';
import { action } from '../core/store/action';
import { reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import { keepEqual } from '../helpers/keepEqual';
import { isInRange } from '../helpers/versions';
import { systemName } from '../platform/system';
import { pendingReviewsCount } from '../reviews/state';
import { type BusinessNotification, type BusinessNotifications, NOTIFICATION_TYPES } from './records';

export const businessNotificationsHaveChanged = action<{ businessNotifications?: BusinessNotifications | null }>(
  'BUSINESS_NOTIFICATIONS_HAVE_CHANGED',
);
export const userSawNotifications = action('USER_SAW_NOTIFICATIONS');
export const updateClickedNotification = action<{ notificationId: string }>('USER_CLIKED_NOTIFICATION');

type Test = (notification: BusinessNotification, id: string) => boolean;

const those = (notifications: BusinessNotifications, isWanted: Test): BusinessNotifications =>
  Object.fromEntries(Object.entries(notifications).filter(([id, notification]) => isWanted(notification, id)));

/**
 * No target means every version. A target that doesn't name this system hides the notification: {
 * 'pro-app-ios': '*' } gives no range on Android.
 */
const isForThisVersion: Test = ({ target }) => {
  const range = target?.[`pro-app-${systemName}`];
  return !target || (range !== undefined && isInRange(getAppVersion(), range));
};

function shown(received: BusinessNotifications): BusinessNotifications {
  const known = those(received, ({ type }) => NOTIFICATION_TYPES.includes(type));
  // One range that can't be read makes the whole filter throw. All known types are shown then,
  // even those meant for other versions, rather than none.
  try {
    return those(known, isForThisVersion);
  } catch (error) {
    console.warn('A notification names no version that can be read.', error);
    return known;
  }
}

/**
 * Null or a missing value counts as an empty set, so it empties the slice.
 */
export const businessNotifications = reducer<BusinessNotifications>({}, (slice) =>
  slice.on(businessNotificationsHaveChanged, (state, { businessNotifications }) =>
    keepEqual(state, shown(businessNotifications ?? {})),
  ),
);

/** News of reviews stay new as long as one waits, whoever has seen them; without one they are old for everybody. */
const unreadBy =
  (userId: string | undefined, reviewsCount = 0): Test =>
  ({ type, readBy, reviews }) =>
    !(userId && readBy?.[userId]) && reviews === undefined && (type !== 'review' || reviewsCount > 0);

/**
 * Without a userId the marks in readBy are ignored; without a reviewsCount it is 0, and no
 * 'review' is returned.
 */
export const getUnread = (notifications: BusinessNotifications, userId?: string, reviewsCount?: number) =>
  those(notifications, unreadBy(userId, reviewsCount));

/**
 * An id that is not in the set is reported as not unread, so callers may ask about one that has
 * since been removed.
 */
export const isUnread = (notifications: BusinessNotifications, id: string, userId?: string, reviewsCount?: number) => {
  const notification = notifications[id];
  return notification !== undefined && unreadBy(userId, reviewsCount)(notification, id);
};

const DAY = 24 * 3_600_000;

/** Whole days since it was written; none when that is not known. */
export const ageInDays = ({ createdAt }: BusinessNotification, now = Date.now()): number =>
  createdAt ? Math.floor((now - createdAt) / DAY) : 0;

export function order(notifications: BusinessNotifications, userId?: string, reviewsCount?: number) {
  const isNew = unreadBy(userId, reviewsCount);
  // Leaves out whatever has a reviews field; unreadBy refuses it too, so it ends up in no group.
  const read = those(notifications, (each, id) => each.reviews === undefined && !isNew(each, id));
  // The groups never overlap. Age divides only the read ones, in whole days: 47 hours make 1 and
  // stay new, 48 hours make 2 and are old. Unread ones are new at any age.
  return {
    newUnreadNotifications: those(notifications, isNew),
    newReadNotifications: those(read, (each) => ageInDays(each) <= 1),
    oldNotifications: those(read, (each) => ageInDays(each) > 1),
  };
}

export const getBusinessNotifications = (state: State): BusinessNotifications => state.businessNotifications;

/**
 * The input selectors stand in the order of the parameters of order and getUnread, which receive
 * their results by position.
 */
export const notifications = createSelector([getBusinessNotifications, currentUserId, pendingReviewsCount], order);
export const unreadNotifications = createSelector(
  [getBusinessNotifications, currentUserId, pendingReviewsCount],
  getUnread,
);
