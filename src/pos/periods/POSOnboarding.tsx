import { ScrollView, StyleSheet, View } from 'react-native';
import { LocalizedText } from '../../components/LocalizedText';
import { colors } from '../../components/theme/colors';
import { OPENING_PERIOD_OPERATION } from '../../core/vocabulary';
import { POSPeriodOperationForm } from './POSPeriodOperationForm';

/** Stands in place of every screen of the register until its first period is opened. */
export const POSOnboarding = () => (
  <ScrollView contentContainerStyle={styles.screen}>
    <View style={styles.notice}>
      <LocalizedText path="pos/onboarding" style={styles.text} />
    </View>
    <View style={styles.form}>
      <POSPeriodOperationForm skipModal skipComment type={OPENING_PERIOD_OPERATION} />
    </View>
  </ScrollView>
);

const styles = StyleSheet.create({
  screen: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 24 },
  notice: { maxWidth: 560, padding: 24, borderRadius: 6, backgroundColor: colors.grey100 },
  text: { color: colors.grey900, fontSize: 16, lineHeight: 24, textAlign: 'center' },
  form: { width: '100%', maxWidth: 560 },
});
