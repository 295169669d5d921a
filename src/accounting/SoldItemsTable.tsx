import { useSelector } from 'react-redux';
import { businessAllProductsTree } from '../catalogue/products/state';
import { businessAllServicesTree } from '../catalogue/services/state';
import { FiguresTable } from '../components/figures/FiguresTable';
import type { SelectItems } from '../components/selects/items';
import { type Answered, replyIn } from '../data/ServerAnswer';
import { useTranslate } from '../i18n/translation';
import { DetailChoice } from '../reports/DetailChoice';
import { FiguresPage } from '../reports/FiguresPage';
import { computeColWidth } from '../reports/labels';
import type { StatisticsPeriod } from '../reports/period';
import { businessAllCures } from '../vouchers/cures';
import { businessAllGiftVouchers } from '../vouchers/giftVouchers';
import {
  LISTED,
  rowsOfModels,
  rowsOfSets,
  type SoldRows,
  sellersOfItem,
  sellersOfModel,
  soldColumns,
  soldFigures,
  soldName,
} from './soldItems';
import { useAccounts } from './useAccounts';

interface SoldTableProps extends SoldRows {
  title: string;
  hasMargin: boolean;
  isComparing: boolean;
}

/** What was sold, by item or by seller. */
function SoldTable({ rows, total, title, hasMargin, isComparing }: SoldTableProps) {
  const translate = useTranslate();
  return (
    <FiguresTable
      title={title}
      columns={soldColumns(hasMargin)}
      rows={rows.map(({ name, isGroup, sold }) => ({
        name: soldName(name, translate),
        isGroup,
        figures: soldFigures(sold, hasMargin),
      }))}
      total={{ name: translate('common/total'), figures: soldFigures(total, hasMargin) }}
      isComparing={isComparing}
      nameWidth={isComparing ? 300 : 260}
      // Little may have been sold of what is compared with much more.
      figureWidth={isComparing ? Math.max(270, computeColWidth(total.revenue.value)) : undefined}
    />
  );
}

interface SoldItemsPageProps<Reply> {
  period: StatisticsPeriod;
  answer: Answered<Reply>;
  rowsOf: (reply: Reply) => SoldRows;
  /** Who sold one of them. */
  sellersOf: (reply: Reply, id: string) => SoldRows;
  title: string;
  items: SelectItems;
  /** Of the choice that opens the sellers. */
  placeholder: string;
  hasMargin?: boolean;
}

/** What was sold of each item of the catalogue, and below it who sold the one that is chosen. */
function SoldItemsPage<Reply>({ period, answer, rowsOf, sellersOf, ...page }: SoldItemsPageProps<Reply>) {
  const { title, items, placeholder, hasMargin = false } = page;
  const look = { hasMargin, isComparing: period.comparedWith !== undefined };
  const known = replyIn(answer);
  const details = (
    <DetailChoice items={items} placeholder={placeholder}>
      {(id) =>
        known && <SoldTable {...sellersOf(known, id)} {...look} title="pos/period/dashboard/revenueCalendar/people" />
      }
    </DetailChoice>
  );
  return (
    <FiguresPage answer={answer} period={period} footer={details}>
      {(reply) => <SoldTable {...rowsOf(reply)} {...look} title={title} />}
    </FiguresPage>
  );
}

export const ServicesTable = (period: StatisticsPeriod) => (
  <SoldItemsPage
    period={period}
    answer={useAccounts('getBusinessRevenuesBySeller', period)}
    rowsOf={({ byService }) => rowsOfSets(byService, LISTED.sold)}
    sellersOf={(found, id) => sellersOfItem(found, 'byService', id)}
    title="pos/period/dashboard/revenueService"
    items={useSelector(businessAllServicesTree)}
    placeholder="pos/period/dashboard/servicesTable/details"
  />
);

export const ProductsTable = (period: StatisticsPeriod) => (
  <SoldItemsPage
    period={period}
    answer={useAccounts('getBusinessRevenuesBySeller', period)}
    rowsOf={({ byProduct }) => rowsOfSets(byProduct)}
    sellersOf={(found, id) => sellersOfItem(found, 'byProduct', id)}
    title="pos/period/dashboard/revenueProduct"
    items={useSelector(businessAllProductsTree)}
    placeholder="pos/period/dashboard/productsTable/details"
    hasMargin
  />
);

export const GiftVouchersTable = (period: StatisticsPeriod) => (
  <SoldItemsPage
    period={period}
    answer={useAccounts('getBusinessRevenuesByCure', period, { records: ['giftVouchers', 'people'] })}
    rowsOf={({ byGiftVoucher }) =>
      rowsOfModels(byGiftVoucher, period.comparedWith === undefined ? LISTED.all : LISTED.sold)
    }
    sellersOf={(found, id) => sellersOfModel(found, 'byGiftVoucher', id)}
    title="pos/period/dashboard/revenueGiftVoucher"
    items={useSelector(businessAllGiftVouchers)}
    placeholder="pos/period/dashboard/giftVouchersTable/details"
  />
);

export const CuresTable = (period: StatisticsPeriod) => (
  <SoldItemsPage
    period={period}
    answer={useAccounts('getBusinessRevenuesByCure', period, { records: ['cures', 'people'] })}
    rowsOf={({ byCure }) => rowsOfModels(byCure)}
    sellersOf={(found, id) => sellersOfModel(found, 'byCure', id)}
    title="pos/period/dashboard/revenueCure"
    items={useSelector(businessAllCures)}
    placeholder="pos/period/dashboard/curesTable/details"
  />
);
