import { DateTime } from 'luxon';
import { plannedMinutes } from '../../src/staff/plannedTime';
import { type ClockInReport, type ClockInReportEntry, totalOf, workedDay } from '../../src/staff/reports/workedDay';
import { runningClocks, type TimeClock } from '../../src/staff/timeClocks/clocks';
import { turn } from '../customers/digest';
import { groupBy } from '../customers/figures';
import type { Database, Value } from '../database/database';
import { timeclockDatabase } from '../database/names';
import { type Fields, fieldsIn, readSalon, textIn } from '../salons';
import { openingHoursOf } from '../statistics/openHours';
import { absencesBetween, attendancesBetween } from './presence';
import { staffOf } from './staff';

interface Period {
  readonly from: number;
  readonly to: number;
  /** Day by day; else one sum for each person. */
  readonly isDetailed: boolean;
}

const MONTH = 31 * 86_400_000;

type Clock = readonly [id: string, clock: TimeClock];

/** What is no time counts as none. */
const timeIn = (value: Value | undefined, field: string): number | null => {
  const time = fieldsIn(value)[field];
  return typeof time === 'number' ? time : null;
};

const clockOf = (record: Fields): TimeClock => ({
  calendar: textIn(record, 'calendar'),
  start: timeIn(record, 'start') ?? 0,
  end: timeIn(record, 'end') || null,
});

/** The clocks that began in a period, by calendar and in their order. */
async function clocksBetween(database: Database, businessId: string, { from, to }: Period) {
  const clocks: Clock[] = [];
  for (let start = from; start <= to; start += MONTH) {
    const found = database.read(timeclockDatabase, `timeclocks_businesses/${businessId}`, {
      index: 'start',
      start: { value: start, inclusive: true },
      end: { value: Math.min(to, start + MONTH - 1), inclusive: true },
    });
    for (const [id, stored] of Object.entries(found ?? {})) {
      const record = fieldsIn(stored);
      if (!record['deletedAt']) clocks.push([id, clockOf(record)]);
    }
    await turn();
  }
  return groupBy(
    clocks.sort(([, one], [, other]) => one.start - other.start),
    ([, { calendar }]) => calendar,
  );
}

/** Nobody was to work by the clock before the first code, or the first clock when that is older. */
function plannedFrom(database: Database, businessId: string, calendarId: string, { from }: Period): number {
  const code = database.read(timeclockDatabase, `timeclock_codes/${businessId}/${calendarId}`);
  const codeFrom = timeIn(code, 'createdAt') || Number.POSITIVE_INFINITY;
  if (codeFrom <= from) return codeFrom;
  const calendar = { value: calendarId, inclusive: true };
  const clocks = database.read(timeclockDatabase, `timeclocks_businesses/${businessId}`, {
    index: 'calendar',
    start: calendar,
    end: calendar,
  });
  return Object.values(clocks ?? {})
    .filter((clock) => !fieldsIn(clock)['deletedAt'])
    .reduce((earliest: number, clock) => Math.min(earliest, timeIn(clock, 'start') ?? earliest), codeFrom);
}

function daysOf({ from, to }: Period, zone: string): DateTime[] {
  const days: DateTime[] = [];
  for (
    let day = DateTime.fromMillis(from, { zone }).startOf('day');
    day.toMillis() <= to;
    day = day.plus({ days: 1 })
  ) {
    days.push(day);
  }
  return days;
}

/** What everybody has worked, and was to work, in a period. Clocks belong to the day on which they began. */
export async function workedTimeReport(database: Database, businessId: string, period: Period): Promise<ClockInReport> {
  const salon = readSalon(database, businessId);
  const days = daysOf(period, salon.timeZone);
  const refs = days.map((day) => day.toISODate() ?? '');
  const starts = days.map((day) => day.toMillis());
  const between = { from: refs[0] ?? '', to: refs.at(-1) ?? '' };
  const { hoursOn, exceptions } = openingHoursOf(database, salon);
  const now = Date.now();
  const today = DateTime.fromMillis(now, { zone: salon.timeZone }).startOf('day').toMillis();
  const clocks = await clocksBetween(database, businessId, period);
  const report: Record<string, Record<string, ClockInReportEntry>> = {};

  for (const calendarId of staffOf(database, salon).keys()) {
    const attendances = attendancesBetween(database, calendarId, between);
    const absences = absencesBetween(database, calendarId, between);
    const own = clocks.get(calendarId) ?? [];
    const running = runningClocks(own, today).get(calendarId);
    const ofDay = groupBy(own, ([, { start }]) => starts.findLastIndex((midnight) => midnight <= start));
    const beginning = Math.min(
      plannedFrom(database, businessId, calendarId, period),
      own[0]?.[1].start ?? Number.POSITIVE_INFINITY,
    );
    const isPlanned = (index: number) => (starts[index] ?? 0) <= now && (starts[index + 1] ?? period.to) > beginning;

    const entries = days.map((day, index) => {
      const ref = refs[index] ?? '';
      const planned = () =>
        plannedMinutes({
          day,
          hours: hoursOn(ref),
          exceptions,
          attendances: attendances.get(ref),
          absences: absences.get(ref) ?? [],
        });
      const details = (ofDay.get(index) ?? []).map(([id, { start, end }]) => [id, [start, end ?? 0]] as const);
      const estimation = isPlanned(index) ? planned() : undefined;
      return workedDay(Object.fromEntries(details), { estimation, running, now });
    });
    const shown = period.isDetailed ? entries : [{ ...totalOf(entries), details: {} }];
    for (const [index, entry] of shown.entries()) {
      const start = String(starts[index]);
      report[start] = { ...report[start], [calendarId]: entry };
    }
    await turn();
  }
  return report;
}
