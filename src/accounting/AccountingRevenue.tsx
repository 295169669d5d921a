import { useTranslate } from '../i18n/translation';
import type { StatisticsPeriod } from '../reports/period';
import { SalesByTime } from './SalesByTime';
import { revenueTable } from './salesTable';
import { useAccounts } from './useAccounts';

const TITLES = [
  'pos/accountingPeriod/revenue/services',
  'pos/accountingPeriod/revenue/products',
  'pos/accountingPeriod/revenue/other',
  'pos/accountingPeriod/revenue/vatExlTotal',
  'common/total',
];

/** What was sold in a period, by kind. */
export function AccountingRevenue(period: StatisticsPeriod) {
  const translate = useTranslate();
  const answer = useAccounts('getBusinessRevenues', period);
  const titles = TITLES.map((title) => translate(title));
  return <SalesByTime answer={answer} period={period} tableOf={(revenues) => revenueTable(revenues, titles)} />;
}
