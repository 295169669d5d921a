import { type ReactNode, useCallback, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { Link } from '../components/buttons/Link';
import { ActivityIndicator } from '../components/indicators/ActivityIndicator';
import { LocalizedText } from '../components/LocalizedText';
import { colors } from '../components/theme/colors';
import { hasLine } from '../core/globalUI/state';
import { useLatest } from './useLatest';

/** What a server function has answered: null when there was nothing to ask. */
export type Answered<Value> = { readonly value: Value | null } | 'loading' | 'failed';

const NOTHING = { value: null };

/** Null until there is one. */
export const replyIn = <Value,>(answer: Answered<Value>): Value | null =>
  typeof answer === 'string' ? null : answer.value;

/**
 * Asks when the component appears and whenever the question is another one, which reads "loading" at once; `reload` keeps
 * an answer that is shown until it has the new one. Keep the question with `useCallback`.
 */
export function useServerAnswer<Value>(ask: (() => Promise<Value>) | undefined) {
  const [known, setKnown] = useState<{ readonly ask: typeof ask; readonly answer: Answered<Value> }>();
  const latest = useLatest();
  const reload = useCallback(() => {
    if (!ask) return;
    setKnown((former) => (former?.answer === 'failed' ? undefined : former));
    latest(
      ask(),
      (value) => setKnown({ ask, answer: { value } }),
      () => setKnown({ ask, answer: 'failed' }),
    );
  }, [ask, latest]);
  useEffect(reload, [reload]);
  const answer: Answered<Value> = !ask ? NOTHING : known?.ask === ask ? known.answer : 'loading';
  const connected = useSelector(hasLine);
  // biome-ignore lint/correctness/useExhaustiveDependencies: what has failed is asked again once the connection returns
  useEffect(() => {
    if (connected && answer === 'failed') reload();
  }, [connected]);
  return { answer, reload };
}

type ValuesOf<Answers extends readonly Answered<unknown>[]> = {
  [Index in keyof Answers]: Answers[Index] extends Answered<infer Value> ? Value | null : never;
};

/** Several answers that are shown together, or not at all. */
export function joinedAnswers<const Answers extends readonly Answered<unknown>[]>(
  ...answers: Answers
): Answered<ValuesOf<Answers>> {
  if (answers.includes('failed')) return 'failed';
  const values = answers.flatMap((answer) => (typeof answer === 'string' ? [] : [answer.value]));
  return values.length < answers.length ? 'loading' : { value: values as ValuesOf<Answers> };
}

export interface ServerAnswerProps<Value> {
  answer: Answered<Value>;
  isEmpty?: (value: Value) => boolean;
  /** Translation keys of what stands in place of the content. */
  emptyText?: string;
  errorText?: string;
  /** Offered when there is no answer. */
  retry?: () => void;
  children: (value: Value) => ReactNode;
}

/** Draws an answer, or says why there is none yet. */
export function ServerAnswer<Value>({
  answer,
  isEmpty,
  emptyText,
  errorText,
  retry,
  children,
}: ServerAnswerProps<Value>) {
  if (answer === 'loading') return <ActivityIndicator discrete inline color={colors.green500} />;
  if (answer === 'failed') {
    return (
      <View style={styles.failure}>
        <GreyNote text={errorText ?? 'customers/frequencies/errorLoading'} />
        {retry && <Link text="ui/tryAgain" onPress={retry} style={styles.retry} />}
      </View>
    );
  }
  if (answer.value === null || isEmpty?.(answer.value)) return <GreyNote text={emptyText} />;
  return children(answer.value);
}

export const GreyNote = ({ text, style }: { text?: string; style?: StyleProp<ViewStyle> }) =>
  text ? (
    <View style={[styles.note, style]}>
      <LocalizedText path={text} style={styles.text} />
    </View>
  ) : null;

const styles = StyleSheet.create({
  failure: { gap: 12 },
  retry: { alignSelf: 'center' },
  note: { padding: 20, alignItems: 'center', borderRadius: 5, backgroundColor: colors.grey200 },
  text: { color: colors.grey800 },
});
