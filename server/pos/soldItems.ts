/*
 * Turns receipts into sales figures per seller and item, and those into two reports. SoldItems
 * splits each line among its sellers and merges what has the same seller, group and item; its list
 * then goes to revenuesBySeller or revenuesSoldAhead. The two divide the groups between them, so
 * no sale counts in both. Prices, discounts and margins are split so that the parts add up to the
 * whole again, and names come from the catalogue first, then from the receipt line.
 */
import { marginOf } from '../../src/accounting/registerFigures';
import { CANCELLATION_RECEIPT_STATUS, type RevenueType } from '../../src/core/vocabulary';
import { asList } from '../../src/helpers/lists';
import type { PosPeriod } from '../../src/pos/periods/records';
import { equalShares, kindOfLine, type StoredReceipt, type StoredReceiptLine } from '../../src/pos/receipt';
import type { Value } from '../database/database';
import { type Fields, fieldsIn, textIn } from '../salons';

/**
 * Maps the kind of a line to its key in the reports. The satisfies clause makes the compiler
 * demand an entry for each RevenueType, while as const keeps the values usable as the Group type.
 */
const GROUPS = {
  serviceId: 'byService',
  productId: 'byProduct',
  giftVoucherId: 'byGiftVoucher',
  cureId: 'byCure',
  other: 'byOther',
} as const satisfies Readonly<Record<RevenueType, string>>;
type Group = (typeof GROUPS)[RevenueType];

/** Vouchers and packages count as revenue when they are used. */
const SOLD_AHEAD: readonly Group[] = ['byGiftVoucher', 'byCure'];

/**
 * The figures that sumOf can add up. Revenue, discount and margin are split in whole units; only
 * the amount may be a fraction, when sellers share a line.
 */
interface Sold {
  readonly revenue: number;
  readonly amount: number;
  readonly discount: number;
  readonly margin: number;
}

/** What one seller has sold of one item. */
interface SoldItem extends Sold {
  readonly sellerId: string;
  readonly group: Group;
  readonly itemId: string;
  readonly title: string;
}

/**
 * Serves both as the seller id of a sale without a seller and as the name shown for a seller whom
 * the catalogue does not name.
 */
const NOT_ATTRIBUTED = 'NOT_ATTRIBUTED';

/**
 * Keeps floating-point remainders out of added fractions: 0.1 + 0.2 becomes 0.3.
 */
const inHundredths = (count: number): number => Math.round(count * 100) / 100;

const sumOf = (all: readonly Sold[]): Sold => ({
  revenue: all.reduce((sum, { revenue }) => sum + revenue, 0),
  amount: inHundredths(all.reduce((sum, { amount }) => sum + amount, 0)),
  discount: all.reduce((sum, { discount }) => sum + discount, 0),
  margin: all.reduce((sum, { margin }) => sum + margin, 0),
});

/** Those who worked on a line with their shares, or who sold it. */
function sharesOf({ calendars, seller }: StoredReceiptLine, receipt: StoredReceipt): [id: string, share: number][] {
  // A plain list of calendars means equal shares; otherwise the stored object already maps each id
  // to its share.
  const shares = Array.isArray(calendars) ? equalShares(calendars) : (calendars ?? {});
  const entries = Object.entries(shares).map(([id, share]): [string, number] => [id, Number(share)]);
  // Without calendars, or with an empty set of them, the whole line goes to one seller: that of
  // the line, else that of the receipt.
  return entries.length > 0 ? entries : [[seller ?? receipt.seller ?? NOT_ATTRIBUTED, 1]];
}

/** Cuts a whole amount by shares: the last one takes the rest. */
function partsOf(amount: number, shares: readonly number[]): number[] {
  // Giving the rest to the last share keeps the sum exact: 1001 cut by 0.5 and 0.5 gives 501 and
  // 500, where rounding both would give 1002.
  let rest = amount;
  return shares.map((share, index) => {
    const part = index === shares.length - 1 ? rest : Math.round(amount * share);
    rest -= part;
    return part;
  });
}

