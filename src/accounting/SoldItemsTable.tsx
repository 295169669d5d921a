import { FootedTable } from '../components/tables/FootedTable';
import { formatFloat } from '../helpers/numbers';
import { formatPrice } from '../helpers/prices';
import { useTranslate } from '../i18n/translation';
import type { StatisticsPeriod } from '../reports/period';
import { AccountsPage } from './AccountsPage';
import { type ItemsRow, itemsRows, modelRows, type RevenuesBySeller, type RevenuesSoldAhead } from './soldItems';
import { useAccounts } from './useAccounts';

interface SoldItemsTableProps<Reply> extends Partial<StatisticsPeriod> {
  /** The server function that knows them. */
  asked: string;
  tableOf: (reply: Reply) => ReturnType<typeof itemsRows>;
  title: string;
  hasMargin?: boolean;
}

/** What was sold of each item of the catalogue. */
function SoldItemsTable<Reply>({ asked, tableOf, title, hasMargin = false, ...shown }: SoldItemsTableProps<Reply>) {
  const translate = useTranslate();
  const answer = useAccounts<Reply>(asked, shown);
  const cellsOf = (name: string, { revenue, amount, margin, discount }: ItemsRow) => [
    { text: name },
    { text: formatPrice(revenue), isAmount: true },
    { text: formatFloat(amount), isAmount: true },
    ...(hasMargin ? [{ text: formatPrice(margin), isAmount: true }] : []),
    { text: formatPrice(discount), isAmount: true },
  ];
  const nameOf = ({ name }: ItemsRow) =>
    name === '' || name === 'Other' ? translate('pos/period/dashboard/calendarsTable/notAttributed') : name;
  return (
    <AccountsPage answer={answer}>
      {(found) => (
        <FootedTable
          {...tableOf(found)}
          header={[
            title,
            'pos/period/dashboard/amount',
            'pos/period/dashboard/quantity',
            ...(hasMargin ? ['pos/period/dashboard/margin'] : []),
            'pos/period/dashboard/discount',
          ]}
          formatRow={(row) => Object.assign(cellsOf(nameOf(row), row), { isSubHeader: row.isSet })}
          formatFooter={(totals) => cellsOf(translate('common/total'), totals)}
        />
      )}
    </AccountsPage>
  );
}

const servicesOf = ({ byService }: RevenuesBySeller) => itemsRows(byService);
const productsOf = ({ byProduct }: RevenuesBySeller) => itemsRows(byProduct);
const giftVouchersOf = ({ byGiftVoucher }: RevenuesSoldAhead) => modelRows(byGiftVoucher);
const curesOf = ({ byCure }: RevenuesSoldAhead) => modelRows(byCure);

const bySeller = 'getBusinessRevenuesBySeller';
const soldAhead = 'getBusinessRevenuesByCure';

export const ServicesTable = (shown: Partial<StatisticsPeriod>) => (
  <SoldItemsTable {...shown} asked={bySeller} tableOf={servicesOf} title="pos/period/dashboard/revenueService" />
);

export const ProductsTable = (shown: Partial<StatisticsPeriod>) => (
  <SoldItemsTable
    {...shown}
    asked={bySeller}
    tableOf={productsOf}
    title="pos/period/dashboard/revenueProduct"
    hasMargin
  />
);

export const GiftVouchersTable = (shown: Partial<StatisticsPeriod>) => (
  <SoldItemsTable
    {...shown}
    asked={soldAhead}
    tableOf={giftVouchersOf}
    title="pos/period/dashboard/revenueGiftVoucher"
  />
);

export const CuresTable = (shown: Partial<StatisticsPeriod>) => (
  <SoldItemsTable {...shown} asked={soldAhead} tableOf={curesOf} title="pos/period/dashboard/revenueCure" />
);
