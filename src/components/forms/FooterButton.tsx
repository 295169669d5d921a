/*
 * Draws one button of a form's footer from its action. The confirmation state chooses extra props
 * that fill gaps in the action, and the merged result decides the button's styles and what stands
 * inside it. Content then shows a spinner, an icon or lines of text, and Line puts a label and its
 * amount side by side. The colour is chosen once in Content and handed down from there.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { useConfirmation } from '../buttons/Confirmation';
import { Icon } from '../Icon';
import { ActivityIndicator } from '../indicators/ActivityIndicator';
import { LocalizedText } from '../LocalizedText';
import { shadows } from '../layers/shadows';
import { useIsRelooked } from '../relooking';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { type FormAction, labelKeyOf } from './formAction';

interface FooterButtonProps {
  action: FormAction;
  /** Actions on the right may be disabled, load, and show several lines. */
  isRight?: boolean;
  largeScreen?: boolean;
  separated?: boolean;
}

export function FooterButton({ action: given, isRight = false, largeScreen, separated }: FooterButtonProps) {
  // The hook runs whether or not there is anything to confirm, as hooks must, but its press is
  // used only where the action has a confirm; otherwise onPress is called directly.
  const { mustConfirm, press } = useConfirmation(given.onPress);
  const step = mustConfirm ? given.confirm?.confirmProps : given.confirm?.initialProps;
  // Keys of the given action win, even those set to undefined, so a step shows only where the
  // action leaves a key out: a text present in both is taken from the action.
  const action = { ...step, ...given };
  const translate = useTranslate();
  const label = labelKeyOf(action);
  // A left action stays pressable even with disabled set, since the flag counts only on the right.
  const disabled = isRight && action.disabled;
  return (
    <Touchable
      testID={action.testID}
      aria-label={action.icon && label ? translate(label) : undefined}
      aria-busy={action.loading}
      disabled={disabled}
      onPress={given.confirm ? press : given.onPress}
      style={[
        styles.button,
        action.isLabel && styles.label,
        separated && !action.isLink && styles.separated,
        action.isDestructive && !action.isLink && styles.destructive,
        action.isMain && [styles.main, shadows.button, largeScreen && styles.mainOnLargeScreen],
        action.icon && [styles.round, shadows.button],
        action.activeColor && [styles.toggle, action.isActive && { backgroundColor: action.activeColor }],
        isRight && action.arg && styles.withArg,
        disabled && styles.disabled,
      ]}
    >
      <Content action={action} isRight={isRight} />
    </Touchable>
  );
}

function Content({ action, isRight }: { action: FormAction; isRight: boolean }) {
  // Called before the early returns, so that the hooks run in the same order on each render.
  const labelColor = useLabelColor(action);
  // The label colour may be white, which would vanish on the white round button of an icon.
  const color = action.icon ? UI.primary : labelColor;
  // Loading is tested before the icon, so the spinner takes the place of either content.
  if (isRight && action.loading) return <ActivityIndicator discrete inline size="small" color={color} />;
  if (action.icon) return <Icon name={action.icon} size={22} color={color} />;
  // Without texts the action itself serves as the single line, since it has the same fields; an
  // empty texts list still counts and draws no line.
  const lines = (isRight && action.texts) || [action];
  return (
    <View style={styles.lines}>
      {lines.map((line, index) => (
        <Line key={index} line={line} color={color} isRight={isRight} isLink={action.isLink} />
      ))}
    </View>
  );
}

const upperCase = (text: string) => text.toLocaleUpperCase();

interface LineProps {
  line: Pick<FormAction, 'text' | 'textArgs' | 'arg' | 'isMain' | 'numberOfLines' | 'textStyle' | 'argStyle'>;
  color: string;
  isRight: boolean;
  isLink?: boolean;
}

function Line({ line, color, isRight, isLink }: LineProps) {
  const { text, textArgs, isMain, numberOfLines = 1 } = line;
  const arg = isRight ? line.arg : undefined;
  const textStyle: StyleProp<TextStyle> = [
    styles.text,
    { color },
    numberOfLines > 1 && styles.wrapped,
    isMain && styles.mainText,
    isLink && styles.linkText,
    arg ? styles.bold : undefined,
    line.textStyle,
  ];
  return (
    <View style={styles.line}>
      {text ? (
        <LocalizedText
          path={text}
          args={textArgs}
          numberOfLines={numberOfLines}
          transform={isRight && isMain ? upperCase : undefined}
          style={textStyle}
        />
      ) : null}
      {arg ? (
        <Text
          style={[
            styles.arg,
            // On the bare bar, a white amount would not be seen.
            { color: color === colors.white ? color : UI.textColor },
            text ? styles.afterLabel : undefined,
            line.argStyle,
          ]}
        >
          {arg}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * The order of the tests decides: a destructive button is white even when isDeactived is set,
 * while a destructive link falls through and ends up green unless it is active or deactived.
 */
function useLabelColor({ isDestructive, isLink, isActive, isDeactived, isMain, isLabel }: FormAction): string {
  const isRelooked = useIsRelooked();
  if ((isDestructive && !isLink) || isActive) return colors.white;
  if (isDeactived) return isRelooked ? UI.textColor : colors.grey500;
  if (isLink) return isDestructive ? colors.green500 : UI.linkColor;
  return isMain || isLabel ? colors.white : UI.linkColor;
}

const rounded: ViewStyle = { borderRadius: 5 };

/**
 * Where several of these apply, the later entry in the button's style list wins: disabled comes
 * last, so its green300 covers the green500 of main. The round style clears the side padding and
 * takes half of 70 as its radius, which makes a circle.
 */
const styles = StyleSheet.create({
  button: {
    height: UI.toolbarHeight - UI.borderWidth,
    minWidth: 44,
    paddingHorizontal: 18,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { ...rounded, height: 54, backgroundColor: colors.blue400 },
  separated: { borderRightWidth: UI.borderWidth, borderRightColor: UI.borderColor },
  destructive: { ...rounded, backgroundColor: '#C81C34' },
  main: { ...rounded, marginLeft: 12, paddingHorizontal: 24, backgroundColor: colors.green500 },
  mainOnLargeScreen: { height: 70 },
  round: {
    width: 70,
    height: 70,
    marginHorizontal: 12,
    borderRadius: 35,
    paddingHorizontal: 0,
    backgroundColor: colors.white,
  },
  toggle: rounded,
  withArg: { minWidth: 70, minHeight: 70 },
  disabled: { backgroundColor: colors.green300, boxShadow: 'none' },
  lines: { gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  // A long label leaves room for the actions beside it.
  wrapped: { maxWidth: 150 },
  mainText: { fontSize: 16 },
  linkText: { textDecorationLine: 'underline' },
  bold: { fontWeight: UI.fontWeights.bold },
  arg: { fontSize: 16, fontWeight: UI.fontWeights.bold },
  afterLabel: { marginLeft: 10 },
});
