import { useCallback, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type View, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';
import { currentDropdownChanged } from '../../core/globalUI/state';
import { useTranslate } from '../../i18n/translation';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, globalStyles, UI } from '../theme';
import { AutocompleteInput, type AutocompleteInputProps } from './AutocompleteInput';
import { fieldStyles } from './fieldStyles';

export interface AutocompleteProps<Item extends object> extends Omit<AutocompleteInputProps<Item>, 'dismiss'> {
  /** Shown in the closed field in place of the placeholder. */
  value?: string | null;
  inputWrapperStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  disabled?: boolean;
  /** Opens by itself when the field is first drawn. */
  autoFocus?: boolean;
  onFocusedWidth?: number;
  /** Of the open part only. */
  onFocusedProps?: Partial<AutocompleteInputProps<Item>>;
  /** Of the layer in which the open part floats. */
  dropdownBackGroundColor?: string;
  testID?: string;
}

/** A field that opens a search over itself, with the matching records of a collection below. */
export function Autocomplete<Item extends object>(props: AutocompleteProps<Item>) {
  const { value, width, disabled, autoFocus = false, onFocusedWidth, onFocusedProps } = props;
  const dispatch = useDispatch();
  const translate = useTranslate();
  const field = useRef<View>(null);

  const open = useCallback(() => {
    field.current?.measureInWindow((left, top, measuredWidth) => {
      dispatch(
        currentDropdownChanged({
          component: AutocompleteInput,
          props: { ...props, ...(onFocusedWidth && { width: onFocusedWidth }), ...onFocusedProps },
          // The open part covers the closed field.
          top: top - 2,
          left,
          width: onFocusedWidth ?? measuredWidth,
        }),
      );
    });
  }, [dispatch, props, onFocusedWidth, onFocusedProps]);

  const firstOpen = useRef(autoFocus && !disabled ? open : undefined);
  useEffect(() => {
    firstOpen.current?.();
    firstOpen.current = undefined;
  }, []);

  const placeholder = props.localizedPlaceholder ? translate(props.localizedPlaceholder) : props.placeholder;
  return (
    <Touchable
      ref={field}
      testID={props.testID}
      aria-haspopup="listbox"
      aria-label={value ? `${placeholder ?? ''} ${value}`.trim() : undefined}
      disabled={disabled}
      onPress={open}
      style={[
        globalStyles.input,
        styles.field,
        disabled && fieldStyles.disabled,
        width ? { width } : undefined,
        props.inputWrapperStyle,
        props.inputStyle,
      ]}
    >
      <Text numberOfLines={1} style={[styles.text, !value && styles.placeholder, props.textStyle]}>
        {value || placeholder}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  field: { height: UI.toolbarHeight, paddingVertical: 0, justifyContent: 'center' },
  text: { fontSize: 14, color: colors.grey900 },
  placeholder: { color: colors.grey700 },
});
