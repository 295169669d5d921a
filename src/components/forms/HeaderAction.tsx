/*
 * Draws one action of a form's header as a square icon button or, without an icon, as a button as
 * wide as its text needs. Main actions are white on green, the others dark on white. Both the
 * title bar and the floating buttons of FormHeader use it, the latter with a shadow.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { Icon } from '../Icon';
import { LocalizedText } from '../LocalizedText';
import { shadows } from '../layers/shadows';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { type FormAction, labelKeyOf } from './formAction';

interface HeaderActionProps {
  action: FormAction;
  /**
   * Comes last in the button's style list and so overrides the rest; wrapperStyle goes to the view
   * around it.
   */
  style?: StyleProp<ViewStyle>;
  wrapperStyle?: StyleProp<ViewStyle>;
  withShadow?: boolean;
}

export function HeaderAction({ action, style, wrapperStyle, withShadow }: HeaderActionProps) {
  const { icon, text, textArgs, isMain, onPress, disabled, testID } = action;
  const translate = useTranslate();
  const color = isMain ? colors.white : colors.grey900;
  // Needed for an icon alone, which has no text to be read out; a text button is named by its own
  // text.
  const label = labelKeyOf(action);
  return (
    <View style={wrapperStyle}>
      <Touchable
        testID={testID}
        aria-label={icon && label ? translate(label) : undefined}
        onPress={onPress}
        disabled={disabled}
        style={[
          styles.button,
          icon ? styles.square : styles.withText,
          isMain && styles.main,
          isMain && disabled && styles.disabledMain,
          withShadow && shadows.button,
          style,
        ]}
      >
        {icon ? (
          <Icon name={icon} size={22} color={color} />
        ) : (
          <LocalizedText path={text} args={textArgs} style={[styles.text, { color }]} />
        )}
      </Touchable>
    </View>
  );
}

/**
 * In the button's style list disabledMain must follow main, as both set the same two colours.
 */
const styles = StyleSheet.create({
  button: {
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    borderRadius: 5,
  },
  square: { width: 56, borderWidth: UI.borderWidth, borderColor: colors.grey900 },
  withText: { paddingHorizontal: 20 },
  main: { backgroundColor: colors.green500, borderColor: colors.green500 },
  disabledMain: { backgroundColor: colors.green300, borderColor: colors.green300 },
  text: { fontSize: 14, fontWeight: UI.fontWeights.semiBold },
});
