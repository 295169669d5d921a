import { DateTime } from 'luxon';
import { getColumnHours, type HourRange, type HoursException, weeklyHoursOf } from '../../src/calendar/openingHours';
import type { Database } from '../database/database';
import { fieldsIn, type Salon, textIn } from '../salons';

const DAY = 86_400_000;

/** A day that has gone by. */
export interface OpenDay {
  /** Counted from 1970. */
  readonly day: number;
  /** Monday is 0. */
  readonly weekday: number;
  readonly hours: readonly HourRange[];
  readonly minutes: number;
}

/** The weekly hours of each day, and the exceptions from them, the newest first as everywhere. */
export function openingHoursOf(database: Database, { id, database: name }: Salon) {
  const read = (field: string) => database.read(name, `businesses/${id}/${field}`);
  const former = fieldsIn(read('formerOpeningHours'));
  return {
    hoursOn: weeklyHoursOf({
      openingHours: String(read('openingHours') ?? ''),
      formerOpeningHours: Object.fromEntries(Object.keys(former).map((lastDay) => [lastDay, textIn(former, lastDay)])),
    }),
    exceptions: Object.values(fieldsIn(read('openingHoursExceptions')))
      .map(
        (exception): HoursException => ({
          from: textIn(exception, 'from'),
          to: textIn(exception, 'to') || null,
          hours: textIn(exception, 'hours') || null,
        }),
      )
      .sort((one, other) => (one.from < other.from ? -1 : 1))
      .reverse(),
  };
}

/** When the salon was open from one day to another, both included. Days are counted from 1970. */
export function openDays(
  database: Database,
  salon: Salon,
  { first, last }: { readonly first: number; readonly last: number },
): OpenDay[] {
  const { hoursOn, exceptions } = openingHoursOf(database, salon);
  const days: OpenDay[] = [];
  for (let day = first; day <= last; day += 1) {
    const date = DateTime.fromMillis(day * DAY, { zone: 'utc' });
    const hours = getColumnHours(date, hoursOn(date.toISODate() ?? ''), exceptions) ?? [];
    const minutes = hours.reduce((sum, [from, to]) => sum + to - from, 0);
    days.push({ day, weekday: date.weekday - 1, hours, minutes });
  }
  return days;
}
