import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Link } from '../components/buttons/Link';
import { InputsRow } from '../components/inputs/InputsRow';
import { TextInput } from '../components/inputs/TextInput';
import { Text } from '../components/Text';

interface CommentProps {
  comment?: string;
  setComment: (comment: string) => void;
  readOnly?: boolean;
}

/** What the salon notes about a customer. */
export function Comment({ comment = '', setComment, readOnly = false }: CommentProps) {
  const [isEdited, setIsEdited] = useState(false);
  if (isEdited) {
    return (
      <InputsRow label="customer/label/comment" inputsStyle={styles.comment}>
        <TextInput value={comment} onChangeText={setComment} multiline numberOfLines={8} flexWidth autoFocus />
      </InputsRow>
    );
  }
  const edit = () => setIsEdited(true);
  if (!comment) return readOnly ? null : <Link text="customer/label/addComment" onPress={edit} style={styles.link} />;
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
  link: { alignSelf: 'flex-start' },
});
