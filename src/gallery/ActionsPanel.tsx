/*
 * Draws the calls of a story as lines such as onPress("a", 3), each argument turned into short
 * text. It keeps no state: the owner passes the list already ordered and cut to length. Row keys
 * count down to 1, so while the list grows a new call on top takes a new key and the rows below
 * keep theirs.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { Text } from '../components/Text';
import { colors, UI } from '../components/theme';
import { useTranslate } from '../i18n/translation';

export interface LoggedAction {
  readonly name: string;
  readonly args: readonly unknown[];
}

const LONGEST_ARGUMENT = 120;

/** Events of the browser and the like are too large to be of use. */
const described = (value: unknown): string => {
  // The null check has to come before `in`, which throws on null.
  if (typeof value === 'object' && value !== null && 'nativeEvent' in value) return '(event)';
  try {
    // JSON.stringify returns undefined for undefined and for functions, so String takes over
    // there; a circular value throws and ends in the catch.
    return (JSON.stringify(value) ?? String(value)).slice(0, LONGEST_ARGUMENT);
  } catch {
    return String(value);
  }
};

/** What the shown story called, newest first. */
export function ActionsPanel({ actions }: { actions: readonly LoggedAction[] }) {
  const translate = useTranslate();
  return (
    <ScrollView role="log" style={styles.panel} contentContainerStyle={styles.content}>
      <Text role="heading" style={styles.title}>
        {translate('gallery/calls')}
      </Text>
      {actions.map(({ name, args }, index) => (
        <Text key={actions.length - index} style={styles.call}>
          {name}({args.map(described).join(', ')})
        </Text>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  panel: { flex: 2, borderWidth: UI.borderWidth, borderColor: colors.borderGrey, margin: -UI.borderWidth },
  content: { padding: 12, gap: 6 },
  title: { color: colors.grey900, fontWeight: UI.fontWeights.semiBold },
  call: { color: colors.grey800, fontSize: 12, lineHeight: 16 },
});
