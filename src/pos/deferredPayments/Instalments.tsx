import { DateTime } from 'luxon';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { businessAllCustomPaymentMethods } from '../../catalogue/paymentMethods/state';
import { Text } from '../../components/Text';
import { TAG_TYPES, Tag, type TagType } from '../../components/tables/Tag';
import { colors } from '../../components/theme';
import { CASH_IN, COMING, PAID, REFUND } from '../../core/vocabulary';
import { formatDate } from '../../helpers/dates';
import { asList } from '../../helpers/lists';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import { paymentMethodName } from '../receipt';
import type { DeferredPaymentStatus, EnhancedDeferredPayment } from './records';

const TAGS: Readonly<Partial<Record<DeferredPaymentStatus, TagType>>> = {
  [COMING]: TAG_TYPES.LIGHT_GREY,
  [CASH_IN]: TAG_TYPES.ORANGE,
  [PAID]: TAG_TYPES.BLUE,
  [REFUND]: TAG_TYPES.GREEN,
};

export const tagOfStatus = (status: DeferredPaymentStatus): TagType => TAGS[status] ?? TAG_TYPES.RED;

/** The instalments of a sale: when, how and whether each is paid. */
export function Instalments({ instalments }: { instalments: EnhancedDeferredPayment['payments'] }) {
  const methods = useSelector(businessAllCustomPaymentMethods);
  const translate = useTranslate();
  return instalments.map(([key, { cancelledAt, paidAt, dueDate, paymentMethods, status, amount }]) => {
    const method = asList(paymentMethods)
      .map((payment) => payment.method)
      .join('');
    return (
      <View key={key} style={styles.row}>
        <Text style={styles.date}>{formatDate(DateTime.fromMillis(cancelledAt || paidAt || dueDate || 0), 'l')}</Text>
        <Text numberOfLines={3} style={styles.method}>
          {method && paymentMethodName(method, methods, translate)}
        </Text>
        <Tag type={tagOfStatus(status)} localizedText={`pos/deferredPayments/status/${status}`} />
        <Text style={styles.amount}>{formatPrice(amount, false, true)}</Text>
      </View>
    );
  });
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 28 },
  date: { width: 84, color: colors.grey900, fontSize: 14 },
  method: { flex: 1, color: colors.grey900, fontSize: 14, lineHeight: 20 },
  amount: { minWidth: 60, textAlign: 'right', color: colors.grey900, fontSize: 14 },
});
