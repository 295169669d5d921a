import { type Appointment, clientCopy, stepRecords } from './appointments';
import { type Client, clientele } from './clients';
import type { Dice } from './dice';
import type { Booking } from './planning';
import { rounds } from './rounds';
import type { Audience, Salon } from './salon';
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
  readonly clients: readonly Client[];
  /** Women who can be called and whom the file holds once: on every day the same, in the same order. */
  readonly regulars: readonly Client[];
  /** Appointments by calendar. */
  readonly vevents: Record<string, Tree>;
  readonly recurringVevents: Record<string, Tree>;
  /** In the order of their days. */
  readonly visits: readonly Visit[];
  /** By client: what they see of their own appointments. */
  readonly clientCopies: Record<string, Tree>;
  readonly reminders: Tree;
  readonly blacklisted: readonly string[];
}

const DAY = 86_400_000;
const MINUTE = 60_000;
/** Clients whom the salon holds twice. */
const DUPLICATES = 3;
const AUDIENCES = ['female', 'male', 'child'] as const;

/** Gives every booking, oldest first, to a client, and writes down all that an appointment leaves behind. */
export function attend(
  salon: Salon,
  { businessId, loyaltyProgramId }: { businessId: string; loyaltyProgramId: string },
  weeklyVisit: WeeklyVisit,
  bookings: readonly Booking[],
  { clientCount, now, author }: { clientCount: number; now: number; author: string },
  dice: Dice,
  seed: string,
): Attendance {
  const vevents: Record<string, Tree> = {};
  const clientCopies: Record<string, Tree> = {};
  const reminders: Tree = {};
  const visits: Visit[] = [];
  const absentees = new Set<Client>();
  const clients: Client[] = [];

  const firstDay = bookings[0]?.day.at(0) ?? now;
  const newClient = clientele(salon.clients, loyaltyProgramId, seed);
  const longKnown = (audience: Audience) =>
    newClient(audience, Math.max(Date.parse(salon.joined), firstDay - dice.between(20, 1200) * DAY));

  const weekly = longKnown('female');
  clients.push(weekly);
  /** What the desk had typed before these clients made an account: the kind of duplicate that every salon has. */
  const desk = new Map<Client, Client>();
  const counts = clientCounts(salon, clientCount - DUPLICATES);
  const whoseTurn = rounds(bookings, counts, dice);
  for (const booking of bookings) {
    const { offer, day, cancelled } = booking;
    // Some just walk in, but nobody has a colour done in passing.
    if (!cancelled && offer.minutes <= 30 && day.ahead < 0 && dice.happens(0.08)) {
      write(booking, undefined, false);
      continue;
    }
    const regular = whoseTurn(booking);
    const isFirstVisit = !regular.client && regular.isNew;
    const client =
      regular.client ?? (isFirstVisit ? newClient(offer.audience, bookedAt(booking)) : longKnown(offer.audience));
    let visitor = client;
    if (!regular.client) {
      clients.push(client);
      if (client.isOnline && offer.audience === 'female' && desk.size < DUPLICATES) {
        visitor = typedAtTheDesk(client);
        desk.set(client, visitor);
      }
    }
    regular.client = client;
    if (!cancelled) regular.lastDay = day.date;
    write(booking, visitor, isFirstVisit);
  }

  const recurringVevents = writeWeekly(weekly);
  for (const audience of AUDIENCES) {
    const known = clients.filter(({ record }) => record.gender === audience).length;
    for (let missing = counts[audience] - known; missing > 0; missing -= 1) clients.push(longKnown(audience));
  }
  const regulars = clients.filter(
    (client) => client !== weekly && client.record.gender === 'female' && client.phone !== '' && !desk.has(client),
  );
  clients.push(...desk.values());

  const banned = [...absentees].filter(({ phone }) => phone !== '').slice(0, 2);
  for (const { record } of banned) record.comment = salon.words.stayedAway;

  return {
    clients,
    regulars,
    visits,
    vevents,
    recurringVevents,
    clientCopies,
    reminders,
    blacklisted: banned.map(({ phone }) => phone),
  };

  function write(booking: Booking, client: Client | undefined, isFirstVisit: boolean): void {
    const createdAt = isFirstVisit && client ? client.createdAt : Math.max(bookedAt(booking), client?.createdAt ?? 0);
    const ids = booking.steps.map((_, index) => dice.pushId(createdAt + index));
    const appointment: Appointment = { booking, client, createdAt, isFirstVisit, ids };
    const records = stepRecords(appointment, salon.words, author, now, dice);
    if (records[0]?.h === true)
      visits.push({ booking, client, steps: records.map((record, index) => ({ id: ids[index] ?? '', record })) });

    for (const [index, { calendars }] of booking.steps.entries()) {
      const id = ids[index] ?? '';
      for (const calendarId of calendars) put(vevents, calendarId, id, records[index]);
      if (client && !booking.cancelled) client.vevents[id] = calendars.join(',');
    }
    if (!client || booking.cancelled) return;
    if (records[0]?.h === false) absentees.add(client);
    const copy = clientCopy(appointment, businessId);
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
    const soonest = Math.max(0, Math.ceil((begins - now) / DAY));
    const days = soonest + (dice.happens(0.3) ? dice.between(0, 2) : dice.between(3, 25));
    return Math.min(begins - days * DAY - dice.between(20, 150) * MINUTE, now - dice.between(5, 600) * MINUTE);
  }

  function typedAtTheDesk({ name, phone, record, createdAt }: Client): Client {
    const joined = createdAt - 90 * DAY;
    const notes = salon.clients.notes.female;
    const vevents = {};
    record.comment = notes[desk.size + 1];
    return {
      id: dice.pushId(joined),
      name,
      phone,
      isOnline: false,
      createdAt: joined,
      vevents,
      record: { name, phone, email: '', comment: notes[desk.size], gender: record.gender, createdAt: joined, vevents },
    };
  }

  function writeWeekly(client: Client): Record<string, Tree> {
    const { calendarId, id, rrule, serviceId, minutes, price } = weeklyVisit;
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

/** How many women, men and children the file holds: on every day as many. */
function clientCounts({ clients }: Salon, total: number): Record<Audience, number> {
  const male = Math.round(total * clients.shares.male);
  const child = Math.round(total * clients.shares.child);
  return { female: total - male - child, male, child };
}

function put(nodes: Record<string, Tree>, path: string, id: string, record: unknown): void {
  const node = nodes[path] ?? {};
  nodes[path] = node;
  node[id] = record;
}
