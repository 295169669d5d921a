import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useConfirmation } from '../buttons/Confirmation';
import { Link } from '../buttons/Link';
import { colors } from '../theme';

interface AdminLink {
  /** The end of the test id of its container. */
  name: string;
  label: string;
  onPress?: () => void;
  testID?: string;
}

interface AdminIndexLinksProps {
  /** The beginning of the test ids. */
  row: string;
  links: readonly AdminLink[];
  textStyle?: StyleProp<TextStyle>;
}

/** The links at the right end of a row: those that have something to call. */
export const AdminIndexLinks = ({ row, links, textStyle }: AdminIndexLinksProps) =>
  links.map(
    (link) =>
      link.onPress && (
        <View key={link.name} testID={`${row}-${link.name}-container`}>
          <Link
            text={link.label}
            onPress={link.onPress}
            testID={link.testID}
            style={styles.link}
            textStyle={[styles.text, textStyle]}
          />
        </View>
      ),
  );

/** Deleting asks for a second press on the same link. */
export function useDeleteLink(onDelete?: () => void, label = 'actions/delete'): AdminLink {
  const { mustConfirm, press } = useConfirmation(onDelete);
  return { name: 'delete', label: mustConfirm ? 'actions/confirmDelete' : label, onPress: onDelete && press };
}

const styles = StyleSheet.create({
  link: { minHeight: 44, paddingVertical: 0, paddingHorizontal: 10, justifyContent: 'center' },
  text: { color: colors.grey800, fontSize: 13 },
});
