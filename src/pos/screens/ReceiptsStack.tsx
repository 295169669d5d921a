import { List } from 'immutable';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { LocalizedText } from '../../components/LocalizedText';
import { EmptyState } from '../../components/layout/EmptyState';
import { VirtualizedListImmutableMap } from '../../components/lists/VirtualizedListImmutableMap';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import { formatDate } from '../../helpers/dates';
import { receiptWasRemovedFromStack, userFocusedOnReceipt } from '../sale/actions';
import type { CurrentReceipt } from '../sale/records';
import { stackReceiptAppointmentDate } from '../sale/selectors';

/** The sales that were put aside, the last one first. */
export function ReceiptsStack() {
  const stack = useSelector((state: State) => state.pos.receiptsStack.stack);
  if (stack.length === 0) {
    return (
      <View style={styles.screen}>
        <EmptyState localizedText="pos/receiptsStack/emptyStack" />
      </View>
    );
  }
  return (
    <VirtualizedListImmutableMap<CurrentReceipt>
      immutableData={List<CurrentReceipt>(stack)}
      renderItem={({ item, itemKey }) => <ParkedReceiptRow receipt={item} index={Number(itemKey)} />}
      style={styles.screen}
    />
  );
}

function ParkedReceiptRow({ receipt, index }: { receipt: CurrentReceipt; index: number }) {
  const dispatch = useDispatch();
  const date = useSelector((state: State) => stackReceiptAppointmentDate(state, { receipt }));
  const takeUp = () => {
    dispatch(userFocusedOnReceipt({ index }));
    dispatch(openModal('POSCurrentSale', { asRoute: true, restoreReceiptOnCancel: true }));
  };
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        {receipt.customer && <Text style={[styles.text, styles.name]}>{receipt.customer.name}</Text>}
        {date && (
          <LocalizedText
            path="pos/receiptsStack/appointmentDate"
            args={{ day: formatDate(date, 'dayMonth'), time: formatDate(date, 'LT') }}
            style={styles.text}
          />
        )}
        {receipt.lines.map(({ title }, line) => (
          <Text key={line} style={styles.text}>
            {title}
          </Text>
        ))}
      </View>
      <Link text="actions/edit" onPress={takeUp} />
      <Link text="actions/delete" onPress={() => dispatch(receiptWasRemovedFromStack({ index, receipt }))} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, padding: 28, backgroundColor: colors.grey000 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    marginBottom: 16,
    padding: 20,
    backgroundColor: colors.white,
    borderRadius: 6,
    borderWidth: UI.borderWidth,
    borderColor: colors.borderGrey,
  },
  texts: { flex: 1, gap: 4 },
  text: { color: colors.grey900, fontSize: 14, lineHeight: 20 },
  name: { fontWeight: UI.fontWeights.bold },
});
