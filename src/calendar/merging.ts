/*
 * Lists what a calendar holds on a day and joins the parts of composite services into blocks.
 * `dayLists` makes one function per kind of item, each with caches of its own: occurrences are
 * remembered by series object, finished lists by calendar and day. These caches compare by
 * identity, so items, series and maps must be replaced when they change, not altered in place. The
 * joined blocks are remembered by the list they came from and stay stable as long as that list
 * does.
 */
import type { Map } from 'immutable';
import { minutesOf, timeOf } from './floatingTime';
import { ownHours } from './ownHours';
import type { Binding, BindingItem, RecurringBinding, RecurringVevent, Vevent, VeventItem } from './records';
import { occurrencesBetween, type StoredRule } from './recurrence';
import { byTime } from './stacking';

/** What a calendar shows on a day: its single items and the occurrences of its series, in the order of time. */

interface Item {
  readonly id: string;
  readonly startTime: number;
  readonly duration: number;
  readonly highlight?: boolean;
}

interface Series {
  readonly id: string;
  readonly rrule: StoredRule;
}

interface Place {
  readonly start: string;
  readonly startTime: number;
}

/** "series-2026-05-10-09-30" */
export const occurrenceId = (seriesId: string, start: string): string => `${seriesId}-${start.replace(/[ :]/g, '-')}`;

type Ids = { has(id: string): boolean };

/**
 * One shared set, since `highlighted` is compared by identity: a new empty set at each call would
 * defeat the shortcut for unchanged input.
 */
const NONE: Ids = new Set<string>();
const NOTHING: readonly never[] = [];
const DAYS_REMEMBERED = 5000;

/**
 * Makes the function that lists days. It gives the same list again as long as nothing on that day has changed, however
 * much has changed elsewhere, so that whoever draws it can compare by identity.
 */
function dayLists<Shown extends Item, Single extends Shown, Repeated extends Series>(
  occurrenceOf: (series: Repeated, place: Place) => Shown,
  joined: (
    singles: readonly Shown[],
    repeated: readonly (readonly [series: Repeated, items: readonly Shown[]])[],
  ) => readonly Shown[] = (singles, repeated) => [...singles, ...repeated.flatMap(([, items]) => items)],
) {
  // A changed series is a new object and starts without remembered days; those of the old one can
  // be collected along with it.
  const occurrences = new WeakMap<Repeated, globalThis.Map<string, readonly Shown[]>>();
  const lists = new globalThis.Map<string, { readonly madeOf: readonly unknown[]; readonly items: readonly Shown[] }>();

  const occurrencesOn = (series: Repeated, day: string): readonly Shown[] => {
    const known = occurrences.get(series) ?? new globalThis.Map<string, readonly Shown[]>();
    // A day without occurrences is remembered as well, because an empty list is not nullish.
    const found =
      known.get(day) ??
      occurrencesBetween(series.rrule, day, day).map((start) =>
        occurrenceOf(series, { start, startTime: timeOf(start) }),
      );
    occurrences.set(series, known.set(day, found));
    return found;
  };

  return (
    { calendarId, day }: { readonly calendarId: string; readonly day: string },
    singles: Map<string, Single> | undefined,
    series: Map<string, Repeated> | undefined,
    highlighted = NONE,
  ): readonly Shown[] => {
    const key = `${calendarId}/${day}`;
    const madeOf = [singles, series, highlighted];
    const former = lists.get(key);
    // The quick way out: with the same three inputs as last time, nothing is computed.
    if (former?.madeOf.every((part, index) => part === madeOf[index])) return former.items;
    // Highlighting copies the item, so the store's object stays as it is. Occurrences are looked
    // up by the id of their series, which lights them together.
    const lit = (item: Shown, id: string): Shown => (highlighted.has(id) ? { ...item, highlight: true } : item);
    const fresh = joined(
      [...(singles?.values() ?? [])].map((item) => lit(item, item.id)),
      [...(series?.values() ?? [])].map((one) => [one, occurrencesOn(one, day).map((item) => lit(item, one.id))]),
    ).toSorted(byTime);
    const known = former?.items ?? NOTHING;
    // Other inputs may still yield the same items in the same order; then the former list is
    // returned. Highlighted copies are new each time they are made, so a list that holds one is
    // replaced here.
    const items = known.length === fresh.length && known.every((item, index) => item === fresh[index]) ? known : fresh;
    // The whole memory is dropped at once. `former` was read before, so the day at hand keeps its
    // list, while other days get new ones when next asked for.
    if (lists.size > DAYS_REMEMBERED) lists.clear();
    lists.set(key, { madeOf, items });
    return items;
  };
}

