import { DateTime } from 'luxon';
import { dayOf, minutesOf, movedByDays } from '../../src/calendar/floatingTime';
import { occurrencesBetween, type StoredRule, valuesOf } from '../../src/calendar/recurrence';

/** Something that takes place once or, with a rule, again and again. Times are local texts such as "2026-03-29 09:30". */
export interface CalendarEvent {
  id: string;
  summary: string;
  description?: string;
  start: string;
  /** Minutes. */
  duration: number;
  allDay?: boolean;
  rule?: StoredRule;
  changedAt: number;
}

const longestLine = 75;

/** Longer lines go on after a space, and no character is cut in two. */
function folded(line: string): string {
  let text = '';
  let length = 0;
  for (const character of line) {
    const bytes = Buffer.byteLength(character);
    if (length + bytes > longestLine) {
      text += '\r\n ';
      length = 1;
    }
    text += character;
    length += bytes;
  }
  return text;
}

const escaped = (text: string) => text.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n');

const digits = (text: string) => text.replace(/[-:]/g, '').replace(' ', 'T');
const dateTime = (text: string) => `${digits(`${text} 00:00`.slice(0, 16))}00`;
const instant = (date: DateTime) => date.toUTC().toFormat("yyyyMMdd'T'HHmmss'Z'");

/** The first time that a series takes place. Its rule may begin on another day than those that it repeats. */
function firstOf(rule: StoredRule, start: string): string {
  const { exDate: _, ...whole } = rule;
  return occurrencesBetween(whole, start, movedByDays(start, 400))[0] ?? start;
}

const LONGEST = 50 * 366;

/** The format wants either a number or an end. */
function endOf(rule: StoredRule, { start, allDay }: CalendarEvent, timeZone: string): string[] {
  const { count, until, exDate: _, ...endless } = rule;
  if (!until) return count ? [`COUNT=${count}`] : [];
  // Whichever comes first. One more than counted tells it, however far away the end is.
  const [first, last] = [dayOf(start), movedByDays(start, LONGEST)];
  const counted = count
    ? occurrencesBetween({ ...endless, count: count + 1 }, first, [until, last].sort()[0] ?? until)
    : [];
  if (count && counted.length > count) return [`COUNT=${count}`];
  if (allDay) return [`UNTIL=${digits(dayOf(until))}`];
  return [`UNTIL=${instant(DateTime.fromSQL(until, { zone: timeZone }))}`];
}

function ruleLine(event: CalendarEvent, rule: StoredRule, timeZone: string): string {
  const { freq = 'YEARLY', interval, wkst } = rule;
  const listed = { BYMONTH: rule.byMonth, BYMONTHDAY: rule.byMonthDay, BYDAY: rule.byDay, BYSETPOS: rule.bySetPos };
  const parts = [
    `FREQ=${freq}`,
    ...(Number(interval) > 1 ? [`INTERVAL=${Number(interval)}`] : []),
    ...(wkst ? [`WKST=${wkst}`] : []),
    ...Object.entries(listed).flatMap(([name, value]) => {
      const values = valuesOf(value);
      return values.length > 0 ? [`${name}=${values.join(',')}`] : [];
    }),
    ...endOf(rule, event, timeZone),
  ];
  return `RRULE:${parts.join(';')}`;
}

