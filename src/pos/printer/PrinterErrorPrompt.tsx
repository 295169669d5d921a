import { ScrollView, StyleSheet, View } from 'react-native';
import { LocalizedText } from '../../components/LocalizedText';
import { ModalHeader } from '../../components/layers/ModalHeader';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { colors, UI } from '../../components/theme';
import { range } from '../../helpers/lists';

const HINTS = range(0, 6);

/** The printer can't be reached: what to look at, in this order. */
export const PrinterErrorPrompt = ({ dismiss }: { dismiss?: () => void }) => (
  <OverlayCard layer={UI.layers.prompt} onDismiss={dismiss} style={styles.card}>
    <ModalHeader titlePath="pos/printer/error/title" dismiss={dismiss} />
    <ScrollView>
      <View style={styles.hints}>
        {HINTS.map((hint) => (
          <LocalizedText key={hint} path={`pos/printer/error/hint_${hint}`} style={styles.hint} />
        ))}
      </View>
    </ScrollView>
  </OverlayCard>
);

const styles = StyleSheet.create({
  card: { width: 700 },
  hints: { padding: 24, gap: 12 },
  hint: { fontSize: 15, lineHeight: 22, color: colors.grey900 },
});
