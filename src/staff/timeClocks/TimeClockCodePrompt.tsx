/*
 * Asks for an access code twice in one modal and sends it to the store as a creation or an update
 * for one calendar. Keys of the on-screen pad and of the keyboard both end in `press`, which fills
 * the first row and then the second. `submit` compares the rows with each other and with the codes
 * of everybody else, then either shows an error or dispatches the request and closes without
 * waiting for the write.
 */
import { type KeyboardEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { CODE_KEYS, CODE_LENGTH, CodeBoxes } from '../../auth/accessCodes/CodePad';
import { noOutline } from '../../components/inputs/fieldStyles';
import { LocalizedText } from '../../components/LocalizedText';
import { Modal } from '../../components/layers/Modal';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { BACK, Keypad, typedKey, useKeyboard } from '../../components/pickers/Keypad';
import { colors } from '../../components/theme';
import { calendarOfCode } from './clocks';
import { businessTimeClocksCodes, createTimeClockCode, updateTimeClockCode } from './state';

interface TimeClockCodePromptProps {
  action: 'create' | 'edit';
  calendarId: string;
  dismiss: () => void;
}

const NOTHING = { code: '', confirmation: '' };

/** Gives somebody a code, which is typed twice. */
export function TimeClockCodePrompt({ action, calendarId, dismiss }: TimeClockCodePromptProps) {
  const dispatch = useDispatch();
  // The person's own code is taken out, so that typing it again during an edit is not refused as
  // already used.
  const others = useSelector(businessTimeClocksCodes).delete(calendarId);
  const [typed, setTyped] = useState(NOTHING);
  // Set only by `submit`, so a message stays on screen while the next digits are typed.
  const [error, setError] = useState<'codeEmpty' | 'alreadyUsed' | 'differentCodes'>();
  const pad = useKeyboard();
  const { code, confirmation } = typed;
  const isWhole = (digits: string) => digits.length === CODE_LENGTH;

  const press = (key: string) => {
    // No row is ever selected: once the first holds all its digits, keys go to the second. Digits
    // beyond the length are cut off, so a full second row ignores them.
    const row = isWhole(code) ? 'confirmation' : 'code';
    const digits = key === BACK ? typed[row].slice(0, -1) : (typed[row] + key).slice(0, CODE_LENGTH);
    setTyped({ ...typed, [row]: digits });
  };
  const keyboard = {
    onKeyDown: (event: KeyboardEvent) => {
      const key = typedKey(event);
      if (key) press(key);
    },
  };
  const submit = () => {
    // The keyboard goes on with the digits.
    pad.current?.focus();
    // Unfinished rows keep their digits and can be completed; the two refusals below empty both
    // rows.
    if (!isWhole(code) || !isWhole(confirmation)) return setError('codeEmpty');
    const isUsed = calendarOfCode(others, code) !== undefined;
    // A used code outranks a mismatch: if 1234 belongs to a colleague, typing 1234 and then 1235
    // reports 'alreadyUsed'.
    if (isUsed || confirmation !== code) {
      setError(isUsed ? 'alreadyUsed' : 'differentCodes');
      return setTyped(NOTHING);
    }
    const request = action === 'create' ? createTimeClockCode : updateTimeClockCode;
    dispatch(request({ timeClockCode: code, calendarId }));
    dismiss();
  };

  return (
    <Modal
      titlePath={`timeClock/admin/title/${action}`}
      dismiss={dismiss}
      submit={submit}
      submitButtonText="actions/save"
      isFullWidth
      style={styles.card}
    >
      <View {...keyboard} ref={pad} tabIndex={-1} style={[styles.pad, noOutline]}>
        <LocalizedText
          path={`timeClock/admin/${action === 'create' ? 'accessCode' : 'newAccessCode'}`}
          style={styles.label}
        />
        <CodeBoxes count={code.length} />
        <LocalizedText path="timeClock/admin/verifyAccessCode" style={styles.label} />
        <CodeBoxes count={confirmation.length} />
        <ErrorMessage error={error} text={`timeClock/admin/error/${error}`} />
        <Keypad keys={CODE_KEYS} onPress={press} style={styles.keys} />
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  card: { width: 580, maxHeight: '100%' },
  pad: { width: 312, maxWidth: '100%', alignSelf: 'center', gap: 12, paddingVertical: 20 },
  label: { textAlign: 'center', fontSize: 14, lineHeight: 20, color: colors.grey800 },
  keys: { height: 240, marginTop: 8 },
});
