/*
 * Plays the weeks around the same day a year ago through the steps used for the present: days are
 * planned, clients attend, sales are rung up. Only clients on file before the first of those days
 * take part. The caller adds the appointments and copies to its own and keeps books from the
 * sales.
 */
import { attend, type Visit } from './attendance';
import type { Catalogue, Worker } from './catalogue';
import type { ClientFile } from './clients';
import type { Dice } from './dice';
import { planDay } from './planning';
import type { Register } from './register';
import { type Sale, till } from './sales';
import type { Audience, Salon, Span } from './salon';
import { type Day, dayOf, isHoliday } from './time';
import { dailySales, periodIds } from './turnover';

type Tree = Record<string, unknown>;

interface LastYear {
  /** Appointments by calendar. */
  readonly vevents: Record<string, Tree>;
  readonly clientCopies: Record<string, Tree>;
  readonly visits: readonly Visit[];
  readonly sales: readonly Sale[];
  /**
   * Has to be the function the sales were made with, so that the books use the same period ids.
   */
  periodIdOf(day: Day): string;
}

/** Weekdays stand beside weekdays. */
const DAYS_IN_YEAR = 364;
const DAYS_AROUND = 28;
/** There was a little less to do. */
const GROWTH = 0.9;

/** Visits and sales of the eight weeks around the same day of last year, so that figures can be compared. */
export function lastYear(
  salon: Salon,
  { catalogue, register, file }: { catalogue: Catalogue; register: Register; file: ClientFile },
  takenTimes: (worker: Worker, day: Day) => readonly Span[],
  { now, author }: { now: Date; author: string },
  chance: (what: string) => Dice,
): LastYear {
  // 57 days in order, from 392 days back (index 0) to 336 (index 56), less the holidays.
  const days = Array.from({ length: 2 * DAYS_AROUND + 1 }, (_, index) =>
    dayOf(salon, now, index - DAYS_AROUND - DAYS_IN_YEAR),
  ).filter(({ date }) => !isHoliday(date, salon.holidays));
  // Days run oldest first and each is sorted by start, so the joined list is in order of time.
  const bookings = days.flatMap((day) =>
    planDay(catalogue, day, salon.pace * GROWTH, (worker) => takenTimes(worker, day), chance(`day ${day.date}`)).sort(
      (one, other) => (one.steps[0]?.start ?? 0) - (other.steps[0]?.start ?? 0),
    ),
  );
  const firstDay = days[0]?.at(0) ?? 0;
  const cameThen = (audience: Audience) => file.byAudience[audience].filter(({ createdAt }) => createdAt < firstDay);
  // The new desk keeps this run apart from the one the present visits were given; undefined stands
  // where the present run passes its weekly appointments.
  const { vevents, clientCopies, visits } = attend(
    salon,
    catalogue.businessId,
    {
      ...file,
      byAudience: { female: cameThen('female'), male: cameThen('male'), child: cameThen('child') },
      desk: new Map(),
    },
    undefined,
    bookings,
    { now: now.getTime(), author },
    chance('last year clients'),
  );

  const dice = chance('last year sales');
  const periodIdOf = periodIds(dice);
  const regulars = file.regulars.filter(({ createdAt }) => createdAt < firstDay);
  const atTheTill = till(register, catalogue.staff, salon.settings.pos.defaultVatRate, dice);
  return {
    vevents,
    clientCopies,
    visits,
    periodIdOf,
    sales: dailySales(atTheTill, { visits, regulars, periodIdOf }, dice),
  };
}
