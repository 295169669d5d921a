import { dayOf, timeOf } from '../../src/calendar/floatingTime';
import { ownHours } from '../../src/calendar/ownHours';
import { isRemovedFrom } from '../../src/calendar/records';
import { occurrencesBetween } from '../../src/calendar/recurrence';
import { getCalendarsShardIndex } from '../../src/data/shards';
import { toLongNames } from '../../src/data/veventNames';
import { isRule } from '../calendar/rules';
import { groupBy } from '../customers/figures';
import type { Database, Query, Value } from '../database/database';
import { defaultDatabase, timeclockDatabase, veventsDatabases } from '../database/names';
import { type Fields, fieldsIn, textIn } from '../salons';

/** Days such as "2026-03-29", both included. */
export interface Days {
  readonly from: string;
  readonly to: string;
}

export interface Absence {
  readonly day: string;
  /** Key of the reason. */
  readonly reason: string;
  /** Minutes that it takes from the hours of the day. */
  readonly duration: number;
  /** What it counts for: 0.5 or 1. */
  readonly days: number;
}

interface Attendance {
  readonly day: string;
  readonly startTime: number;
  readonly duration: number;
}

const numberIn = (record: Fields, field: string): number => Number(record[field]) || 0;

/** What the agenda shows of a calendar: neither deleted nor taken off it. */
const shown = (records: Value, calendarId: string): [id: string, record: Fields][] =>
  Object.entries(records ?? {})
    .map(([id, record]): [string, Fields] => [id, toLongNames(fieldsIn(record))])
    .filter(
      ([, record]) =>
        !record['deletedAt'] && !isRemovedFrom({ removedFrom: textIn(record, 'removedFrom') }, calendarId),
    );

const onlyAbsences: Query = { index: 'abs/code', start: { value: '', inclusive: true } };

/** When somebody is away, by day. */
export function absencesBetween(database: Database, calendarId: string, { from, to }: Days): Map<string, Absence[]> {
  const path = `calendar_vevents/${calendarId}`;
  const shard = veventsDatabases[getCalendarsShardIndex(path) - 1] ?? defaultDatabase;
  const absenceAt = (start: string, record: Fields): Absence => {
    const absence = fieldsIn(record['abs']);
    const [reason, days] = [textIn(absence, 'code'), numberIn(absence, 'duration') || 1];
    return { day: dayOf(start), reason, days, duration: numberIn(record, 'duration') };
  };
  const singles = shown(database.read(shard, path, onlyAbsences), calendarId)
    .map(([, record]) => absenceAt(textIn(record, 'start'), record))
    .filter(({ day }) => day >= from && day <= to);
  const series = database.read(defaultDatabase, `calendar_recurring_vevents/${calendarId}`, onlyAbsences);
  const repeated = shown(series, calendarId).flatMap(([, record]) => {
    const { rrule } = record;
    return isRule(rrule) ? occurrencesBetween(rrule, from, to).map((start) => absenceAt(start, record)) : [];
  });
  return groupBy([...singles, ...repeated], ({ day }) => day);
}

/** The hours of somebody's own, by day; on all other days those of the salon count. */
export function attendancesBetween(
  database: Database,
  calendarId: string,
  { from, to }: Days,
): Map<string, readonly Attendance[]> {
  const attendanceAt = (start: string, record: Fields): Attendance => ({
    day: dayOf(start),
    startTime: timeOf(start),
    duration: numberIn(record, 'duration'),
  });
  const stored = database.read(timeclockDatabase, `calendar_attendances/${calendarId}`, {
    index: 'start',
    start: { value: from, inclusive: true },
    end: { value: `${to}~`, inclusive: true },
  });
  const singles = groupBy(
    shown(stored, calendarId).map(([, record]) => attendanceAt(textIn(record, 'start'), record)),
    ({ day }) => day,
  );
  const series = database.read(timeclockDatabase, `calendar_recurring_attendances/${calendarId}`);
  const repeated = shown(series, calendarId).flatMap(([id, record]) => {
    const { rrule } = record;
    if (!isRule(rrule)) return [];
    const items = occurrencesBetween(rrule, from, to).map((start) => attendanceAt(start, record));
    const about = { sequence: textIn(record, 'sequence') || id, rrule, updatedAt: numberIn(record, 'updatedAt') };
    return [{ about, days: groupBy(items, ({ day }) => day) }];
  });
  const days = new Set([singles, ...repeated.map((one) => one.days)].flatMap((ofDay) => [...ofDay.keys()]));
  return new Map(
    [...days].map((day) => [
      day,
      ownHours(
        singles.get(day) ?? [],
        repeated.map((one) => [one.about, one.days.get(day) ?? []] as const),
      ),
    ]),
  );
}
