/*
 * Shows one translated message in the middle of a bordered box. The remaining properties go on to
 * `LocalizedText`, so a caller can pass arguments for the translation.
 */
import { StyleSheet, View } from 'react-native';
import { LocalizedText, type LocalizedTextProps } from '../LocalizedText';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

interface EmptyStateProps extends Omit<LocalizedTextProps, 'path'> {
  /**
   * Handed on as `path`, which is why the props type leaves `path` out.
   */
  localizedText?: string;
}

/** What a list says when there is nothing in it. */
export const EmptyState = ({ localizedText, style, ...props }: EmptyStateProps) => (
  <View style={styles.box}>
    <LocalizedText {...props} path={localizedText} style={[styles.text, style]} />
  </View>
);

/**
 * The caller's `style` changes the text only; the box stays as it is here.
 */
const styles = StyleSheet.create({
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    padding: 32,
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 6,
  },
  text: { color: colors.grey800, fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
