/*
 * Turns the sales of register periods into the figures of the reports: key indicators, revenue,
 * VAT and payments over time. salesRows first groups Books into rows by hour, day or month, and
 * revenuesByTime, vatByTime and paymentsByTime read these rows. keyIndicators and revenueEvolution
 * start from the Books themselves. Amounts are cents, and a change in percent is worked out from
 * sums, after adding up.
 */
import { DateTime } from 'luxon';
import type { TimeRange } from '../../src/helpers/periods';
import type {
  KeyIndicators,
  PaymentsByTime,
  RevenueEvolution,
  RevenuesByTime,
  VatByTime,
  VatFigures,
} from '../../src/reports/answers';
import { compared, eachSide, type Sides } from './compared';
import { type PeriodSales, REVENUE_GROUPS, type RevenueGroup, Sales, type Taxed } from './sales';
import { type Row, rowsOf, type Timed, type TimeUnit } from './time';

/** The sales of a range, period by period. */
export interface Books {
  readonly range: TimeRange;
  readonly periods: readonly PeriodSales[];
}

/**
 * One instance stands for all empty places, so nobody may add to it.
 */
const NOTHING = new Sales();

/** Receipts belong to the day on which the register was opened, also those after midnight. */
function salesBy(periods: readonly PeriodSales[], unit: TimeUnit, zone: string): Timed<Sales> {
  const found = new Map<number, Sales>();
  for (const { createdAt, hours } of periods) {
    // The zone decides where a day starts: a period opened at 08:00Z on 14 March belongs, in
    // Paris, to the day that starts at 23:00Z on the 13th.
    const opened = DateTime.fromMillis(createdAt, { zone }).startOf(unit).toMillis();
    for (const [hour, sales] of hours) {
      // Hours keep the instant at which they really were, so two hours with the same local name
      // stay apart when the clocks go back.
      const start = unit === 'hour' ? hour : opened;
      // The sum is a new object because periods are kept and used again for later questions.
      // Adding to their own Sales would count amounts twice the next time.
      const sum = found.get(start) ?? new Sales();
      found.set(start, sum);
      sum.add(sales);
    }
  }
  return found;
}

/** A row for each hour, day or month in which something was sold; when two ranges are compared, for every one. */
export function salesRows(books: Sides<Books>, unit: TimeUnit, zone: string): Row<Sales>[] {
  const sides = eachSide(books, ({ range, periods }) => ({ range, found: salesBy(periods, unit, zone) }));
  if (sides[1]) return rowsOf(sides, { unit, zone, nothing: NOTHING });
  // The map is in the order in which starts were first met, so it has to be sorted by time.
  return [...sides[0].found]
    .sort(([one], [other]) => one - other)
    .map(([start, sales]): Row<Sales> => ({ start, sides: [sales] }));
}

const sumOf = (all: Iterable<Taxed>, isWanted: (taxed: Taxed) => boolean = () => true) => {
  let [withVAT, vat] = [0, 0];
  for (const taxed of all) {
    if (!isWanted(taxed)) continue;
    withVAT += taxed.withVAT;
    vat += taxed.vat;
  }
  return { withVAT, vat };
};

function sumOfBooks({ periods }: Books): Sales {
  const sum = new Sales();
  for (const { hours } of periods) for (const sales of hours.values()) sum.add(sales);
  return sum;
}

export function keyIndicators(books: Sides<Books>): KeyIndicators {
  const sides = eachSide(books, (side) => {
    const { taxed, baskets } = sumOfBooks(side);
    const { withVAT, vat } = sumOf(taxed.values());
    // Cancellations count as minus one, so baskets can be zero or even negative; the average is
    // then 0.
    const averageBasket = baskets > 0 ? Math.round(withVAT / baskets) : 0;
    return { revenueWithVAT: withVAT, revenueWithoutVAT: withVAT - vat, averageBasket, VATValue: vat };
  });
  // compared builds its names from those of the figures, but the answer calls this one VATEvol. It
  // is undefined when there is no second range, and the field is then left out.
  const { VATValueEvol, ...figures } = compared(sides);
  return VATValueEvol === undefined ? figures : { ...figures, VATEvol: VATValueEvol };
}

