/*
 * Lays out what a user reads during an outage: a title with its length, two steps and a closing
 * line. The length comes from the store and is formatted with the translator before it enters the
 * title.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { LocalizedText } from '../../components/LocalizedText';
import { colors, UI } from '../../components/theme';
import { hasPOS, isGerman } from '../../core/business/countryGates';
import { minutesOffline } from '../../core/connection/minutesOffline';
import { formatDuration } from '../../helpers/time';
import { useTranslate } from '../../i18n/translation';

/** Tells for how long there has been no connection, and what to do about it. */
export function NoConnectionDetails() {
  const translate = useTranslate();
  // The fallback stands in for null or undefined only, so the title has a number to format even
  // when the selector gives none; a 0 would stay 0.
  const minutes = useSelector(minutesOffline) ?? 1;
  // German registers stand still until the fiscal service can be reached.
  const hasStoppedRegister = [useSelector(hasPOS), useSelector(isGerman)].every(Boolean);
  // The register's footer needs both a POS and a German salon; with just one of them the general
  // footer is shown.
  return (
    <View style={styles.details}>
      <LocalizedText
        path="noConnection/since"
        args={{ minutesSinceLastConnection: formatDuration(minutes, true, false, translate).trim() }}
        style={styles.title}
      />
      <LocalizedText path="noConnection/stepOne" style={styles.step} />
      <LocalizedText path="noConnection/stepTwo" style={styles.step} />
      <LocalizedText
        path={`noConnection/${hasStoppedRegister ? 'registerFooter' : 'footer'}`}
        style={[styles.step, styles.footer]}
      />
    </View>
  );
}

/**
 * `footer` is laid over `step`, so it adds its weight and keeps the size of 18.
 */
const styles = StyleSheet.create({
  details: { gap: 16 },
  title: {
    fontSize: 22,
    lineHeight: 30,
    color: colors.grey900,
    fontWeight: UI.fontWeights.semiBold,
    textAlign: 'center',
  },
  step: { fontSize: 18, lineHeight: 26, color: colors.grey900 },
  footer: { fontWeight: UI.fontWeights.semiBold },
});
