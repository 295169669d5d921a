import { useDispatch } from 'react-redux';
import type { ModalScreens } from '../core/modalScreens';
import { RecipientsForm } from './RecipientsForm';

/** Sends a list by the action that its opener makes of the answer. */
export function ExportForm({ submitAction, dismiss }: ModalScreens['ExportForm'] & { dismiss?: () => void }) {
  const dispatch = useDispatch();
  return <RecipientsForm onSubmit={(request) => dispatch(submitAction(request))} dismiss={dismiss} />;
}
