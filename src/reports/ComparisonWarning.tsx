/*
 * Puts the text that computeWarningISODateText makes of a period into a bordered box, and draws
 * nothing when there is no text.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '../components/Text';
import { colors, UI } from '../components/theme';
import { useTranslate } from '../i18n/translation';
import { computeWarningISODateText } from './labels';
import type { StatisticsPeriod } from './period';

/** Says above the figures of a day or a week with which date they are compared. */
export function ComparisonWarning({ period }: { period: StatisticsPeriod }) {
  // useTranslate is a hook and must run at each render, so it is called before the text decides
  // what is drawn.
  const text = computeWarningISODateText(period, useTranslate());
  return text ? (
    <View style={styles.box}>
      <Text style={styles.text}>{text}</Text>
    </View>
  ) : null;
}

const styles = StyleSheet.create({
  box: {
    padding: 16,
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 8,
  },
  text: { fontSize: 13, lineHeight: 18, color: colors.grey900 },
});
