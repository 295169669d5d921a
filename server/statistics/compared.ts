import { DateTime } from 'luxon';
import { computePreviousYearISODate } from '../../src/helpers/comparedPeriod';
import { calculateEvol } from '../../src/helpers/numbers';
import type { PeriodType, TimeRange } from '../../src/helpers/periods';
import type { Figures } from '../../src/reports/answers';
import type { FunctionRequest } from '../functions/function';
import { Refusal } from '../http/exchange';
import { inZone } from '../timeZone';

/** What holds for the range that is shown, and for the one that it is compared with. */
export type Sides<Item> = readonly [now: Item, before?: Item];

export const eachSide = <Item, Result>([now, before]: Sides<Item>, make: (side: Item) => Result): Sides<Result> =>
  before === undefined ? [make(now)] : [make(now), make(before)];

/** The same for what takes its time. */
export const eachSideInTurn = async <Item, Result>(
  [now, before]: Sides<Item>,
  make: (side: Item) => Promise<Result>,
): Promise<Sides<Result>> => (before === undefined ? [await make(now)] : [await make(now), await make(before)]);

type Numbers<Name extends string> = Readonly<Record<Name, number>>;

const capitalized = (name: string): string => name.charAt(0).toUpperCase() + name.slice(1);

/** Figures; when there is something to compare with, also the earlier ones and by how much they changed. */
export function compared<Name extends string>(sides: Sides<Numbers<Name>>): Figures<Name>;
export function compared([now, before]: Sides<Numbers<string>>): Numbers<string> {
  if (!before) return now;
  const figures = { ...now };
  for (const name in now) {
    figures[`previous${capitalized(name)}`] = before[name] ?? 0;
    figures[`${name}Evol`] = calculateEvol(now[name], before[name]);
  }
  return figures;
}

const LONGEST = 3660 * 86_400_000;
/** The last instant that is a date. From much larger numbers on, adding a day changes nothing: no loop would end. */
const LAST_INSTANT = 8.64e15;

/** The range that two fields of a request span, in milliseconds and with both ends. */
export function rangeIn(request: FunctionRequest, first: string, last: string, longest = LONGEST): TimeRange {
  const { [first]: start, [last]: end } = request;
  const areTimes = [start, end].every((time) => typeof time === 'number' && Math.abs(time) <= LAST_INSTANT);
  if (!areTimes || !(Number(end) - Number(start) <= longest)) {
    throw new Refusal(400, 'The range is missing or too long.');
  }
  return { start: Number(start), end: Number(end) };
}

const PERIOD_TYPES = ['byDay', 'byWeek', 'byMonth', 'byYear'] as const satisfies readonly PeriodType[];

/** The range with which accounts are compared: chosen days, or the same time some years earlier. */
export function comparedRange(request: FunctionRequest, timeZone: string): TimeRange {
  const { interval, numberOfYearsBefore, previousGte, previousLte } = request;
  if (interval === 'byCustomDate' && previousGte && previousLte) return rangeIn(request, 'previousGte', 'previousLte');
  const { start, end } = rangeIn(request, 'gte', 'lte');
  const type = PERIOD_TYPES.find((each) => each === interval) ?? 'byCustomDate';
  const compared = inZone(timeZone, () => {
    const [startDate, endDate] = [DateTime.fromMillis(start), DateTime.fromMillis(end)];
    return computePreviousYearISODate(startDate, type, { startDate, endDate }, Number(numberOfYearsBefore) || 1);
  });
  return { start: compared.start ?? start, end: compared.end ?? end };
}

/** The shown range of the activity, and the one that it is compared with: both come along. */
export const comparedRanges = (request: FunctionRequest): readonly [now: TimeRange, before: TimeRange] => [
  rangeIn(request, 'currentGte', 'currentLte'),
  rangeIn(request, 'previousGte', 'previousLte'),
];
