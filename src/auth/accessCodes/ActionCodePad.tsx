import { useStore } from 'react-redux';
import type { State } from '../../core/store/state';
import { accessCodeWasUsed } from './actions';
import { CodePad } from './CodePad';
import type { RestrictedAction } from './records';
import { canDoAction } from './selectors';

const REFUSALS: Readonly<Record<RestrictedAction, string>> = {
  canDeleteVevent: 'accessCode/cantDeleteVevent',
  canUpdateVevent: 'accessCode/cantUpdateVevent',
  canDeleteReceipt: 'accessCode/cantDeleteReceipt',
  canCreateAbsence: 'accessCode/cantCreateAbsence',
  canUpdateAbsence: 'accessCode/cantUpdateAbsence',
  canDeleteAbsence: 'accessCode/cantDeleteAbsence',
  canOpenAttendanceMenu: 'accessCode/cantOpenAttendanceMenu',
};

/** Asks for a code that allows one action, this one time. */
export function ActionCodePad({ action }: { action: RestrictedAction }) {
  const { dispatch, getState } = useStore<State>();
  const judge = (typed: string): string | undefined => {
    // By the codes as they are now: one that was taken away while the pad is open allows nothing.
    if (!canDoAction(getState(), typed, action)) return REFUSALS[action];
    dispatch(accessCodeWasUsed({ action }));
    return undefined;
  };
  return <CodePad onCode={judge} />;
}
