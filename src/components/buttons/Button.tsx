import type { ReactNode } from 'react';
import { type PressableProps, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { systemName } from '../../platform/system';
import { Icon } from '../Icon';
import { LocalizedText } from '../LocalizedText';
import { shadows } from '../layers/shadows';
import { useIsRelooked } from '../relooking';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

export interface ButtonProps {
  /** Translation key of the label, with its arguments. */
  text?: string;
  textArgs?: Record<string, unknown>;
  /** A label shown unchanged, in place of `text`. */
  rawText?: string | null;
  pendingText?: string;
  onPress?: PressableProps['onPress'];
  disabled?: boolean;
  pending?: boolean;
  secondary?: boolean;
  selected?: boolean;
  large?: boolean;
  /** Only a pencil. */
  isSmall?: boolean;
  isCurrentSale?: boolean;
  noUpcase?: boolean;
  /** A short text in bold after the label. */
  arg?: string;
  additionalContent?: ReactNode;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  activeBackgroundColor?: string;
  disabledBackgroundColor?: string;
  testID?: string;
  'aria-label'?: string;
}

const upperCase = (text: string) => text.toLocaleUpperCase();

export function Button(props: ButtonProps) {
  const { disabled = false, secondary, activeBackgroundColor, disabledBackgroundColor } = props;
  const isPending = props.pending ?? disabled;
  const isRelooked = useIsRelooked();
  const translate = useTranslate();
  const look = isRelooked ? newLook : oldLook;
  const disabledBackground = disabledBackgroundColor ? { backgroundColor: disabledBackgroundColor } : undefined;
  return (
    <Touchable
      testID={props.testID}
      aria-label={props['aria-label'] ?? (props.isSmall ? translate(props.text ?? 'actions/edit') : undefined)}
      aria-busy={isPending && !disabled ? true : undefined}
      disabled={disabled}
      onPress={props.onPress}
      style={[
        styles.body,
        secondary ? look.secondary : look.normal,
        activeBackgroundColor ? { backgroundColor: activeBackgroundColor } : undefined,
        props.large && look.large,
        isPending && [look.pending, disabledBackground],
        disabled && [secondary ? look.disabledSecondary : look.disabled, disabledBackground],
        props.isCurrentSale && styles.currentSale,
        props.style,
        props.selected && look.selected,
        disabled && secondary && look.secondaryDisabled,
      ]}
    >
      <Label {...props} isPending={isPending} isRelooked={isRelooked} />
    </Touchable>
  );
}

function Label({ isPending, isRelooked, ...props }: ButtonProps & { isPending: boolean; isRelooked: boolean }) {
  const look = isRelooked ? newLook : oldLook;
  const style: StyleProp<TextStyle> = [
    styles.label,
    props.secondary ? look.secondaryLabel : look.label,
    props.isCurrentSale && styles.currentSaleLabel,
    props.textStyle,
  ];
  if (props.isSmall) {
    return <Icon name="pencil" size={18} color={String(StyleSheet.flatten(style).color)} />;
  }
  if (props.additionalContent) return props.additionalContent;
  if (props.rawText) {
    return (
      <Text numberOfLines={2} style={style}>
        {props.rawText}
      </Text>
    );
  }
  return (
    <>
      <LocalizedText
        path={(isPending && props.pendingText) || props.text}
        args={props.textArgs}
        numberOfLines={2}
        transform={isRelooked || props.noUpcase ? undefined : upperCase}
        style={[style, isRelooked && props.secondary && props.disabled && styles.secondaryDisabledLabel]}
      />
      {props.arg ? <Text style={[styles.arg, !props.secondary && styles.argOnColor]}>{props.arg}</Text> : null}
    </>
  );
}

const styles = StyleSheet.create({
  body: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  currentSale: { height: 70 },
  label: { flexShrink: 1, textAlign: 'center', lineHeight: 18 },
  currentSaleLabel: { fontWeight: UI.fontWeights.bold, fontSize: 16 },
  secondaryDisabledLabel: { color: colors.grey400 },
  arg: { marginLeft: 10, color: colors.grey900, fontWeight: UI.fontWeights.bold, fontSize: 16 },
  argOnColor: { color: colors.white },
});

const oldMeasures =
  systemName === 'ios' ? { height: 44, paddingHorizontal: 16 } : { height: 54, paddingHorizontal: 20 };

const oldLook = StyleSheet.create({
  normal: { ...oldMeasures, backgroundColor: colors.green500, borderRadius: 5, ...StyleSheet.flatten(shadows.button) },
  secondary: { ...oldMeasures, borderRadius: 5 },
  large: { height: 70, paddingHorizontal: 30 },
  pending: { backgroundColor: colors.green300, boxShadow: 'none' },
  disabled: { backgroundColor: colors.green300 },
  disabledSecondary: { backgroundColor: colors.green300 },
  selected: {},
  secondaryDisabled: {},
  label: { color: colors.white, fontWeight: UI.fontWeights.bold },
  secondaryLabel: { color: UI.textColor },
});

const newMeasures = { height: 56, paddingHorizontal: 16, borderRadius: 6, ...StyleSheet.flatten(shadows.button) };

const newLook = StyleSheet.create({
  normal: { ...newMeasures, backgroundColor: colors.green500 },
  secondary: { ...newMeasures, backgroundColor: colors.white },
  large: {},
  pending: { backgroundColor: '#91CCA4', boxShadow: 'none' },
  disabled: { backgroundColor: colors.green300 },
  disabledSecondary: { backgroundColor: colors.white },
  selected: { borderWidth: UI.borderWidth, borderColor: colors.green500 },
  secondaryDisabled: { borderWidth: UI.borderWidth, borderColor: colors.grey400 },
  label: { color: colors.white, fontWeight: UI.fontWeights.bold, fontSize: 14 },
  secondaryLabel: { color: colors.grey800, fontWeight: UI.fontWeights.bold, fontSize: 14 },
});
