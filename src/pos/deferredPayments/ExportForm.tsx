import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { exportRecipients } from '../../accounting/exportRecipients';
import { currentUserEmail } from '../../auth/state';
import { Checkbox } from '../../components/Checkbox';
import { Form } from '../../components/forms/Form';
import { EmailsPicker } from '../../components/pickers/EmailsPicker';
import { WithRelooking } from '../../components/relooking';
import { currentBusinessExportEmails } from '../../core/business/selectors';
import type { ModalScreens } from '../../core/modalScreens';

const FORMATS = [
  ['xls', 'Excel'],
  ['csv', 'CSV'],
] as const;

/** Asks to whom a list is sent, and in which format. */
export function ExportForm({ submitAction, dismiss }: ModalScreens['ExportForm'] & { dismiss?: () => void }) {
  const own = useSelector(currentUserEmail);
  const remembered = useSelector(currentBusinessExportEmails);
  const [emails, setEmails] = useState(() => exportRecipients(own, remembered));
  const [format, setFormat] = useState<'xls' | 'csv'>('xls');
  const dispatch = useDispatch();
  const submit = () => {
    dispatch(submitAction({ emails, format }));
    dismiss?.();
  };
  return (
    <WithRelooking>
      <Form
        headerActions={[
          { icon: 'md-arrow-back', onPress: dismiss },
          { icon: 'md-checkmark', isMain: true, onPress: submit, disabled: !emails.some(({ selected }) => selected) },
        ]}
      >
        <EmailsPicker emails={emails} setEmails={setEmails} />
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
