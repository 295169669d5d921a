import { DAYS, dayKeyOf, formatOpeningHours, parseOpeningHours } from '../../calendar/openingHours';
import { parseDate } from '../../helpers/dates';
import { times } from '../../helpers/lists';

/** The weekly hours of the days from one date ("2026-05-10") to another, in the order in which the days come. */
export function weeklyHoursBetween(weekly: string | null | undefined, one: string, other: string): string {
  const hours = parseOpeningHours(weekly) ?? {};
  const [first, last] = one <= other ? [one, other] : [other, one];
  const start = parseDate(first, 'isoDay');
  const count = Math.min(DAYS.length, parseDate(last, 'isoDay').diff(start, 'days').days + 1);
  const days = times(count, (index) => dayKeyOf(start.plus({ days: index })));
  return formatOpeningHours(
    Object.fromEntries(days.filter((day) => hours[day]?.length).map((day) => [day, hours[day]])),
  );
}
