import { useStore } from 'react-redux';
import { userRequestedAccountingStripeExport } from '../../accounting/state';
import type { State } from '../../core/store/state';
import { PushToastAction } from '../../core/toasts/state';
import { RecipientsForm } from '../../reports/RecipientsForm';
import { createExport, type SentList } from './exporting';

export interface ExportStripeProps {
  list: SentList;
  dismiss?: () => void;
}

/** Mails transactions or payouts as a table. */
export function ExportStripe({ list, dismiss }: ExportStripeProps) {
  const { dispatch, getState } = useStore<State>();
  return (
    <RecipientsForm
      formats={['csv']}
      onSubmit={({ emails, format }) => {
        dispatch(userRequestedAccountingStripeExport({ emails, format, exportStock: false }));
        const chosen = emails.filter(({ selected }) => selected);
        createExport(getState(), list, chosen).catch((error: unknown) => {
          console.warn('The list could not be sent.', error);
          dispatch(PushToastAction({ type: 'error', body: 'pos/accountingPeriod/exportFailed' }));
        });
      }}
      dismiss={dismiss}
    />
  );
}
