import type { UnknownAction } from '@reduxjs/toolkit';
import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Form } from '../../components/forms/Form';
import { ROOM_FOR_WAY_BACK } from '../../components/forms/FormHeader';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { LocalizedText } from '../../components/LocalizedText';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { WithRelooking } from '../../components/relooking';
import { colors, UI } from '../../components/theme';
import { formatPrice } from '../../helpers/prices';

interface Answers {
  readonly onSucceed: () => void;
  readonly onFailed: (reason: string) => void;
}

interface MoneyFormProps {
  /** Is given the amount, as it is written. */
  title: string;
  /** Absent while it isn't known. */
  amount: number | undefined;
  submit: { text: string; textArgs?: Record<string, unknown> };
  pendingText: string;
  request: (answers: Answers) => UnknownAction;
  /** Given when the amount could not be read. */
  retry?: () => void;
  dismiss: () => void;
  children?: ReactNode;
}

/** One amount that a card pays or gets back, and the button that does it. */
export function MoneyForm({ title, amount, submit, pendingText, request, retry, dismiss, children }: MoneyFormProps) {
  const dispatch = useDispatch();
  const [isPending, setIsPending] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const send = () => {
    setIsPending(true);
    setError(null);
    const onFailed = (reason: string) => {
      setIsPending(false);
      setError(reason);
    };
    dispatch(request({ onSucceed: dismiss, onFailed }));
  };
  return (
    <WithRelooking>
      <Form headerActions={[{ icon: 'md-arrow-back', onPress: dismiss, disabled: isPending }]}>
        <ErrorMessage error={error} text={`pos/paymentForm/error/${error}`} style={styles.error} />
        <ErrorMessage error={retry} text="pos/validation/chargeIsUnknown" style={styles.error} />
        {amount !== undefined && (
          <LocalizedText path={title} args={{ amount: formatPrice(amount, false, true) }} style={styles.title} />
        )}
        {children}
        {retry && <Button text="ui/tryAgain" onPress={retry} style={styles.button} />}
        {amount === undefined && !retry && <ActivityIndicator inline />}
        {amount !== undefined && (
          <Button
            {...submit}
            pending={isPending}
            pendingText={pendingText}
            disabled={isPending}
            onPress={send}
            style={styles.button}
          />
        )}
      </Form>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  error: { marginBottom: 20, marginRight: ROOM_FOR_WAY_BACK },
  title: { marginBottom: 12, color: colors.grey900, fontSize: 20, fontWeight: UI.fontWeights.bold },
  button: { alignSelf: 'flex-start', marginTop: 12 },
});
