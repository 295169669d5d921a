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
  // Whoever types an address and sends without adding it means it all the same.
  const recipients = isValidEmail(typed)
    ? [...emails.filter(({ email }) => email !== typed), { email: typed, selected: true }]
    : emails;
  return {
    recipients,
    hasRecipients: recipients.some(({ selected }) => selected),
    picker: { emails, setEmails, onType: setTyped },
  };
}
