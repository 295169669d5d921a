import { StyleSheet, View } from 'react-native';
import { InputsRow } from '../components/inputs/InputsRow';
import { TextInput, type TextInputProps } from '../components/inputs/TextInput';
import { LocalizedText } from '../components/LocalizedText';
import { colors } from '../components/theme/colors';

interface CheckedTextProps extends Pick<TextInputProps, 'value' | 'onChangeText' | 'autoFocus'> {
  /** Translation key. */
  label: string;
  /** Has room for a few lines. */
  isLong?: boolean;
  /** The reserved word that the text holds. */
  wordingError?: string;
}

/** The row of a text that says which word the salon may not use. */
export const CheckedText = ({ label, isLong = false, wordingError, ...props }: CheckedTextProps) => (
  <InputsRow label={label}>
    <View>
      <TextInput
        {...props}
        width={500}
        multiline={isLong}
        numberOfLines={isLong ? 3 : 1}
        inputWrapperStyle={wordingError && styles.refused}
      />
      {wordingError && <LocalizedText role="alert" path={`wording/errors/${wordingError}`} style={styles.error} />}
    </View>
  </InputsRow>
);

const styles = StyleSheet.create({
  refused: { borderColor: colors.red500 },
  error: { width: 500, marginTop: 8, color: colors.red600, fontSize: 13, lineHeight: 18 },
});
