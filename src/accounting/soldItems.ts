import type { FiguresColumn } from '../components/figures/FiguresTable';
import type { Figure } from '../components/figures/figureCell';
import type { Translate } from '../i18n/translation';
import type { RevenuesBySeller, RevenuesSoldAhead, SoldAhead, SoldGroups, SoldSets } from '../reports/answers';
import { figureIn } from '../reports/figureIn';

/** What was sold of something: its price, how many, the margin where it is known, and the discounts. */
export interface SoldFigures {
  readonly revenue: Figure;
  readonly amount: Figure;
  readonly margin: Figure;
  readonly discount: Figure;
}

const ofItem = (item?: object): SoldFigures => ({
  revenue: figureIn(item, 'revenue'),
  amount: figureIn(item, 'amount'),
  margin: figureIn(item, 'margin'),
  discount: figureIn(item, 'discount'),
});

/** Vouchers and packages have another name for how many there were. */
const ofModel = (model?: object): SoldFigures => ({
  ...ofItem(model),
  amount: figureIn(model, 'amount', { previous: 'previousQuantity', evolution: 'quantityEvol' }),
});

const ofSet = (totals?: object): SoldFigures => ({
  revenue: figureIn(totals, 'totalRevenueCategory'),
  amount: figureIn(totals, 'totalAmountCategory'),
  margin: figureIn(totals, 'totalMarginCategory'),
  discount: figureIn(totals, 'totalDiscountCategory'),
});

export const ofTotals = (totals?: object): SoldFigures => ({
  revenue: figureIn(totals, 'totalRevenue'),
  amount: figureIn(totals, 'totalAmount'),
  margin: figureIn(totals, 'totalMargin', { evolution: 'totalMaringEvol' }),
  discount: figureIn(totals, 'totalDiscount'),
});

export interface SoldRow {
  readonly name: string;
  readonly isGroup?: boolean;
  readonly sold: SoldFigures;
}

export interface SoldRows {
  readonly rows: readonly SoldRow[];
  readonly total: SoldFigures;
}

const wasSold = ({ sold: { amount } }: SoldRow): boolean => Boolean(amount.value || amount.previous);
const isMentioned = ({ sold: { revenue, amount } }: SoldRow): boolean =>
  Boolean(revenue.value || amount.value || amount.previous);

/** Which rows are worth a line. */
export const LISTED = { all: () => true, sold: wasSold, mentioned: isMentioned } as const;

type Listed = (row: SoldRow) => boolean;

/** Sets with their items below them. A set is there as long as one of its items is. */
export function rowsOfSets({ data, totals }: SoldSets, isListed: Listed = LISTED.all): SoldRows {
  const rows = Object.values(data).flatMap(({ name, categoryTotals, children }): SoldRow[] => {
    const items = children.map((item) => ({ name: item.name, sold: ofItem(item) })).filter(isListed);
    return items.length > 0 ? [{ name, isGroup: true, sold: ofSet(categoryTotals) }, ...items] : [];
  });
  return { rows, total: ofTotals(totals) };
}

/** Vouchers or packages, each by itself. */
export const rowsOfModels = ({ data, totals }: SoldAhead, isListed: Listed = LISTED.all): SoldRows => ({
  rows: Object.values(data)
    .map((model) => ({ name: model.elementName, sold: ofModel(model) }))
    .filter(isListed),
  total: ofTotals(totals),
});

const itemIn = ({ data }: SoldSets, id: string) =>
  Object.values(data)
    .flatMap(({ children }) => children)
    .find(({ bucketId }) => bucketId === id);

/** Who sold an item of the catalogue. */
export function sellersOfItem(
  found: RevenuesBySeller,
  group: Exclude<keyof SoldGroups, 'byOther'>,
  id: string,
): SoldRows {
  const rows = found.bySeller.flatMap(({ sellerName, data }): SoldRow[] => {
    const item = itemIn(data[group], id);
    return item ? [{ name: sellerName, sold: ofItem(item) }] : [];
  });
  return { rows, total: ofItem(itemIn(found[group], id)) };
}

/** Who sold a voucher or a package. */
export function sellersOfModel(
  found: RevenuesSoldAhead,
  group: Exclude<keyof RevenuesSoldAhead, 'bySeller'>,
  id: string,
): SoldRows {
  const rows = found.bySeller.flatMap(({ sellerName, data }): SoldRow[] => {
    const model = data[id];
    return model?.elementName ? [{ name: sellerName, sold: ofModel(model) }] : [];
  });
  return { rows, total: ofModel(found[group].data[id]) };
}

/** The columns of what was sold. */
export const soldColumns = (hasMargin: boolean): readonly FiguresColumn[] => [
  { title: 'pos/period/dashboard/amount', kind: 'price' },
  { title: 'pos/period/dashboard/quantity', kind: 'count' },
  ...(hasMargin ? [{ title: 'pos/period/dashboard/margin', kind: 'price' } as const] : []),
  { title: 'pos/period/dashboard/discount', kind: 'price' },
];

export const soldFigures = ({ revenue, amount, margin, discount }: SoldFigures, hasMargin: boolean) => [
  revenue,
  amount,
  ...(hasMargin ? [margin] : []),
  discount,
];

const NAMES: ReadonlyMap<string, string> = new Map([
  ['ClickAndCollect', 'pos/period/dashboard/calendarsTable/clickAndCollect'],
  ['NOT_ATTRIBUTED', 'pos/accountingPeriod/dashboard/NA'],
  ['Other', 'pos/accountingPeriod/dashboard/NA'],
  ['', 'pos/accountingPeriod/dashboard/NA'],
]);

/** Where something was sold by nobody, or has left the catalogue, the server has names of its own. */
export function soldName(name: string, translate: Translate): string {
  const key = NAMES.get(name);
  return key ? translate(key) : name;
}
