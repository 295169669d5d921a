import { DateTime } from 'luxon';
import { formatTime } from '../../src/helpers/time';
import { type Salon, type Span, WEEK_DAYS, type WeekDay } from './salon';

const MINUTE = 60_000;

/** A day on which the salon works, or not. */
export interface Day {
  /** YYYY-MM-DD */
  readonly date: string;
  readonly weekDay: WeekDay;
  readonly open: readonly Span[];
  /** Days from today on. */
  readonly ahead: number;
  /** The instant of a time of that day, given in minutes after midnight. */
  at(minutes: number): number;
}

export interface OpeningException {
  readonly from: string;
  readonly hours: readonly Span[];
}

export function dayOf(salon: Salon, now: Date, ahead: number, exceptions: readonly OpeningException[] = []): Day {
  const noon = DateTime.fromJSDate(now, { zone: salon.business.timeZone })
    .startOf('day')
    .plus({ days: ahead })
    .set({ hour: 12 });
  const date = noon.toISODate() ?? '';
  const weekDay = WEEK_DAYS[noon.weekday - 1] ?? 'Mo';
  return {
    date,
    weekDay,
    open: exceptions.find(({ from }) => from === date)?.hours ?? salon.hours[weekDay] ?? [],
    ahead,
    // Counted from noon, since clocks change at night.
    at: (minutes) => noon.toMillis() + (minutes - 720) * MINUTE,
  };
}

export function localStart(date: string, minutes: number): string {
  return `${date} ${formatTime(minutes)}`;
}

/** Whether a date is among days given as MM-DD or as days after Easter. */
export function isHoliday(date: string, holidays: readonly (string | number)[]): boolean {
  const easter = easterOf(Number(date.slice(0, 4)));
  return holidays.some((holiday) =>
    typeof holiday === 'string' ? date.endsWith(holiday) : easter.plus({ days: holiday }).toISODate() === date,
  );
}

/** The Sunday after the first full moon of spring, by the rule of the calendar. */
function easterOf(year: number): DateTime {
  const century = Math.floor(year / 100);
  const moon = (19 * (year % 19) + century - Math.floor(century / 4) - Math.floor((8 * century + 13) / 25) + 15) % 30;
  const afterMarch21 =
    moon - Math.floor(moon / 28) * (1 - Math.floor(29 / (moon + 1)) * Math.floor((21 - (year % 19)) / 11));
  const fullMoon = DateTime.utc(year, 3, 21).plus({ days: afterMarch21 });
  return fullMoon.plus({ days: 7 - (fullMoon.weekday % 7) });
}
