import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { LocalizedText } from '../../components/LocalizedText';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { isConnected } from '../../core/globalUI/state';
import { ReaderPicture } from './ReaderPicture';
import { useTPE } from './useTPE';

/** Lies over the payment form while a reader asks for a card, and goes by itself. */
export function PaymentWindow() {
  const { paymentRunning, paymentWaitingForInput, isWifiReader, abortCreatePayment } = useTPE();
  const online = useSelector(isConnected);
  if (!paymentRunning) return null;
  const text = `tpe/cards/modal/paymentInProgress${online ? '' : 'Offline'}`;
  return (
    <OverlayCard layer={UI.layers.dropdown} overlayStyle={styles.overlay} style={styles.card}>
      <ReaderPicture isWifi={isWifiReader} />
      <LocalizedText path={online ? text : `${text}Title`} style={[styles.title, !online && styles.offline]} />
      <LocalizedText path={`${text}Text`} style={styles.text} />
      <Button
        secondary
        noUpcase
        text="tpe/cards/modal/actions/cancel"
        disabled={!paymentWaitingForInput}
        onPress={abortCreatePayment}
      />
    </OverlayCard>
  );
}

const styles = StyleSheet.create({
  overlay: { backgroundColor: colors.overlay08 },
  card: { width: '40%', minWidth: 360, alignItems: 'center', gap: 16, padding: 32 },
  title: { color: colors.grey900, fontSize: 18, fontWeight: UI.fontWeights.bold, textAlign: 'center' },
  offline: { color: colors.red600 },
  text: { color: colors.grey800, fontSize: 14, textAlign: 'center' },
});
