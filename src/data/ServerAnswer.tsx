import { type ReactNode, useCallback, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ActivityIndicator } from '../components/indicators/ActivityIndicator';
import { LocalizedText } from '../components/LocalizedText';
import { colors } from '../components/theme/colors';
import { useLatest } from './useLatest';

/** What a server function has answered: null when there was nothing to ask. */
export type Answered<Value> = { readonly value: Value | null } | 'loading' | 'failed';

/** Asks when the component appears and whenever the question is another one. Keep it with `useCallback`. */
export function useServerAnswer<Value>(ask: (() => Promise<Value>) | undefined) {
  const [answer, setAnswer] = useState<Answered<Value>>(ask ? 'loading' : { value: null });
  const latest = useLatest();
  const reload = useCallback(() => {
    if (!ask) return setAnswer({ value: null });
    latest(
      ask(),
      (value) => setAnswer({ value }),
      () => setAnswer('failed'),
    );
  }, [ask, latest]);
  useEffect(reload, [reload]);
  return { answer, reload };
}

export interface ServerAnswerProps<Value> {
  answer: Answered<Value>;
  isEmpty?: (value: Value) => boolean;
  /** Translation keys of what stands in place of the content. */
  emptyText?: string;
  errorText?: string;
  children: (value: Value) => ReactNode;
}

/** Draws an answer, or says why there is none yet. */
export function ServerAnswer<Value>({ answer, isEmpty, emptyText, errorText, children }: ServerAnswerProps<Value>) {
  if (answer === 'loading') return <ActivityIndicator discrete inline color={colors.green500} />;
  if (answer === 'failed') return <GreyNote text={errorText ?? 'customers/frequencies/errorLoading'} />;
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
  note: { padding: 20, alignItems: 'center', borderRadius: 5, backgroundColor: colors.grey200 },
  text: { color: colors.grey800 },
});
