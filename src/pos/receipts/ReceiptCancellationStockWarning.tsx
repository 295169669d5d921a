import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { businessProducts } from '../../catalogue/products/state';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme';
import { useTranslate } from '../../i18n/translation';
import type { StoredReceipt } from '../receipt';

/** Names the products that go back on the shelf. */
export function ReceiptCancellationStockWarning({ receipt }: { receipt: StoredReceipt }) {
  const products = useSelector(businessProducts);
  const translate = useTranslate();
  const quantities = new Map<string, number>();
  for (const { productId, quantity } of receipt.lines) {
    if (productId) quantities.set(productId, (quantities.get(productId) ?? 0) + (quantity || 1));
  }
  if (quantities.size === 0) return null;
  return (
    <View style={styles.box}>
      <LocalizedText path="pos/receiptCancellationForm/stockWarning" style={styles.text} />
      {[...quantities].map(([id, quantity]) => (
        <Text key={id} style={styles.text}>
          {[
            translate('punctuation/rightSpacedHyphen'),
            products.get(id)?.name,
            translate('punctuation/colon'),
            quantity,
          ].join('')}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { gap: 4, marginTop: 20, padding: 16, borderRadius: 6, backgroundColor: colors.grey100 },
  text: { color: colors.grey900, fontSize: 14, lineHeight: 20 },
});
