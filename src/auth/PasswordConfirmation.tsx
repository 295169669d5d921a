import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../components/buttons/Button';
import { Link } from '../components/buttons/Link';
import { PasswordInput } from '../components/inputs/PasswordInput';
import { OverlayCard } from '../components/layers/OverlayCard';
import { ErrorMessage } from '../components/messages/ErrorMessage';
import { Message } from '../components/messages/Message';
import { UI } from '../components/theme';
import { env } from '../core/environment';
import type { State } from '../core/store/state';
import { useTranslate } from '../i18n/translation';
import { openAddress } from '../platform/links';
import { currentUserEmail, userConfirmedPassword, userRequestedUnauth } from './state';

/** Covers everything while the password, changed elsewhere, has to be typed again. */
export function PasswordConfirmation() {
  const isRequired = useSelector(({ auth }: State) => auth.passwordConfirmation.required);
  return isRequired ? <PasswordPrompt /> : null;
}

function PasswordPrompt() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const email = useSelector(currentUserEmail);
  const { pending: isPending, error } = useSelector(({ auth }: State) => auth.passwordConfirmation);
  const [password, setPassword] = useState('');
  const field = useRef<{ blur(): void }>(null);
  const confirm = () => {
    if (isPending) return;
    field.current?.blur();
    dispatch(userConfirmedPassword(password));
  };
  return (
    <OverlayCard
      layer={UI.layers.prompt}
      aria-label={translate('auth/prompt/confirmPassword', { email })}
      style={styles.card}
      onPressOutside={() => field.current?.blur()}
    >
      <ErrorMessage error={error} text="auth/error/invalidPassword" style={styles.error} />
      <Message localizedText="auth/prompt/confirmPassword" localizedArgs={{ email }} style={styles.message} />
      <PasswordInput
        localizedPlaceholder="auth/placeholder/password"
        autoComplete="current-password"
        autoFocus
        value={password}
        onChangeText={setPassword}
        onSubmitEditing={confirm}
        width={500}
      />
      <Button
        text="actions/save"
        pendingText="actions/saving"
        pending={Boolean(isPending)}
        disabledBackgroundColor={UI.disabledPrimary}
        onPress={confirm}
        style={styles.button}
      />
      <View style={styles.links}>
        {env.hostName && (
          <Link
            text="auth/link/passwordForgotten"
            onPress={() => openAddress(`${env.hostName}/reinitialiser-mot-de-passe`)}
            style={styles.link}
          />
        )}
        <Link text="auth/link/logout" onPress={() => dispatch(userRequestedUnauth())} style={styles.link} />
      </View>
    </OverlayCard>
  );
}

const styles = StyleSheet.create({
  error: { marginBottom: 20 },
  card: { width: 540, padding: 20 },
  message: { marginBottom: 20 },
  button: { marginTop: 20 },
  links: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 12 },
  link: { paddingHorizontal: 0 },
});
