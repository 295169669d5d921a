import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import { WarningIcon } from '../../components/indicators/WarningIcon';
import { LocalizedText } from '../../components/LocalizedText';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { WarningMessage } from '../../components/layers/WarningMessage';
import { WithRelooking } from '../../components/relooking';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { formatPrice } from '../../helpers/prices';
import { openPendingReceiptTPE } from '../sale/actions';

interface PendingReceiptTPEModalProps {
  totalPrice: number;
  saleId: string;
  dismiss: () => void;
}

/** A card was charged and no receipt was made: the only way on is to make it. */
export function PendingReceiptTPEModalComponent({ totalPrice, saleId, dismiss }: PendingReceiptTPEModalProps) {
  const dispatch = useDispatch();
  const submit = () => {
    dismiss();
    dispatch(openPendingReceiptTPE({ saleId }));
  };
  return (
    <WithRelooking>
      <OverlayCard role="alertdialog" layer={UI.layers.prompt}>
        <WarningMessage
          icon={WarningIcon}
          localizedTitle="tpe/payment/modal/pendingPayment/title"
          submitButtonText="tpe/payment/modal/pendingPayment/submit"
          onSubmit={submit}
        >
          <LocalizedText
            path="tpe/payment/modal/pendingPayment/description"
            args={{ amount: formatPrice(totalPrice, false, true) }}
            style={styles.body}
          />
        </WarningMessage>
      </OverlayCard>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  body: { marginBottom: 12, color: colors.grey800, fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
