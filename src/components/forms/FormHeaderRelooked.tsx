import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { HEADER_HEIGHT } from './FormHeader';
import type { FormAction } from './formAction';
import { HeaderAction } from './HeaderAction';

export interface FormHeaderRelookedProps {
  actions?: readonly FormAction[];
  headerTitle?: string;
  args?: Record<string, unknown>;
}

export const FormHeaderRelooked = ({ actions = [], headerTitle, args }: FormHeaderRelookedProps) => (
  <View style={styles.bar}>
    <LocalizedText role="heading" path={headerTitle} args={args} numberOfLines={2} style={styles.title} />
    <View style={styles.actions}>
      {actions.map((action, index) => (
        <HeaderAction key={index} action={action} />
      ))}
    </View>
  </View>
);

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    right: 0,
    left: 0,
    height: HEADER_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingLeft: 64,
    zIndex: 1,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  title: { flex: 1, color: colors.grey900, fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.bold },
  actions: { minWidth: 130, flexDirection: 'row', justifyContent: 'flex-end', gap: 10, paddingRight: 8 },
});
