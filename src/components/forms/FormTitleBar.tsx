/*
 * Draws a bar over the top of a form's body, with a title that takes the spare width and the
 * actions at the right end.
 */
import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { type FormAction, mainFirst } from './formAction';
import { HeaderAction } from './HeaderAction';

/**
 * Exported because the bar is positioned absolutely and takes up no room: a body must allow for
 * this height in its top padding, or its first rows lie under the bar.
 */
export const TITLE_BAR_HEIGHT = 72;

interface FormTitleBarProps {
  actions: readonly FormAction[];
  title?: string;
  args?: Record<string, unknown>;
  /** Where the title begins: above the body of the form. */
  inset: number;
}

export const FormTitleBar = ({ actions, title, args, inset }: FormTitleBarProps) => (
  <View style={[styles.bar, { paddingLeft: inset }]}>
    <LocalizedText role="heading" path={title} args={args} numberOfLines={2} style={styles.title} />
    <View style={styles.actions}>
      {mainFirst(actions).map((action) => (
        <HeaderAction key={action.icon ?? action.text} action={action} />
      ))}
    </View>
  </View>
);

/**
 * The reversed row puts the first action that mainFirst returns at the far right.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    right: 0,
    left: 0,
    height: TITLE_BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    zIndex: 1,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  title: { flex: 1, color: colors.grey900, fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.bold },
  actions: { minWidth: 130, flexDirection: 'row-reverse', gap: 10, paddingRight: 8 },
});
