/*
 * Draws a bar with a heading and, at its right end, a row of buttons made from the given actions.
 * It keeps no state, and each press goes directly to the action's own handler.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '../buttons/Button';
import { Text } from '../Text';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

interface CallToAction {
  readonly text: string;
  readonly onPress?: () => void;
  /**
   * Missing means enabled.
   */
  readonly disabled?: boolean;
}

export function HeaderBanner({
  title,
  callToActions = [],
}: {
  title: string;
  /**
   * Buttons appear in this order and are keyed by position, so an action that moves in the list
   * takes over the button already there.
   */
  callToActions?: readonly CallToAction[];
}) {
  return (
    <View style={styles.bar}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <View style={styles.actions}>
        {callToActions.map(({ text, onPress, disabled = false }, index) => (
          <Button key={index} text={text} onPress={onPress} disabled={disabled} style={styles.button} />
        ))}
      </View>
    </View>
  );
}

/**
 * The actions' least height equals that of a button, so the bar is as high without actions as with
 * one row of them.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 16,
    paddingVertical: 12,
    paddingHorizontal: 32,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  // Where less room is left, the actions stand below it.
  title: { flex: 1, flexBasis: 240, color: colors.grey900, fontSize: 16, fontWeight: UI.fontWeights.semiBold },
  actions: { marginLeft: 'auto', flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 12, minHeight: 44 },
  button: { height: 44 },
});
