import { StyleSheet, View } from 'react-native';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { colors } from '../../components/theme';

interface PublicTextProps {
  /** Translation key. */
  label: string;
  value: string;
  onChange: (text: string) => void;
  /** So many characters are taken, and how many are left is shown. */
  limit?: number;
  /** The reserved word that the text holds. */
  wordingError?: string;
}

/** Below a line that begins with a bullet, the next one does too. */
function withBullets(text: string, former: string): string {
  const isNewLine = text.length > former.length && text.endsWith('\n');
  return isNewLine && text.split('\n').at(-2)?.startsWith('•') ? `${text}• ` : text;
}

/** A text of some lines that customers read. */
export function PublicText({ label, value, onChange, limit, wordingError }: PublicTextProps) {
  const remaining = limit === undefined ? undefined : Math.max(0, limit - value.length);
  return (
    <View style={styles.text}>
      <TextInput
        localizedLabel={label}
        flexWidth
        multiline
        numberOfLines={8}
        value={value}
        onChangeText={(typed) => onChange(withBullets(typed, value).slice(0, limit))}
        inputWrapperStyle={wordingError && styles.refused}
      />
      {remaining !== undefined && (
        <LocalizedText
          path="covidMessage/remainingChars"
          args={{ count: remaining, remaining }}
          style={styles.remaining}
        />
      )}
      {wordingError && <LocalizedText role="alert" path={`wording/errors/${wordingError}`} style={styles.error} />}
    </View>
  );
}

const styles = StyleSheet.create({
  text: { gap: 8 },
  refused: { borderColor: colors.red500 },
  remaining: { alignSelf: 'flex-end', fontSize: 13, color: colors.grey800 },
  error: { fontSize: 13, lineHeight: 18, color: colors.red600 },
});
