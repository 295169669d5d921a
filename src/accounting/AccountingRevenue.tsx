import { useTranslate } from '../i18n/translation';
import type { StatisticsPeriod } from '../reports/period';
import { SalesByTime } from './SalesByTime';
import { type Revenues, revenueTable } from './salesTable';
import { useAccounts } from './useAccounts';

const TITLES = [
  'pos/accountingPeriod/revenue/services',
  'pos/accountingPeriod/revenue/products',
  'pos/accountingPeriod/revenue/other',
  'pos/accountingPeriod/revenue/vatExlTotal',
  'common/total',
];

/** What was sold in a period, by kind. */
export function AccountingRevenue(shown: Partial<StatisticsPeriod>) {
  const translate = useTranslate();
  const answer = useAccounts<Revenues>('getBusinessRevenues', shown);
  const titles = TITLES.map((title) => translate(title));
  return (
    <SalesByTime answer={answer} periodType={shown.periodType} tableOf={(revenues) => revenueTable(revenues, titles)} />
  );
}
