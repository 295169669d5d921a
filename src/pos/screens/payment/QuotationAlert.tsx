import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Button } from '../../../components/buttons/Button';
import { LocalizedText } from '../../../components/LocalizedText';
import { OverlayCard } from '../../../components/layers/OverlayCard';
import { colors, UI } from '../../../components/theme';
import { userRequestedQuotation } from '../../sale/actions';

const CHANNELS = ['print', 'email', 'sms'] as const;

/** Asks how a quotation reaches the customer. */
export function QuotationAlert({ dismiss }: { dismiss: () => void }) {
  const dispatch = useDispatch();
  return (
    <OverlayCard layer={UI.layers.prompt} style={styles.card}>
      <LocalizedText path="pos/paymentForm/quotationAlert/message" style={styles.question} />
      <View style={styles.answers}>
        {CHANNELS.map((channel) => (
          <Button
            key={channel}
            noUpcase
            text={`pos/paymentForm/quotationAlert/${channel}`}
            onPress={() => {
              dispatch(userRequestedQuotation({ [channel]: true }));
              dismiss();
            }}
          />
        ))}
      </View>
    </OverlayCard>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 600, padding: 28, gap: 24 },
  question: { color: colors.grey900, fontSize: 16, textAlign: 'center', fontWeight: UI.fontWeights.bold },
  answers: { flexDirection: 'row', justifyContent: 'center', gap: 12 },
});
