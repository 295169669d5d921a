import { formatVATRate } from '../helpers/vatRates';
import { useTranslate } from '../i18n/translation';
import type { StatisticsPeriod } from '../reports/period';
import { SalesByTime } from './SalesByTime';
import { type RevenuesByVat, vatTable } from './salesTable';
import { useAccounts } from './useAccounts';

/** The VAT of a period, by rate. */
export function AccountingVAT(shown: Partial<StatisticsPeriod>) {
  const translate = useTranslate();
  const answer = useAccounts<RevenuesByVat>('getBusinessRevenuesByVat', shown);
  return (
    <SalesByTime
      answer={answer}
      periodType={shown.periodType}
      tableOf={(found) => vatTable(found, formatVATRate, translate('common/total'))}
    />
  );
}
