import {
  mdiCheckboxBlankOutline,
  mdiCheckboxMarked,
  mdiMinusBox,
  mdiRadioboxBlank,
  mdiRadioboxIndeterminateVariant,
  mdiRadioboxMarked,
} from '@mdi/js';
import { memo } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { CheckboxIcon, checkboxIconOf, stateNameOf } from './CheckboxIcon';
import { CheckboxLabel, type CheckboxLabelProps } from './CheckboxLabel';
import { Glyph } from './Glyph';
import { useIsRelooked } from './relooking';
import { Touchable } from './Touchable';
import { colors } from './theme/colors';
import { UI } from './theme/ui';

export const ariaCheckedOf = (checked: unknown) => (checked === 'partial' ? 'mixed' : Boolean(checked));

const DRAWINGS = {
  checkboxChecked: mdiCheckboxMarked,
  checkboxUnchecked: mdiCheckboxBlankOutline,
  checkboxPartiallyChecked: mdiMinusBox,
  radioChecked: mdiRadioboxMarked,
  radioUnchecked: mdiRadioboxBlank,
  radioPartiallyChecked: mdiRadioboxIndeterminateVariant,
} as const;

/** The part of the drawings that each shape fills, so that all boxes have one size. */
const FRAMES = { checkbox: '3 3 18 18', radio: '2 2 20 20' } as const;

export interface CheckboxProps extends CheckboxLabelProps {
  checked?: unknown;
  onPress?: () => void;
  radio?: boolean;
  disabled?: boolean;
  color?: string;
  /** With false, the box keeps its old drawing in the new look. */
  acceptRelooking?: boolean;
  wrapperStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  /** The name for a screen reader, where the label does not say it. */
  'aria-label'?: string;
}

export const Checkbox = memo(function Checkbox({
  radio,
  color = colors.grey,
  acceptRelooking = true,
  ...props
}: CheckboxProps) {
  const isRelooked = useIsRelooked();
  const isLabelled = Boolean(props.localizedLabel || props.label);
  const shape = radio ? 'radio' : 'checkbox';
  return (
    <Touchable
      role={shape}
      aria-checked={ariaCheckedOf(props.checked)}
      aria-label={props['aria-label']}
      disabled={props.disabled}
      onPress={props.onPress}
      isSmall={!isLabelled}
      style={[styles.row, isLabelled && styles.labelledRow, props.wrapperStyle, props.style]}
    >
      {isRelooked && acceptRelooking && !radio ? (
        <CheckboxIcon name={checkboxIconOf(props.checked)} color={color} />
      ) : (
        <Glyph
          path={DRAWINGS[`${shape}${stateNameOf(props.checked)}`]}
          viewBox={FRAMES[shape]}
          color={color}
          size={isRelooked ? 16 : 18}
        />
      )}
      <CheckboxLabel {...props} labelStyle={[styles.label, props.labelStyle]} />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16 },
  labelledRow: { paddingVertical: 7, minHeight: 44, gap: 4 },
  label: { flexShrink: 1, color: colors.grey900, fontWeight: UI.fontWeights.semiBold, fontSize: 13 },
});
