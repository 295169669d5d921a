import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../components/LocalizedText';
import { colors, UI } from '../components/theme';

/** Says that today counts tomorrow. */
export const COMPUTED_AT_NIGHT = 'pos/period/customers/computedAtNight';

/** How the figures above are meant. */
export const Notes = ({ texts = [COMPUTED_AT_NIGHT] }: { texts?: readonly string[] }) => (
  <View style={styles.notes}>
    {texts.map((text) => (
      <LocalizedText key={text} path={text} style={styles.note} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  notes: { gap: 6 },
  note: { fontSize: 12, fontStyle: 'italic', color: colors.grey800, fontWeight: UI.fontWeights.regular },
});
