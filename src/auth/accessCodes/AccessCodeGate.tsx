import { StyleSheet, View } from 'react-native';
import { useStore } from 'react-redux';
import { colors } from '../../components/theme';
import type { State } from '../../core/store/state';
import { setCurrentAccessCode } from './actions';
import { CodePad } from './CodePad';
import type { AccessCode } from './records';
import { businessAccessCodesChildren } from './selectors';

export interface AccessCodeGateProps {
  /** Gets the verdict on each typed code, which then opens nothing by itself. Whoever asked closes the question. */
  callBackAfter?: (isAllowed: boolean) => void;
  /** What the verdict is about. */
  typeOfCallBack?: 'deleteVevent' | 'updateVevent' | 'editStock';
  /** The right that "editStock" needs. */
  actionName?: string;
}

const allowsVevents = ({ isMaster, allowedActions }: AccessCode, action: 'canDeleteVevent' | 'canUpdateVevent') =>
  isMaster === true || allowedActions[action] === true;

/** Stands in place of what the code in use doesn't open, until another code opens it. */
export function AccessCodeGate({
  callBackAfter,
  typeOfCallBack = 'deleteVevent',
  actionName = '',
}: AccessCodeGateProps) {
  const { dispatch, getState } = useStore<State>();

  const judge = (typed: string): string | undefined => {
    const code = Object.values(businessAccessCodesChildren(getState())).find(({ accessCode }) => accessCode === typed);
    if (!code) return 'accessCode/unknownPassword';
    if (!callBackAfter) {
      dispatch(setCurrentAccessCode({ newAccessCode: code }));
      // Read only when the code opens something else: what it opens takes the place of the pad.
      return 'accessCode/notAllowed';
    }
    if (typeOfCallBack === 'editStock') {
      const isAllowed = code.isMaster === true || code.allowedPaths?.includes(actionName) === true;
      if (isAllowed && !code.isMaster) dispatch(setCurrentAccessCode({ newAccessCode: code }));
      callBackAfter(isAllowed);
      return isAllowed ? undefined : 'accessCode/notAllowed';
    }
    const deletes = typeOfCallBack === 'deleteVevent';
    const isAllowed = allowsVevents(code, deletes ? 'canDeleteVevent' : 'canUpdateVevent');
    callBackAfter(isAllowed);
    if (isAllowed) return undefined;
    return deletes ? 'accessCode/cantDeleteVevent' : 'accessCode/cantUpdateVevent';
  };

  // A question says by itself what it asks for.
  if (callBackAfter) return <CodePad onCode={judge} />;
  return (
    <View style={styles.room}>
      <CodePad onCode={judge} invitation="accessCode/alert" />
    </View>
  );
}

const styles = StyleSheet.create({
  room: { flex: 1, justifyContent: 'center', padding: 24, backgroundColor: colors.grey100 },
});
