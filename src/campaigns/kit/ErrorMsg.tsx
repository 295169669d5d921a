import { StyleSheet, View } from 'react-native';
import { ToastErrorIcon } from '../../components/indicators/icons';
import { LocalizedText } from '../../components/LocalizedText';
import { colors } from '../../components/theme/colors';

/** One line for each error, given as translation keys. */
export const ErrorMsg = ({ errors }: { errors: readonly string[] }) =>
  errors.length > 0 && (
    <View role="alert" style={styles.lines}>
      {errors.map((error) => (
        <View key={error} style={styles.line}>
          <ToastErrorIcon color={colors.red600} />
          <LocalizedText path={error} style={styles.text} />
        </View>
      ))}
    </View>
  );

const styles = StyleSheet.create({
  lines: { gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flexShrink: 1, color: colors.red600, fontSize: 13, lineHeight: 18 },
});
