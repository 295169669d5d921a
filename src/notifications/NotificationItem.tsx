/*
 * Draws one notification and decides by its type what it says and what a press does.
 * `NotificationItem` chooses the content and the handler, and passes both through its inner `item`
 * to `Item`, which adds the age, the dot of an unread one and the touchable area. Depending on the
 * type, a press marks the notification as read in the store, leaves for another screen or opens an
 * address.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { LocalizedText } from '../components/LocalizedText';
import { Text } from '../components/Text';
import { Touchable } from '../components/Touchable';
import { colors } from '../components/theme/colors';
import { currentTimeSelector } from '../core/globalUI/state';
import { timeSince } from '../helpers/dates';
import { openAddress } from '../platform/links';
import type { Leave } from './NotificationsList';
import type { BusinessNotification } from './records';
import { updateClickedNotification } from './state';

interface NotificationItemProps {
  notification: BusinessNotification;
  notificationId: string;
  /** Whether it is still to be read. */
  status: boolean;
  /**
   * Takes the name of the place to go to, such as `reviews`.
   */
  leave: Leave;
}

/** One notification. Pressed, it shows what it is about. */
export function NotificationItem({ notification, notificationId, status, leave }: NotificationItemProps) {
  const dispatch = useDispatch();
  const markAsRead = () => dispatch(updateClickedNotification({ notificationId }));
  // For an unread one the second entry is `false`, which a list of styles ignores. For a read one
  // `readText` comes last, so its colour wins.
  const text = [styles.text, !status && styles.readText];
  // Without `press` the notification is drawn as a plain view that does not respond to a touch.
  const item = (content: ReactNode, press?: () => void) => (
    <Item createdAt={notification.createdAt} isUnread={status} press={press}>
      {content}
    </Item>
  );

  switch (notification.type) {
    case 'review': {
      // Each line shows only for a count other than zero: 3 and 0 give the total alone. `Boolean`
      // matters because React would draw a bare `0`.
      const { totalCount, expiringCount } = notification.payload ?? {};
      return item(
        <>
          {Boolean(totalCount) && (
            <LocalizedText path="notifications/totalCount" args={{ number: totalCount }} style={text} />
          )}
          {Boolean(expiringCount) && (
            <LocalizedText path="notifications/expiringCount" args={{ number: expiringCount }} style={text} />
          )}
        </>,
        () => {
          markAsRead();
          leave('reviews');
        },
      );
    }
    case 'global':
      // The text comes with the notification itself instead of the language tables, and there is
      // nothing to press.
      return item(<Text style={text}>{notification.payload?.text}</Text>);
    case 'appUpdate': {
      // The address is optional. Without one the text is not underlined, and a press only marks it
      // as read.
      const { url, text: news } = notification.payload ?? {};
      return item(
        <LocalizedText path="notifications/appUpdate" rawText={news} style={[text, url && styles.underlined]} />,
        () => {
          if (url) openAddress(url);
          markAsRead();
        },
      );
    }
    case 'descriptionNeeded':
      // Nested within one text, the sentence and its underlined end flow on as a single paragraph.
      // The whole notification is pressed, not just that end.
      return item(
        <Text style={text}>
          <LocalizedText path="notifications/descriptionNeeded" />
          <LocalizedText path="notifications/descriptionNeededLink" style={styles.underlined} />
        </Text>,
        () => {
          markAsRead();
          leave('description');
        },
      );
    case 'deferredPaymentReminder':
      return item(
        <LocalizedText
          path="notifications/deferredPaymentReminder"
          rawText={notification.payload?.text}
          style={text}
        />,
        () => leave('instalments'),
      );
  }
}

interface ItemProps {
  /**
   * In milliseconds or not, it goes to `timeSince` as it is; without it no age is shown.
   */
  createdAt?: number;
  isUnread: boolean;
  press?: () => void;
  children: ReactNode;
}

function Item({ createdAt, isUnread, press, children }: ItemProps) {
  // The time comes from the store, so the age is drawn again whenever that value moves on.
  const now = useSelector(currentTimeSelector);
  const content = (
    <>
      <View style={styles.content}>
        {children}
        {createdAt && <Text style={[styles.time, isUnread && styles.newTime]}>{timeSince(createdAt, now)}</Text>}
      </View>
      {isUnread && <View style={styles.dot} />}
    </>
  );
  // Both wrappers take the same style, so a notification looks alike whether it can be pressed or
  // not.
  return press ? (
    <Touchable onPress={press} style={styles.item}>
      {content}
    </Touchable>
  ) : (
    <View style={styles.item}>{content}</View>
  );
}

/**
 * `content` takes all the width that is left, which pushes the dot to the far edge. The radius of
 * the dot is half its width, 6 of 12, which makes it round.
 */
const styles = StyleSheet.create({
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 44,
    paddingHorizontal: 16,
    paddingVertical: 10,
  },
  content: { flex: 1, gap: 2 },
  text: { fontSize: 14, lineHeight: 20, color: colors.grey900 },
  readText: { color: colors.grey700 },
  underlined: { textDecorationLine: 'underline' },
  time: { fontSize: 12, lineHeight: 16, color: colors.grey700 },
  newTime: { color: colors.green600 },
  dot: { width: 12, height: 12, borderRadius: 6, backgroundColor: colors.green500 },
});
