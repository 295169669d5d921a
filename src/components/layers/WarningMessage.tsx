/*
 * Lays out a warning from top to bottom and leaves out each part that it isn't given. It holds no
 * state: a press goes straight to the caller's handler, and closing whatever surrounds the card is
 * up to that handler. Whether a button appears depends on its handler and not on its text.
 */
import type { ComponentType, ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Button } from '../buttons/Button';
import { LocalizedText } from '../LocalizedText';
import { Text } from '../Text';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

export interface WarningMessageProps {
  icon?: ComponentType;
  /**
   * Wins over `title` when both are given; an empty string counts as missing.
   */
  localizedTitle?: string;
  /**
   * Fills in `localizedTitle` only; a plain `title` is shown as it is.
   */
  localizedArgs?: Record<string, unknown>;
  /** Plain text, without `localizedTitle`. */
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  children?: ReactNode;
  /**
   * Without it there is no submit button, whatever the other submit properties say.
   */
  onSubmit?: () => void;
  submitButtonText?: string;
  submitIsPending?: boolean;
  submitButtonStyle?: StyleProp<ViewStyle>;
  /**
   * Brings the secondary button, which stands below the submit button.
   */
  onDismiss?: () => void;
  cancelButtonText?: string;
  cancelButtonStyle?: StyleProp<ViewStyle>;
  cancelButtonStyleText?: StyleProp<TextStyle>;
  wrapperStyle?: StyleProp<ViewStyle>;
}

/** A narrow card: icon, title, content, and up to two buttons. */
export function WarningMessage({
  icon: Picture,
  localizedTitle,
  title,
  onSubmit,
  onDismiss,
  ...props
}: WarningMessageProps) {
  // The caller's style comes last, so it overrides the card's own, as it does for the wrapper and
  // the buttons.
  const titleStyle = [styles.title, props.titleStyle];
  return (
    <View style={[styles.card, props.wrapperStyle]}>
      {Picture && <Picture />}
      {localizedTitle ? (
        <LocalizedText role="heading" path={localizedTitle} args={props.localizedArgs} style={titleStyle} />
      ) : title ? (
        <Text role="heading" style={titleStyle}>
          {title}
        </Text>
      ) : null}
      {props.children}
      {onSubmit && (
        <Button
          text={props.submitButtonText}
          onPress={onSubmit}
          pending={props.submitIsPending}
          style={[styles.button, props.submitButtonStyle]}
        />
      )}
      {onDismiss && (
        <Button
          secondary
          text={props.cancelButtonText}
          onPress={onDismiss}
          style={[styles.button, props.cancelButtonStyle]}
          textStyle={props.cancelButtonStyleText}
        />
      )}
    </View>
  );
}

/**
 * The card centres its children, so a button needs `alignSelf: 'stretch'` to take the full width.
 * On a screen narrower than 384, `maxWidth` lets the card shrink.
 */
const styles = StyleSheet.create({
  card: {
    width: 384,
    maxWidth: '100%',
    padding: 24,
    alignItems: 'center',
    backgroundColor: colors.white,
    borderRadius: 8,
  },
  title: {
    marginBottom: 16,
    color: colors.grey900,
    fontSize: 20,
    lineHeight: 28,
    textAlign: 'center',
    fontWeight: UI.fontWeights.semiBold,
  },
  button: { alignSelf: 'stretch', height: 44, marginTop: 12 },
});
