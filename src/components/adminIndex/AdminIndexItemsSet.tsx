import { StyleSheet, View } from 'react-native';
import { Caret } from '../buttons/Caret';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';
import { type AdminRowProps, RowActions, useDeleteLink } from './RowActions';
import { SideContents } from './SideContents';

interface AdminIndexItemsSetProps extends AdminRowProps {
  isCollapsable?: boolean;
  isCollapsed?: boolean;
  onToggleCollapsed?: () => void;
  onAdd?: () => void;
  addLabel?: string;
  onSort?: () => void;
  sortLabel?: string;
}

/** The band above the records of a set. */
export function AdminIndexItemsSet({ isCollapsable, isCollapsed, ...props }: AdminIndexItemsSetProps) {
  const { title, isDeleted } = props;
  const deleteLink = useDeleteLink(props);
  return (
    <View testID="adminIndexItemsSet-container" role="group" aria-label={title} style={styles.band}>
      <View style={styles.left}>
        <View style={styles.heading}>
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
        </View>
        <SideContents contents={props.additionnalContentsLeftSide} />
      </View>
      <RowActions
        row="adminIndexItemsSet"
        contents={props.additionnalContentsRightSide}
        links={[
          { name: 'add', label: props.addLabel, onPress: props.onAdd },
          { name: 'sort', label: props.sortLabel, onPress: props.onSort },
          { name: 'duplicate', label: props.duplicateLabel, onPress: props.onDuplicate },
          { name: 'edit', label: props.editLabel, onPress: props.onEdit },
          isDeleted ? { name: 'restore', label: props.restoreLabel, onPress: props.onRestore } : deleteLink,
        ]}
        style={styles.actions}
        textStyle={styles.link}
      />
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
  heading: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  caret: { width: 44, height: 44, marginLeft: -10, marginRight: -8, alignItems: 'center', justifyContent: 'center' },
  title: { flexShrink: 1 },
  titleText: { color: colors.grey900, fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.bold },
  deleted: { textDecorationLine: 'line-through' },
  actions: { gap: 8 },
  link: { fontWeight: UI.fontWeights.semiBold },
});
