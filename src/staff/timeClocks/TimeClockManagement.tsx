/*
 * Lists the staff with a tag that tells who has a code, and offers creation to those without one,
 * change and deletion to the others. The rows come from `calendarsWithTimeClockCodes`, and the
 * list is empty as long as that selector has no staff to give. Creating and editing open
 * `TimeClockCodePrompt` through the global prompt state. Deleting is dispatched at once, and the
 * side effects decide whether it goes through.
 */
import { OrderedMap } from 'immutable';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { DefinitionRow } from '../../catalogue/DefinitionsPage';
import { AdminIndex } from '../../components/adminIndex/AdminIndex';
import { AdminIndexHeader } from '../../components/adminIndex/AdminIndexHeader';
import { AdminIndexItemsList, type AdminItemProps } from '../../components/adminIndex/AdminIndexItemsList';
import { LocalizedText } from '../../components/LocalizedText';
import { Tag } from '../../components/tables/Tag';
import { colors, UI } from '../../components/theme';
import type { Calendar } from '../../core/business/records';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import { calendarsWithTimeClockCodes, deleteTimeClockCode } from './state';
import { TimeClockCodePrompt } from './TimeClockCodePrompt';

/** Who has a code to clock in with. */
export const TimeClockManagement = () => (
  <AdminIndex
    headerComponent={
      <AdminIndexHeader
        additionnalContentsLeftSide={[
          <LocalizedText key="title" path="routes/timeClock/timeClockManagement" role="heading" style={styles.title} />,
        ]}
      />
    }
    itemsListComponent={
      <AdminIndexItemsList tree={useSelector(calendarsWithTimeClockCodes) ?? OrderedMap()} itemComponent={CodeRow} />
    }
  />
);

function CodeRow({ id: calendarId, data }: AdminItemProps<Calendar & { readonly timeClockCode: string | number }>) {
  const dispatch = useDispatch();
  // Returns a handler with the action already bound. The prompt gets only the calendar id and
  // reads the codes from the store itself.
  const open = (action: 'create' | 'edit') => () =>
    dispatch(currentPromptHasChanged({ component: TimeClockCodePrompt, componentProps: { action, calendarId } }));
  // Must match the value that `calendarsWithTimeClockCodes` fills in for a missing code. The
  // strict comparison lets codes stored as numbers count as codes.
  const hasCode = data.timeClockCode !== '';
  return (
    <DefinitionRow
      entry={data}
      additionnalContentsRightSide={[
        <Tag
          key="state"
          type={hasCode ? 'green' : 'light_grey'}
          localizedText={`actions/${hasCode ? 'activated' : 'desactivated'}`}
        />,
      ]}
      {...(hasCode
        ? { onEdit: open('edit'), onDelete: () => dispatch(deleteTimeClockCode({ calendarId })) }
        : { onCreate: open('create') })}
    />
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 16, lineHeight: 22, color: colors.grey900, fontWeight: UI.fontWeights.semiBold },
});
