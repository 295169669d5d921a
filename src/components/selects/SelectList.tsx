import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { State } from '../../core/store/rootReducer';
import { Checkbox } from '../Checkbox';
import { ColorSquare } from '../ColorSquare';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';
import { ChoiceList, type ChoiceListProps, type ChoiceRowProps, namesOfRow } from './ChoiceList';
import { setToOpen } from './items';

const ROW_HEIGHT = 49;
const COLUMN_WIDTH = 280;

/** The list that a select opens, at least as wide as its field. */
export function SelectList(props: ChoiceListProps) {
  const fieldWidth = useSelector(
    ({ globalUI: { currentDropdown, currentPrompt } }: State) => (currentPrompt ?? currentDropdown)?.width ?? 0,
  );
  const columns = setToOpen(props.items) === undefined ? 1 : 2;
  const columnWidth = Math.max(COLUMN_WIDTH, props.inline ? 0 : fieldWidth / columns - 1);
  return <ChoiceList {...props} look={{ Row: SelectListItem, rowHeight: ROW_HEIGHT, columnWidth }} />;
}

function SelectListItem(row: ChoiceRowProps) {
  const { item, text, subtitle, state, isOpen, isLast, onPress, onToggle, list } = row;
  const { withCheckboxes, strongStyle, defaultColor, itemStyle, itemTextStyle } = list;
  const color = item.color || (defaultColor ? UI.grey : undefined);
  const isStrong = Boolean(state) && strongStyle;
  return (
    <View
      style={[
        styles.row,
        isLast && styles.last,
        Boolean(state) && styles.chosen,
        isOpen && styles.open,
        isStrong && styles.strong,
        itemStyle,
      ]}
    >
      {withCheckboxes && (
        <Checkbox checked={state} onPress={onToggle} aria-label={text} wrapperStyle={styles.checkbox} />
      )}
      <Touchable
        {...namesOfRow(row)}
        onPress={onPress}
        style={[styles.content, withCheckboxes && styles.besideCheckbox]}
      >
        {color && <ColorSquare color={color} style={styles.square} />}
        <Text style={[styles.text, isStrong && styles.strongText, itemTextStyle]}>{text}</Text>
        {subtitle ? <Text style={styles.subtitle}>{subtitle}</Text> : null}
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderBottomWidth: UI.borderWidth, borderBottomColor: colors.grey200 },
  last: { borderBottomWidth: 0 },
  open: { backgroundColor: UI.borderLightColor },
  chosen: { backgroundColor: UI.borderColor },
  strong: { backgroundColor: colors.green500 },
  checkbox: { paddingLeft: 18, paddingRight: 6 },
  content: {
    flex: 1,
    minHeight: ROW_HEIGHT - 1,
    paddingVertical: 8,
    paddingLeft: 18,
    paddingRight: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
  },
  besideCheckbox: { paddingLeft: 8 },
  square: { width: 18, height: 18, borderRadius: 2 },
  text: { flexShrink: 1, color: UI.textColor },
  strongText: { color: colors.white },
  subtitle: { color: colors.grey600 },
});
