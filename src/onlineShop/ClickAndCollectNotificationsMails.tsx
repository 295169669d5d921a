import { useEffect, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { RecordForm } from '../components/forms/RecordForm';
import { EmailsPicker } from '../components/pickers/EmailsPicker';
import { isValidEmail } from '../helpers/email';
import { clickAndCollectAddMailNotification } from './actions';
import { keyOfAddress } from './orders/notifiedAddresses';
import { clickAndCollectMails } from './state';

/** Adds an address that hears of new orders. */
export function ClickAndCollectNotificationsMails({ dismiss }: { dismiss: () => void }) {
  const dispatch = useDispatch();
  const notified = useSelector(clickAndCollectMails);
  const [typed, setTyped] = useState('');
  const [added, setAdded] = useState('');
  const key = keyOfAddress(added);
  const isKept = Boolean(added && key && notified[key]);
  useEffect(() => {
    if (isKept) dismiss();
  }, [isKept, dismiss]);

  const add = (mail: string) => {
    setAdded(mail);
    if (keyOfAddress(mail)) dispatch(clickAndCollectAddMailNotification({ mail: mail.toLowerCase() }));
  };
  return (
    <RecordForm
      error={added !== '' && !key && 'onlineShop/errors/refusedAddress'}
      save={() => (isValidEmail(typed) ? add(typed) : dismiss())}
      dismiss={dismiss}
    >
      <EmailsPicker emails={NONE} setEmails={([entry]) => entry && add(entry.email)} onType={setTyped} />
    </RecordForm>
  );
}

const NONE: readonly never[] = [];
