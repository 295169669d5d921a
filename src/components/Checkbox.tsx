import {
  mdiCheckboxBlankOutline,
  mdiCheckboxMarked,
  mdiMinusBox,
  mdiRadioboxBlank,
  mdiRadioboxIndeterminateVariant,
  mdiRadioboxMarked,
} from '@mdi/js';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { CheckboxIcon, checkboxIconOf, stateNameOf } from './CheckboxIcon';
import { CheckboxLabel } from './CheckboxLabel';
import { CheckboxRow, type CheckboxRowProps } from './CheckboxRow';
import { Glyph } from './Glyph';
import { useIsRelooked } from './relooking';
import { colors } from './theme/colors';
import { UI } from './theme/ui';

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

interface CheckboxProps extends CheckboxRowProps {
  radio?: boolean;
  color?: string;
  /** With false, the box keeps its old drawing in the new look. */
  acceptRelooking?: boolean;
}

export const Checkbox = memo(function Checkbox({
  radio,
  color = colors.grey,
  acceptRelooking = true,
  ...props
}: CheckboxProps) {
  const isRelooked = useIsRelooked();
  const shape = radio ? 'radio' : 'checkbox';
  return (
    <CheckboxRow {...props} role={shape}>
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
    </CheckboxRow>
  );
});

const styles = StyleSheet.create({
  label: { flexShrink: 1, color: colors.grey900, fontWeight: UI.fontWeights.semiBold, fontSize: 13 },
});
