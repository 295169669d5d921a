import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { formatPrice } from '../../helpers/prices';
import type { Refund } from './useRefund';

const Row = ({ path, text, isBold }: { path: string; text: string; isBold?: boolean }) => (
  <View style={styles.row}>
    <LocalizedText path={path} style={[styles.text, isBold && styles.bold]} />
    <Text style={[styles.text, isBold && styles.bold]}>{text}</Text>
  </View>
);

const priceText = (amount: number): string => formatPrice(amount, false, true);

const noteOf = ({ isInInstalments, soldCures }: Refund): string => {
  if (!isInInstalments) return 'pos/receiptCancellation/curesInfo';
  return soldCures ? 'pos/receiptCancellation/curesAndDeadlinesInfo' : 'pos/receiptCancellation/deadlinesInfo';
};

/** Tells why less is given back than the sale was worth. */
export function RefundInfo({ refund }: { refund: Refund }) {
  const { receiptPaidTotal, alreadyPaidTotal, cureUsedAmount, total, isInInstalments, soldCures, isOwing } = refund;
  const sign = total > 0 ? '-' : total < 0 ? '+' : '';
  return (
    <View style={styles.boxes}>
      <View style={styles.box}>
        <Row path="pos/receiptCancellation/cancelledReceiptAmount" text={priceText(receiptPaidTotal)} />
      </View>
      <View style={styles.box}>
        {isInInstalments && <Row path="pos/receiptCancellation/amountAlreadyPaid" text={priceText(alreadyPaidTotal)} />}
        {soldCures && (
          <Row path="pos/receiptCancellation/cureAlreadyConsumedAmount" text={priceText(0 - cureUsedAmount)} />
        )}
        <Row
          isBold
          path={isOwing ? 'pos/receiptCancellation/regularize' : 'pos/receiptCancellation/refund'}
          text={`${sign}${priceText(Math.abs(total))}`}
        />
        <LocalizedText path={noteOf(refund)} style={styles.note} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  boxes: { gap: 12, marginBottom: 20 },
  box: {
    width: 504,
    maxWidth: '100%',
    gap: 8,
    padding: 16,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    borderRadius: 6,
  },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  text: { color: colors.grey900, fontSize: 14, lineHeight: 20 },
  bold: { fontWeight: UI.fontWeights.bold },
  note: { color: colors.grey500, fontSize: 13, lineHeight: 18 },
});
