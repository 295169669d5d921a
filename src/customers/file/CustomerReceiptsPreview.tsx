import { DateTime } from 'luxon';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { formatDate } from '../../helpers/dates';
import { formatPrice } from '../../helpers/prices';
import { showReceipt } from '../../pos/receipts/showReceipt';
import type { ReceiptLine, ReceiptSummary } from './history';

interface Named {
  readonly name?: string | null;
}
type Names = ReadonlyMap<string, Named> | { get(id: string): Named | undefined };

/** The catalogue by id: for what was sold before receipts noted its title. */
export interface Goods {
  readonly products?: Names;
  readonly services?: Names;
  readonly cures?: Names;
  readonly giftVouchers?: Names;
}

const titleOf = (line: ReceiptLine, { products, services, cures, giftVouchers }: Goods): string =>
  line.title ||
  (
    products?.get(line.productId ?? '') ??
    services?.get(line.serviceId ?? '') ??
    cures?.get(line.cureId ?? '') ??
    giftVouchers?.get(line.giftVoucherId ?? '')
  )?.name ||
  '';

/** What a customer paid for, receipt by receipt. */
export function CustomerReceiptsPreview({ items, ...goods }: Goods & { items: readonly ReceiptSummary[] }) {
  const dispatch = useDispatch();
  return items.map(({ receiptId, posPeriodId, createdAt, lines }) => {
    const at = DateTime.fromMillis(createdAt);
    return (
      <View key={receiptId} style={styles.card}>
        <View style={styles.date}>
          <LocalizedText path="vevent/preview/atDate" />
          <Text style={styles.bold}>{formatDate(at, 'shortWeekdayDate')}</Text>
          <LocalizedText path="vevent/preview/atTime" />
          <Text style={styles.bold}>{formatDate(at, 'LT')}</Text>
        </View>
        <View style={styles.lines}>
          {lines.map((line, index) => (
            <View key={index} style={styles.line}>
              <Text style={styles.price}>{formatPrice(line.price, false, true)}</Text>
              <Text style={styles.title}>{titleOf(line, goods)}</Text>
            </View>
          ))}
          <Link
            text="customers/receiptPreview/seeTicket"
            onPress={() => dispatch(showReceipt({ periodId: posPeriodId, receiptId }))}
            style={styles.link}
          />
        </View>
      </View>
    );
  });
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: 24,
    marginBottom: 12,
    padding: 16,
    borderRadius: 5,
    backgroundColor: colors.white,
  },
  date: { flexDirection: 'row', flexWrap: 'wrap', gap: 4, width: 170 },
  bold: { fontWeight: UI.fontWeights.bold },
  lines: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', gap: 16 },
  price: { width: 90, textAlign: 'right' },
  title: { flex: 1 },
  link: { alignSelf: 'flex-start', paddingHorizontal: 0, paddingBottom: 0 },
});
