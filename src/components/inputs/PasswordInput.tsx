/*
 * Wraps `TextInput` and switches its `secureTextEntry` with an eye button laid over the right end.
 * The only state is whether the content is shown; the text travels through the caller's props. The
 * component needs a ref of its own to focus the field after a press, and shares the same field
 * with the caller's `ref`.
 */
import { useImperativeHandle, useRef, useState } from 'react';
import { type TextInput as PlatformTextInput, StyleSheet, View } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { Touchable } from '../Touchable';
import { colors } from '../theme';
import { EyeIcon } from './EyeIcon';
import { innerOutline } from './fieldStyles';
import { holdsFocus } from './holdsFocus';
import { TextInput, type TextInputProps } from './TextInput';

type PasswordInputProps = Omit<TextInputProps, 'secureTextEntry' | 'multiline' | 'numberOfLines' | 'append'>;

/** A text field whose content is hidden until the eye at its end is pressed. */
export function PasswordInput({ ref, inputLabelWrapperStyle, style, ...props }: PasswordInputProps) {
  const [isShown, setIsShown] = useState(false);
  const field = useRef<PlatformTextInput>(null);
  // React attaches the ref of the inner field before this runs, so `field.current` is already set
  // and the caller gets the platform's field itself.
  useImperativeHandle<PlatformTextInput | null, PlatformTextInput | null>(ref, () => field.current, []);
  const translate = useTranslate();
  return (
    <View style={inputLabelWrapperStyle}>
      <TextInput
        autoCapitalize="none"
        {...props}
        ref={field}
        secureTextEntry={!isShown}
        style={[styles.text, style]}
        append={
          <Touchable
            {...holdsFocus}
            aria-label={translate(isShown ? 'controls/hidePassword' : 'controls/showPassword')}
            onPress={() => {
              setIsShown(!isShown);
              // Typing can go on right after the switch, even if the field had no focus before.
              field.current?.focus();
            }}
            style={[styles.eye, innerOutline]}
          >
            <EyeIcon color={colors.grey600} closed={isShown} />
          </Touchable>
        }
      />
    </View>
  );
}

/**
 * The text keeps 50 free on the right, 2 more than the width of the eye, so a long password does
 * not run under the button.
 */
const styles = StyleSheet.create({
  text: { paddingRight: 50 },
  eye: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    width: 48,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
