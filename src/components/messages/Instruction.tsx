import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { colors } from '../theme/colors';

interface InstructionProps {
  /** Beginnings of translation keys, each ending in a slash. */
  path: readonly string[];
  /** Their ends: one list for a single beginning, else a list for each. */
  instruction: readonly string[] | readonly (readonly string[])[];
  args?: Record<string, unknown>;
  align?: TextStyle['textAlign'];
  justifyContent?: ViewStyle['justifyContent'];
  style?: StyleProp<ViewStyle>;
}

const keysOf = (path: InstructionProps['path'], instruction: InstructionProps['instruction']): string[] =>
  path.length === 1
    ? instruction.flat().map((end) => `${path[0]}${end}`)
    : path.flatMap((beginning, index) => [instruction[index] ?? []].flat().map((end) => `${beginning}${end}`));

export function Instruction({
  path,
  instruction,
  args,
  align = 'left',
  justifyContent = 'flex-start',
  style,
}: InstructionProps) {
  return (
    <View style={[styles.panel, { justifyContent }, style]}>
      {keysOf(path, instruction).map((key) => (
        <LocalizedText key={key} path={key} args={args} style={[styles.line, { textAlign: align }]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 8, padding: 16, borderRadius: 6, backgroundColor: colors.grey100 },
  line: { color: colors.grey900, fontSize: 14, lineHeight: 20 },
});
