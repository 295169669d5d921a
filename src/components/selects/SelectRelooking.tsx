import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../Icon';
import { FIELD_HEIGHT } from '../inputs/fieldStyles';
import { colors, UI } from '../theme';
import { FieldValue } from './FieldValue';
import { RELOOKED_ROW, RelookedSelectList } from './RelookedSelectList';
import { SelectField } from './SelectField';
import type { SelectKey, SelectProps } from './selectProps';

interface RelookedOptions {
  /** Shows the arrow that tells of a list. */
  selectable?: boolean;
  /** A border all round, and the width of the row. */
  isBorderWidth?: boolean;
}

/** The select of the new look: the colour of the choice runs along its left edge, and its list joins it. */
export function SelectRelooking<Key extends SelectKey = string>(
  props: SelectProps<Key> & RelookedOptions,
): ReactElement;
export function SelectRelooking({ selectable = true, isBorderWidth, ...props }: SelectProps & RelookedOptions) {
  return (
    <SelectField select={props} list={RelookedSelectList} style={!isBorderWidth && styles.anchor}>
      {(isOpen, beneath) => (
        <View
          style={[
            styles.field,
            isBorderWidth ? styles.bordered : styles.box,
            isOpen && styles.open,
            props.disabled && styles.disabled,
            props.hasError && styles.error,
            props.placeholderStyle,
          ]}
        >
          {beneath}
          <FieldValue
            select={props}
            renderColor={(color) => <View style={[styles.colorBar, { backgroundColor: color }]} />}
            textStyle={styles.text}
          />
          {selectable && <Icon name="caret-down-outline" size={20} color={colors.grey700} style={styles.caret} />}
        </View>
      )}
    </SelectField>
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: FIELD_HEIGHT.newLook,
    paddingVertical: 8,
    paddingLeft: 16,
    paddingRight: 12,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: colors.white,
    borderRadius: 6,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    overflow: 'hidden',
  },
  anchor: { alignSelf: 'flex-start', maxWidth: '100%' },
  box: { width: RELOOKED_ROW.width, maxWidth: '100%' },
  bordered: { alignSelf: 'stretch' },
  open: { borderBottomLeftRadius: 0, borderBottomRightRadius: 0, borderColor: colors.green500 },
  disabled: { backgroundColor: 'rgb(240, 240, 240)' },
  error: { borderWidth: 3, borderColor: colors.red600 },
  colorBar: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 4 },
  text: { color: colors.grey900, fontSize: 14 },
  caret: { marginLeft: 'auto', paddingLeft: 8, pointerEvents: 'none' },
});
