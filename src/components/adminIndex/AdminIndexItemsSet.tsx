import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { Caret } from '../buttons/Caret';
import { WithRelooking } from '../relooking';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';
import { AdminIndexLinks, useDeleteLink } from './AdminIndexLinks';

interface AdminIndexItemsSetProps {
  title: string;
  isCollapsable?: boolean;
  isCollapsed?: boolean;
  onToggleCollapsed?: () => void;
  isDeleted?: boolean;
  onAdd?: () => void;
  addLabel?: string;
  onSort?: () => void;
  sortLabel?: string;
  onDuplicate?: () => void;
  duplicateLabel?: string;
  onEdit?: () => void;
  editLabel?: string;
  onDelete?: () => void;
  deleteLabel?: string;
  onRestore?: () => void;
  restoreLabel?: string;
  additionnalContentsLeftSide?: readonly (ReactElement | null | false | undefined)[];
  additionnalContentsRightSide?: readonly (ReactElement | null | false | undefined)[];
}

/** The band above the records of a set. */
export function AdminIndexItemsSet({
  title,
  isCollapsable,
  isCollapsed,
  isDeleted,
  ...props
}: AdminIndexItemsSetProps) {
  const { additionnalContentsLeftSide = [], additionnalContentsRightSide = [] } = props;
  const deleteLink = useDeleteLink(props.onDelete, props.deleteLabel);
  return (
    <View testID="adminIndexItemsSet-container" style={styles.band}>
      <View style={styles.left}>
        {isCollapsable && (
          <Touchable
            testID="adminIndexItemsSet-caret-container"
            aria-label={title}
            aria-expanded={!isCollapsed}
            onPress={props.onToggleCollapsed}
            style={styles.caret}
          >
            <Caret size={24} direction={isCollapsed ? 'right' : 'down'} />
          </Touchable>
        )}
        <View testID="adminIndexItemsSet-title-container" style={styles.title}>
          <Text role="heading" style={[styles.titleText, isDeleted && styles.deleted]}>
            {title}
          </Text>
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
            row="adminIndexItemsSet"
            textStyle={styles.link}
            links={[
              { name: 'add', label: props.addLabel ?? 'actions/add', onPress: props.onAdd },
              { name: 'sort', label: props.sortLabel ?? 'actions/sort', onPress: props.onSort },
              { name: 'duplicate', label: props.duplicateLabel ?? 'actions/duplicate', onPress: props.onDuplicate },
              { name: 'edit', label: props.editLabel ?? 'actions/edit', onPress: props.onEdit },
              isDeleted
                ? { name: 'restore', label: props.restoreLabel ?? 'actions/restore', onPress: props.onRestore }
                : deleteLink,
            ]}
          />
        </View>
      </WithRelooking>
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    minHeight: 52,
    paddingVertical: 4,
    paddingLeft: 12,
    paddingRight: 6,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'space-between',
    columnGap: 16,
    backgroundColor: colors.grey200,
  },
  left: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  caret: { width: 44, height: 44, marginLeft: -10, marginRight: -8, alignItems: 'center', justifyContent: 'center' },
  title: { flexShrink: 1 },
  titleText: { color: colors.grey900, fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.bold },
  deleted: { textDecorationLine: 'line-through' },
  right: { marginLeft: 'auto', flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  link: { fontWeight: UI.fontWeights.semiBold },
});
