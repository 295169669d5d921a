/*
 * Draws the panel that the bell opens: the notifications under a heading for new and one for older
 * ones, then a link to the reviews and, where there is one, a link to help. The selector delivers
 * the notifications already split into three groups, and each group is sorted and drawn by
 * NotificationSet. Links inside the panel go through one callback, leave, which dispatches a
 * navigation action and then dismisses the panel; it is also handed down to the single items.
 */
import { mdiStarOutline } from '@mdi/js';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { currentUserId } from '../auth/state';
import { Glyph } from '../components/Glyph';
import { LocalizedText } from '../components/LocalizedText';
import { shadows } from '../components/layers/shadows';
import { Hr } from '../components/layout/Hr';
import { Touchable } from '../components/Touchable';
import { colors, UI } from '../components/theme';
import { spokenLanguage } from '../helpers/dates';
import { addressIn } from '../i18n/addresses';
import { useTranslate } from '../i18n/translation';
import { openAddress } from '../platform/links';
import { pendingReviewsCount } from '../reviews/state';
import { NotificationItem } from './NotificationItem';
import { placesOfNews } from './places';
import type { BusinessNotifications } from './records';
import { isUnread, notifications } from './state';

export interface NotificationsListProps {
  /** Distances from the edges of the screen. */
  right: number;
  top: number;
  /**
   * The bell does not pass this along with right and top, so whatever renders the current dropdown
   * has to supply it; leave calls it without a check.
   */
  dismiss: () => void;
}

const isEmpty = (group: BusinessNotifications) => Object.keys(group).length === 0;

/** What there is to read, the newest first. A touch beside its buttons closes it, and then all of it counts as read. */
export function NotificationsList({ right, top, dismiss }: NotificationsListProps) {
  const dispatch = useDispatch();
  // Notifications that carry a reviews field are in none of the three groups, so the panel can say
  // that there is nothing while the store still holds some.
  const { newUnreadNotifications, newReadNotifications, oldNotifications } = useSelector(notifications);
  // "New" also covers what was read but is at most one whole day old, so its heading can stand
  // above read items alone. Something read that was written 30 hours ago is still here; after 50
  // hours it is among the old.
  const hasNew = !isEmpty(newUnreadNotifications) || !isEmpty(newReadNotifications);
  const hasOld = !isEmpty(oldNotifications);
  // The places are ready-made actions, not functions, so they are dispatched as they stand.
  const leave = (place: keyof typeof placesOfNews) => {
    dispatch(placesOfNews[place]);
    dismiss();
  };
  // The panel places itself: right and top, as measured by the bell, complete its absolute
  // position.
  return (
    <View role="dialog" testID="notifications-list" style={[styles.panel, shadows.panel, { right, top }]}>
      {hasNew || hasOld ? (
        <>
          <LocalizedText path="notifications/title" role="heading" style={styles.title} />
          <ScrollView style={styles.list}>
            {hasNew && <LocalizedText path="notifications/new" style={styles.heading} />}
            <NotificationSet notificationsSet={newUnreadNotifications} leave={leave} />
            <NotificationSet notificationsSet={newReadNotifications} leave={leave} />
            {hasNew && hasOld && <Hr />}
            {hasOld && <LocalizedText path="notifications/older" style={styles.heading} />}
            <NotificationSet notificationsSet={oldNotifications} leave={leave} />
          </ScrollView>
        </>
      ) : (
        <LocalizedText path="notifications/noNotification" style={styles.nothing} />
      )}
      <Touchable onPress={() => leave('reviews')} style={styles.reviews}>
        <Glyph path={mdiStarOutline} size={20} color={colors.grey900} />
        <LocalizedText path="notifications/seeReviews" style={styles.link} />
      </Touchable>
      <Help />
    </View>
  );
}

export type Leave = (place: keyof typeof placesOfNews) => void;

/**
 * Sorts within its own set only. An unread notification of six days ago therefore stays above one
 * of today that was read, because the unread set is drawn first.
 */
function NotificationSet({ notificationsSet, leave }: { notificationsSet: BusinessNotifications; leave: Leave }) {
  // These are the same two values by which the groups were made, so the status agrees with the
  // group: true for the whole first set, false in the other two.
  const userId = useSelector(currentUserId);
  const reviewsCount = useSelector(pendingReviewsCount);
  // Newest first; a missing date counts as 0 and goes to the end. Dates 100, none and 200 come out
  // as 200, 100, none.
  return Object.entries(notificationsSet)
    .sort(([, one], [, other]) => (other.createdAt ?? 0) - (one.createdAt ?? 0))
    .map(([id, notification]) => (
      <NotificationItem
        key={id}
        notificationId={id}
        notification={notification}
        status={isUnread(notificationsSet, id, userId, reviewsCount)}
        leave={leave}
      />
    ));
}

function Help() {
  const translate = useTranslate();
  const address = addressIn(translate, 'link/helpCenter');
  // Without an address there would be nothing to open, so question and link disappear together.
  // For Dutch they are left out even when an address exists.
  if (!address || spokenLanguage() === 'nl') return null;
  return (
    <View style={styles.help}>
      <LocalizedText path="notifications/issue" style={styles.question} />
      <Touchable onPress={() => openAddress(address)} style={styles.helpLink}>
        <LocalizedText path="notifications/getHelp" style={[styles.link, styles.underlined]} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { position: 'absolute', width: 350, borderRadius: 6, backgroundColor: colors.white },
  title: { padding: 16, fontSize: 16, color: colors.grey900, fontWeight: UI.fontWeights.bold },
  list: { maxHeight: 300 },
  heading: { paddingHorizontal: 16, paddingVertical: 8, fontSize: 13, color: colors.grey800 },
  nothing: { padding: 20, fontSize: 14, lineHeight: 20, color: colors.grey800 },
  reviews: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 52,
    paddingHorizontal: 16,
    borderTopWidth: UI.borderWidth,
    borderBottomWidth: UI.borderWidth,
    borderColor: colors.grey200,
  },
  link: { fontSize: 14, color: colors.grey900 },
  underlined: { textDecorationLine: 'underline' },
  help: { padding: 16 },
  question: { fontSize: 13, color: colors.grey800 },
  helpLink: { minHeight: 44, justifyContent: 'center', alignSelf: 'flex-start' },
});
