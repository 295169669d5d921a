import { useStore } from 'react-redux';
import type { State } from '../../core/store/state';
import { accessCodeWasUsed } from './actions';
import { CodePad } from './CodePad';
import type { RestrictedAction } from './records';
import { businessAccessCodesChildren, canDoAction } from './selectors';

const REFUSALS: Readonly<Record<RestrictedAction, string>> = {
  canDeleteVevent: 'accessCode/cantDeleteVevent',
  canUpdateVevent: 'accessCode/cantUpdateVevent',
  canDeleteReceipt: 'accessCode/cantDeleteReceipt',
  canCreateAbsence: 'accessCode/cantCreateAbsence',
  canUpdateAbsence: 'accessCode/cantUpdateAbsence',
  canDeleteAbsence: 'accessCode/cantDeleteAbsence',
  canOpenAttendanceMenu: 'accessCode/cantOpenAttendanceMenu',
};

/** Here a code with a typing error is told apart from one that doesn't allow the action. */
const TELLS_UNKNOWN: readonly RestrictedAction[] = ['canDeleteVevent', 'canUpdateVevent'];

/** Asks for a code that allows one action, this one time. */
export function ActionCodePad({ action }: { action: RestrictedAction }) {
  const { dispatch, getState } = useStore<State>();
  const judge = (typed: string): string | undefined => {
    // By the codes as they are now: one that was taken away while the pad is open allows nothing.
    const state = getState();
    if (!canDoAction(state, typed, action)) {
      const isKnown = Object.values(businessAccessCodesChildren(state)).some(({ accessCode }) => accessCode === typed);
      return isKnown || !TELLS_UNKNOWN.includes(action) ? REFUSALS[action] : 'accessCode/unknownPassword';
    }
    dispatch(accessCodeWasUsed({ action }));
    return undefined;
  };
  return <CodePad onCode={judge} />;
}
