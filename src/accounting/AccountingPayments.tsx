import { PAYMENT_METHODS } from '../core/vocabulary';
import { capitalize } from '../helpers/texts';
import { useTranslate } from '../i18n/translation';
import type { StatisticsPeriod } from '../reports/period';
import { SalesByTime } from './SalesByTime';
import { paymentsTable } from './salesTable';
import { useAccounts } from './useAccounts';

/** What was paid in a period, by the way of paying. */
export function AccountingPayments(period: StatisticsPeriod) {
  const translate = useTranslate();
  const answer = useAccounts('getBusinessRevenuesByPaymentMethod', period);
  const titleOf = (name: string) =>
    PAYMENT_METHODS.some((method) => method === name)
      ? translate(`pos/period/payments/methods/${name}`)
      : capitalize(name);
  return (
    <SalesByTime
      answer={answer}
      period={period}
      tableOf={(found) => paymentsTable(found, titleOf, translate('common/total'))}
    />
  );
}
