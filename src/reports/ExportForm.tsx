import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Checkbox } from '../components/Checkbox';
import { Form } from '../components/forms/Form';
import { EmailsPicker } from '../components/pickers/EmailsPicker';
import { WithRelooking } from '../components/relooking';
import type { ModalScreens } from '../core/modalScreens';
import { useExportRecipients } from './useExportRecipients';

const FORMATS = [
  ['xls', 'Excel'],
  ['csv', 'CSV'],
] as const;

/** Asks to whom a list is sent, and in which format. */
export function ExportForm({ submitAction, dismiss }: ModalScreens['ExportForm'] & { dismiss?: () => void }) {
  const { recipients, hasRecipients, picker } = useExportRecipients();
  const [format, setFormat] = useState<'xls' | 'csv'>('xls');
  const dispatch = useDispatch();
  const submit = () => {
    dispatch(submitAction({ emails: recipients, format }));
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
          {FORMATS.map(([name, label]) => (
            <Checkbox radio key={name} label={label} checked={format === name} onPress={() => setFormat(name)} />
          ))}
        </View>
      </Form>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({ formats: { flexDirection: 'row', gap: 24, marginTop: 20 } });
