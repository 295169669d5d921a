/*
 * Turns the sold items of the books into two reports: revenue by item, set and seller, and the
 * figures of vouchers and packages. Both begin with collect, which folds the periods of both
 * ranges into one Item per key with a sum for each range. After that the items are only filtered
 * and grouped; sumOf makes a selection into one or two sides, and compared and eachSide shape
 * these into figures. The sums in the items are shared by all groupings, so nothing after collect
 * may change them. A missing second side in the books means that nothing is compared.
 */
import type { RevenueType } from '../../src/core/vocabulary';
import { formatFloat } from '../../src/helpers/numbers';
import type {
  RevenuesBySeller,
  RevenuesSoldAhead,
  SoldAhead,
  SoldAheadFigures,
  SoldGroups,
  SoldSet,
  SoldSets,
  SoldTotals,
} from '../../src/reports/answers';
import { isTurnOver, turn } from '../customers/digest';
import type { Value } from '../database/database';
import { textIn } from '../salons';
import { compared, eachSide, type Sides } from './compared';
import type { Books } from './revenue';
import { NOT_ATTRIBUTED, ONLINE_SHOP, type Sold, type SoldItem } from './sales';
import { type Column, columnsIn, sortedEntries } from './staff';

/** A sum that grows: a year of a large salon has some ten thousand parts. */
class Sum implements Sold {
  revenue = 0;
  amount = 0;
  discount = 0;
  margin = 0;

  /**
   * Takes whatever has the four figures, so sumOf can add one Sum to another.
   */
  add({ revenue, amount, discount, margin }: Sold): void {
    this.revenue += revenue;
    this.amount += amount;
    this.discount += discount;
    this.margin += margin;
  }
}

/** What one seller has sold of one item, in the range that is shown and in the one that it is compared with. */
interface Item extends Pick<SoldItem, 'sellerId' | 'kind' | 'itemId'> {
  title: string;
  readonly now: Sum;
  readonly before: Sum;
}

/**
 * Makes both sums as soon as a key turns up, so an item that was sold in only one range has zeros
 * in the other, not a gap. Seller, kind and item id come from the first entry with a key; entries
 * that share one have to agree on them.
 */
async function collect([now, before]: Sides<Books>): Promise<Item[]> {
  const items = new Map<string, Item>();
  const add = async ({ periods }: Books, side: 'now' | 'before') => {
    for (const period of periods) {
      if (isTurnOver()) await turn();
      for (const sold of period.items) {
        let item = items.get(sold.key);
        if (!item) {
          const { sellerId, kind, itemId, title } = sold;
          item = { sellerId, kind, itemId, title, now: new Sum(), before: new Sum() };
          items.set(sold.key, item);
        }
        item.title = sold.title;
        item[side].add(sold);
      }
    }
  };
  // The newest title counts.
  if (before) await add(before, 'before');
  // Has to run second, since each entry overwrites the title: what was 'Cut' in the compared range
  // and is 'Haircut' in the shown one ends as 'Haircut'.
  await add(now, 'now');
  return [...items.values()];
}

function sumOf(items: readonly Item[], isCompared: boolean): Sides<Sold> {
  const side = (name: 'now' | 'before') => {
    const sum = new Sum();
    for (const item of items) sum.add(item[name]);
    // Applied once to the finished sum, not to its parts. Revenue, discount and margin stay as
    // they were added up.
    sum.amount = formatFloat(sum.amount);
    return sum;
  };
  // The length tells readers whether there is a comparison. Without one, the sums of 'before' are
  // all zero and would look like a range in which nothing was sold.
  return isCompared ? [side('now'), side('before')] : [side('now')];
}

const totalsOf = (sides: Sides<Sold>): SoldTotals => {
  // The extra names that compared gives follow from those passed in, so totalMargin and
  // totalMarginEvol have to be renamed together.
  const { totalMarginEvol, ...totals } = compared(
    eachSide(sides, ({ revenue, amount, discount, margin }) => ({
      totalRevenue: revenue,
      totalAmount: amount,
      totalDiscount: discount,
      totalMargin: margin,
    })),
  );
  // Those who read it have always known it by this name.
  return totalMarginEvol === undefined ? totals : { ...totals, totalMaringEvol: totalMarginEvol };
};

