import { StyleSheet, View } from 'react-native';
import { Checkbox } from '../Checkbox';
import { ColorSquare } from '../ColorSquare';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';
import { besideCheckbox } from './ChoiceList';
import { TreeColumns, type TreeRowProps, type TreeSelectProps } from './TreeColumns';

const ROW_HEIGHT = 50;

/** Checks leaves of a tree that is shown in place. An entry with `isDisabled` can't be checked by itself. */
export const MultiSelect = (props: TreeSelectProps) => (
  <TreeColumns {...props} Row={MultiSelectRow} rowHeight={ROW_HEIGHT} />
);

function MultiSelectRow({ item, subtitle, state, isOpen, onPress, onToggle, style }: TreeRowProps) {
  const { name = '', color, isDisabled = false, children } = item;
  return (
    <View style={[styles.row, isOpen && styles.open, style]}>
      <Checkbox
        checked={state}
        onPress={onToggle}
        disabled={isDisabled}
        color={isDisabled ? colors.grey600 : undefined}
        aria-label={name}
        wrapperStyle={styles.checkbox}
      />
      <Touchable
        {...(children ? { 'aria-expanded': isOpen } : besideCheckbox)}
        disabled={isDisabled && !children}
        onPress={onPress}
        style={styles.content}
      >
        {color && <ColorSquare color={color} style={styles.square} />}
        <Text style={[styles.name, isDisabled && styles.disabled]}>
          {name}
          {subtitle ? <Text style={styles.disabled}> {subtitle}</Text> : null}
        </Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { width: 292, marginRight: 2, marginBottom: 2, flexDirection: 'row', backgroundColor: colors.white },
  open: { backgroundColor: 'rgb(240, 240, 240)' },
  checkbox: { paddingLeft: 16, paddingRight: 6 },
  content: {
    flex: 1,
    minHeight: ROW_HEIGHT - 2,
    paddingVertical: 8,
    paddingLeft: 8,
    paddingRight: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
  },
  square: { width: 18, height: 18, borderRadius: 2 },
  name: { flexShrink: 1, color: UI.textColor },
  disabled: { color: colors.grey600 },
});
