import type { CellRow } from '../../components/layout/CellsBlock';
import { colors } from '../../components/theme';
import { formatPrice } from '../../helpers/prices';
import type { Translate } from '../../i18n/translation';
import { type businessFigures, formatPercent, formatPricePer, formatQuotient, sumOfRevenue } from './figures';
import { nameOfTag, type ShownTags } from './tags';

type Cell = CellRow[number];

const FAINT = { color: colors.grey700 };

/** A figure of the salon, or of one calendar. */
export interface BusinessLine {
  readonly label: Cell;
  readonly total: string | number;
  /** For each of so many days or people. */
  readonly per: (count: number) => string;
  /** What else there is to say: averages and shares. */
  readonly last?: CellRow;
}

const number = (content: string | number): Cell => ({ content, numeric: true });

const ofMoney = (content: string, amount: number, visits: number | undefined, share?: string): BusinessLine => ({
  label: { content },
  total: formatPrice(amount),
  per: (count) => formatPricePer(amount, count),
  last: [number(formatPricePer(amount, visits)), number(share ?? '')],
});

const ofVisits = (label: Cell, count: number | undefined, last?: Cell): BusinessLine => ({
  label,
  total: count ?? 0,
  per: (divisor) => formatQuotient(count, divisor, 1),
  last: last && [last],
});

/** Revenue, visits, kinds of services and sales of products, each a block. */
export function businessLines(
  { revenue, visits }: ReturnType<typeof businessFigures>,
  tags: ShownTags,
  translate: Translate,
): readonly (readonly BusinessLine[])[] {
  const title = (name: string) => translate(`pos/customStats/${name}`);
  const { service, productOnly, product } = visits;
  const [allRevenue, allVisits] = [sumOfRevenue(revenue), (service ?? 0) + (productOnly ?? 0)];
  return [
    [
      ofMoney(title('revenueServices'), revenue.service, service, formatPercent(revenue.service, allRevenue)),
      ofMoney(title('revenueResell'), revenue.product, product, formatPercent(revenue.product, allRevenue)),
      ofMoney(title('revenueGlobal'), allRevenue, allVisits),
    ],
    [
      // Heads the shares of the kinds below.
      ofVisits({ content: title('numberVisitsServices') }, service, {
        content: title('servicesByPercentage'),
        header: true,
        cellNumberHeight: 3,
      }),
      ofVisits({ content: title('numberVisitsSellOnly') }, productOnly),
      ofVisits({ content: title('global') }, allVisits),
    ],
    tags.map(([id, tag]) =>
      ofVisits(
        { content: nameOfTag(tag, translate), upperCase: !tag.isChild, style: tag.isChild ? FAINT : undefined },
        visits[id] ?? 0,
        number(formatPercent(visits[id], service)),
      ),
    ),
    [ofVisits({ content: title('sell') }, product, number(formatPercent(product, allVisits)))],
  ];
}
