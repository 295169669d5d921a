import { useSelector } from 'react-redux';
import { FiguresTable } from '../components/figures/FiguresTable';
import type { Figure } from '../components/figures/figureCell';
import { businessAllOrderedPeopleCalendarsWithClickAndCollect } from '../core/business/calendars';
import { replyIn } from '../data/ServerAnswer';
import { useTranslate } from '../i18n/translation';
import type { RevenuesBySeller, SoldGroups, SoldSets } from '../reports/answers';
import { DetailChoice } from '../reports/DetailChoice';
import { FiguresPage } from '../reports/FiguresPage';
import { computeColWidth } from '../reports/labels';
import type { StatisticsPeriod } from '../reports/period';
import { LISTED, ofTotals, rowsOfSets, type SoldFigures, soldName } from './soldItems';
import { useAccounts } from './useAccounts';

const COLUMNS = [
  'pos/period/dashboard/calendarsTable/total',
  'pos/period/dashboard/calendarsTable/services',
  'pos/period/dashboard/calendarsTable/products',
  'pos/period/dashboard/calendarsTable/others',
  'pos/period/dashboard/calendarsTable/discountTotal',
].map((title) => ({ title, kind: 'price' }) as const);

/** An amount with the number of things that it was paid for. */
const counted = ({ revenue, amount }: SoldFigures): Figure => ({
  ...revenue,
  count: amount.value,
  previousCount: amount.previous,
});

const figuresOf = (totals: object, { byService, byProduct, byOther }: SoldGroups): readonly Figure[] => [
  ...[totals, byService.totals, byProduct.totals, byOther.totals].map((sums) => counted(ofTotals(sums))),
  ofTotals(totals).discount,
];

/** What everybody has sold in a period, and below it the items of whoever is chosen. */
export function CalendarsTable(period: StatisticsPeriod) {
  const translate = useTranslate();
  const people = useSelector(businessAllOrderedPeopleCalendarsWithClickAndCollect);
  const answer = useAccounts('getBusinessRevenuesBySeller', period);
  const isComparing = period.comparedWith !== undefined;
  const reply = replyIn(answer);
  const details = (
    <DetailChoice items={people} placeholder="pos/period/dashboard/calendarsTable/details">
      {(id) => reply && <CalendarsTableDetail found={reply} sellerId={id} isComparing={isComparing} />}
    </DetailChoice>
  );
  return (
    <FiguresPage answer={answer} period={period} footer={details}>
      {(found) => (
        <FiguresTable
          title="pos/period/dashboard/revenueCalendar/people"
          columns={COLUMNS}
          rows={found.bySeller.map(({ sellerName, totals, data }) => ({
            name: soldName(sellerName, translate),
            figures: figuresOf(totals, data),
          }))}
          total={{ name: translate('common/total'), figures: figuresOf(found.totals, found) }}
          isComparing={isComparing}
          nameWidth={200}
          figureWidth={isComparing ? computeColWidth(found.totals.totalRevenue) + 80 : 150}
        />
      )}
    </FiguresPage>
  );
}

const NOTHING: SoldSets = { data: {}, totals: { totalRevenue: 0, totalAmount: 0, totalDiscount: 0, totalMargin: 0 } };

interface CalendarsTableDetailProps {
  found: RevenuesBySeller;
  sellerId: string;
  isComparing: boolean;
}

/** The products and the services that one person has sold. */
function CalendarsTableDetail({ found, sellerId, isComparing }: CalendarsTableDetailProps) {
  const translate = useTranslate();
  const seller = found.bySeller.find((each) => each.sellerId === sellerId);
  const tableOf = (name: 'product' | 'service', sets: SoldSets = NOTHING) => {
    const { rows, total } = rowsOfSets(sets, isComparing ? LISTED.mentioned : LISTED.all);
    return (
      <FiguresTable
        title={`pos/period/dashboard/calendarsTable/${name}`}
        columns={[
          { title: `pos/period/dashboard/calendarsTable/${name}Total`, kind: 'price' },
          { title: 'pos/period/dashboard/calendarsTable/discountTotal', kind: 'price' },
        ]}
        rows={rows.map(({ name, isGroup, sold }) => ({
          name: soldName(name, translate),
          isGroup,
          figures: [counted(sold), sold.discount],
        }))}
        total={{ name: translate('common/total'), figures: [counted(total), total.discount] }}
        isComparing={isComparing}
        nameWidth={300}
        figureWidth={isComparing ? 350 : 150}
      />
    );
  };
  return (
    <>
      {tableOf('product', seller?.data.byProduct)}
      {tableOf('service', seller?.data.byService)}
    </>
  );
}