/** Collects what was sold, by seller and item. */
export class SoldItems {
  /**
   * Keyed by seller, group and item. A Map keeps the place of a key that is set again, so all()
   * lists items in the order of their first sale.
   */
  readonly #items = new Map<string, SoldItem>();

  add({ receipts }: PosPeriod): void {
    for (const receipt of Object.values(receipts ?? {})) for (const line of receipt.lines) this.#addLine(line, receipt);
  }

  #addLine(line: StoredReceiptLine, receipt: StoredReceipt): void {
    const kind = kindOfLine(line);
    const group = GROUPS[kind];
    // Lines of the kind 'other' have no id of their own, so those of one seller merge into a
    // single item.
    const itemId = String(kind === 'other' ? '' : line[kind]);
    // Only the count is turned round for a cancellation, and not for its adjustment lines. Prices
    // are added as stored, so a cancelled sale of 3000 must come with a price of -3000.
    const isTakenBack = receipt.status === CANCELLATION_RECEIPT_STATUS && !line.isAdjustment;
    const count = (line.quantity ?? 1) * (isTakenBack ? -1 : 1);
    const shares = sharesOf(line, receipt);
    const cut = (amount: number) =>
      partsOf(
        amount,
        shares.map(([, share]) => share),
      );
    const revenues = cut(line.price);
    // A missing or zero price before discount means no discount. With 1201 before and 1001 paid,
    // 200 is split.
    const discounts = cut((line.priceBeforeDiscount || line.price) - line.price);
    // Without purchase prices the cost is unknown, and the margin counts as 0 instead of the full
    // price.
    const margins = cut(line.purchasePrices && asList(line.purchasePrices).length > 0 ? marginOf(line) : 0);
    for (const [index, [sellerId, share]] of shares.entries()) {
      // JSON keeps the three parts apart whatever characters the ids contain, which plain joining
      // would not.
      const key = JSON.stringify([sellerId, group, itemId]);
      const sold: Sold = {
        revenue: revenues[index] ?? 0,
        amount: count * share,
        discount: discounts[index] ?? 0,
        margin: margins[index] ?? 0,
      };
      const before = this.#items.get(key);
      // The title of the latest line replaces the earlier one.
      this.#items.set(key, { sellerId, group, itemId, title: line.title, ...(before ? sumOf([before, sold]) : sold) });
    }
  }

  all(): readonly SoldItem[] {
    return [...this.#items.values()];
  }
}

const totalsOf = (items: readonly Sold[]) => {
  const { revenue, amount, discount, margin } = sumOf(items);
  return { totalRevenue: revenue, totalAmount: amount, totalDiscount: discount, totalMargin: margin };
};

/**
 * A missing or unreadable sort counts as 0, and entries with equal sort keep their stored order.
 */
const bySort = ([, one]: [string, Fields], [, other]: [string, Fields]) =>
  (Number(one['sort']) || 0) - (Number(other['sort']) || 0);
const entriesOf = (value: Value | undefined) =>
  Object.entries(fieldsIn(value))
    .map(([id, entry]): [string, Fields] => [id, fieldsIn(entry)])
    .sort(bySort);

/** Items of one kind under their sets, in the order of the catalogue. What it no longer has comes last. */
function bySets(items: readonly SoldItem[], sets: Value | undefined) {
  // What no set has claimed yet. An entry is removed once a set takes it, so an item listed in two
  // sets counts only in the first.
  const left = new Map<string, SoldItem[]>();
  for (const item of items) left.set(item.itemId, [...(left.get(item.itemId) ?? []), item]);
  const categoryOf = (name: string, children: readonly (readonly [id: string, name: string])[]) => {
    const found = children.flatMap(([bucketId, itemName]) => {
      const sold = left.get(bucketId);
      left.delete(bucketId);
      // Items without sales are dropped here. One without a name in the catalogue takes the title
      // from its receipt line.
      return sold ? [{ name: itemName || (sold[0]?.title ?? ''), bucketId, ...sumOf(sold) }] : [];
    });
    const { revenue, amount, discount, margin } = sumOf(found);
    return {
      name,
      children: found,
      categoryTotals: {
        totalRevenueCategory: revenue,
        totalAmountCategory: amount,
        totalDiscountCategory: discount,
        totalMarginCategory: margin,
      },
    };
  };
  const data = Object.fromEntries(
    entriesOf(sets).map(([id, set]) => [
      id,
      categoryOf(
        textIn(set, 'name'),
        entriesOf(set['children']).map(([itemId, item]) => [itemId, textIn(item, 'name')] as const),
      ),
    ]),
  );
  // Has to run after the sets have taken their items from left, or everything would land in Other.
  const others = categoryOf(
    'Other',
    [...left.keys()].map((id) => [id, ''] as const),
  );
  // Sets in which nothing was sold do not appear, nor does Other when the catalogue knows every
  // item.
  const filled = Object.entries({ ...data, Other: others }).filter(([, { children }]) => children.length > 0);
  return { data: Object.fromEntries(filled), totals: totalsOf(items) };
}

