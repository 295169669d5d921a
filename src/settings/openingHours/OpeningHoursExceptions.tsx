/*
 * Lists the opening hours exceptions of the current business and offers to add, edit or delete
 * them. The list comes from the store, and nothing is changed here directly: adding and editing
 * open the same modal, and deleting first shows a prompt. Only the confirmation there dispatches
 * the deletion, which the sagas of the opening hours then save, so a row goes once the store no
 * longer has its exception.
 */
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { Message } from '../../components/messages/Message';
import { Text } from '../../components/Text';
import { Touchable } from '../../components/Touchable';
import { colors, UI } from '../../components/theme';
import { userDeletedOpeningHoursException } from '../../core/business/actions';
import { businessOpeningHoursExceptions } from '../../core/business/selectors';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import { openModal } from '../../core/modals';

/** Days on which the salon opens at other hours, or not at all. */
export function OpeningHoursExceptions() {
  const dispatch = useDispatch();
  // An Immutable map from the id of an exception to its record. The id isn't used from the record,
  // so the entries are walked as pairs and then made an array for React.
  const exceptions = useSelector(businessOpeningHoursExceptions);
  return (
    <>
      <Message localizedText="openingHours/exceptionsInfo" />
      <Link
        primary
        text="admin/openingHoursExceptions/add"
        onPress={() => dispatch(openModal('OpeningHourException', {}))}
        style={styles.add}
      />
      {exceptions.size > 0 && (
        <ContainerBoxShadow>
          {exceptions
            .entrySeq()
            .map(([id, { name }]) => <OpeningHoursExceptionRow key={id} id={id} name={name} />)
            .toArray()}
        </ContainerBoxShadow>
      )}
    </>
  );
}

/**
 * The links of all rows read the same, so the group carries the name of the exception as its
 * label. That lets a screen reader, or a test, tell which row a link belongs to.
 */
function OpeningHoursExceptionRow({ id, name }: { id: string; name: string }) {
  const dispatch = useDispatch();
  // The id is what sets this apart from adding, which opens the modal with no parameters. Both the
  // name and the edit link lead here.
  const edit = () => dispatch(openModal('OpeningHourException', { exceptionId: id }));
  // Only puts the question. The cancel action has no handler of its own, so choosing it dispatches
  // no deletion.
  const remove = () =>
    dispatch(
      currentPromptHasChanged({
        localizedText: 'admin/openingHoursExceptions/prompts/delete',
        actions: [
          { localizedText: 'actions/cancel' },
          {
            localizedText: 'admin/openingHoursExceptions/buttons/delete',
            // The id is the one of the row that asked, held by this closure while the prompt is
            // open.
            onPress: () => dispatch(userDeletedOpeningHoursException({ exceptionId: id })),
          },
        ],
      }),
    );
  return (
    <View role="group" aria-label={name} style={styles.row}>
      <Touchable onPress={edit} style={styles.name}>
        <Text style={styles.nameText}>{name}</Text>
      </Touchable>
      <Link text="actions/edit" onPress={edit} />
      <Link text="actions/delete" onPress={remove} />
    </View>
  );
}

const styles = StyleSheet.create({
  add: { alignSelf: 'flex-start' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 52,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  name: { flex: 1, minHeight: 44, justifyContent: 'center', paddingHorizontal: 20 },
  nameText: { fontSize: 14, color: colors.grey900 },
});
