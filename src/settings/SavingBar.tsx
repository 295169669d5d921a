import { StyleSheet, View } from 'react-native';
import { Button } from '../components/buttons/Button';
import { LocalizedText } from '../components/LocalizedText';
import { colors, UI } from '../components/theme';

interface SavingBarProps {
  /** Translation key: what the settings below are about. */
  text: string;
  isChanged: boolean;
  onSubmit: () => void;
}

/** The top of a group of settings. While they differ from what is stored it says so, and saves them. */
export const SavingBar = ({ text, isChanged, onSubmit }: SavingBarProps) => (
  <View style={styles.bar}>
    <LocalizedText
      path={isChanged ? 'openingHours/unsavedChanges' : text}
      role={isChanged ? 'status' : undefined}
      style={[styles.text, isChanged && styles.warning]}
    />
    {isChanged && <Button text="actions/submit" onPress={onSubmit} style={styles.button} />}
  </View>
);

const styles = StyleSheet.create({
  // As high without the button, so that nothing moves below a finger.
  bar: { flexDirection: 'row', alignItems: 'center', gap: 20, minHeight: 44 },
  text: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  warning: { color: colors.red600 },
  button: { height: 44 },
});
