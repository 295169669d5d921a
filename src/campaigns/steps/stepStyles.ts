import { StyleSheet } from 'react-native';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';

/** What the steps of the wizard share. */
export const stepStyles = StyleSheet.create({
  divider: { height: UI.borderWidth, backgroundColor: colors.grey200 },
  title: { color: colors.grey900, fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.semiBold },
  text: { flexShrink: 1, color: colors.grey900, fontSize: 14, lineHeight: 20 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  section: { gap: 8 },
  number: { width: 80 },
  info: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  message: { padding: 16, borderRadius: 6, backgroundColor: colors.grey100 },
});
