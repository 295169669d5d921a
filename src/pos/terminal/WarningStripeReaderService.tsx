import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import { WarningIcon } from '../../components/indicators/WarningIcon';
import { LocalizedText } from '../../components/LocalizedText';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { WarningMessage } from '../../components/layers/WarningMessage';
import { WithRelooking } from '../../components/relooking';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import type { DeviceServices } from '../../platform/cardReaders';
import { systemName } from '../../platform/system';
import { SetBluetoothPermission } from './actions';
import type { MissingService } from './services';

interface WarningStripeReaderServiceProps {
  missing: MissingService;
  services: DeviceServices;
  dismiss: () => void;
}

/** Says what a reader nearby still needs of this tablet. Only one of the two systems lets us switch Bluetooth on. */
export function WarningStripeReaderService({ missing, services, dismiss }: WarningStripeReaderServiceProps) {
  const dispatch = useDispatch();
  const texts = `tpe/settings/warnings/${missing === 'location' ? 'locationService' : 'bluetoothService'}`;
  const canSwitch = missing === 'bluetooth' && systemName === 'android';
  const body = missing === 'bluetoothPermission' && systemName === 'android' ? 'body2' : 'body';
  const submit = async () => {
    if (!canSwitch) await services.openSettings();
    else if (await services.switchBluetoothOn()) dispatch(SetBluetoothPermission({ isEnabled: true }));
    else return;
    dismiss();
  };
  return (
    <WithRelooking>
      <OverlayCard role="alertdialog" layer={UI.layers.prompt} onDismiss={dismiss}>
        <WarningMessage
          icon={WarningIcon}
          localizedTitle={`${texts}/title`}
          submitButtonText={`${texts}/${systemName}/${canSwitch ? 'enableBluetooth' : 'openSettings'}`}
          onSubmit={submit}
          cancelButtonText="actions/cancel"
          onDismiss={dismiss}
        >
          <LocalizedText path={`${texts}/${systemName}/${body}`} style={styles.body} />
        </WarningMessage>
      </OverlayCard>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  body: { marginBottom: 12, color: colors.grey800, fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
