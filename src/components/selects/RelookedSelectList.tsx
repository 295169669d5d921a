import { StyleSheet, View } from 'react-native';
import { Checkbox } from '../Checkbox';
import { WithRelooking } from '../relooking';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';
import { ChoiceList, type ChoiceListProps, type ChoiceRowProps, namesOfRow } from './ChoiceList';

/** Fields and rows of the new look have one size, so that the open list continues its field. */
export const RELOOKED_ROW = { width: 292, height: 56 };

const look = { Row: RelookedRow, rowHeight: RELOOKED_ROW.height, columnWidth: RELOOKED_ROW.width };

export function RelookedSelectList(props: ChoiceListProps) {
  return (
    <WithRelooking>
      <ChoiceList {...props} look={look} />
    </WithRelooking>
  );
}

function RelookedRow(row: ChoiceRowProps) {
  const { item, text, subtitle, state, isOpen, isLast, onPress, onToggle, list } = row;
  const { withCheckboxes, strongStyle, defaultColor, itemStyle, itemTextStyle } = list;
  const color = item.color || (defaultColor ? colors.grey : undefined);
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
      {color && <View style={[styles.colorBar, { backgroundColor: color }]} />}
      {withCheckboxes && (
        <Checkbox checked={state} onPress={onToggle} aria-label={text} wrapperStyle={styles.checkbox} />
      )}
      <Touchable
        {...namesOfRow(row)}
        onPress={onPress}
        style={[styles.content, withCheckboxes && styles.besideCheckbox]}
      >
        <Text numberOfLines={2} style={[styles.text, isStrong && styles.strongText, itemTextStyle]}>
          {text}
          {subtitle ? <Text style={styles.subtitle}> {subtitle}</Text> : null}
        </Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    height: RELOOKED_ROW.height,
    flexDirection: 'row',
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  last: { borderBottomWidth: 0 },
  open: { backgroundColor: UI.borderLightColor },
  chosen: { backgroundColor: UI.borderColor },
  strong: { backgroundColor: colors.grey800 },
  colorBar: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 4 },
  checkbox: { paddingLeft: 16, paddingRight: 6 },
  content: { flex: 1, paddingLeft: 16, paddingRight: 12, justifyContent: 'center' },
  besideCheckbox: { paddingLeft: 8 },
  text: { flexShrink: 1, color: colors.grey900, fontSize: 14 },
  strongText: { color: colors.white },
  subtitle: { color: colors.grey600 },
});
