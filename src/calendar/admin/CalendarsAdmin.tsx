/*
 * Lists the calendars under their sets for administration, with a header of actions above them.
 * One screen has two views of the same tree: the usual one, with sorting, attribution and deleted
 * entries, and one whose rows deal with links to partners. Local state decides which is drawn, and
 * the synchronize button in both headers switches between them. Sorting opens a modal, while the
 * attribution switch dispatches its setting at once.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { hasDeletedEntries } from '../../catalogue/sets';
import { AdminIndex } from '../../components/adminIndex/AdminIndex';
import { AdminIndexHeader } from '../../components/adminIndex/AdminIndexHeader';
import { AdminIndexItemsList } from '../../components/adminIndex/AdminIndexItemsList';
import { ToggleSwitch } from '../../components/inputs/ToggleSwitch';
import { MoreInfo } from '../../components/messages/MoreInfo';
import { userToggledSortedAttributionSetting } from '../../core/business/actions';
import { businessAllVisibleCalendarsTree } from '../../core/business/calendars';
import { businessHasSortedAttribution } from '../../core/business/selectors';
import { openModal } from '../../core/modals';
import { useTranslate } from '../../i18n/translation';
import { CalendarRow, CalendarSetRow, LinkedCalendarRow, LinkedCalendarSetRow } from './rows';

/** The calendars of the salon: its staff, cabins and devices. */
export function CalendarsAdmin() {
  const dispatch = useDispatch();
  const tree = useSelector(businessAllVisibleCalendarsTree);
  // Kept here and not in the list, so the choice outlasts a visit to the view of links, which
  // draws a list of its own.
  const [isDisplayingDeleted, setIsDisplayingDeleted] = useState(false);
  const [isDisplayingLinks, setIsDisplayingLinks] = useState(false);
  // False while there are no calendars. Spreading false adds no props, so the header then gets no
  // button; the other conditional props below rely on the same.
  const synchronize = tree.size > 0 && {
    onSynchronize: () => setIsDisplayingLinks(!isDisplayingLinks),
    synchronizeLabel: 'calendars/set/buttons/synchroPartners',
  };
  if (isDisplayingLinks) {
    return (
      <AdminIndex
        headerComponent={<AdminIndexHeader {...synchronize} />}
        itemsListComponent={
          <AdminIndexItemsList
            assumeHasChildren
            tree={tree}
            itemComponent={LinkedCalendarRow}
            itemsSetComponent={LinkedCalendarSetRow}
          />
        }
      />
    );
  }
  return (
    <AdminIndex
      headerComponent={
        <AdminIndexHeader
          {...synchronize}
          {...(tree.size > 0 && {
            onSortPress: () => dispatch(openModal('SortCalendars', {})),
            sortLabel: 'calendars/set/buttons/sortSets',
            additionnalContentsRightSide: [<Attribution key="attribution" />],
          })}
          {...(hasDeletedEntries(tree) && {
            // Offered only when the tree holds something deleted, otherwise the button would
            // change nothing in the list.
            onToggleShowDeleted: () => setIsDisplayingDeleted(!isDisplayingDeleted),
            isDisplayingDeleted,
            displayDeletedLabel: 'calendars/set/buttons/showDeleted',
            hideDeletedLabel: 'calendars/set/buttons/hideDeleted',
          })}
        />
      }
      itemsListComponent={
        <AdminIndexItemsList
          assumeHasChildren
          tree={tree}
          isDisplayingDeleted={isDisplayingDeleted}
          itemComponent={CalendarRow}
          itemsSetComponent={CalendarSetRow}
        />
      }
    />
  );
}

/** Who gets an online booking without a wish: anybody who is free, or the first in the order of the calendars. */
function Attribution() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  // The setting and the switch run in opposite directions: the switch is on for random
  // attribution. Switching it on hands over true and stores `hasSortedAttribution: false`; both
  // negations have to stay together, or the switch would show the reverse of what it stores.
  const hasSortedAttribution = useSelector(businessHasSortedAttribution);
  return (
    <View testID="calendarsAdminIndexHeader-attribution-container" style={styles.attribution}>
      <MoreInfo
        title="services/service/labels/hasSortedAttributionTitle"
        text="services/service/labels/hasSortedAttributionText"
        iconContainerStyle={styles.information}
      />
      <ToggleSwitch
        size="small"
        label={translate('services/service/labels/hasSortedAttribution')}
        isChecked={!hasSortedAttribution}
        onToggle={(isRandom) => dispatch(userToggledSortedAttributionSetting({ hasSortedAttribution: !isRandom }))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  attribution: { flexDirection: 'row', alignItems: 'center' },
  information: { padding: 12 },
});
