import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { ErrorMessage } from '../messages/ErrorMessage';
import { Form } from './Form';
import { useErrorInView } from './useErrorInView';

interface RecordFormProps {
  /** The text that says what keeps the record from being saved. */
  error?: string | false;
  save: () => void;
  dismiss: () => void;
  children: ReactNode;
}

/** The form of one record: its check mark saves, its arrow leaves everything as it was. */
export function RecordForm({ error, save, dismiss, children }: RecordFormProps) {
  const { frame, trySaving } = useErrorInView(error, save);
  return (
    <Form
      ref={frame}
      headerActions={[
        { icon: 'md-arrow-back', onPress: dismiss },
        { icon: 'md-checkmark', isMain: true, onPress: trySaving },
      ]}
    >
      <ErrorMessage error={error} text={error || undefined} style={styles.error} />
      {children}
    </Form>
  );
}

const styles = StyleSheet.create({ error: { marginBottom: 25, marginRight: 140 } });
