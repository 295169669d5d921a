import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import type { State } from '../../core/store/state';
import { ErrorMessage } from '../messages/ErrorMessage';
import { Form } from './Form';
import { useErrorInView } from './useErrorInView';

interface RecordFormProps {
  /** The text that says what keeps the record from being saved. */
  error?: string | false;
  /** Answers with false when a field says why not. */
  save: () => unknown;
  dismiss: () => void;
  children: ReactNode;
}

/** On narrower tablets, the first field would lie under the buttons. */
const LEAST_WIDTH = 809;

/** The form of one record: its check mark saves, its arrow leaves everything as it was. */
export function RecordForm({ error, save, dismiss, children }: RecordFormProps) {
  const { frame, trySaving } = useErrorInView(error, save);
  const isNarrow = useSelector(({ globalUI }: State) => (globalUI.screenSize.width ?? LEAST_WIDTH) < LEAST_WIDTH);
  return (
    <Form
      ref={frame}
      innerWrapperStyle={isNarrow && styles.belowButtons}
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

const styles = StyleSheet.create({
  error: { marginBottom: 25, marginRight: 140 },
  belowButtons: { paddingTop: 108 },
});