/**
 * Fields are picked one by one, so a new field of a series reaches its occurrences only when it is
 * added here.
 */
const occurrenceOfVevent = (series: RecurringVevent, place: Place): VeventItem => {
  const { id, duration, calendars, title, comment, service, customer, allDay, selectedCalendars, abs } = series;
  const { serviceOrigin, serviceOriginIndex, serviceOriginPrice, sequence, attendanceIsDayOff } = series;
  return {
    ...place,
    id: occurrenceId(id, place.start),
    recurringVeventId: id,
    duration,
    calendars,
    title,
    comment,
    service,
    customer,
    allDay,
    selectedCalendars,
    abs,
    serviceOrigin,
    serviceOriginIndex,
    serviceOriginPrice,
    sequence,
    attendanceIsDayOff,
  };
};

export const veventsOfDay = dayLists<VeventItem, Vevent, RecurringVevent>(occurrenceOfVevent);
/**
 * `ownHours` picks instead of adding: singles of the day displace the series, and without singles
 * the series that began last wins.
 */
export const attendancesOfDay = dayLists<VeventItem, Vevent, RecurringVevent>(occurrenceOfVevent, ownHours);

export const bindingsOfDay = dayLists<BindingItem, Binding, RecurringBinding>(
  ({ id, duration, calendars, services, allDay }, place) => ({
    ...place,
    id: occurrenceId(id, place.start),
    recurringBindingId: id,
    duration,
    calendars,
    services,
    allDay,
  }),
);

const joined = new WeakMap<readonly VeventItem[], readonly VeventItem[]>();

/** Joins the parts of a composite service that follow each other without a pause, each to the one before. */
function joinParts(items: readonly VeventItem[]): readonly VeventItem[] {
  // Without a part beyond the first there is nothing to join, and the list itself is returned.
  if (!items.some(({ serviceOriginIndex = 0 }) => serviceOriginIndex > 1)) return items;
  const shown: VeventItem[] = [];
  const lastOfVisit = new globalThis.Map<string, number>();
  // At the same start the lower index goes first, so that a part can find the one before it.
  const inOrder = items.toSorted(
    (a, b) => a.startTime - b.startTime || (a.serviceOriginIndex ?? 0) - (b.serviceOriginIndex ?? 0),
  );
  for (const item of inOrder) {
    const index = item.serviceOriginIndex ? lastOfVisit.get(item.sequence) : undefined;
    const last = index === undefined ? undefined : shown[index];
    // Part 1 opens a block even if it touches an earlier one of the same `sequence`.
    if (
      last &&
      index !== undefined &&
      item.serviceOriginIndex !== 1 &&
      last.startTime + last.duration === item.startTime
    ) {
      // The block is a copy with the id and start of its first part. Its length grows, so the next
      // part is measured against the new end: 600 + 30 meets 630, then 600 + 45 meets 645.
      shown[index] = {
        ...last,
        duration: last.duration + item.duration,
        mergedServices: [...(last.mergedServices ?? []), ...(item.service ? [item.service] : [])],
      };
    } else {
      // The position is noted before the push, when the length is still the index the item will
      // get. After a pause this points later parts to the new block.
      if (item.serviceOriginIndex) lastOfVisit.set(item.sequence, shown.length);
      shown.push(item);
    }
  }
  return shown.sort(byTime);
}

/** As `joinParts`; the same list gives the same result. */
export function mergeConsecutiveSubsteps(items: readonly VeventItem[]): readonly VeventItem[] {
  const known = joined.get(items) ?? joinParts(items);
  joined.set(items, known);
  return known;
}

/** Whether nothing in a calendar's day overlaps a stretch of time, apart from items that are skipped. */
export function calendarIsAvailableAtTime(
  start: string,
  duration: number,
  items: Iterable<VeventItem>,
  skip: (id: string) => boolean = () => false,
): boolean {
  const begin = minutesOf(start);
  // Touching is no overlap: an item from 600 to 660 leaves a stretch free that ends at 600 or
  // begins at 660. An empty day is free.
  return [...items].every(
    (item) =>
      skip(item.id) || minutesOf(item.start) >= begin + duration || minutesOf(item.start) + item.duration <= begin,
  );
}
