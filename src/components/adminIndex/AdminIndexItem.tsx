import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { shadows } from '../layers/shadows';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors } from '../theme';
import { type AdminRowProps, RowActions, useDeleteLink } from './RowActions';
import { SideContents } from './SideContents';

/** `onEdit` is called by its link, and by a press anywhere on the row. */
export interface AdminIndexItemProps extends AdminRowProps {
  /** Of the record, shown along the left edge. */
  color?: string | null;
  /** Before the title. */
  picture?: ReactElement;
  /** A card of its own; else a flat row inside the box of a set. */
  isRootTreeStyle?: boolean;
  hideEditLabel?: boolean;
  onCreate?: () => void;
  createLabel?: string;
  testIDPrefix?: string;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  leftSideStyle?: StyleProp<ViewStyle>;
}

/** The row of one record of an administration list. */
export function AdminIndexItem({ title, isDeleted = false, hideEditLabel = false, ...props }: AdminIndexItemProps) {
  const { onEdit, testIDPrefix } = props;
  const deleteLink = useDeleteLink({ title, isDeleted, ...props });
  const testID = (action: string) => testIDPrefix && `${testIDPrefix}-${action}-btn`;
  const canEdit = !isDeleted && onEdit !== undefined;

  const titleText = <Text style={[styles.titleText, isDeleted && styles.deleted]}>{title}</Text>;
  const row = {
    testID: 'adminIndexItem-component-container',
    role: 'group' as const,
    'aria-label': title,
    style: [styles.row, props.isRootTreeStyle && [styles.card, shadows.button], props.style],
  };
  const contents = (
    <>
      <View
        testID="adminIndexItem-borderColor"
        style={[styles.colorBar, { backgroundColor: props.color || colors.grey }]}
      />
      <View style={[styles.content, props.contentContainerStyle]}>
        <View style={[styles.left, props.leftSideStyle]}>
          {props.picture}
          <View testID="adminIndexItem-title-container" style={styles.title}>
            {canEdit && hideEditLabel ? (
              // A keyboard has no edit link to press here.
              <Touchable onPress={onEdit}>{titleText}</Touchable>
            ) : (
              titleText
            )}
          </View>
          <SideContents contents={props.additionnalContentsLeftSide} style={styles.extra} />
        </View>
        <RowActions
          row="adminIndexItem"
          contents={props.additionnalContentsRightSide}
          links={[
            { name: 'duplicate', label: props.duplicateLabel, onPress: props.onDuplicate },
            { name: 'create', label: props.createLabel, onPress: props.onCreate, testID: testID('create') },
            ...(isDeleted
              ? [{ name: 'restore', label: props.restoreLabel, onPress: props.onRestore }]
              : [
                  {
                    name: 'edit',
                    label: props.editLabel,
                    onPress: hideEditLabel ? undefined : onEdit,
                    testID: testID('edit'),
                  },
                  { ...deleteLink, testID: testID('confirm-delete') },
                ]),
          ]}
          style={styles.actions}
        />
      </View>
    </>
  );
  if (!canEdit) return <View {...row}>{contents}</View>;
  return (
    <Touchable {...row} tabIndex={-1} onPress={onEdit}>
      {contents}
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
  // A long text breaks before it runs under the links.
  extra: { flexShrink: 1 },
  titleText: { color: colors.grey900, fontSize: 13, lineHeight: 18 },
  deleted: { color: colors.grey800, textDecorationLine: 'line-through' },
  actions: { gap: 4 },
});
