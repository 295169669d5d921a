import { StyleSheet, View } from 'react-native';
import { TextInput, type TextInputProps } from '../components/inputs/TextInput';
import { LocalizedText } from '../components/LocalizedText';
import { colors } from '../components/theme/colors';

interface CheckedTextProps extends TextInputProps {
  /** The reserved word that the text holds. */
  wordingError?: string;
}

/** A text field that says which word the salon may not use. */
export const CheckedText = ({ wordingError, ...props }: CheckedTextProps) => (
  <View>
    <TextInput width={500} {...props} inputWrapperStyle={wordingError && styles.refused} />
    {wordingError && <LocalizedText role="alert" path={`wording/errors/${wordingError}`} style={styles.error} />}
  </View>
);

const styles = StyleSheet.create({
  refused: { borderColor: colors.red500 },
  error: { width: 500, marginTop: 8, color: colors.red600, fontSize: 13, lineHeight: 18 },
});
