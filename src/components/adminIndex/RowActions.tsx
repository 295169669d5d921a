import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useConfirmation } from '../buttons/Confirmation';
import { Link } from '../buttons/Link';
import { WithRelooking } from '../relooking';
import { colors } from '../theme';
import { type Contents, SideContents } from './SideContents';

/** What the rows of items and of sets have in common. A link shows when its callback is given. */
export interface AdminRowProps {
  title: string;
  isDeleted?: boolean;
  onEdit?: () => void;
  editLabel?: string;
  onDelete?: () => void;
  deleteLabel?: string;
  onRestore?: () => void;
  restoreLabel?: string;
  onDuplicate?: () => void;
  duplicateLabel?: string;
  additionnalContentsLeftSide?: Contents;
  additionnalContentsRightSide?: Contents;
}

interface AdminLink {
  /** The end of the test id of its container, and of the translation key of its usual label. */
  name: string;
  label?: string;
  onPress?: () => void;
  testID?: string;
}

interface RowActionsProps {
  /** The beginning of the test ids. */
  row: string;
  contents?: Contents;
  links: readonly AdminLink[];
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** The right end of a row: additional contents, then links. */
export const RowActions = ({ row, contents, links, style, textStyle }: RowActionsProps) => (
  <WithRelooking>
    <View style={[styles.actions, style]}>
      <SideContents contents={contents} />
      {links.map(
        ({ name, label = `actions/${name}`, onPress, testID }) =>
          onPress && (
            <View key={name} testID={`${row}-${name}-container`}>
              <Link
                text={label}
                onPress={onPress}
                testID={testID}
                style={styles.link}
                textStyle={[styles.text, textStyle]}
              />
            </View>
          ),
      )}
    </View>
  </WithRelooking>
);

/** Deleting asks for a second press on the same link. */
export function useDeleteLink({ isDeleted, onDelete, deleteLabel }: AdminRowProps): AdminLink {
  const { mustConfirm, press } = useConfirmation(isDeleted ? undefined : onDelete);
  return { name: 'delete', label: mustConfirm ? 'actions/confirmDelete' : deleteLabel, onPress: onDelete && press };
}

const styles = StyleSheet.create({
  actions: { flexShrink: 1, marginLeft: 'auto', flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  link: { minHeight: 44, paddingVertical: 0, paddingHorizontal: 10, justifyContent: 'center' },
  text: { color: colors.grey800, fontSize: 13 },
});
