import { StyleSheet, View } from 'react-native';
import { ActivityIndicator } from '../indicators/ActivityIndicator';
import { LocalizedText } from '../LocalizedText';
import { colors } from '../theme';

/** Fills a card that has nothing to draw: without a text, it is still waiting for its figures. */
export const StatsCardNote = ({ text }: { text?: string }) => (
  <View style={styles.panel}>
    {text ? (
      <LocalizedText path={text} style={styles.text} />
    ) : (
      <ActivityIndicator discrete inline color={colors.green500} />
    )}
  </View>
);

const styles = StyleSheet.create({
  panel: { flex: 1, padding: 24, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.grey100 },
  text: { textAlign: 'center', fontSize: 13, lineHeight: 19, color: colors.grey800 },
});
