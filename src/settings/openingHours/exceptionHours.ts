import {
  DAYS,
  dayKeyOf,
  formatOpeningHours,
  type HoursException,
  parseOpeningHours,
  type WeekHours,
} from '../../calendar/openingHours';
import { formatDate, parseDate } from '../../helpers/dates';
import { times } from '../../helpers/lists';

type HoursOn = (day: string) => WeekHours | null;

/** The weekly hours of the days from one date ("2026-05-10") to another, in the order in which the days come. */
export function weeklyHoursBetween(hoursOn: HoursOn, one: string, other: string): string {
  const [first, last] = one <= other ? [one, other] : [other, one];
  const start = parseDate(first, 'isoDay');
  const count = Math.min(DAYS.length, parseDate(last, 'isoDay').diff(start, 'days').days + 1);
  const days = times(count, (index) => {
    const date = start.plus({ days: index });
    const day = dayKeyOf(date);
    return [day, hoursOn(formatDate(date, 'isoDay'))?.[day]] as const;
  });
  return formatOpeningHours(Object.fromEntries(days.filter(([, ranges]) => ranges?.length)));
}

/** The hours of an exception with those of the days that it doesn't name, on which the weekly ones apply. */
export function hoursOfException({ from, to, hours }: HoursException, hoursOn: HoursOn): string {
  if (!hours) return '';
  const weekly = weeklyHoursBetween(hoursOn, from, to || from);
  return formatOpeningHours({ ...parseOpeningHours(weekly), ...parseOpeningHours(hours) });
}
