/*
 * Draws the rows of the calendars' admin index. Sets and calendars that are managed here get
 * handlers that open modals or dispatch the user's actions; the rows write nothing themselves.
 * Linked sets and calendars can't be changed from their rows: a linked calendar shows the address
 * of its feed instead, with a button that copies it.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { sortButtonIsVisible } from '../../catalogue/sets';
import { AdminIndexItem } from '../../components/adminIndex/AdminIndexItem';
import type { AdminItemProps, AdminItemsSetProps } from '../../components/adminIndex/AdminIndexItemsList';
import { AdminIndexItemsSet } from '../../components/adminIndex/AdminIndexItemsSet';
import { Link } from '../../components/buttons/Link';
import { Icon } from '../../components/Icon';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme';
import {
  businessAllVisibleCalendarsTree,
  type CalendarSet,
  type TypedCalendar,
  userDeletedCalendar,
  userDeletedCalendarSet,
  userRestoredCalendar,
  userRestoredCalendarSet,
} from '../../core/business/calendars';
import { currentBusinessId } from '../../core/globalUI/state';
import { openModal } from '../../core/modals';
import { ROUTES } from '../../core/routeNames';
import { handleError } from '../../helpers/errors';
import { copyText } from '../../platform/clipboard';
import { useFeedAddress } from './feed';

type SetRowProps = AdminItemsSetProps<CalendarSet>;
type RowProps = AdminItemProps<TypedCalendar>;

/**
 * Passing `undefined` for a handler is how this row withholds an action: sorting depends on the
 * set's contents, deleting on how many sets are left.
 */
export function CalendarSetRow({ id: calendarSetId, data, isCollapsed, onToggleCollapsed }: SetRowProps) {
  const dispatch = useDispatch();
  const tree = useSelector(businessAllVisibleCalendarsTree);
  const isDeleted = Boolean(data.deletedAt);
  // While just one set isn't deleted, no `onDelete` is given, so the last one can't be removed
  // from here. With three sets of which two are deleted, the count is 1.
  const isOnlyOne = tree.count(({ deletedAt }) => !deletedAt) === 1;
  return (
    <AdminIndexItemsSet
      title={data.name ?? ''}
      isDeleted={isDeleted}
      isCollapsable
      {...{ isCollapsed, onToggleCollapsed }}
      onAdd={() => dispatch(openModal('Calendar', { calendarSetId }, ROUTES.CALENDARS_ADD))}
      addLabel="calendars/set/buttons/addNewCalendar"
      onSort={sortButtonIsVisible(data) ? () => dispatch(openModal('SortCalendars', { calendarSetId })) : undefined}
      sortLabel="calendars/set/buttons/sort"
      onEdit={() => dispatch(openModal('CalendarSet', { calendarSetId }))}
      onDelete={isOnlyOne ? undefined : () => dispatch(userDeletedCalendarSet({ calendarSetId }))}
      onRestore={() => dispatch(userRestoredCalendarSet({ calendarSetId }))}
    />
  );
}

export function CalendarRow({ id: calendarId, data: { name = '', color, deletedAt }, parentsIds }: RowProps) {
  const dispatch = useDispatch();
  // The first parent is taken as the calendar's set; without parents the id is empty.
  const [calendarSetId = ''] = parentsIds;
  // Editing, deleting and restoring name the calendar by this pair. Deleting adds the name, which
  // the side effects pass on in their warning when that person is still clocked in.
  const place = { calendarSetId, calendarId };
  return (
    <AdminIndexItem
      title={name}
      color={color}
      isDeleted={Boolean(deletedAt)}
      additionnalContentsLeftSide={[
        <Text key="id" testID="calendarAdminIndexItem-calendarId" style={styles.id}>
          {calendarId}
        </Text>,
      ]}
      onEdit={() => dispatch(openModal('Calendar', place, ROUTES.CALENDARS_EDIT))}
      onDelete={() => dispatch(userDeletedCalendar({ ...place, name }))}
      onRestore={() => dispatch(userRestoredCalendar(place))}
    />
  );
}

/**
 * Gets the same props as the other set row but hands on only the title and the collapsing, so
 * nothing here changes a linked set.
 */
export const LinkedCalendarSetRow = ({ data, isCollapsed, onToggleCollapsed }: SetRowProps) => (
  <AdminIndexItemsSet title={data.name ?? ''} isCollapsable {...{ isCollapsed, onToggleCollapsed }} />
);

export function LinkedCalendarRow({ id: calendarId, data: { name = '', color } }: RowProps) {
  const businessId = useSelector(currentBusinessId) ?? '';
  // Undefined until the feed's key is known. Meanwhile the row stands without an address and
  // without its copy button, so nothing incomplete can be copied.
  const address = useFeedAddress({ calendarId, businessId });
  return (
    <AdminIndexItem
      title={name}
      color={color}
      additionnalContentsLeftSide={[
        <Text key="link" testID="synchronize-link" selectable style={styles.id}>
          {address}
        </Text>,
      ]}
      additionnalContentsRightSide={address ? [<CopyLink key="copy" text={address} />] : []}
    />
  );
}

/**
 * Milliseconds for which the confirmation takes the place of the link.
 */
const TOLD_FOR = 2000;

/**
 * Swaps between two looks: the link, and after a successful copy a confirmation that turns back
 * into the link by itself.
 */
function CopyLink({ text }: { text: string }) {
  const [isCopied, setIsCopied] = useState(false);
  useEffect(() => {
    // A timer is needed only while the confirmation shows.
    if (!isCopied) return;
    const timer = setTimeout(() => setIsCopied(false), TOLD_FOR);
    // Stops the timer when the button goes away, for instance because its row is removed before
    // the two seconds are over.
    return () => clearTimeout(timer);
  }, [isCopied]);
  if (!isCopied) {
    // The confirmation waits until the copy has succeeded. After a failure the link stays, so it
    // can be pressed again.
    const copy = () => copyText(text).then(() => setIsCopied(true), handleError);
    return <Link text="actions/copy" onPress={copy} style={styles.copy} textStyle={styles.copyText} />;
  }
  // The role lets screen readers announce the change without moving the focus.
  return (
    <View role="status" style={styles.copied}>
      <Icon name="md-checkmark" size={16} color={colors.green600} />
      <LocalizedText path="actions/copied" style={styles.copiedText} />
    </View>
  );
}

/**
 * `copy` and `copied` share their minimum height and horizontal padding, so the row keeps its
 * shape when one replaces the other.
 */
const styles = StyleSheet.create({
  id: { flexShrink: 1, fontSize: 11, lineHeight: 15, color: colors.grey600 },
  copy: { minHeight: 44, paddingVertical: 0, paddingHorizontal: 10, justifyContent: 'center' },
  copyText: { color: colors.grey800 },
  copied: { minHeight: 44, paddingHorizontal: 10, flexDirection: 'row', alignItems: 'center', gap: 6 },
  copiedText: { fontSize: 13, color: colors.green600 },
});
