/*
 * Turns three store actions into writes below the current business's notifications in the
 * database. Each arrival of notifications leads to the removal of the old ones, while seeing the
 * list or pressing one item adds the current user to readBy. Business and user are read from the
 * store at the moment of the action.
 */
import { all, call, select, takeLatest } from 'typed-redux-saga';
import { currentUserId } from '../auth/state';
import { currentBusinessId } from '../core/globalUI/state';
import { action } from '../core/store/action';
import { updateMap } from '../data/database';
import { ifPossible } from '../helpers/errors';
import {
  ageInDays,
  businessNotificationsHaveChanged,
  getBusinessNotifications,
  getUnread,
  updateClickedNotification,
  userSawNotifications,
} from './state';

const DAYS_KEPT = 7;

/** What becomes of the mark on a notification that was removed meanwhile. */
const notificationIsGone = action('NOTIFICATION_IS_GONE');

function* removeOld({ payload }: ReturnType<typeof businessNotificationsHaveChanged>) {
  const businessId = yield* select(currentBusinessId);
  // Takes the payload and not the store, because the reducer drops unknown types and those for
  // other versions, and these have to be removed too. Undated ones have age 0 and stay.
  const old = Object.entries(payload.businessNotifications ?? {}).filter(([, each]) => ageInDays(each) >= DAYS_KEPT);
  const removal = Object.fromEntries(old.map(([id]) => [id, null]));
  if (businessId) yield* call(() => ifPossible(updateMap(`business_notifications/${businessId}`, removal)));
}

function* markAsRead(ids: readonly string[]) {
  const businessId = yield* select(currentBusinessId);
  const userId = yield* select(currentUserId);
  // Both ids become part of what is written, so without either of them nothing is.
  if (!businessId || !userId) return;
  const whenLate = notificationIsGone();
  yield* all(
    ids.map((id) =>
      call(() =>
        ifPossible(updateMap(`business_notifications/${businessId}/${id}/readBy`, { [userId]: true }, { whenLate })),
      ),
    ),
  );
}

/** News of reviews wait until they are pressed. */
function* markAllAsRead() {
  // The number of waiting reviews is left out and counts as 0, which is how getUnread passes over
  // the type 'review'.
  const unread = getUnread(yield* select(getBusinessNotifications), yield* select(currentUserId));
  yield* markAsRead(Object.keys(unread));
}

/** Notes who has read what, and clears away what is a week old. */
export function* notificationsSideEffects(): Generator {
  // Each action has its own watcher, so a newer action ends only an earlier task of its own kind.
  yield* takeLatest(businessNotificationsHaveChanged, removeOld);
  yield* takeLatest(userSawNotifications, markAllAsRead);
  yield* takeLatest(updateClickedNotification, ({ payload }) => markAsRead([payload.notificationId]));
}
