import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LocalizedText } from './LocalizedText';
import { colors, UI } from './theme';

interface CenteredNoticeProps {
  title: string;
  subtitle: string;
  children?: ReactNode;
}

/** Two lines in the middle of an otherwise empty screen. */
export const CenteredNotice = ({ title, subtitle, children }: CenteredNoticeProps) => (
  <View role="status" style={styles.screen}>
    <LocalizedText path={title} style={styles.title} />
    <LocalizedText path={subtitle} style={styles.subtitle} />
    {children}
  </View>
);

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, backgroundColor: colors.white },
  title: {
    fontSize: 18,
    lineHeight: 26,
    color: colors.grey900,
    fontWeight: UI.fontWeights.semiBold,
    textAlign: 'center',
  },
  subtitle: { marginTop: 4, fontSize: 14, lineHeight: 20, color: colors.grey800, textAlign: 'center' },
});
