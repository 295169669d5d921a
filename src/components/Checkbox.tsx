import {
  mdiCheckboxBlankOutline,
  mdiCheckboxMarked,
  mdiMinusBox,
  mdiRadioboxBlank,
  mdiRadioboxIndeterminateVariant,
  mdiRadioboxMarked,
} from '@mdi/js';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { CheckboxIcon } from './CheckboxIcon';
import { Glyph } from './Glyph';
import { LocalizedText } from './LocalizedText';
import { useIsRelooked } from './relooking';
import { Text } from './Text';
import { Touchable } from './Touchable';
import { colors } from './theme/colors';
import { UI } from './theme/ui';

/** Checked, unchecked, or for a group of which only some members are checked "partial". */
export type CheckState = boolean | 'partial';

/** What a record says of its check state may be any value: all that count as true mean checked. */
const stateNameOf = (checked: unknown) => {
  if (checked === 'partial') return 'PartiallyChecked';
  return checked ? 'Checked' : 'Unchecked';
};

export const checkboxIconOf = (checked: unknown) => `checkbox${stateNameOf(checked)}` as const;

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

export interface CheckboxProps {
  checked?: unknown;
  onPress?: () => void;
  radio?: boolean;
  localizedLabel?: string;
  localizedLabelArgs?: Record<string, unknown>;
  label?: string;
  children?: ReactNode;
  disabled?: boolean;
  color?: string;
  /** With false, the box keeps its old drawing in the new look. */
  acceptRelooking?: boolean;
  wrapperStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  testID?: string;
  /** Follows a plain label. */
  additionnalContent?: ReactNode;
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
      reach={isLabelled ? 0 : 12}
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
      <Label {...props} />
    </Touchable>
  );
});

function Label({ localizedLabel, localizedLabelArgs, label, labelStyle, testID, ...props }: CheckboxProps) {
  const style = [styles.label, labelStyle];
  if (localizedLabel) {
    return <LocalizedText path={localizedLabel} args={localizedLabelArgs} style={style} testID={testID} />;
  }
  if (!label) return props.children;
  return (
    <>
      <Text style={style} testID={testID}>
        {label}
      </Text>
      {props.additionnalContent}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16 },
  labelledRow: { paddingVertical: 7, minHeight: 44, gap: 4 },
  label: { flexShrink: 1, color: colors.grey900, fontWeight: UI.fontWeights.semiBold, fontSize: 13 },
});
