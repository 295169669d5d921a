/*
 * A controlled field for a text of several lines. It keeps no text of its own, so the caller must
 * hand each change back through value, as AnswerEditor does with its state.
 */
import { StyleSheet } from 'react-native';
import { TextInput } from '../components/inputs/TextInput';

interface AnswerBoxProps {
  value: string;
  onChangeText: (text: string) => void;
}

/** Where the salon writes its public answer. */
export const AnswerBox = ({ value, onChangeText }: AnswerBoxProps) => (
  <TextInput
    autoFocus
    multiline
    numberOfLines={5}
    width={0}
    localizedPlaceholder="reviews/answerPlaceholder"
    value={value}
    onChangeText={onChangeText}
    inputWrapperStyle={styles.box}
  />
);

const styles = StyleSheet.create({ box: { alignSelf: 'stretch' } });
