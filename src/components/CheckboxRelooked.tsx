import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { ariaCheckedOf, type CheckboxProps } from './Checkbox';
import { CheckboxIcon, checkboxIconOf } from './CheckboxIcon';
import { CheckboxLabel } from './CheckboxLabel';
import { Touchable } from './Touchable';
import { colors } from './theme/colors';

export type CheckboxRelookedProps = Omit<CheckboxProps, 'radio' | 'color' | 'acceptRelooking' | 'additionnalContent'>;

/** The check box of the new look that stands after its label. */
export const CheckboxRelooked = memo(function CheckboxRelooked(props: CheckboxRelookedProps) {
  const isLabelled = Boolean(props.localizedLabel || props.label);
  return (
    <Touchable
      role="checkbox"
      aria-checked={ariaCheckedOf(props.checked)}
      aria-label={props['aria-label']}
      disabled={props.disabled}
      onPress={props.onPress}
      isSmall={!isLabelled}
      style={[styles.row, isLabelled && styles.labelledRow, props.wrapperStyle, props.style]}
    >
      <CheckboxLabel {...props} labelStyle={[styles.label, props.labelStyle]} />
      <CheckboxIcon name={checkboxIconOf(props.checked)} />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingRight: 16 },
  labelledRow: { paddingVertical: 7, minHeight: 44 },
  label: { flexShrink: 1, color: colors.grey700 },
});