const categoryTotalsOf = (sides: Sides<Sold>): SoldSet['categoryTotals'] =>
  compared(
    eachSide(sides, ({ revenue, amount, discount, margin }) => ({
      totalRevenueCategory: revenue,
      totalAmountCategory: amount,
      totalDiscountCategory: discount,
      totalMarginCategory: margin,
    })),
  );

/** What the catalogue says of something that can be sold. */
interface Known {
  readonly name: string;
  readonly color: string;
  readonly setId: string;
  readonly setName: string;
}

/** The entries of all sets by id, and how ids are sorted by them. */
function shelvesOf(sets: Value | undefined) {
  // Sets come in their order and children in theirs, and a Map keeps that order, which sorterBy
  // turns into places. An id that stands in two sets keeps its first place but has the data of the
  // last.
  const known = new Map(
    sortedEntries(sets).flatMap(([setId, set]) =>
      sortedEntries(set['children']).map(([id, entry]): [string, Known] => [
        id,
        { name: textIn(entry, 'name'), color: textIn(entry, 'color'), setId, setName: textIn(set, 'name') },
      ]),
    ),
  );
  return { known, sorted: sorterBy(known) };
}

const groupBy = <Entry>(entries: readonly Entry[], keyOf: (entry: Entry) => string): Map<string, Entry[]> => {
  const groups = new Map<string, Entry[]>();
  for (const entry of entries) {
    // keyOf is asked twice for the first entry of a group and must give the same answer.
    const group = groups.get(keyOf(entry));
    if (group) group.push(entry);
    else groups.set(keyOf(entry), [entry]);
  }
  return groups;
};

/** Puts ids in the order of the salon; what it no longer has comes last. */
function sorterBy(known: ReadonlyMap<string, unknown>) {
  const places = new Map([...known.keys()].map((id, place) => [id, place]));
  // With two known ids the places are 0 and 1, and each unknown id gets 2. As sorting is stable,
  // the unknown ones keep the order in which they came.
  const placeOf = (id: string) => places.get(id) ?? places.size;
  return (ids: Iterable<string>): string[] => [...ids].sort((one, other) => placeOf(one) - placeOf(other));
}

const OTHER = 'Other';

/** The sets of a salon with what they hold, as they are stored. */
export interface Catalogue {
  readonly services: Value;
  readonly products: Value;
  readonly calendars: Value;
}

/** What was sold of each item, in all and by each seller, in the order of the staff. */
export async function revenuesBySeller(books: Sides<Books>, catalogue: Catalogue): Promise<RevenuesBySeller> {
  const isCompared = books[1] !== undefined;
  const [services, products] = [shelvesOf(catalogue.services), shelvesOf(catalogue.products)];
  const staff = columnsIn(catalogue.calendars);
  // Vouchers and packages leave before anything is summed, so neither the totals nor a seller's
  // figures contain them.
  const items = (await collect(books)).filter(({ kind }) => kind !== 'giftVoucherId' && kind !== 'cureId');

  async function bySets(sold: readonly Item[], { known, sorted }: ReturnType<typeof shelvesOf>): Promise<SoldSets> {
    const ofItems = groupBy(sold, ({ itemId }) => itemId);
    // Sorted first and grouped after, so the sets follow the order of the catalogue as well, and
    // the ids that it doesn't know form the group 'Other' at the end.
    const ids = groupBy(sorted(ofItems.keys()), (id) => known.get(id)?.setId ?? OTHER);
    const setOf = (itemIds: readonly string[]): SoldSet => ({
      name: known.get(itemIds[0] ?? '')?.setName ?? OTHER,
      categoryTotals: categoryTotalsOf(
        sumOf(
          itemIds.flatMap((id) => ofItems.get(id) ?? []),
          isCompared,
        ),
      ),
      children: itemIds.map((id) => {
        const same = ofItems.get(id) ?? [];
        // An empty name in the catalogue also gives way to the title in the books, and an empty
        // colour leaves the field out.
        const { name = '', color = '' } = known.get(id) ?? {};
        return {
          bucketId: id,
          name: name || (same[0]?.title ?? ''),
          ...(color && { color }),
          ...compared(sumOf(same, isCompared)),
        };
      }),
    });
    const data: Record<string, SoldSet> = {};
    for (const [setId, itemIds] of ids) {
      if (isTurnOver()) await turn();
      data[setId] = setOf(itemIds);
    }
    return { data, totals: totalsOf(sumOf(sold, isCompared)) };
  }

  async function groupsOf(sold: readonly Item[]): Promise<SoldGroups> {
    const ofKind = (wanted: RevenueType) => sold.filter(({ kind }) => kind === wanted);
    return {
      byService: await bySets(ofKind('serviceId'), services),
      byProduct: await bySets(ofKind('productId'), products),
      byOther: { totals: totalsOf(sumOf(ofKind('other'), isCompared)) },
    };
  }

  const totals = totalsOf(sumOf(items, isCompared));
  const groups = await groupsOf(items);
  const bySeller: RevenuesBySeller['bySeller'][number][] = [];
  for (const { sold, ...seller } of sellersOf(items, staff)) {
    bySeller.push({ ...seller, totals: totalsOf(sumOf(sold, isCompared)), data: await groupsOf(sold) });
  }
  return { totals: { ...totals, totalPriceWithVAT: totals.totalRevenue }, ...groups, bySeller };
}

