import { type ComponentRef, useRef, useState } from 'react';
import { StyleSheet, type TextInput as TextField, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../components/buttons/Button';
import { Checkbox } from '../components/Checkbox';
import { PasswordInput } from '../components/inputs/PasswordInput';
import { TextInput } from '../components/inputs/TextInput';
import { LocalizedText } from '../components/LocalizedText';
import { ErrorMessage } from '../components/messages/ErrorMessage';
import { Text } from '../components/Text';
import { colors } from '../components/theme';
import type { State } from '../core/store/state';
import { addressIn } from '../i18n/addresses';
import { useTranslate } from '../i18n/translation';
import { openAddress } from '../platform/links';
import { MessageRoom } from './MessageRoom';
import { userRequestedAuth } from './state';
import { useLastEmail } from './useLastEmail';

/** Stands for a confirmation that was left empty, so that it differs from every password. */
const BLANK = '____BLANK____';

/** Signs in, or with `isSignUp` asks for what a first sign-in needs. */
export function LoginForm({ isSignUp }: { isSignUp: boolean }) {
  const dispatch = useDispatch();
  const lastError = useSelector(({ auth }: State) => auth.lastError);
  const isPending = useSelector(({ auth }: State) => auth.authenticating || Boolean(auth.creatingProfile));
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [hasAcceptedTerms, setHasAcceptedTerms] = useState(false);
  const emailField = useRef<ComponentRef<typeof TextField>>(null);
  const passwordField = useRef<ComponentRef<typeof TextField>>(null);
  const confirmationField = useRef<ComponentRef<typeof TextField>>(null);

  useLastEmail((lastEmail) => {
    if (email || password) return;
    setEmail(lastEmail);
    (lastEmail ? passwordField : emailField).current?.focus();
  });

  const submit = () => {
    if (isPending) return;
    passwordField.current?.blur();
    confirmationField.current?.blur();
    dispatch(
      userRequestedAuth(
        isSignUp
          ? { email, password, passwordConfirmation: confirmation || BLANK, acceptedCGV: hasAcceptedTerms }
          : { email, password },
      ),
    );
  };

  return (
    <>
      <MessageRoom>
        <ErrorMessage error={lastError} text={`auth/error/${lastError}`} />
      </MessageRoom>
      <TextInput
        ref={emailField}
        localizedLabel="auth/placeholder/email"
        localizedPlaceholder="auth/placeholder/email"
        inputMode="email"
        autoCapitalize="none"
        autoComplete="username"
        value={email}
        onChangeText={setEmail}
        onSubmitEditing={() => passwordField.current?.focus()}
        inputLabelWrapperStyle={styles.field}
      />
      <View style={styles.passwords}>
        <PasswordInput
          ref={passwordField}
          localizedLabel={isSignUp ? 'auth/placeholder/choosePassword' : 'auth/placeholder/password'}
          localizedPlaceholder="auth/placeholder/password"
          autoComplete={isSignUp ? 'new-password' : 'current-password'}
          value={password}
          onChangeText={setPassword}
          onSubmitEditing={() => (isSignUp ? confirmationField.current?.focus() : submit())}
          inputLabelWrapperStyle={[styles.field, styles.password]}
        />
        {isSignUp && (
          <PasswordInput
            ref={confirmationField}
            localizedLabel="auth/placeholder/passwordConfirmation"
            localizedPlaceholder="auth/placeholder/password"
            autoComplete="new-password"
            value={confirmation}
            onChangeText={setConfirmation}
            onSubmitEditing={submit}
            inputLabelWrapperStyle={[styles.field, styles.password]}
          />
        )}
      </View>
      {isSignUp && <Terms isAccepted={hasAcceptedTerms} onChange={setHasAcceptedTerms} />}
      <Button
        text={isSignUp ? 'auth/button/signup' : 'auth/button/login'}
        pendingText="auth/button/logingIn"
        pending={isPending}
        onPress={submit}
      />
    </>
  );
}

function Terms({ isAccepted, onChange }: { isAccepted: boolean; onChange: (isAccepted: boolean) => void }) {
  const translate = useTranslate();
  const address = addressIn(translate, 'links/tcu');
  const toggle = () => onChange(!isAccepted);
  return (
    <View style={styles.terms}>
      <Checkbox
        checked={isAccepted}
        onPress={toggle}
        aria-label={`${translate('auth/button/acceptCGV1')} ${translate('auth/button/acceptCGV2')}`}
        style={styles.termsBox}
      />
      <Text onPress={toggle} style={styles.termsText}>
        <LocalizedText path="auth/button/acceptCGV1" />{' '}
        {address ? (
          <LocalizedText
            path="auth/button/acceptCGV2"
            role="link"
            style={styles.termsLink}
            onPress={() => openAddress(address)}
          />
        ) : (
          <LocalizedText path="auth/button/acceptCGV2" />
        )}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: 20 },
  // Also where one label takes two lines
  passwords: { flexDirection: 'row', alignItems: 'flex-end', gap: 12 },
  password: { flex: 1 },
  terms: { flexDirection: 'row', alignItems: 'center', marginBottom: 20 },
  termsBox: { paddingHorizontal: 0 },
  // The text is pressed as a finger presses it, a little beside it too.
  termsText: { flex: 1, paddingVertical: 4, paddingLeft: 12, color: colors.grey900 },
  termsLink: { textDecorationLine: 'underline' },
});
