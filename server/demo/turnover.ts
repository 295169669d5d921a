/*
 * Gathers the receipts of all days before today from three sources: granted goods, daily sales and
 * favourites. They share one periodIdOf, so receipts of the same day fall into the same period.
 * Favourites have a till with dice of their own, so their draws leave the sequence of the main
 * dice alone.
 */
import type { Visit } from './attendance';
import type { Catalogue } from './catalogue';
import type { Client } from './clients';
import type { Dice } from './dice';
import { type Granted, grantedGoods } from './granted';
import { grouped } from './records';
import type { Register } from './register';
import { type Sale, till } from './sales';
import type { Day } from './time';

interface Turnover {
  readonly sales: readonly Sale[];
  periodIdOf(day: Day): string;
  readonly granted: Granted;
}

/** Everything that was sold until yesterday evening. Each visit learns which receipt it has. */
export function turnover(
  catalogue: Catalogue,
  register: Register,
  { visits, regulars, days }: { visits: readonly Visit[]; regulars: readonly Client[]; days: readonly Day[] },
  { defaultVatRate, lastReceipts = 0 }: { defaultVatRate: number; lastReceipts: number | undefined },
  dice: Dice,
  favourites: Dice,
): Turnover {
  const periodIdOf = periodIds(dice);
  const granted = grantedGoods(catalogue, register, regulars, { days, periodIdOf }, defaultVatRate, dice);
  const atTheTill = till(register, catalogue.staff, defaultVatRate, dice);
  const { sellFavourite } = till(register, catalogue.staff, defaultVatRate, favourites);
  const sales = [
    ...granted.sales,
    ...dailySales(atTheTill, { visits, regulars, periodIdOf, lastReceipts }, dice),
    // So that every week has some, whatever the dice say.
    ...[...pastDays(visits).keys()].flatMap(sellFavourite),
  ];
  return { sales, periodIdOf, granted };
}

/**
 * The map is keyed by the day object, so visits of one day have to share it.
 */
const pastDays = (visits: readonly Visit[]): Map<Day, Visit[]> =>
  grouped(
    visits.filter(({ booking }) => booking.day.ahead < 0),
    ({ booking }) => booking.day,
  );

/** Each day has one period. */
export function periodIds(dice: Dice): (day: Day) => string {
  const ids = new Map<string, string>();
  return (day) => {
    // The id is made on first request, for ten minutes before opening: 9:50 for a salon that opens
    // at 600. Without opening hours, 9:00 counts as the opening. Keying by date lets two objects
    // for the same day share it.
    const id = ids.get(day.date) ?? dice.pushId(day.at((day.open[0]?.[0] ?? 540) - 10));
    ids.set(day.date, id);
    return id;
  };
}

interface Sold {
  readonly visits: readonly Visit[];
  readonly regulars: readonly Client[];
  periodIdOf(day: Day): string;
  readonly lastReceipts?: number;
}

/** Every visit until yesterday evening, and what was sold beside them. */
export function dailySales(
  { cash, sell }: ReturnType<typeof till>,
  { visits, regulars, periodIdOf, lastReceipts = 0 }: Sold,
  dice: Dice,
): Sale[] {
  const sales: Sale[] = [];
  const byDay = [...pastDays(visits)];
  for (const [index, [day, ofDay]] of byDay.entries()) {
    for (const visit of ofDay) {
      const sale = cash(visit);
      // Changes the visit's own records, so it has to run before they are stored. The id exists
      // only once cash has made the receipt.
      for (const { record } of visit.steps) record.r = { periodId: periodIdOf(day), id: sale.id };
      sales.push(sale);
    }
    // Now and then somebody brings a product back.
    if (index % 8 === 3) sales.push(sell(day, dice.pick(regulars), 'sameDay'));
    if (index % 8 === 6) sales.push(sell(day, dice.pick(regulars), 'nextDay'));
    const isLast = index === byDay.length - 1;
    // The last day is filled up to lastReceipts: with 12 wanted and 7 visits, at least 5 sales are
    // added. At least one sale comes from the range of the draw even when the visits suffice.
    const soldAlone = isLast ? Math.max(dice.between(1, 3), lastReceipts - ofDay.length) : dice.between(0, 3);
    for (let count = 0; count < soldAlone; count += 1) {
      sales.push(sell(day, dice.happens(0.5) ? dice.pick(regulars) : undefined));
    }
  }
  return sales;
}