function eventLines(event: CalendarEvent, timeZone: string): string[] {
  const { id, summary, description, duration, allDay, rule, changedAt } = event;
  const start = rule ? firstOf(rule, event.start) : event.start;
  const at = (name: string, texts: readonly string[]) =>
    allDay
      ? `${name};VALUE=DATE:${texts.map((text) => digits(dayOf(text))).join(',')}`
      : `${name};TZID=${timeZone}:${texts.map(dateTime).join(',')}`;
  const excluded = Object.keys(rule?.exDate ?? {}).filter((text) => !Number.isNaN(minutesOf(text)));
  return [
    'BEGIN:VEVENT',
    `UID:${id}@brivane`,
    `DTSTAMP:${instant(DateTime.fromMillis(changedAt))}`,
    at('DTSTART', [start]),
    allDay ? `DURATION:P${Math.max(1, Math.round(duration / 1440))}D` : `DURATION:PT${duration}M`,
    ...(rule ? [ruleLine(event, rule, timeZone)] : []),
    ...(excluded.length > 0 ? [at('EXDATE', excluded)] : []),
    `SUMMARY:${escaped(summary)}`,
    ...(description ? [`DESCRIPTION:${escaped(description)}`] : []),
    'END:VEVENT',
  ];
}

/** The moments of a year at which the clocks of a zone change. */
function clockChanges(year: number, zone: string): DateTime[] {
  const months = Array.from({ length: 13 }, (_, month) => DateTime.utc(year).plus({ months: month }).setZone(zone));
  return months.slice(1).flatMap((next, index) => {
    let before = months[index] ?? next;
    let after = next;
    if (before.offset === after.offset) return [];
    while (after.diff(before, 'minutes').minutes > 1) {
      const middle = before.plus({ minutes: Math.floor(after.diff(before, 'minutes').minutes / 2) });
      if (middle.offset === before.offset) before = middle;
      else after = middle;
    }
    return [after];
  });
}

/** The rules of the zone, for programs that don't know it by its name. */
function timeZoneLines(timeZone: string, firstYear: number): string[] {
  const changes = clockChanges(firstYear, timeZone);
  const part = (name: string, start: string, from: string, to: string, more: string[] = []) => [
    `BEGIN:${name}`,
    `DTSTART:${start}`,
    ...more,
    `TZOFFSETFROM:${from}`,
    `TZOFFSETTO:${to}`,
    `END:${name}`,
  ];
  const offset = DateTime.utc(firstYear).setZone(timeZone).toFormat('ZZZ');
  const parts = changes.flatMap((after) => {
    const before = after.minus({ minutes: 1 });
    // The clock shows this when it is put forward or back.
    const shown = after.setZone(`UTC${before.toFormat('Z')}`);
    const isLast = shown.day + 7 > (shown.daysInMonth ?? 31);
    const weekday = `${isLast ? -1 : Math.ceil(shown.day / 7)}${shown.setLocale('en').toFormat('ccc').slice(0, 2)}`;
    const rule = `RRULE:FREQ=YEARLY;BYMONTH=${shown.month};BYDAY=${weekday.toUpperCase()}`;
    const name = after.isInDST ? 'DAYLIGHT' : 'STANDARD';
    return part(name, shown.toFormat("yyyyMMdd'T'HHmmss"), before.toFormat('ZZZ'), after.toFormat('ZZZ'), [rule]);
  });
  return [
    'BEGIN:VTIMEZONE',
    `TZID:${timeZone}`,
    ...(parts.length > 0 ? parts : part('STANDARD', `${firstYear}0101T000000`, offset, offset)),
    'END:VTIMEZONE',
  ];
}

/** A calendar in the form that calendar programs fetch (RFC 5545). */
export function icalendar(name: string, timeZone: string, events: readonly CalendarEvent[]): string {
  const firstYear = events.reduce(
    (year, { start }) => Math.min(year, Number(start.slice(0, 4)) || year),
    DateTime.now().year,
  );
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//BrivanePro//Agenda//FR',
    'CALSCALE:GREGORIAN',
    'METHOD:PUBLISH',
    `X-WR-CALNAME:${escaped(name)}`,
    `X-WR-TIMEZONE:${timeZone}`,
    ...timeZoneLines(timeZone, firstYear - 1),
    ...events.flatMap((event) => eventLines(event, timeZone)),
    'END:VCALENDAR',
  ];
  return `${lines.map((line) => folded(line.replace(/[\r\n]/g, ' '))).join('\r\n')}\r\n`;
}
