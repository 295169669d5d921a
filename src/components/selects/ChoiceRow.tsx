import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { CheckState } from '../../helpers/checkState';
import { Checkbox } from '../Checkbox';
import { innerOutline, lightOutline } from '../inputs/fieldStyles';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';

interface ChoiceRowProps {
  text?: string;
  /** Follows the text in grey. */
  subtitle?: string | null;
  state: CheckState;
  /** Of a set: whether its items fill the next column. Leaves have none. */
  isOpen?: boolean;
  isDisabled?: boolean;
  /** Several rows can be chosen. */
  multi?: boolean;
  /** White on a dark ground. */
  isStrong?: boolean;
  onPress: () => void;
  /** A press on the check box; without it there is none. */
  onToggle?: () => void;
  /** Runs along the left edge. */
  barColor?: string;
  /** Stands before the text. */
  mark?: ReactNode;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** The text of a leaf that has a check box: a keyboard and a screen reader meet the box alone. */
const besideCheckbox = { role: 'none', tabIndex: -1 } as const;

/** One entry of a list of choices. */
export function ChoiceRow({ text = '', state, isOpen, isDisabled = false, onToggle, ...props }: ChoiceRowProps) {
  const { subtitle, multi, isStrong, onPress, barColor, mark, style, textStyle } = props;
  const isSet = isOpen !== undefined;
  const focus = [innerOutline, isStrong && lightOutline];
  const leaf = onToggle
    ? besideCheckbox
    : ({ role: multi ? 'checkbox' : 'radio', 'aria-checked': state === true } as const);
  return (
    <View style={[styles.row, style]}>
      {barColor && <View style={[styles.bar, { backgroundColor: barColor }]} />}
      {onToggle && (
        <Checkbox
          checked={state}
          onPress={onToggle}
          disabled={isDisabled}
          color={isStrong ? colors.white : isDisabled ? colors.grey600 : undefined}
          aria-label={text}
          wrapperStyle={[styles.checkbox, focus]}
        />
      )}
      <Touchable
        {...(isSet ? { 'aria-expanded': isOpen } : leaf)}
        disabled={isDisabled && !isSet}
        onPress={onPress}
        style={[styles.content, onToggle && styles.besideCheckbox, focus]}
      >
        {mark}
        <Text style={[styles.text, textStyle, isStrong && styles.strong, isDisabled && styles.grey]}>
          {text}
          {subtitle ? <Text style={!isStrong && styles.grey}> {subtitle}</Text> : null}
        </Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  bar: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 4 },
  checkbox: { minWidth: 44, paddingLeft: 16, paddingRight: 6 },
  content: {
    flex: 1,
    paddingVertical: 8,
    paddingLeft: 16,
    paddingRight: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
  },
  besideCheckbox: { paddingLeft: 4 },
  text: { flexShrink: 1, color: UI.textColor },
  strong: { color: colors.white },
  grey: { color: colors.grey600 },
});
