import { useState } from 'react';
import { useSelector } from 'react-redux';
import { currentUserEmail } from '../auth/state';
import { currentBusinessExportEmails } from '../core/business/selectors';
import { isValidEmail } from '../helpers/email';
import { exportRecipients } from './exportRecipients';

/** To whom an export goes, and what the picker of addresses needs. */
export function useExportRecipients() {
  const own = useSelector(currentUserEmail);
  const remembered = useSelector(currentBusinessExportEmails);
  const [emails, setEmails] = useState(() => exportRecipients(own, remembered));
  const [typed, setTyped] = useState('');
  const [isRefused, setIsRefused] = useState(false);
  // Whoever types an address and sends without adding it means it all the same.
  const recipients = isValidEmail(typed)
    ? [...emails.filter(({ email }) => email !== typed), { email: typed, selected: true }]
    : emails;
  return {
    recipients,
    /** An address with a mistake counts, too: the try to send to it says what is wrong. */
    hasRecipients: typed !== '' || recipients.some(({ selected }) => selected),
    /** False while an address with a mistake stands in the field: then nothing is sent, and the field says so. */
    check(): boolean {
      const isSound = typed === '' || isValidEmail(typed);
      setIsRefused(!isSound);
      return isSound;
    },
    picker: {
      emails,
      setEmails,
      onType(email: string) {
        setTyped(email);
        setIsRefused(false);
      },
      error: isRefused && 'emailPicker/invalid',
    },
  };
}
