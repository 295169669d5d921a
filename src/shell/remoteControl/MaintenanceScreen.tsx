/*
 * Draws a full layer with a maintenance message over the application for as long as the mode in
 * the store is anything but off. The hard mode shows the same message with one more line below it.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { LocalizedText } from '../../components/LocalizedText';
import { Layer } from '../../components/layers/Layer';
import { Message } from '../../components/messages/Message';
import { colors, UI } from '../../components/theme';
import { useTranslate } from '../../i18n/translation';
import { getMaintenanceMode, HARD_MAINTENANCE_ON, MAINTENANCE_OFF } from './state';

/** Covers the application while the service is maintained. */
export function MaintenanceScreen() {
  // Both hooks stand before the early return, because React needs the same hooks in the same order
  // at each render.
  const translate = useTranslate();
  const mode = useSelector(getMaintenanceMode);
  if (mode === MAINTENANCE_OFF) return null;
  return (
    <Layer
      role="alertdialog"
      aria-label={translate('misc/maintenance/title')}
      layer={UI.layers.maintenance}
      style={styles.screen}
    >
      <Message
        localizedTitle="misc/maintenance/title"
        localizedText="misc/maintenance/description"
        style={styles.message}
      >
        {mode === HARD_MAINTENANCE_ON && <LocalizedText path="misc/maintenance/hard" style={styles.hard} />}
      </Message>
    </Layer>
  );
}

const styles = StyleSheet.create({
  screen: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.white, padding: 24 },
  message: { maxWidth: 500 },
  hard: { marginTop: 8, color: colors.yellow600, fontSize: 13, lineHeight: 18 },
});
