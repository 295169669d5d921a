import { PAYMENT_METHODS } from '../core/vocabulary';
import { capitalize } from '../helpers/texts';
import { useTranslate } from '../i18n/translation';
import type { StatisticsPeriod } from '../reports/period';
import { SalesByTime } from './SalesByTime';
import { paymentsTable, type RevenuesByPaymentMethod } from './salesTable';
import { useAccounts } from './useAccounts';

/** What was paid in a period, by the way of paying. */
export function AccountingPayments(shown: Partial<StatisticsPeriod>) {
  const translate = useTranslate();
  const answer = useAccounts<RevenuesByPaymentMethod>('getBusinessRevenuesByPaymentMethod', shown);
  const titleOf = (name: string) =>
    PAYMENT_METHODS.some((method) => method === name)
      ? translate(`pos/period/payments/methods/${name}`)
      : capitalize(name);
  return (
    <SalesByTime
      answer={answer}
      periodType={shown.periodType}
      tableOf={(found) => paymentsTable(found, titleOf, translate('common/total'))}
    />
  );
}
