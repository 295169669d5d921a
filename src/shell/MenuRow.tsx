/*
 * Draws one row of the account menu, with an icon and up to two lines of text. The press handler
 * alone decides whether it is a menu item or plain information.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { innerOutline } from '../components/inputs/fieldStyles';
import { Text } from '../components/Text';
import { Touchable } from '../components/Touchable';
import { colors, UI } from '../components/theme';

interface MenuRowProps {
  icon: ReactNode;
  text: string;
  /**
   * Colours the text only; the icon arrives finished, so a caller that wants both red must colour
   * both.
   */
  color?: string;
  /** A row without it only tells something. */
  onPress?: () => void;
  testID?: string;
}

export function MenuRow({ icon, text, color = colors.grey900, onPress, testID }: MenuRowProps) {
  const content = (
    <>
      <View style={styles.icon}>{icon}</View>
      <Text numberOfLines={2} style={[styles.text, { color }]}>
        {text}
      </Text>
    </>
  );
  // Without a handler the row is no menu item for assistive technology and gets no focus outline.
  return onPress ? (
    <Touchable role="menuitem" testID={testID} style={[styles.row, innerOutline]} onPress={onPress}>
      {content}
    </Touchable>
  ) : (
    <View role="presentation" testID={testID} style={styles.row}>
      {content}
    </View>
  );
}

/**
 * Two lines of text need 36 plus 12 of padding, which is 48, so the minimum of 52 keeps short and
 * long rows equally high.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 18,
    paddingVertical: 6,
    gap: 14,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  icon: { width: 20, alignItems: 'center' },
  text: { flex: 1, fontSize: 14, lineHeight: 18 },
});
