import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isValidEmail } from '../../helpers/email';
import { Button } from '../buttons/Button';
import { Link } from '../buttons/Link';
import { Checkbox } from '../Checkbox';
import { TextInput } from '../inputs/TextInput';
import { ErrorMessage } from '../messages/ErrorMessage';

export interface EmailEntry {
  readonly email: string;
  readonly selected: boolean;
  readonly undeletable?: boolean;
}

interface EmailsPickerProps {
  emails: readonly EmailEntry[];
  setEmails: (emails: readonly EmailEntry[]) => void;
  /** Tells what stands in the field and isn't added yet. */
  onType?: (email: string) => void;
  /** What is wrong with it. */
  error?: string | false;
}

/** Each address once: ticked when any of its entries is, protected when any is. */
const withoutRepetitions = (emails: readonly EmailEntry[]): readonly EmailEntry[] => {
  const byAddress = new Map<string, EmailEntry>();
  for (const entry of emails) {
    const address = entry.email.toLowerCase();
    const earlier = byAddress.get(address);
    const undeletable = earlier?.undeletable || entry.undeletable;
    byAddress.set(address, earlier ? { ...earlier, selected: earlier.selected || entry.selected, undeletable } : entry);
  }
  return [...byAddress.values()];
};

/** The addresses to which something is sent: known ones to tick, and a field for another. */
export function EmailsPicker({ emails, setEmails, onType, error }: EmailsPickerProps) {
  const [newEmail, setNewEmail] = useState('');
  const [shownEmails, setShownEmails] = useState(emails);
  if (emails !== shownEmails) {
    setShownEmails(emails);
    // The caller has taken it over.
    if (emails.some(({ email }) => email.toLowerCase() === newEmail.toLowerCase())) setNewEmail('');
  }
  const entries = withoutRepetitions(emails);
  const add = () => {
    if (!isValidEmail(newEmail)) return;
    setEmails(withoutRepetitions([...entries, { email: newEmail, selected: true }]));
    onType?.('');
  };
  const type = (text: string) => {
    setNewEmail(text.trim());
    onType?.(text.trim());
  };
  return (
    <View>
      {entries.map((entry) => (
        <View key={entry.email} style={styles.row}>
          <Checkbox
            checked={entry.selected}
            label={entry.email}
            style={styles.address}
            onPress={() =>
              setEmails(entries.map((other) => (other === entry ? { ...entry, selected: !entry.selected } : other)))
            }
          />
          {!entry.undeletable && (
            <Link text="actions/delete" onPress={() => setEmails(entries.filter((other) => other !== entry))} />
          )}
        </View>
      ))}
      <View style={[styles.row, styles.lastRow]}>
        <TextInput
          width={300}
          value={newEmail}
          onChangeText={type}
          onSubmitEditing={add}
          keyboardType="email-address"
          autoCapitalize="none"
          localizedPlaceholder="emailPicker/addMail"
        />
        {isValidEmail(newEmail) && <Button text="actions/add" onPress={add} />}
      </View>
      <ErrorMessage error={error} text={error || undefined} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 56, flexDirection: 'row', alignItems: 'center' },
  address: { flexShrink: 1, paddingLeft: 0 },
  lastRow: { gap: 12, marginTop: 8 },
});
