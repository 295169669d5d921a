import { StyleSheet, View } from 'react-native';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { colors } from '../../components/theme';
import { useTranslate } from '../../i18n/translation';
import { accountError } from './datevChoice';

interface TextInputLeftLabelProps {
  /** Key of its text. */
  label: string;
  value?: string;
  onChangeText: (text: string) => void;
}

/** The number of one account. */
export function TextInputLeftLabel({ label, value = '', onChangeText }: TextInputLeftLabelProps) {
  const translate = useTranslate();
  const error = accountError(value);
  return (
    <View style={styles.row}>
      <LocalizedText path={label} style={styles.label} />
      <View style={styles.field}>
        <TextInput
          centered
          width={120}
          value={value}
          onChangeText={onChangeText}
          inputMode="numeric"
          aria-label={translate(label)}
        />
        {error && <LocalizedText path={error} style={styles.error} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { width: 140, fontSize: 13, lineHeight: 18, color: colors.grey800 },
  field: { width: 120 },
  error: { marginTop: 2, fontSize: 11, lineHeight: 14, color: colors.red600 },
});
