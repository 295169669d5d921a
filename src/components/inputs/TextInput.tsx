/*
 * Builds a field with its box, optional label and accessible name around the one of React Native.
 * The look, taken from `isRelooked` or else from `useIsRelooked`, decides the default width, the
 * padding and the height. The text belongs to the caller, and only the focus is state here. Focus
 * and blur are handled here first and then passed on without their event; blur and unmounting also
 * call `BVImmersive.goImmersive`.
 */
import { type ReactNode, type Ref, useContext, useEffect, useState } from 'react';
import {
  TextInput as PlatformTextInput,
  type TextInputProps as PlatformTextInputProps,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { BVImmersive } from '../../platform/BVImmersive';
import { holdCaret, selectText } from '../../platform/caret';
import { useIsRelooked } from '../relooking';
import { Text } from '../Text';
import { colors, fonts, globalStyles, globalStylesRelooked, UI } from '../theme';
import { fieldStyles, noOutline } from './fieldStyles';
import { RowLabel } from './rowLabel';

export interface FieldStyles {
  readonly customWrapperBorder?: StyleProp<ViewStyle>;
  readonly customWrapper?: StyleProp<ViewStyle>;
  readonly customTextError?: StyleProp<ViewStyle>;
  readonly customInputText?: StyleProp<TextStyle>;
}

export interface TextInputProps extends Omit<PlatformTextInputProps, 'onFocus' | 'onBlur'> {
  /** Gives the platform's field, with its `focus()`. */
  ref?: Ref<PlatformTextInput>;
  /** 200 when missing, but in the new look; 0 sets none. */
  width?: number;
  /**
   * Sets no width here, even when `width` is given.
   */
  flexWidth?: boolean;
  centered?: boolean;
  localizedPlaceholder?: string;
  label?: string;
  localizedLabel?: string;
  inputWrapperStyle?: StyleProp<ViewStyle>;
  inputLabelWrapperStyle?: StyleProp<ViewStyle>;
  disabled?: boolean;
  isRelooked?: boolean;
  /**
   * Leaves out the shared input style of the new look; in the old look it has no effect.
   */
  isChangeMachine?: boolean;
  customStyle?: FieldStyles;
  onFocus?: () => void;
  onBlur?: () => void;
  /** Without it the submit key leaves the focus in the field. */
  dismissKeyboardOnBlur?: boolean;
  /** The submit key keeps the keyboard open for the next field. */
  multipleInputs?: boolean;
  disableBorderOnFocus?: boolean;
  /** Lies over the right end of the field. */
  append?: ReactNode;
}

/** The text field on which every other one is built. */
export function TextInput({
  ref,
  width,
  flexWidth = false,
  centered = false,
  localizedPlaceholder,
  placeholder = '',
  label,
  localizedLabel,
  style,
  inputWrapperStyle,
  inputLabelWrapperStyle,
  disabled = false,
  numberOfLines = 1,
  multiline = false,
  isRelooked,
  isChangeMachine = false,
  customStyle = {},
  onFocus,
  onBlur,
  onSubmitEditing,
  dismissKeyboardOnBlur = true,
  multipleInputs = false,
  disableBorderOnFocus = false,
  selectTextOnFocus,
  append,
  'aria-label': ariaLabel,
  ...props
}: TextInputProps) {
  const translate = useTranslate();
  const isBelowRelooking = useIsRelooked();
  // With `??` an explicit `false` keeps the old look inside a relooked part; `||` would ignore it.
  const hasNewLook = isRelooked ?? isBelowRelooking;
  const rowLabel = useContext(RowLabel);
  const [isFocused, setIsFocused] = useState(false);
  // The keyboard brings the bars of the system back.
  useEffect(() => () => BVImmersive.goImmersive(), []);

  const boxWidth = width ?? (hasNewLook ? 0 : 200);
  // Decides what happens on focus when `selectTextOnFocus` is missing: the text of a single line
  // is selected, so that typing replaces it, and a longer one is left alone.
  const hasManyLines = multiline || numberOfLines > 1;
  // A handler for the submit key also keeps the focus, so it has to move the focus itself if it
  // wants to. A single-line field that stays without such a handler calls `onBlur` on submit
  // instead. The real blur calls it again later, so `onBlur` must bear being run twice.
  const staysOnSubmit = multipleInputs || !dismissKeyboardOnBlur || onSubmitEditing !== undefined;
  const shownLabel = label || (localizedLabel && translate(localizedLabel));
  // The localized text wins here, while for the label the plain one does.
  const shownPlaceholder = localizedPlaceholder ? translate(localizedPlaceholder) : placeholder;

  // Later styles win: the focus style covers even the caller's error style, unless
  // `disableBorderOnFocus` is set. Likewise `props` are spread after the defaults, so a caller's
  // `onChange` replaces the one that calls `holdCaret`, while `onFocus` and `onBlur` are taken out
  // beforehand and cannot replace the handlers here.
  const field = (
    <View
      style={[
        hasNewLook ? !isChangeMachine && globalStylesRelooked.input : globalStyles.input,
        styles.box,
        disabled && fieldStyles.disabled,
        !flexWidth && boxWidth > 0 && { width: boxWidth },
        inputWrapperStyle,
        customStyle.customWrapperBorder,
        customStyle.customWrapper,
        customStyle.customTextError,
        isFocused && !disabled && !disableBorderOnFocus && fieldStyles.focused,
      ]}
    >
      <PlatformTextInput
        ref={ref}
        aria-label={ariaLabel || shownLabel || shownPlaceholder || rowLabel}
        placeholder={shownPlaceholder}
        placeholderTextColor={colors.grey700}
        autoCorrect={false}
        editable={!disabled}
        multiline={multiline}
        numberOfLines={numberOfLines}
        submitBehavior={multiline ? 'newline' : staysOnSubmit ? 'submit' : 'blurAndSubmit'}
        onChange={({ target }) => holdCaret(target)}
        onSubmitEditing={onSubmitEditing ?? (staysOnSubmit && !multiline ? onBlur : undefined)}
        {...props}
        onFocus={({ target }) => {
          if (selectTextOnFocus ?? !hasManyLines) selectText(target);
          setIsFocused(true);
          onFocus?.();
        }}
        onBlur={() => {
          setIsFocused(false);
          onBlur?.();
          // Without `dismissKeyboardOnBlur` this field makes the call only when it is unmounted.
          if (dismissKeyboardOnBlur) BVImmersive.goImmersive();
        }}
        style={[
          styles.text,
          noOutline,
          hasNewLook ? styles.newText : styles.oldText,
          { height: hasNewLook ? 40 * numberOfLines + 16 : 19 * numberOfLines + 40 },
          centered && styles.centered,
          multiline && (hasNewLook ? styles.newLines : styles.oldLines),
          style,
          customStyle.customInputText,
        ]}
      />
      {append}
    </View>
  );
  // A bare field ignores `inputLabelWrapperStyle`, as there is no wrapper to style.
  if (!shownLabel) return field;
  return (
    <View style={inputLabelWrapperStyle}>
      <Text style={[styles.label, hasNewLook && styles.newLabel]}>{shownLabel}</Text>
      {field}
    </View>
  );
}

/**
 * The height is set at render from the number of lines: one line gives 56 in the new look and 59
 * in the old, two give 96 and 97. In the old look this is exactly 19 for each line plus the 20 of
 * padding above and below in `oldLines`, so these numbers must change together.
 */
const styles = StyleSheet.create({
  // The field fills its box, so that a tap anywhere in it lands on the field.
  box: { padding: 0, paddingVertical: 0, paddingHorizontal: 0, overflow: 'hidden' },
  text: { width: '100%', fontFamily: fonts.OpenSans, fontSize: 14, color: colors.grey900 },
  oldText: { paddingHorizontal: 18 },
  newText: { paddingHorizontal: 12 },
  centered: { textAlign: 'center', paddingHorizontal: 4 },
  oldLines: { textAlignVertical: 'top', paddingVertical: 20, lineHeight: 19 },
  newLines: { textAlignVertical: 'top', paddingVertical: 17, lineHeight: 20 },
  label: { marginBottom: 8, color: UI.textColor },
  newLabel: { color: colors.grey900, fontWeight: UI.fontWeights.semiBold },
});
