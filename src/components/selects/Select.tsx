import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ColorSquare } from '../ColorSquare';
import { Icon } from '../Icon';
import { useFieldFrame } from '../inputs/fieldStyles';
import { colors, UI } from '../theme';
import { FieldValue } from './FieldValue';
import { SelectField } from './SelectField';
import { SelectList } from './SelectList';
import type { SelectKey, SelectProps } from './selectProps';

/** A field that shows what is chosen and opens the list of choices. */
export function Select<Key extends SelectKey = string>(props: SelectProps<Key>): ReactElement;
export function Select(props: SelectProps) {
  return (
    <SelectField select={props} list={SelectList}>
      {(_isOpen, beneath) => <SelectValue {...props}>{beneath}</SelectValue>}
    </SelectField>
  );
}

function SelectValue({ children, ...props }: SelectProps & { children?: ReactNode }) {
  const { disabled, hasError, noBorder, customStyle, placeholderStyle, iconStyle } = props;
  const frame = useFieldFrame();
  return (
    <View
      style={[
        styles.field,
        !noBorder && [frame, styles.frame],
        disabled && styles.disabled,
        placeholderStyle,
        customStyle,
        hasError && styles.error,
      ]}
    >
      {children}
      <FieldValue
        select={props}
        renderColor={(color) => <ColorSquare color={color} style={styles.square} />}
        textStyle={styles.text}
      />
      {!disabled && <Icon name="caret-down-outline" size={16} style={[styles.caret, iconStyle]} />}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  frame: { justifyContent: 'flex-start', minWidth: 160, paddingVertical: 8 },
  disabled: { backgroundColor: 'rgb(240, 240, 240)' },
  error: { borderWidth: 3, borderColor: colors.red600 },
  square: { width: 18, height: 18, borderRadius: 2, marginRight: 10 },
  text: { color: UI.textColor },
  caret: { marginLeft: 'auto', paddingLeft: 12, pointerEvents: 'none' },
});
