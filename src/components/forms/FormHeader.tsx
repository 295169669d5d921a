import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import type { FormAction } from './formAction';
import { HeaderAction } from './HeaderAction';

/** Of the bar that holds a title. */
export const HEADER_HEIGHT = 72;

export interface FormHeaderProps {
  actions?: readonly FormAction[];
  /** Translation key; without it, the buttons float over the body. */
  title?: string;
  args?: Record<string, unknown>;
}

export function FormHeader({ actions = [], title, args }: FormHeaderProps) {
  return (
    <View style={[styles.header, title ? styles.bar : styles.floating]}>
      {title ? <LocalizedText role="heading" path={title} args={args} numberOfLines={2} style={styles.title} /> : null}
      <View style={styles.actions}>
        {actions.map((action, index) => (
          <HeaderAction key={index} action={action} withShadow={!title} />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { position: 'absolute', top: 0, right: 0, flexDirection: 'row', alignItems: 'center', zIndex: 1 },
  bar: {
    left: 0,
    height: HEADER_HEIGHT,
    gap: 16,
    paddingLeft: 44,
    paddingRight: 8,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  floating: { paddingTop: 28, paddingRight: 28 },
  title: { flex: 1, color: colors.grey900, fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.bold },
  actions: { flexDirection: 'row', gap: 10 },
});
