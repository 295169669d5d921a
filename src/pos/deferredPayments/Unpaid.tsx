import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import { WarningIcon } from '../../components/indicators/WarningIcon';
import { LocalizedText } from '../../components/LocalizedText';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { WarningMessage } from '../../components/layers/WarningMessage';
import { WithRelooking } from '../../components/relooking';
import { colors, UI } from '../../components/theme';
import type { ModalScreens } from '../../core/modalScreens';
import { userMarkAsUnpaid } from './state';

/** Asks whether the rest of a payment in instalments is really given up. */
export function Unpaid({ id, customer, amount, dismiss }: ModalScreens['Unpaid'] & { dismiss?: () => void }) {
  const dispatch = useDispatch();
  const giveUp = () => {
    dispatch(userMarkAsUnpaid({ id }));
    dismiss?.();
  };
  return (
    <WithRelooking>
      <OverlayCard role="alertdialog" layer={UI.layers.modalForm} onDismiss={dismiss} overlayStyle={styles.overlay}>
        <WarningMessage
          icon={WarningIcon}
          localizedTitle="pos/deferredPayments/listView/actions/unpaid"
          submitButtonText="pos/deferredPayments/listView/actions/unpaid"
          submitButtonStyle={styles.submit}
          onSubmit={giveUp}
          cancelButtonText="actions/cancel"
          cancelButtonStyle={styles.cancel}
          onDismiss={dismiss}
        >
          <LocalizedText path="pos/deferredPayments/unpaid_content" args={{ customer, amount }} style={styles.text} />
          <LocalizedText path="pos/deferredPayments/unpaid_warning" style={styles.text} />
        </WarningMessage>
      </OverlayCard>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  overlay: { justifyContent: 'flex-start', paddingVertical: 30 },
  text: { marginBottom: 12, color: colors.grey800, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  submit: { backgroundColor: colors.red600 },
  cancel: { borderWidth: UI.borderWidth, borderColor: colors.grey900, boxShadow: 'none' },
});
