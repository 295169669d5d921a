import { Map } from 'immutable';
import { inSlices, paced } from '../data/slices';
import { keepEqual } from '../helpers/keepEqual';
import { dayOf, timeOf } from './floatingTime';
import { type Binding, isRemovedFrom, type RecurringBinding, type RecurringVevent, type Vevent } from './records';

interface Single {
  readonly id: string;
  readonly start: string;
  readonly removedFrom?: string;
  readonly deletedAt?: number | null;
}

type ById<Stored> = Map<string, Stored>;
type Days<One> = Map<string, ById<One>>;

/** One kind of thing that calendars hold: visits, bindings or attendances. */
export interface Items<One, Series> {
  /** Every single item that arrived, cancelled ones too. */
  readonly byId: ById<One>;
  /** What is to be seen, by calendar, day ("2026-05-10") and id. */
  readonly days: Map<string, Days<One>>;
  /** By calendar and id. */
  readonly series: Map<string, ById<Series>>;
}

/** Visits and absences, or attendances. */
export type Vevents = Items<Vevent, RecurringVevent>;
export type Bindings = Items<Binding, RecurringBinding>;

export interface Contents {
  readonly vevents: Vevents;
  readonly bindings: Bindings;
  readonly attendances: Vevents;
}

/** Whose record it is, and under which calendar it stands. */
export interface Place {
  readonly id: string;
  readonly calendarId: string;
}

type Delivered<Stored> = Partial<Stored> | null | undefined;

/** Makes a record from the database sound; one without a start is none. */
export const readVevent = (delivered: Delivered<Vevent>, { id, calendarId }: Place): Vevent | undefined =>
  delivered?.start
    ? {
        sequence: id,
        calendars: calendarId,
        duration: 0,
        ...delivered,
        id,
        start: delivered.start,
        startTime: delivered.startTime ?? timeOf(delivered.start),
      }
    : undefined;

/** Whoever shares an attendance sees it as the own. */
export const readAttendance = (delivered: Delivered<Vevent>, place: Place): Vevent | undefined =>
  readVevent(delivered && { ...delivered, calendar: place.calendarId }, place);

export const readBinding = (delivered: Delivered<Binding>, { id, calendarId }: Place): Binding | undefined =>
  delivered?.start
    ? {
        calendars: calendarId,
        duration: 0,
        ...delivered,
        id,
        start: delivered.start,
        startTime: delivered.startTime ?? timeOf(delivered.start),
      }
    : undefined;

/** A series without a rule, a start or a length is none; only days off and parts of packages have no length. */
export const readSeries = (
  delivered: Delivered<RecurringVevent>,
  { id, calendarId }: Place,
): RecurringVevent | undefined =>
  delivered?.rrule?.dtStart && (delivered.duration || delivered.attendanceIsDayOff || delivered.serviceOrigin)
    ? { sequence: id, calendars: calendarId, duration: 0, ...delivered, id, rrule: delivered.rrule }
    : undefined;

export const readBindingSeries = (
  delivered: Delivered<RecurringBinding>,
  { id, calendarId }: Place,
): RecurringBinding | undefined =>
  delivered?.rrule ? { calendars: calendarId, duration: 0, ...delivered, id, rrule: delivered.rrule } : undefined;

/** What happens to an item later is not written where it was taken off: such a copy only counts when it is the only one. */
const isOutdated = (record: Single, calendarId: string, byId: { has(id: string): boolean }): boolean =>
  isRemovedFrom(record, calendarId) && byId.has(record.id);

/** Removed from a calendar, or cancelled, a record still arrives and is not shown. */
const isSeen = (record: Single, calendarId: string): boolean => !record.deletedAt && !isRemovedFrom(record, calendarId);

export const noItems: Items<never, never> = { byId: Map(), days: Map(), series: Map() };

/** Takes the id out of every day, but not the record that is to stay. */
const withoutId = <One>(days: Days<One>, id: string, staying?: One): Days<One> =>
  days.withMutations((changed) => {
    for (const [day, records] of days) {
      const held = records.get(id);
      if (held && held !== staying) changed.set(day, records.delete(id));
    }
  });

const withDaysOf = <One, Series>(items: Items<One, Series>, calendarId: string, days: Days<One>): Items<One, Series> =>
  days === items.days.get(calendarId) ? items : { ...items, days: items.days.set(calendarId, days) };

