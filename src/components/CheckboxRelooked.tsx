import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { CheckboxIcon, checkboxIconOf } from './CheckboxIcon';
import { CheckboxLabel } from './CheckboxLabel';
import { CheckboxRow, type CheckboxRowProps } from './CheckboxRow';
import { colors } from './theme/colors';

/** The check box of the new look that stands after its label. */
export const CheckboxRelooked = memo(function CheckboxRelooked(props: CheckboxRowProps) {
  return (
    <CheckboxRow {...props} role="checkbox" wrapperStyle={[styles.row, props.wrapperStyle]}>
      <CheckboxLabel {...props} labelStyle={[styles.label, props.labelStyle]} />
      <CheckboxIcon name={checkboxIconOf(props.checked)} />
    </CheckboxRow>
  );
});

const styles = StyleSheet.create({
  row: { paddingLeft: 0 },
  label: { flexShrink: 1, color: colors.grey700 },
});
