/*
 * Turns planned bookings into the records a salon would hold: the agenda by calendar, the clients'
 * own copies, reminders, and the lists of visits past and to come. The loop picks a client for a
 * booking and the inner write function fills the shared trees, which are handed back at the end.
 * Clients are changed on the way too, so the order of bookings matters. The records in the visits
 * are the very objects in the agenda, and later changes to one show in the other.
 */
import { type Appointment, clientCopy, stepRecords } from './appointments';
import { type Client, type ClientFile, joinOn } from './clients';
import type { Dice } from './dice';
import type { Booking } from './planning';
import { rounds } from './rounds';
import type { Salon } from './salon';
import type { WeeklyVisit } from './standing';

type Tree = Record<string, unknown>;

/** An appointment that took place, with its records, which tell of the receipt later. */
export interface Visit {
  readonly booking: Booking;
  /** Absent when somebody just walked in. */
  readonly client: Client | undefined;
  readonly steps: readonly { readonly id: string; readonly record: Tree }[];
}

export interface Attendance {
  /** Appointments by calendar. */
  readonly vevents: Record<string, Tree>;
  readonly recurringVevents: Record<string, Tree>;
  /** In the order of their days. */
  readonly visits: readonly Visit[];
  /** Those that are still to come. */
  readonly expected: readonly Visit[];
  /** By client: what they see of their own appointments. */
  readonly clientCopies: Record<string, Tree>;
  readonly reminders: Tree;
}

const DAY = 86_400_000;
const MINUTE = 60_000;

/** Gives every booking, oldest first, to a client, and writes down all that an appointment leaves behind. */
export function attend(
  salon: Salon,
  businessId: string,
  { byAudience, desk, weekly, banned }: ClientFile,
  weeklyVisit: WeeklyVisit | undefined,
  bookings: readonly Booking[],
  { now, author }: { now: number; author: string },
  dice: Dice,
): Attendance {
  const vevents: Record<string, Tree> = {};
  const clientCopies: Record<string, Tree> = {};
  const reminders: Tree = {};
  const visits: Visit[] = [];
  const expected: Visit[] = [];
  // Clients met so far in this run; the first booking of a client is treated apart below.
  const known = new Set<Client>();

  const whoseTurn = rounds(bookings, byAudience, dice);
  for (const booking of bookings) {
    const { offer, day, cancelled } = booking;
    // Some just walk in, but nobody has a colour done in passing.
    const isWalkIn = !cancelled && offer.minutes <= 30 && day.ahead < 0 && dice.happens(0.08);
    const regular = isWalkIn ? undefined : whoseTurn(booking);
    if (!regular) {
      write(booking, undefined, false);
      continue;
    }
    const { client } = regular;
    const isFirst = !known.has(client);
    known.add(client);
    // Must come before write, which reads the client's createdAt for a first visit.
    if (isFirst && client.isNew) joinOn(client, bookedAt(booking));
    // A cancelled booking leaves lastDay as it was.
    if (!cancelled) regular.lastDay = day.date;
    // An entry of desk replaces the client for the first appointment alone; lastDay and known stay
    // with the regular's own client.
    write(booking, (isFirst && desk.get(client)) || client, isFirst && client.isNew);
  }

  return {
    visits,
    expected,
    vevents,
    recurringVevents: weeklyVisit ? writeWeekly(weekly, weeklyVisit) : {},
    clientCopies,
    reminders,
  };

  function write(booking: Booking, client: Client | undefined, isFirstVisit: boolean): void {
    // bookedAt throws dice again at each call, so a new client's first visit takes createdAt from
    // the client. Otherwise the later of the two instants wins, and nobody books before they
    // exist.
    const createdAt = isFirstVisit && client ? client.createdAt : Math.max(bookedAt(booking), client?.createdAt ?? 0);
    const ids = booking.steps.map((_, index) => dice.pushId(createdAt + index));
    const isForgotten = client !== undefined && banned.includes(client);
    const appointment: Appointment = { booking, client, createdAt, isFirstVisit, isForgotten, ids };
    const records = stepRecords(appointment, salon.words, author, now, dice);
    const visit = { booking, client, steps: records.map((record, index) => ({ id: ids[index] ?? '', record })) };
    // A past appointment without h, or a cancelled one, lands in neither list but still gets its
    // agenda records.
    if (records[0]?.h === true) visits.push(visit);
    else if (!booking.cancelled && booking.day.at(booking.steps[0]?.start ?? 0) > now) expected.push(visit);

    for (const [index, { calendars }] of booking.steps.entries()) {
      const id = ids[index] ?? '';
      // A step that occupies two calendars is stored under both, with one id and one record
      // object.
      for (const calendarId of calendars) put(vevents, calendarId, id, records[index]);
      if (client && !booking.cancelled) client.vevents[id] = calendars.join(',');
    }
    if (!client || booking.cancelled) return;
    const copy = clientCopy(appointment, businessId);
    // The key is the step ids joined by commas; bookWithCard in cards.ts builds the same key to
    // find this copy.
    put(clientCopies, client.id, ids.join(','), copy);
    const [first] = booking.steps;
    if (first && booking.day.at(first.start) > now) {
      // The queue counts in the time of Paris, which all three salons keep.
      const reminder = { customerId: client.id, businessId, start: copy.start, calendarId: first.calendars[0] };
      reminders[ids[0] ?? ''] = reminder;
    }
  }

  /** Some days before the appointment, but never after now. */
  function bookedAt({ day, steps }: Booking): number {
    const begins = day.at(steps[0]?.start ?? 0);
    // Whole days that must be subtracted to get behind now: a start 2.5 days ahead gives 3, a past
    // one gives 0. Without the floor of 0, a past visit would be booked after it took place.
    const soonest = Math.max(0, Math.ceil((begins - now) / DAY));
    const days = soonest + (dice.happens(0.3) ? dice.between(0, 2) : dice.between(3, 25));
    return Math.min(begins - days * DAY - dice.between(20, 150) * MINUTE, now - dice.between(5, 600) * MINUTE);
  }

  function writeWeekly(client: Client, visitOfWeek: WeeklyVisit): Record<string, Tree> {
    const { calendarId, id, rrule, serviceId, minutes, price } = visitOfWeek;
    // The weekly visit bypasses write, so its links to the client and the client's copy are set
    // here.
    client.record.recurringVevents = { [id]: calendarId };
    put(clientCopies, client.id, id, {
      businessId,
      rrule,
      sequence: { [id]: { serviceId, calendars: calendarId, duration: minutes, sort: 0 } },
    });
    const visit = {
      sequence: id,
      duration: minutes,
      service: serviceId,
      ...(price !== undefined && { price }),
      calendars: calendarId,
      removedFrom: '',
      customer: { id: client.id, name: client.name, d: false },
      rrule,
    };
    return { [calendarId]: { [id]: visit } };
  }
}

/**
 * Creates the inner record on first use; a second record under the same id replaces the first.
 */
function put(nodes: Record<string, Tree>, path: string, id: string, record: unknown): void {
  const node = nodes[path] ?? {};
  nodes[path] = node;
  node[id] = record;
}