/** The revenue of every hour, day or month, also where nothing was sold. */
export function revenueEvolution({ range, periods }: Books, unit: TimeUnit, zone: string): RevenueEvolution {
  const side = { range, found: salesBy(periods, unit, zone) };
  return rowsOf([side], { unit, zone, nothing: NOTHING }).map(({ start, sides: [{ taxed }] }) => ({
    date: start,
    value: sumOf(taxed.values()).withVAT,
  }));
}

/**
 * Keys are milliseconds as text. Present-day ones are too large to be array indexes, so the object
 * keeps the order of the rows.
 */
const byStart = <Item, Entry>(rows: readonly Row<Item>[], entryOf: (sides: Sides<Item>) => Entry) =>
  Object.fromEntries(rows.map(({ start, sides }) => [start, entryOf(sides)]));

export function revenuesByTime(rows: readonly Row<Sales>[]): RevenuesByTime {
  const ofGroup = (wanted: RevenueGroup) =>
    byStart(rows, (sides) => {
      const revenues = eachSide(sides, ({ taxed }) => {
        const { withVAT, vat } = sumOf(taxed.values(), ({ group }) => group === wanted);
        return { revenueWithVAT: withVAT, revenueWithoutVAT: withVAT - vat };
      });
      // Only the change of the revenue with VAT is passed on, under a shorter name; the other is
      // dropped.
      const { revenueWithVATEvol, revenueWithoutVATEvol: _, ...figures } = compared(revenues);
      return revenueWithVATEvol === undefined ? figures : { ...figures, revenueEvol: revenueWithVATEvol };
    });
  // The names must stand in the order of REVENUE_GROUPS.
  const [SERVICE, PRODUCT, OTHER] = REVENUE_GROUPS.map(ofGroup);
  return { SERVICE: SERVICE ?? {}, PRODUCT: PRODUCT ?? {}, OTHER: OTHER ?? {} };
}

export function vatByTime(rows: readonly Row<Sales>[]): VatByTime {
  // Rates are collected from both sides, so one that occurs only in the earlier range gets its
  // entry too.
  const rates = new Set(
    rows.flatMap(({ sides }) => sides.flatMap((sales) => [...(sales?.taxed.values() ?? [])].map(({ rate }) => rate))),
  );
  const vatOf = (sides: Sides<Sales>, wanted?: number): Sides<number> =>
    eachSide(sides, ({ taxed }) => sumOf(taxed.values(), ({ rate }) => wanted === undefined || rate === wanted).vat);
  const figuresOf = (vat: Sides<number>): VatFigures => compared(eachSide(vat, (vatAmount) => ({ vatAmount })));
  const totalOf = (wanted?: number): VatFigures => {
    const all = rows.map(({ sides }) => vatOf(sides, wanted));
    const total = (side: 0 | 1) => all.reduce((sum, vat) => sum + (vat[side] ?? 0), 0);
    // The first row tells whether two ranges are compared. The change comes from the totals: 165
    // against 110 gives 50, while the changes of single rows could not be added up.
    return figuresOf(all[0]?.[1] === undefined ? [total(0)] : [total(0), total(1)]);
  };
  const ofRate = (rate: number) => ({
    data: byStart(rows, (sides) => figuresOf(vatOf(sides, rate))),
    totals: totalOf(rate),
  });
  return {
    byVatId: {
      data: Object.fromEntries(
        [...rates].sort((one, other) => one - other).map((rate) => [String(rate), ofRate(rate)]),
      ),
      totals: totalOf(),
    },
    byPeriod: { data: byStart(rows, (sides) => figuresOf(vatOf(sides))) },
  };
}

export function paymentsByTime(rows: readonly Row<Sales>[], nameOf: (method: string) => string): PaymentsByTime {
  return byStart(rows, (sides) => {
    // Methods are gathered row by row from both sides. One that was used on a single side shows 0
    // on the other, and one used on neither is missing from that row.
    const methods = new Set(sides.flatMap((sales) => [...(sales?.payments.keys() ?? [])]));
    return Object.fromEntries(
      [...methods].map((method) => {
        const revenue = eachSide(sides, ({ payments }) => ({ revenue: payments.get(method) ?? 0 }));
        return [method, { ...compared(revenue), paymentMethodName: nameOf(method) }];
      }),
    );
  });
}
