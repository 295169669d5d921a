import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { shadows } from '../layers/shadows';
import { WithRelooking } from '../relooking';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors } from '../theme';
import { AdminIndexLinks, useDeleteLink } from './AdminIndexLinks';

interface AdminIndexItemProps {
  title: string;
  /** Of the record, shown along the left edge. */
  color?: string | null;
  /** A card of its own; else a flat row inside the box of a set. */
  isRootTreeStyle?: boolean;
  isDeleted?: boolean;
  /** Called by the link, and by a press anywhere on the row. */
  onEdit?: () => void;
  editLabel?: string;
  hideEditLabel?: boolean;
  onDelete?: () => void;
  deleteLabel?: string;
  onRestore?: () => void;
  restoreLabel?: string;
  onDuplicate?: () => void;
  duplicateLabel?: string;
  onCreate?: () => void;
  createLabel?: string;
  additionnalContentsLeftSide?: readonly (ReactElement | null | false | undefined)[];
  additionnalContentsRightSide?: readonly (ReactElement | null | false | undefined)[];
  testIDPrefix?: string;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  leftSideStyle?: StyleProp<ViewStyle>;
}

/** The row of one record of an administration list. */
export function AdminIndexItem({ title, isDeleted = false, hideEditLabel = false, ...props }: AdminIndexItemProps) {
  const { onEdit, testIDPrefix, additionnalContentsLeftSide = [], additionnalContentsRightSide = [] } = props;
  const deleteLink = useDeleteLink(props.onDelete, props.deleteLabel);
  const testID = (action: string) => testIDPrefix && `${testIDPrefix}-${action}-btn`;
  const canEdit = !isDeleted && onEdit !== undefined;

  const titleText = <Text style={[styles.titleText, isDeleted && styles.deleted]}>{title}</Text>;

  return (
    <Touchable
      testID="adminIndexItem-component-container"
      role="none"
      tabIndex={-1}
      disabled={!canEdit}
      onPress={onEdit}
      style={[styles.row, props.isRootTreeStyle && [styles.card, shadows.button], props.style]}
    >
      <View
        testID="adminIndexItem-borderColor"
        style={[styles.colorBar, { backgroundColor: props.color || colors.grey }]}
      />
      <View style={[styles.content, props.contentContainerStyle]}>
        <View style={[styles.left, props.leftSideStyle]}>
          <View testID="adminIndexItem-title-container" style={styles.title}>
            {canEdit && hideEditLabel ? (
              // A keyboard has no edit link to press here.
              <Touchable onPress={onEdit}>{titleText}</Touchable>
            ) : (
              titleText
            )}
          </View>
          {additionnalContentsLeftSide.map((content, index) => (
            <View key={index}>{content}</View>
          ))}
        </View>
        <WithRelooking>
          <View style={styles.right}>
            {additionnalContentsRightSide.map((content, index) => (
              <View key={index}>{content}</View>
            ))}
            <AdminIndexLinks
              row="adminIndexItem"
              links={[
                { name: 'duplicate', label: props.duplicateLabel ?? 'actions/duplicate', onPress: props.onDuplicate },
                {
                  name: 'create',
                  label: props.createLabel ?? 'actions/create',
                  onPress: props.onCreate,
                  testID: testID('create'),
                },
                ...(isDeleted
                  ? [{ name: 'restore', label: props.restoreLabel ?? 'actions/restore', onPress: props.onRestore }]
                  : [
                      {
                        name: 'edit',
                        label: props.editLabel ?? 'actions/edit',
                        onPress: hideEditLabel ? undefined : onEdit,
                        testID: testID('edit'),
                      },
                      { ...deleteLink, testID: testID('confirm-delete') },
                    ]),
              ]}
            />
          </View>
        </WithRelooking>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 52, flexDirection: 'row', backgroundColor: colors.white, overflow: 'hidden' },
  card: { marginBottom: 8, borderRadius: 6 },
  colorBar: { width: 4 },
  content: {
    flex: 1,
    paddingVertical: 4,
    paddingLeft: 16,
    paddingRight: 6,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'space-between',
    columnGap: 16,
  },
  left: { flexShrink: 1, maxWidth: 620, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  title: { flexShrink: 1, maxWidth: 400 },
  titleText: { color: colors.grey900, fontSize: 13, lineHeight: 18 },
  deleted: { color: colors.grey800, textDecorationLine: 'line-through' },
  right: { marginLeft: 'auto', flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
});
