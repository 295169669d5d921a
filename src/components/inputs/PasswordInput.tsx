import { useImperativeHandle, useRef, useState } from 'react';
import { type TextInput as PlatformTextInput, StyleSheet, View } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { useIsRelooked } from '../relooking';
import { Touchable } from '../Touchable';
import { colors } from '../theme';
import { EyeIcon } from './EyeIcon';
import { TextInput, type TextInputProps } from './TextInput';

export type PasswordInputProps = Omit<TextInputProps, 'secureTextEntry' | 'multiline' | 'numberOfLines'>;

/** A text field whose content is hidden until the eye at its end is pressed. */
export function PasswordInput({ ref, inputLabelWrapperStyle, style, ...props }: PasswordInputProps) {
  const [isShown, setIsShown] = useState(false);
  const field = useRef<PlatformTextInput>(null);
  useImperativeHandle<PlatformTextInput | null, PlatformTextInput | null>(ref, () => field.current, []);
  const translate = useTranslate();
  const isBelowRelooking = useIsRelooked();

  return (
    <View style={inputLabelWrapperStyle}>
      <TextInput autoCapitalize="none" {...props} ref={field} secureTextEntry={!isShown} style={[styles.text, style]} />
      <Touchable
        aria-label={translate(isShown ? 'controls/hidePassword' : 'controls/showPassword')}
        onPress={() => {
          setIsShown(!isShown);
          field.current?.focus();
        }}
        style={[styles.eye, (props.isRelooked ?? isBelowRelooking) && styles.newEye]}
      >
        <EyeIcon color={colors.grey600} closed={isShown} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  text: { paddingRight: 50 },
  eye: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 48,
    height: 61,
    alignItems: 'center',
    justifyContent: 'center',
  },
  newEye: { height: 58 },
});
