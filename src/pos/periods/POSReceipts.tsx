import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Sideways } from '../../components/layout/Sideways';
import { FootedTable } from '../../components/tables/FootedTable';
import { TAG_TYPES } from '../../components/tables/Tag';
import { canOpen, openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import { PAID_RECEIPT_STATUS } from '../../core/vocabulary';
import { formatDate } from '../../helpers/dates';
import { times } from '../../helpers/lists';
import { formatPrice } from '../../helpers/prices';
import { shouldDisplayReceiptNumberSelector } from './receiptRights';
import { posPeriodReceiptsSelector } from './tableSelectors';

/** An equal share of a small tablet would break its longest word. */
const STATUS = { width: 130 };

/** Two columns, with the padding that the second one would have. */
const SUM = { flexGrow: 2, flexBasis: 50 };

/** The receipts of a period. A touch opens one. */
export function POSReceipts({ periodId = '' }: { periodId?: string }) {
  const dispatch = useDispatch();
  const select = useMemo(posPeriodReceiptsSelector, []);
  const { rows, footer } = useSelector((state: State) => select(state, { periodId }));
  const opensReceipts = canOpen('POSReceipt');
  const showsNumber = useSelector(shouldDisplayReceiptNumberSelector);

  return (
    <Sideways leastWidth={744}>
      <FootedTable
        allowAutoHeight
        rows={rows}
        footer={footer}
        looks={String(showsNumber)}
        header={[
          'pos/period/receipts/sequence',
          ...(showsNumber ? ['pos/period/receipts/number'] : []),
          'pos/period/receipts/time',
          { text: 'pos/period/receipts/status', ...STATUS },
          'pos/period/receipts/customer',
          'pos/period/receipts/total',
          ...(opensReceipts ? ['pos/period/receipts/actions'] : []),
        ]}
        formatRow={({ sequence, number, date, status, customer, total }) => [
          { text: sequence },
          ...(showsNumber ? [{ text: number }] : []),
          { text: formatDate(date, 'LT') },
          {
            ...STATUS,
            label: `pos/receipt/status/${status}`,
            tagType: status === PAID_RECEIPT_STATUS ? TAG_TYPES.BLUE : TAG_TYPES.RED,
          },
          { text: customer, textStyle: styles.name },
          { text: formatPrice(total, false, true), isAmount: true },
          ...(opensReceipts ? [{ localizedText: 'pos/period/receipts/manage', isLink: true }] : []),
        ]}
        formatFooter={({ total, count }) => [
          ...times(showsNumber ? 3 : 2, () => null),
          STATUS,
          // The sum takes the room of the customer, whose cell stays: titles without rows go by the cells of the footer.
          { style: styles.none },
          { text: `${formatPrice(total, false, true)} (${count})`, isAmount: true, style: SUM },
          ...(opensReceipts ? [null] : []),
        ]}
        onPressRow={
          opensReceipts
            ? ({ id }) => dispatch(openModal('POSReceipt', { periodId, receiptId: id, asRoute: true }))
            : undefined
        }
      />
    </Sideways>
  );
}

const styles = StyleSheet.create({
  none: { display: 'none' },
  // Amounts leave room before them: long names use it.
  name: { marginRight: -8 },
});
