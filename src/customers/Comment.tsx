import { StyleSheet, View } from 'react-native';
import { Link } from '../components/buttons/Link';
import { InputsRow } from '../components/inputs/InputsRow';
import { TextInput } from '../components/inputs/TextInput';
import { Text } from '../components/Text';

interface CommentProps {
  comment?: string;
  setComment: (comment: string) => void;
  isEdited: boolean;
  edit: () => void;
  readOnly?: boolean;
}

/** What the salon notes about a customer. */
export function Comment({ comment = '', setComment, isEdited, edit, readOnly = false }: CommentProps) {
  if (isEdited) {
    return (
      <InputsRow label="customer/label/comment" inputsStyle={styles.comment}>
        <TextInput value={comment} onChangeText={setComment} multiline numberOfLines={8} flexWidth autoFocus />
      </InputsRow>
    );
  }
  if (!comment) return null;
  return (
    <InputsRow label="customer/label/comment" inputsStyle={styles.comment}>
      <View style={styles.written}>
        <Text style={styles.text}>{comment}</Text>
        {!readOnly && (
          <>
            <Link text="customer/label/editComment" onPress={edit} />
            <Link text="customer/label/removeComment" onPress={() => setComment('')} />
          </>
        )}
      </View>
    </InputsRow>
  );
}

const styles = StyleSheet.create({
  comment: { flex: 1 },
  written: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  text: { flexShrink: 1 },
});
