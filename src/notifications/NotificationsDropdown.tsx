/*
 * Draws a bell button with a badge for the number of unread notifications, and opens the list of
 * them as the current dropdown. The count comes from the store; a press measures the button in the
 * window and dispatches the list component together with the position it is to take. Opening marks
 * nothing as seen: that waits for the dropdown's onBlur, which dispatches the action that the side
 * effects turn into database writes.
 */
import { mdiBellOutline } from '@mdi/js';
import { Suspense, useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Glyph } from '../components/Glyph';
import { innerOutline } from '../components/inputs/fieldStyles';
import { Text } from '../components/Text';
import { Touchable } from '../components/Touchable';
import { colors, globalStyles, UI } from '../components/theme';
import { currentDropdownChanged } from '../core/globalUI/state';
import { lazyComponent } from '../core/lazyComponent';
import { useTranslate } from '../i18n/translation';
import type { NotificationsListProps } from './NotificationsList';
import { unreadNotifications, userSawNotifications } from './state';

const LoadedList = lazyComponent(() => import('./NotificationsList'), 'NotificationsList');

/**
 * Suspense has to stand above the lazy component, so this wrapper is what the dropdown receives;
 * nothing is drawn while the module loads.
 */
const NotificationsList = (props: NotificationsListProps) => (
  <Suspense fallback={null}>
    <LoadedList {...props} />
  </Suspense>
);

const LEAST_MARGIN = 3;

/** The bell of the toolbars: how much there is to read, and the way to it. */
export function NotificationsDropdown() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const { width: windowWidth } = useWindowDimensions();
  const count = Object.keys(useSelector(unreadNotifications)).length;
  const button = useRef<View>(null);
  // The position arrives through a callback, so the dropdown is dispatched only once it is known.
  const open = () =>
    button.current?.measureInWindow((left, top, width, height) => {
      // Distance between the right edges of button and window. In a window 400 wide, a button 44
      // wide at left 340 gives 16; one that ends beyond 397 is held at 3.
      const right = Math.max(LEAST_MARGIN, windowWidth - left - width);
      dispatch(
        currentDropdownChanged({
          component: NotificationsList,
          props: { skipPositionning: true, right, top: top + height + LEAST_MARGIN },
          // Uses the count of the render whose press opened the list; at zero nothing is
          // dispatched.
          onBlur: () => {
            if (count > 0) dispatch(userSawNotifications());
          },
        }),
      );
    });
  return (
    <Touchable
      ref={button}
      aria-label={translate('notifications/bell', { count })}
      testID="notifications"
      onPress={open}
      style={[globalStyles.toolbarSquareButton, globalStyles.toolbarRightButton, innerOutline]}
    >
      <NotificationsBell count={count} />
    </Touchable>
  );
}

const NotificationsBell = ({ count }: { count: number }) => (
  <View>
    <Glyph path={mdiBellOutline} size={26} color={colors.grey900} />
    {count > 0 && (
      <View testID="unread-count" style={styles.badge}>
        <Text style={styles.count}>{count}</Text>
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: -9,
    right: -11,
    minWidth: 22,
    height: 22,
    paddingHorizontal: 4,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: UI.primary,
  },
  count: { color: colors.white, fontSize: 10, fontWeight: UI.fontWeights.bold },
});
