/*
 * Turns one customer's appointment steps and sales into visit counts, rates and revenue. Steps are
 * first grouped into visits; revenue then comes from the sales when they are given, and otherwise
 * from the prices of the steps. Both ways return the same fields, so a caller need not know which
 * one was taken. Amounts are cents, and nothing is kept between calls.
 */
import { IMMEDIATE_REVENUE_TYPES, REVENUE_TYPE_PRODUCT, REVENUE_TYPE_SERVICE } from '../../src/core/vocabulary';
import type { Sale, VisitStep } from './history';

const sumOf = (values: Iterable<number>) => {
  let sum = 0;
  for (const value of values) sum += value;
  return sum;
};

/**
 * Groups stand in the order in which their keys first appear, and none is empty. keyOf runs twice
 * for an item that opens a group, so it must give the same key both times.
 */
export function groupBy<Key, Item>(items: Iterable<Item>, keyOf: (item: Item) => Key): Map<Key, Item[]> {
  const groups = new Map<Key, Item[]>();
  for (const item of items) {
    const group = groups.get(keyOf(item));
    if (group) group.push(item);
    else groups.set(keyOf(item), [item]);
  }
  return groups;
}

/** Mean weeks between the days on which somebody came; 0 for who came once. */
export function interval(steps: readonly VisitStep[]): number {
  // Several steps on one day count once.
  const days = new Set(steps.map(({ day }) => day));
  // The gaps between sorted days add up to last minus first, so no sorting is needed: days 100,
  // 107 and 121 give 21 / 2 / 7 = 1.5 weeks.
  return days.size < 2 ? 0 : (Math.max(...days) - Math.min(...days)) / (days.size - 1) / 7;
}

type Kind = (typeof IMMEDIATE_REVENUE_TYPES)[number];

/** Cents by what was sold. Vouchers and packages count when they are used. */
function revenueBy(sales: readonly Sale[], kind: Kind): Map<string, number> {
  const revenue = new Map<string, number>();
  for (const { lines } of sales) {
    for (const line of lines) {
      // Cancelled lines have prices below zero, so they lower the sum of the same id.
      if (line.kind === kind) revenue.set(line.id, (revenue.get(line.id) ?? 0) + line.price);
    }
  }
  return revenue;
}

export const spentOn = (sales: readonly Sale[], kinds: readonly Kind[] = IMMEDIATE_REVENUE_TYPES): number =>
  sumOf(kinds.map((kind) => sumOf(revenueBy(sales, kind).values())));

/**
 * Highest revenue first. What was sold and fully cancelled adds up to 0 and is dropped.
 */
const listed = <Name extends string>(revenue: Map<string, number>, name: Name) =>
  [...revenue]
    .filter(([, amount]) => amount !== 0)
    .sort(([, one], [, other]) => other - one)
    .map(([id, amount]) => ({ [name]: id, revenue: amount }));

function revenueOfSales(sales: readonly Sale[]) {
  const [services, products] = [revenueBy(sales, REVENUE_TYPE_SERVICE), revenueBy(sales, REVENUE_TYPE_PRODUCT)];
  const total = spentOn(sales);
  // A cancelled sale was none, and neither was its cancellation or a voucher that was sold on its own.
  const counted = sales.filter(({ lines }) =>
    lines.some(({ kind }) => IMMEDIATE_REVENUE_TYPES.some((each) => each === kind)),
  );
  // Two sales and the cancellation of one make 1 + 1 - 1 = 1 basket. With nothing or less left,
  // the average is 0 instead of a division by zero.
  const baskets = sumOf(counted.map(({ isCancellation }) => (isCancellation ? -1 : 1)));
  return {
    total,
    average: baskets > 0 ? Math.round(total / baskets) : 0,
    totalByService: sumOf(services.values()),
    totalByProduct: sumOf(products.values()),
    byService: listed(services, 'serviceId'),
    byProduct: listed(products, 'productId'),
  };
}

/** Of a salon without register: what its appointments cost. */
function revenueOfVisits(steps: readonly VisitStep[], visits: number) {
  const services = new Map(
    [...groupBy(steps, ({ serviceId }) => serviceId)].map(([id, ofService]) => [
      id,
      sumOf(ofService.map(({ price }) => price)),
    ]),
  );
  const total = sumOf(services.values());
  return {
    total,
    average: visits > 0 ? Math.round(total / visits) : 0,
    totalByService: total,
    totalByProduct: 0,
    byService: listed(services, 'serviceId'),
    byProduct: [],
  };
}

/** The figures of one customer. */
export function customerFigures(steps: readonly VisitStep[], sales: readonly Sale[] | undefined) {
  const visits = [...groupBy(steps, ({ visit }) => visit).values()];
  // One step booked online makes the whole visit count as online.
  const byWeb = visits.filter((visit) => visit.some(({ isOnline }) => isOnline)).length;
  // An empty list of sales still counts as a register and gives zeros; only undefined falls back
  // to the prices of the appointments.
  return {
    appointments: {
      byWeb,
      byPro: visits.length - byWeb,
      byWebRate: visits.length > 0 ? (100 * byWeb) / visits.length : 0,
      total: visits.length,
      frequency: interval(steps),
    },
    revenue: sales ? revenueOfSales(sales) : revenueOfVisits(steps, visits.length),
  };
}
