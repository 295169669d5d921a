/*
 * Draws a magnifier and a text field in one box that can be pressed anywhere to start typing. The
 * text belongs to the caller: each change leaves through `onChange` and returns as `value`. Only
 * the focus is state here. The field is the platform's own, not the shared `TextInput` of this
 * folder.
 */
import { mdiMagnify } from '@mdi/js';
import { useRef, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, TextInput, type TextStyle, type ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { Glyph } from '../Glyph';
import { colors, fonts, UI } from '../theme';
import { fieldStyles, noOutline } from './fieldStyles';
import { holdsFocus } from './holdsFocus';

interface SearchInputProps {
  value: string;
  onChange: (text: string) => void;
  localizedPlaceholder?: string;
  style?: { readonly container?: StyleProp<ViewStyle>; readonly input?: StyleProp<TextStyle> };
}

/** The compact search field of the administration's toolbars. */
export function SearchInput({ value, onChange, localizedPlaceholder, style }: SearchInputProps) {
  const translate = useTranslate();
  const field = useRef<TextInput>(null);
  // The border belongs to the box, so the focus of the field inside has to be mirrored here to
  // style it.
  const [isFocused, setIsFocused] = useState(false);
  // Serves as placeholder and as accessible name. Because of `||`, an empty key falls back to the
  // default too.
  const placeholder = translate(localizedPlaceholder || 'actions/search');
  // The box has a `tabIndex` of -1, so the Tab key stops once, at the field, and not at the box as
  // well.
  return (
    <Pressable
      {...holdsFocus}
      tabIndex={-1}
      onPress={() => field.current?.focus()}
      style={[styles.box, isFocused && fieldStyles.focused, style?.container]}
    >
      <Glyph path={mdiMagnify} color={colors.grey500} size={20} />
      <TextInput
        ref={field}
        role="searchbox"
        aria-label={placeholder}
        value={value}
        onChangeText={onChange}
        placeholder={placeholder}
        placeholderTextColor={colors.grey700}
        autoCorrect={false}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={[styles.text, noOutline, style?.input]}
      />
    </Pressable>
  );
}

/**
 * On the web an input has a width of its own below which it would not shrink; `minWidth: 0` lets
 * it fit beside the magnifier within the 194 of the box.
 */
const styles = StyleSheet.create({
  box: {
    width: 194,
    height: 44,
    paddingLeft: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 6,
    cursor: 'auto',
  },
  text: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingRight: 10,
    fontFamily: fonts.OpenSans,
    fontSize: 14,
    color: colors.grey900,
  },
});
