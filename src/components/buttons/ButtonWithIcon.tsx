import type { ReactElement } from 'react';
import { type PressableProps, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

export interface ButtonWithIconProps {
  icon: ReactElement;
  /** Translation key. */
  localizedText?: string;
  localizedTextArgs?: Record<string, unknown>;
  onPress?: PressableProps['onPress'];
  /** Only a picture: a press goes to the control around it. */
  isDisabled?: boolean;
  style?: { container?: StyleProp<ViewStyle>; text?: StyleProp<TextStyle> };
  testID?: string;
}

/** Of the buttons that bring their icon, and a label for when none is given. */
export type LabelledButtonProps = Pick<
  ButtonWithIconProps,
  'onPress' | 'localizedText' | 'localizedTextArgs' | 'testID'
>;

export function ButtonWithIcon({
  icon,
  localizedText,
  localizedTextArgs,
  onPress,
  isDisabled,
  style,
  testID,
}: ButtonWithIconProps) {
  const rowStyle = [styles.row, style?.container];
  const content = (
    <>
      {icon}
      {localizedText ? (
        <LocalizedText path={localizedText} args={localizedTextArgs} style={[styles.text, style?.text]} />
      ) : null}
    </>
  );
  if (isDisabled) {
    return (
      <View testID={testID} style={rowStyle}>
        {content}
      </View>
    );
  }
  return (
    <Touchable testID={testID} onPress={onPress} style={rowStyle}>
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44 },
  text: {
    flexShrink: 1,
    color: colors.grey800,
    fontSize: 13,
    fontWeight: UI.fontWeights.semiBold,
    textDecorationLine: 'underline',
  },
});