/** The record takes the place of the former one, whose day may have been another. */
export function withItem<One extends Single, Series>(
  items: Items<One, Series>,
  { id, calendarId }: Place,
  incoming: One | undefined,
): Items<One, Series> {
  if (!incoming) return items;
  const record = keepEqual(items.byId.get(id), incoming);
  const others = withoutId(items.days.get(calendarId) ?? Map(), id, record);
  const day = dayOf(record.start);
  const days = isSeen(record, calendarId) ? others.set(day, (others.get(day) ?? Map()).set(id, record)) : others;
  const byId = isOutdated(record, calendarId, items.byId) ? items.byId : items.byId.set(id, record);
  return withDaysOf(byId === items.byId ? items : { ...items, byId }, calendarId, days);
}

export const withoutItem = <One, Series>(items: Items<One, Series>, { id, calendarId }: Place): Items<One, Series> =>
  withDaysOf(items, calendarId, withoutId(items.days.get(calendarId) ?? Map(), id));

export function withSeries<One, Series>(
  items: Items<One, Series>,
  { id, calendarId }: Place,
  incoming: Series | undefined,
): Items<One, Series> {
  const former = items.series.get(calendarId) ?? Map();
  const series = incoming ? former.set(id, keepEqual(former.get(id), incoming)) : former.delete(id);
  return series === former ? items : { ...items, series: items.series.set(calendarId, series) };
}

/** The calendars hold just what has arrived for them. */
export const withCalendars = <One, Series>(
  items: Items<One, Series>,
  arrived: Items<One, Series>,
): Items<One, Series> => ({
  byId: items.byId.isEmpty() ? arrived.byId : items.byId.merge(arrived.byId),
  days: items.days.merge(arrived.days),
  series: items.series.merge(arrived.series),
});

/** The days hold just what has arrived for them; what is equal stays the same object. */
export function withPassedDays<One, Series>(
  items: Items<One, Series>,
  arrived: Items<One, Series>,
  { calendarIds, period }: { readonly calendarIds: readonly string[]; readonly period: readonly string[] },
): Items<One, Series> {
  const kept = arrived.byId.map((record, id) => keepEqual(items.byId.get(id), record));
  const days = items.days.withMutations((changed) => {
    for (const calendarId of calendarIds) {
      const incoming = arrived.days.get(calendarId);
      const former = items.days.get(calendarId) ?? Map();
      const ofCalendar = period.reduce((all, day) => {
        const records = (incoming?.get(day) ?? Map()).map((record, id) => kept.get(id, record));
        const held = all.get(day);
        return held?.equals(records) ? all : all.set(day, records);
      }, former);
      changed.set(calendarId, ofCalendar);
    }
  });
  return { ...items, byId: items.byId.merge(kept), days };
}

export interface Loaded<One, Series> {
  readonly calendarId: string;
  readonly singles: Readonly<Record<string, Partial<One>>>;
  readonly series: Readonly<Record<string, Partial<Series>>>;
}

/** Builds what has arrived for some calendars beside the store, without stopping the page. */
export async function collected<One extends Single, Series>(
  loaded: readonly Loaded<One, Series>[],
  readOne: (delivered: Partial<One>, place: Place) => One | undefined,
  readOneSeries: (delivered: Partial<Series>, place: Place) => Series | undefined,
): Promise<Items<One, Series>> {
  const byId = Map<string, One>().asMutable();
  const days = Map<string, Days<One>>().asMutable();
  const series = Map<string, ById<Series>>().asMutable();
  const pace = paced();
  for (const { calendarId, ...records } of loaded) {
    const ofCalendar = Map<string, ById<One>>().asMutable();
    const take = ([id, delivered]: [string, Partial<One>]) => {
      const record = readOne(delivered, { id, calendarId });
      if (!record) return;
      if (!isOutdated(record, calendarId, byId)) byId.set(id, record);
      if (!isSeen(record, calendarId)) return;
      const day = dayOf(record.start);
      const ofDay = ofCalendar.get(day) ?? Map<string, One>().asMutable();
      ofCalendar.set(day, ofDay.set(id, record));
    };
    await inSlices(Object.entries(records.singles), take, pace);
    days.set(calendarId, ofCalendar.map((records) => records.asImmutable()).asImmutable());
    const repeated = Object.entries(records.series).flatMap(([id, delivered]): [string, Series][] => {
      const record = readOneSeries(delivered, { id, calendarId });
      return record ? [[id, record]] : [];
    });
    series.set(calendarId, Map(repeated));
  }
  return { byId: byId.asImmutable(), days: days.asImmutable(), series: series.asImmutable() };
}
