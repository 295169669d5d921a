import { useCallback, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type View, type ViewStyle } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import type { DropdownRecord } from '../../core/globalUI/records';
import { currentDropdownChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { useTranslate } from '../../i18n/translation';
import { useIsRelooked } from '../relooking';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors } from '../theme';
import { AutocompleteInput, type AutocompleteInputProps } from './AutocompleteInput';
import { fieldStyles, useFieldFrame } from './fieldStyles';

interface AutocompleteProps<Item extends object> extends Omit<AutocompleteInputProps<Item>, 'dismiss'> {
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
  const { source, value, width, disabled, autoFocus = false, onFocusedWidth } = props;
  const dispatch = useDispatch();
  const isRelooked = useIsRelooked();
  const frame = useFieldFrame();
  const translate = useTranslate();
  const field = useRef<View>(null);
  const opened = useRef<DropdownRecord>(null);
  const isOpen = useSelector(
    ({ globalUI }: State) => opened.current !== null && globalUI.currentDropdown === opened.current,
  );

  const show = useCallback(
    (dropdown: DropdownRecord) => {
      opened.current = dropdown;
      dispatch(currentDropdownChanged(dropdown));
    },
    [dispatch],
  );

  const open = () => {
    const element: unknown = field.current;
    if (!(element instanceof HTMLElement)) return;
    // Measured at once: a tablet shows its keyboard only for a field that takes the focus while the tap lasts.
    const frame = element.getBoundingClientRect();
    const openProps = {
      ...props,
      isRelooked,
      ...(onFocusedWidth && { width: onFocusedWidth }),
      ...props.onFocusedProps,
    };
    const onBlur = (query: string | null) => {
      element.focus({ preventScroll: true });
      openProps.onBlur?.(query);
    };
    show({
      component: AutocompleteInput,
      props: { ...openProps, onBlur },
      // The open part covers the closed field.
      top: frame.top - 2,
      left: frame.left,
      width: onFocusedWidth ?? frame.width,
    });
  };

  useEffect(() => {
    const { current } = opened;
    // Records may still be arriving while someone searches.
    if (isOpen && current && current.props?.source !== source) {
      show({ ...current, props: { ...current.props, source } });
    }
  }, [isOpen, source, show]);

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
      aria-expanded={isOpen}
      aria-label={value ? `${placeholder ?? ''} ${value}`.trim() : undefined}
      disabled={disabled}
      onPress={open}
      style={[
        frame,
        styles.field,
        disabled && fieldStyles.disabled,
        width ? { width } : undefined,
        props.inputWrapperStyle,
        props.inputStyle,
        isOpen && styles.open,
      ]}
    >
      <Text numberOfLines={1} style={[styles.text, !value && styles.placeholder, props.textStyle]}>
        {value || placeholder}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  field: { paddingVertical: 0 },
  // The open part has taken its place.
  open: { opacity: 0 },
  text: { fontSize: 14, color: colors.grey900 },
  placeholder: { color: colors.grey700 },
});
