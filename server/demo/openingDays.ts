/*
 * Works out on which days the demo salon departs from its weekly hours, and turns those exceptions
 * into records for storage. Days are counted from now, with negative numbers for the past. The
 * weekday travels with each exception because storedExceptions formats the hours under it.
 */
import { formatOpeningHours } from '../../src/calendar/openingHours';
import type { Salon } from './salon';
import { type Day, dayOf, isHoliday, type OpeningException } from './time';

type Tree = Record<string, unknown>;

const DAYS_AHEAD = 28;

/**
 * With 2 days behind this gives 31 days, from -2 to 28; the extra one is today.
 */
export function daysAround(daysBehind: number, dayAt: (ahead: number) => Day): Day[] {
  return Array.from({ length: daysBehind + DAYS_AHEAD + 1 }, (_, index) => dayAt(index - daysBehind));
}

type DatedException = OpeningException & Pick<Day, 'weekDay'>;

/** The public holidays, a long evening soon, and later a day for counting the stock. */
export function openingExceptions(salon: Salon, now: Date, daysBehind: number): DatedException[] {
  const isFree = ({ date }: Day) => isHoliday(date, salon.holidays);
  const holidays = daysAround(daysBehind, (ahead) => dayOf(salon, now, ahead)).filter(
    (day) => day.open.length > 0 && isFree(day),
  );
  // Goes on day by day past public holidays, so a Friday that is one gives way to the Friday after
  // it.
  const next = (weekDay: string, ahead: number): Day => {
    const day = dayOf(salon, now, ahead);
    return day.weekDay === weekDay && !isFree(day) ? day : next(weekDay, ahead + 1);
  };
  const evening = next('Fr', 5);
  return [
    ...[...holidays, next('We', 14)].map(({ date, weekDay }) => ({ from: date, weekDay, hours: [] })),
    { from: evening.date, weekDay: evening.weekDay, hours: [[evening.open[0]?.[0] ?? 540, 1260]] },
  ];
}

export function storedExceptions(
  exceptions: readonly DatedException[],
  now: Date,
  pushId: (time: number) => string,
): Tree {
  return Object.fromEntries(
    exceptions.map(({ from, weekDay, hours }) => [
      pushId(now.getTime()),
      { from, hours: hours.length > 0 ? formatOpeningHours({ [weekDay]: hours }) : '' },
    ]),
  );
}
