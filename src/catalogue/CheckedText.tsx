import { StyleSheet, View } from 'react-native';
import { InputsRow } from '../components/inputs/InputsRow';
import { TextInput, type TextInputProps } from '../components/inputs/TextInput';
import { LocalizedText } from '../components/LocalizedText';
import { colors } from '../components/theme/colors';

type FieldProps = Pick<TextInputProps, 'value' | 'onChangeText' | 'autoFocus' | 'maxLength' | 'localizedPlaceholder'>;

interface CheckedTextProps extends FieldProps {
  /** Translation key. */
  label: string;
  /** Has room for a few lines. */
  isLong?: boolean;
  /** Translation key of what stands beside the field. */
  hint?: string;
  /** The reserved word that the text holds. */
  wordingError?: string;
}

/** The row of a text that says which word the salon may not use. */
export const CheckedText = ({ label, isLong = false, hint, wordingError, ...props }: CheckedTextProps) => (
  <InputsRow label={label} rowStyle={styles.row}>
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
    {hint && <LocalizedText path={hint} style={styles.hint} />}
  </InputsRow>
);

const styles = StyleSheet.create({
  // On an upright tablet, the hint finds no room beside the field.
  row: { flexWrap: 'wrap', rowGap: 8 },
  refused: { borderColor: colors.red500 },
  hint: { color: colors.grey800, fontSize: 13, lineHeight: 18 },
  error: { width: 500, marginTop: 8, color: colors.red600, fontSize: 13, lineHeight: 18 },
});
