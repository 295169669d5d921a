import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { CheckboxLabelProps } from './CheckboxLabel';
import { Touchable } from './Touchable';

export interface CheckboxRowProps extends CheckboxLabelProps {
  checked?: unknown;
  onPress?: () => void;
  disabled?: boolean;
  wrapperStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  /** The name for a screen reader, where the label does not say it. */
  'aria-label'?: string;
}

/** A box and its label, which are pressed as one. */
export function CheckboxRow({
  role,
  children,
  ...props
}: CheckboxRowProps & { role: 'checkbox' | 'radio'; children: ReactNode }) {
  const isLabelled = Boolean(props.localizedLabel || props.label);
  return (
    <Touchable
      role={role}
      aria-checked={props.checked === 'partial' ? 'mixed' : Boolean(props.checked)}
      aria-label={props['aria-label']}
      disabled={props.disabled}
      onPress={props.onPress}
      isSmall={!isLabelled}
      style={[styles.row, isLabelled && styles.labelled, props.wrapperStyle, props.style]}
    >
      {children}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, gap: 4 },
  labelled: { paddingVertical: 7, minHeight: 44 },
});
