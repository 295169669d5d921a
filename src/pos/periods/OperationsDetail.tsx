import { useMemo } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { Sideways } from '../../components/layout/Sideways';
import { FootedTable } from '../../components/tables/FootedTable';
import { currentBusinessCountryCode } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import {
  DEPOSIT_PERIOD_OPERATION,
  EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION,
  WITHDRAWAL_PERIOD_OPERATION,
} from '../../core/vocabulary';
import { formatDate } from '../../helpers/dates';
import { formatPrice } from '../../helpers/prices';
import { posPeriodOperationsSelector } from './tableSelectors';
import type { OperationRow } from './tables';

const COLUMNS = [
  DEPOSIT_PERIOD_OPERATION,
  WITHDRAWAL_PERIOD_OPERATION,
  EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION,
] as const;

const amountCell = (amount: number) => ({ text: formatPrice(amount, false, true), isAmount: true });

/** The movements of cash of a period, one by one. */
export function OperationsDetail({ periodId, onBack }: { periodId?: string; onBack: () => void }) {
  const select = useMemo(posPeriodOperationsSelector, []);
  const { rows, footer } = useSelector((state: State) => select(state, { periodId }));
  const isGerman = useSelector(currentBusinessCountryCode) === 'DE';
  const describe = ({ comment, withdrawalType }: OperationRow) =>
    [comment, isGerman && withdrawalType && `(${withdrawalType})`].filter(Boolean).join(' ');
  return (
    <View>
      <Sideways leastWidth={744}>
        <FootedTable
          allowAutoHeight
          looks={String(isGerman)}
          scrollEnabled={false}
          rows={rows}
          footer={footer}
          header={[
            'pos/period/operations/operation/time',
            'pos/period/operations/operation/comment',
            ...COLUMNS.map((type) => `pos/period/operations/${type}`),
            'pos/period/operations/operation/total',
          ]}
          formatRow={(row) => [
            { text: formatDate(row.date, 'LT') },
            { text: describe(row) },
            ...COLUMNS.map((type) => (type === row.type ? amountCell(row.entered) : { isAmount: true })),
            amountCell(row.amount),
          ]}
          formatFooter={({ total, amounts }) => [
            null,
            null,
            ...COLUMNS.map((type) => amountCell(amounts[type] ?? 0)),
            amountCell(total),
          ]}
        />
      </Sideways>
      <Link text="actions/back" onPress={onBack} />
    </View>
  );
}
