import { formatVATRate } from '../helpers/vatRates';
import { useTranslate } from '../i18n/translation';
import type { StatisticsPeriod } from '../reports/period';
import { SalesByTime } from './SalesByTime';
import { vatTable } from './salesTable';
import { useAccounts } from './useAccounts';

/** The VAT of a period, by rate. */
export function AccountingVAT(period: StatisticsPeriod) {
  const translate = useTranslate();
  const answer = useAccounts('getBusinessRevenuesByVat', period);
  return (
    <SalesByTime
      answer={answer}
      period={period}
      tableOf={(found) => vatTable(found, formatVATRate, translate('common/total'))}
    />
  );
}
