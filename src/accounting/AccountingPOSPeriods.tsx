import { DateTime } from 'luxon';
import { Sideways } from '../components/layout/Sideways';
import { FootedTable } from '../components/tables/FootedTable';
import { formatDate } from '../helpers/dates';
import { PERIOD_TYPE_YEAR } from '../helpers/periods';
import { formatPrice } from '../helpers/prices';
import { useTranslate } from '../i18n/translation';
import { FiguresPage } from '../reports/FiguresPage';
import type { StatisticsPeriod } from '../reports/period';
import { cashMovementsTable, type RegisterPeriodSums } from './cashMovements';
import { useRegisterAccounts } from './useAccounts';

const amountCell = (amount: number) => ({ text: formatPrice(amount, false, true), isAmount: true });
const timeCell = (time: number) => ({ text: formatDate(DateTime.fromMillis(time), 'dayMonthTime') });

const HEADER = [
  'pos/accountingPeriod/revenue/period',
  'pos/accountingPeriod/revenue/endDate',
  'pos/accountingPeriod/operations/initialAmount',
  'pos/accountingPeriod/operations/types/deposit',
  'pos/accountingPeriod/operations/types/withdrawal',
  'pos/accountingPeriod/operations/types/exceptionalWithdrawal',
  'pos/accountingPeriod/operations/cashIn',
  'pos/accountingPeriod/operations/types/adjustment',
  'pos/accountingPeriod/operations/finalAmount',
];

/** The working periods of the register within a period of the accounts, with what each took and gave in cash. */
export function AccountingPOSPeriods(period: StatisticsPeriod) {
  const translate = useTranslate();
  const isYear = period.periodType === PERIOD_TYPE_YEAR;
  const answer = useRegisterAccounts<Readonly<Record<string, RegisterPeriodSums>>>(
    isYear ? undefined : 'getBusinessPosPeriods',
    period,
  );
  return (
    <FiguresPage
      answer={answer}
      period={period}
      emptyText="pos/accountingPeriod/operations/yearAlert"
      errorText="pos/accountingPeriod/operations/notLoaded"
    >
      {(periods) => (
        // Below this, amounts of four figures break in two.
        <Sideways leastWidth={988}>
          <FootedTable
            allowAutoHeight
            scrollEnabled={false}
            {...cashMovementsTable(Object.values(periods))}
            header={HEADER}
            formatRow={({ createdAt, closedAt, initialAmount, finalAmount, ...movements }) => [
              timeCell(createdAt),
              closedAt ? timeCell(closedAt) : null,
              amountCell(initialAmount),
              amountCell(movements.deposit),
              amountCell(movements.withdrawal),
              amountCell(movements.exceptionalWithdrawal),
              amountCell(movements.cashIn),
              amountCell(movements.adjustment),
              finalAmount === undefined ? null : amountCell(finalAmount),
            ]}
            formatFooter={(sums) => [
              { text: translate('pos/accountingPeriod/tips/total') },
              null,
              null,
              amountCell(sums.deposit),
              amountCell(sums.withdrawal),
              amountCell(sums.exceptionalWithdrawal),
              { text: formatPrice(sums.cashIn), isAmount: true },
              { text: formatPrice(sums.adjustment), isAmount: true },
              null,
            ]}
          />
        </Sideways>
      )}
    </FiguresPage>
  );
}