/** Each seller with what he sold. Whom nobody knows any more is one of those to whom nothing is attributed. */
function sellersOf(items: readonly Item[], staff: ReadonlyMap<string, Column>) {
  // The online shop keeps its own group even without a column; its id then serves as name and its
  // colour is null. All other unknown sellers fall together into one group.
  const idOf = ({ sellerId }: Item) => (staff.has(sellerId) || sellerId === ONLINE_SHOP ? sellerId : NOT_ATTRIBUTED);
  const sellers = groupBy(items, idOf);
  return sorterBy(staff)(sellers.keys()).map((sellerId) => ({
    sellerId,
    sellerName: staff.get(sellerId)?.name || sellerId,
    sellerColor: staff.get(sellerId)?.color || null,
    sold: sellers.get(sellerId) ?? [],
  }));
}

/** The models of vouchers and packages, and the staff, as they are stored. */
export interface SoldAheadModels {
  readonly giftVouchers: Value;
  readonly cures: Value;
  readonly calendars: Value;
}

/** The vouchers and packages that were sold, and by whom those of one kind. */
export async function revenuesSoldAhead(
  books: Sides<Books>,
  { giftVouchers, cures, calendars }: SoldAheadModels,
  kindOfSellers: 'giftVoucherId' | 'cureId',
): Promise<RevenuesSoldAhead> {
  const isCompared = books[1] !== undefined;
  const items = await collect(books);
  const modelsOf = (models: Value) =>
    new Map(
      sortedEntries(models).map(([id, model]) => [id, { name: textIn(model, 'name'), color: textIn(model, 'color') }]),
    );
  const known = { giftVoucherId: modelsOf(giftVouchers), cureId: modelsOf(cures) };
  const ofKind = (wanted: RevenueType) => items.filter(({ kind }) => kind === wanted);

  function byModel(sold: readonly Item[], kind: keyof typeof known): SoldAhead['data'] {
    const ofItems = groupBy(sold, ({ itemId }) => itemId);
    return Object.fromEntries(
      sorterBy(known[kind])(ofItems.keys()).map((id): [string, SoldAheadFigures] => {
        const same = ofItems.get(id) ?? [];
        const { name = '', color = '' } = known[kind].get(id) ?? {};
        const sides = sumOf(same, isCompared);
        // The amount goes in as quantity only to get the names previousQuantity and quantityEvol;
        // the current figure is returned as amount.
        const { previousQuantity, quantityEvol } = compared(eachSide(sides, ({ amount }) => ({ quantity: amount })));
        return [
          id,
          {
            elementName: name || (same[0]?.title ?? ''),
            ...(color && { color }),
            ...compared(eachSide(sides, ({ revenue, discount }) => ({ revenue, discount }))),
            amount: sides[0].amount,
            ...(isCompared && { previousQuantity, quantityEvol }),
          },
        ];
      }),
    );
  }
  const groupOf = (kind: keyof typeof known): SoldAhead => ({
    data: byModel(ofKind(kind), kind),
    totals: totalsOf(sumOf(ofKind(kind), isCompared)),
  });
  // Only sellers with a sale of the wanted kind appear, as sellersOf builds its list from the
  // items and not from the staff.
  return {
    byGiftVoucher: groupOf('giftVoucherId'),
    byCure: groupOf('cureId'),
    bySeller: sellersOf(ofKind(kindOfSellers), columnsIn(calendars)).map(({ sold, ...seller }) => ({
      ...seller,
      totals: totalsOf(sumOf(sold, isCompared)),
      data: byModel(sold, kindOfSellers),
    })),
  };
}
