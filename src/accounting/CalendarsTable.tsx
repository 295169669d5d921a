import { FootedTable } from '../components/tables/FootedTable';
import { formatFloat } from '../helpers/numbers';
import { formatPrice } from '../helpers/prices';
import { useTranslate } from '../i18n/translation';
import type { StatisticsPeriod } from '../reports/period';
import { AccountsPage } from './AccountsPage';
import type { RevenuesBySeller } from './soldItems';
import { useAccounts } from './useAccounts';

const HEADER = [
  'pos/period/dashboard/revenueCalendar/people',
  'pos/period/dashboard/calendarsTable/total',
  'pos/period/dashboard/calendarsTable/services',
  'pos/period/dashboard/calendarsTable/products',
  'pos/period/dashboard/calendarsTable/others',
  'pos/period/dashboard/calendarsTable/discountTotal',
];

type Sold = Pick<RevenuesBySeller, 'totals' | 'byService' | 'byProduct' | 'byOther'>;

const cellsOf = (name: string, { totals, byService, byProduct, byOther }: Sold) => [
  { text: name },
  ...[totals, byService.totals, byProduct.totals, byOther.totals].map(({ totalRevenue, totalAmount }) => ({
    text: `${formatPrice(totalRevenue)} (${formatFloat(totalAmount)})`,
    isAmount: true,
  })),
  { text: formatPrice(totals.totalDiscount), isAmount: true },
];

/** What everybody has sold in a period. */
export function CalendarsTable(shown: Partial<StatisticsPeriod>) {
  const translate = useTranslate();
  const answer = useAccounts<RevenuesBySeller>('getBusinessRevenuesBySeller', shown);
  const nameOf = (name: string) =>
    name === 'NOT_ATTRIBUTED' ? translate('pos/period/dashboard/calendarsTable/notAttributed') : name;
  return (
    <AccountsPage answer={answer}>
      {(found) => (
        <FootedTable
          rows={found.bySeller ?? []}
          footer={{ ...found, isFooter: true as const }}
          header={HEADER}
          formatRow={({ sellerName, totals, data }) => cellsOf(nameOf(sellerName), { ...data, totals })}
          formatFooter={(all) => cellsOf(translate('common/total'), all)}
        />
      )}
    </AccountsPage>
  );
}
