/*
 * Builds the iCalendar text of one calendar from what is stored about its salon. Single visits and
 * repeating series are read from two places, turned into events by the same inner function and
 * handed to icalendar together with the salon's time zone. A record that can't be shown gives no
 * event and doesn't fail the whole feed. Nothing is written here.
 */
import { DateTime } from 'luxon';
import { minutesOf } from '../../src/calendar/floatingTime';
import { isRemovedFrom } from '../../src/calendar/records';
import { toLongNames } from '../../src/data/veventNames';
import type { Language } from '../../src/i18n/languages';
import type { Database, Value } from '../database/database';
import { defaultDatabase, placeOfVisits } from '../database/names';
import { isRecord } from '../http/exchange';
import { childrenOfSets, readSalon, textIn } from '../salons';
import { type CalendarEvent, icalendar } from './icalendar';
import { isRule } from './rules';

const words: Readonly<Record<Language, { visit: string; absence: string }>> = {
  fr: { visit: 'Rendez-vous', absence: 'Absence' },
  de: { visit: 'Termin', absence: 'Abwesenheit' },
  nl: { visit: 'Afspraak', absence: 'Afwezigheid' },
};

/**
 * An empty place reads as null and gives no entries; children that aren't records are dropped.
 */
const recordsIn = (value: Value) => Object.entries(value ?? {}).filter(([, record]) => isRecord(record));

/** The visits of a calendar as its staff's own calendar program shows them; undefined when it isn't this salon's. */
export function calendarFeed(database: Database, businessId: string, calendarId: string): string | undefined {
  const salon = readSalon(database, businessId);
  const setsOf = (field: string) => childrenOfSets(database.read(salon.database, `businesses/${businessId}/${field}`));
  const calendar = setsOf('calendars').get(calendarId);
  // Visits are filed under the calendar's id alone, without the salon's, so another salon's
  // calendar has to be turned away here, before they are read.
  if (!isRecord(calendar)) return undefined;
  const services = setsOf('services');

  function eventOf(id: string, record: Readonly<Record<string, unknown>>): CalendarEvent[] {
    const { rrule, customer, abs, deletedAt, duration, allDay } = record;
    // A series has its start inside its rule, a single visit in its own field.
    const start = isRule(rrule) ? rrule.dtStart : textIn(record, 'start');
    // A record that says no time must not keep the others from their calendar program.
    const isReadable = !Number.isNaN(minutesOf(start));
    if (deletedAt || !isReadable || isRemovedFrom({ removedFrom: textIn(record, 'removedFrom') }, calendarId))
      return [];
    // The name is given only when the flag is exactly false; a customer without the flag stays
    // unnamed.
    const name = isRecord(customer) && customer['d'] === false ? textIn(customer, 'name') : '';
    // The service's name goes before the record's own title, which steps in when the service is no
    // longer found. With neither a name nor this, the summary falls back to the salon's word for
    // an absence or a visit.
    const what = textIn(services.get(textIn(record, 'service')), 'name') || textIn(record, 'title');
    const comment = textIn(record, 'comment');
    return [
      {
        id,
        start,
        duration: Number(duration) || 0,
        allDay: allDay === true,
        summary: [name, what].filter(Boolean).join(' – ') || words[salon.language][abs ? 'absence' : 'visit'],
        changedAt: Number(record['updatedAt'] ?? record['createdAt']) || 0,
        ...(comment ? { description: comment } : {}),
        ...(isRule(rrule) ? { rule: rrule } : {}),
      },
    ];
  }

  // What is long past would only make each of the many fetches larger.
  const from = DateTime.now().setZone(salon.timeZone).minus({ years: 1 }).toFormat('yyyy-MM-dd');
  // The bound is a day without a time, which sorts before "2026-03-29 09:30" of that same day, so
  // the whole first day is included.
  const single = database.read(placeOfVisits(calendarId), `calendar_vevents/${calendarId}`, {
    index: 's',
    start: { value: from, inclusive: true },
  });
  // Series are read without a bound, since one that began years ago may still repeat.
  const series = database.read(defaultDatabase, `calendar_recurring_vevents/${calendarId}`);
  return icalendar(`${textIn(calendar, 'name')} – ${salon.name}`, salon.timeZone, [
    ...recordsIn(single).flatMap(([id, record]) => eventOf(id, toLongNames(isRecord(record) ? record : {}))),
    ...recordsIn(series).flatMap(([id, record]) => eventOf(id, isRecord(record) ? record : {})),
  ]);
}
