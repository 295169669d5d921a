import { useReducer } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '../components/buttons/Button';
import { TextInput } from '../components/inputs/TextInput';
import { ErrorMessage } from '../components/messages/ErrorMessage';
import { Message } from '../components/messages/Message';
import { sendPasswordResetEmail, setLanguageCode } from '../data/accounts';
import { isValidEmail } from '../helpers/email';
import { FALLBACK_LANGUAGE } from '../i18n/languages';
import { getLanguage } from '../i18n/locale';
import { MessageRoom } from './MessageRoom';
import { useLastEmail } from './useLastEmail';

type ResetError = 'MISSING_EMAIL_ERROR' | 'INVALID_EMAIL_ERROR' | 'UNKNOWN_ERROR';

interface Request {
  readonly status: 'idle' | 'pending' | 'error' | 'success';
  readonly email: string;
  readonly error?: ResetError;
}

type Event = { edited: string } | { failed: ResetError } | 'submitted' | 'succeeded';

const next = (request: Request, event: Event): Request => {
  if (event === 'submitted') return { ...request, status: 'pending', error: undefined };
  if (event === 'succeeded') return { ...request, status: 'success', error: undefined };
  if ('edited' in event) return { status: 'idle', email: event.edited };
  return { ...request, status: 'error', error: event.failed };
};

export function PasswordForgottenForm({ onPendingChanged }: { onPendingChanged: (isPending: boolean) => void }) {
  const language = useSelector(getLanguage) ?? FALLBACK_LANGUAGE;
  const [{ status, email, error }, tell] = useReducer(next, { status: 'idle', email: '' });

  useLastEmail((lastEmail) => {
    if (!email) tell({ edited: lastEmail });
  });

  const submit = async () => {
    if (status === 'pending' || status === 'success') return;
    Keyboard.dismiss();
    if (!email) return tell({ failed: 'MISSING_EMAIL_ERROR' });
    if (!isValidEmail(email)) return tell({ failed: 'INVALID_EMAIL_ERROR' });
    tell('submitted');
    onPendingChanged(true);
    try {
      await setLanguageCode(language);
      await sendPasswordResetEmail(email);
      tell('succeeded');
    } catch (failure) {
      console.warn('The e-mail for a new password was not sent.', failure);
      tell({ failed: 'UNKNOWN_ERROR' });
    } finally {
      onPendingChanged(false);
    }
  };

  return (
    <>
      <MessageRoom>
        <ErrorMessage error={error} text={`auth/error/${error}`} />
        {status === 'success' && <Message type="success" localizedText="auth/prompt/success" />}
        {status === 'idle' && <Message localizedText="auth/prompt/passwordForgotten" />}
      </MessageRoom>
      <TextInput
        localizedLabel="auth/placeholder/email"
        localizedPlaceholder="auth/placeholder/email"
        inputMode="email"
        autoCapitalize="none"
        autoComplete="username"
        // The answer that is awaited is about this address.
        editable={status !== 'pending'}
        value={email}
        onChangeText={(edited) => tell({ edited })}
        onSubmitEditing={submit}
        inputLabelWrapperStyle={styles.field}
      />
      <Button
        text="auth/button/submitForgottenPassword"
        pendingText="auth/button/submittingForgottenPassword"
        pending={status === 'pending'}
        onPress={submit}
      />
    </>
  );
}

const styles = StyleSheet.create({ field: { marginBottom: 20 } });
