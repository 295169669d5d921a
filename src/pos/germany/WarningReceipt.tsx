import { StyleSheet } from 'react-native';
import { InformationIcon } from '../../components/indicators/InformationIcon';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { WarningMessage } from '../../components/layers/WarningMessage';
import { WithRelooking } from '../../components/relooking';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';

/** German in every language: the salon shows it to the authorities and to its fiscal service. */
const TITLE = 'Kassiervorgang nicht möglich';
const EXPLANATION = 'Während der Transaktionsvalidierung ist ein Fehler aufgetreten. Fehler ID: ';

/** A German sale was not made, since the fiscal service hasn't taken it. */
export const WarningReceipt = ({ errorCode, dismiss }: { errorCode: string; dismiss?: () => void }) => (
  <WithRelooking>
    <OverlayCard role="alertdialog" aria-label={TITLE} layer={UI.layers.prompt} onDismiss={dismiss}>
      <WarningMessage icon={InformationIcon} title={TITLE} cancelButtonText="common/cancel" onDismiss={dismiss}>
        <Text style={styles.text}>{EXPLANATION + errorCode}</Text>
      </WarningMessage>
    </OverlayCard>
  </WithRelooking>
);

const styles = StyleSheet.create({
  text: { marginBottom: 12, color: colors.grey800, fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