/** The sets of a salon with what they hold, as they are stored. */
interface Catalogue {
  readonly services: Value;
  readonly products: Value;
  readonly calendars: Value;
}

function byGroups(items: readonly SoldItem[], { services, products }: Catalogue) {
  const ofGroup = (group: Group) => items.filter((item) => item.group === group);
  return {
    byService: bySets(ofGroup('byService'), services),
    byProduct: bySets(ofGroup('byProduct'), products),
    byOther: { totals: totalsOf(ofGroup('byOther')) },
  };
}

/** What was sold of each item, in all and by each seller, in the order of the staff. */
export function revenuesBySeller(all: readonly SoldItem[], catalogue: Catalogue) {
  const items = all.filter(({ group }) => !SOLD_AHEAD.includes(group));
  // The order of this Map, by sets and then by the calendars within them, becomes the order of the
  // sellers in the report.
  const names = new Map(
    entriesOf(catalogue.calendars).flatMap(([, set]) =>
      entriesOf(set['children']).map(([id, calendar]) => [id, textIn(calendar, 'name')] as const),
    ),
  );
  const sellers = new Set(items.map(({ sellerId }) => sellerId));
  const known = [...names.keys()].filter((id) => sellers.has(id));
  // Sellers the catalogue does not know follow the staff. Each keeps a row of its own under its
  // id, even though they share the name NOT_ATTRIBUTED.
  const unknown = [...sellers].filter((id) => !names.has(id));
  return {
    totals: totalsOf(items),
    ...byGroups(items, catalogue),
    bySeller: [...known, ...unknown].map((sellerId) => {
      const own = items.filter((item) => item.sellerId === sellerId);
      return {
        sellerId,
        sellerName: names.get(sellerId) || NOT_ATTRIBUTED,
        totals: totalsOf(own),
        data: byGroups(own, catalogue),
      };
    }),
  };
}

/** The vouchers or packages that were sold, by their models in the order of the salon. */
function byModel(items: readonly SoldItem[], models: Value) {
  const names = new Map(entriesOf(models).map(([id, model]) => [id, textIn(model, 'name')] as const));
  // Models come first in their own order, then the ids of sold items whose model is gone.
  const ids = new Set([...names.keys(), ...items.map(({ itemId }) => itemId)]);
  const data = [...ids].flatMap((id) => {
    const sold = items.filter(({ itemId }) => itemId === id);
    return sold.length > 0 ? [[id, { elementName: names.get(id) || sold[0]?.title, ...sumOf(sold) }]] : [];
  });
  return { data: Object.fromEntries(data), totals: totalsOf(items) };
}

/**
 * Expects the same list as revenuesBySeller and picks the two groups which that one leaves out.
 * Sellers are not told apart here.
 */
export const revenuesSoldAhead = (
  items: readonly SoldItem[],
  { giftVouchers, cures }: Readonly<Record<'giftVouchers' | 'cures', Value>>,
) => ({
  byGiftVoucher: byModel(
    items.filter(({ group }) => group === 'byGiftVoucher'),
    giftVouchers,
  ),
  byCure: byModel(
    items.filter(({ group }) => group === 'byCure'),
    cures,
  ),
});
