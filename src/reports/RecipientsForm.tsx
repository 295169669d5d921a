import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ExportRecipient } from '../accounting/state';
import { Checkbox } from '../components/Checkbox';
import { Form } from '../components/forms/Form';
import { EmailsPicker } from '../components/pickers/EmailsPicker';
import { WithRelooking } from '../components/relooking';
import { useExportRecipients } from './useExportRecipients';

const FORMATS = [
  ['xls', 'Excel'],
  ['csv', 'CSV'],
] as const;

export type TableFormat = (typeof FORMATS)[number][0];

interface RecipientsFormProps {
  onSubmit: (request: { emails: readonly ExportRecipient[]; format: TableFormat }) => void;
  dismiss?: () => void;
  /** All, unless told otherwise. */
  formats?: readonly TableFormat[];
}

/** Asks to whom a table is sent, and in which format. */
export function RecipientsForm({ onSubmit, dismiss, formats = ['xls', 'csv'] }: RecipientsFormProps) {
  const { recipients, hasRecipients, check, picker } = useExportRecipients();
  const [format, setFormat] = useState<TableFormat>(formats[0] ?? 'xls');
  const submit = () => {
    if (!check()) return;
    onSubmit({ emails: recipients, format });
    dismiss?.();
  };
  return (
    <WithRelooking>
      <Form
        headerActions={[
          { icon: 'md-arrow-back', onPress: dismiss },
          { icon: 'md-checkmark', isMain: true, onPress: submit, disabled: !hasRecipients },
        ]}
      >
        <EmailsPicker {...picker} />
        <View role="radiogroup" style={styles.formats}>
          {FORMATS.filter(([name]) => formats.includes(name)).map(([name, label]) => (
            <Checkbox radio key={name} label={label} checked={format === name} onPress={() => setFormat(name)} />
          ))}
        </View>
      </Form>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({ formats: { flexDirection: 'row', gap: 24, marginTop: 20 } });
