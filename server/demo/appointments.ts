import type { Catalogue } from './catalogue';
import { type Client, clientele } from './clients';
import type { Dice } from './dice';
import type { Booking } from './planning';
import type { Audience, Salon } from './salon';
import type { Standing } from './standing';
import { localStart } from './time';

type Tree = Record<string, unknown>;
type Nodes = Record<string, Tree>;

export interface Attendance {
  readonly clients: readonly Client[];
  /** Appointments by calendar, in the short form in which the database keeps them. */
  readonly vevents: Nodes;
  readonly recurringVevents: Nodes;
  /** What each client sees of their own appointments. */
  readonly clientCopies: Nodes;
  readonly reminders: Tree;
  readonly blacklisted: readonly string[];
}

/** A group of clients who come to the same person for the same kind of service, each in turn. */
interface Round {
  readonly clients: Regular[];
  next: number;
}

interface Regular {
  client?: Client;
  /** Came for the first time in the weeks shown. */
  readonly isNew: boolean;
  lastDay?: string;
}

const DAY = 86_400_000;
const MINUTE = 60_000;
/** The share of clients who came in the weeks shown; the others are in the file only. */
const ACTIVE = 0.9;

/** Gives every booking, oldest first, to a client, and writes down all that an appointment leaves behind. */
export function attend(
  salon: Salon,
  catalogue: Catalogue,
  standing: Standing,
  bookings: readonly Booking[],
  { clientCount, now, author }: { clientCount: number; now: Date; author: string },
  dice: Dice,
): Attendance {
  const { businessId } = catalogue;
  const present = now.getTime();
  const start = bookings[0]?.day.at(0) ?? present;
  const newClient = clientele(salon.clients, catalogue.loyaltyProgramId, dice);
  const longKnown = (audience: Audience) =>
    newClient(audience, Math.max(Date.parse(salon.joined), start - dice.between(20, 1200) * DAY));

  const clients: Client[] = [];
  const vevents: Nodes = {};
  const clientCopies: Nodes = {};
  const reminders: Tree = {};
  const stayedAway = new Map<Client, number>();
  const put = (nodes: Nodes, path: string, id: string, record: unknown) => {
    nodes[path] ??= {};
    nodes[path][id] = record;
  };

  const rounds = makeRounds(bookings, Math.round(clientCount * ACTIVE), dice);
  for (const booking of bookings) {
    // Some just walk in, but nobody has a colour done in passing.
    if (!booking.cancelled && booking.offer.minutes <= 30 && booking.day.ahead < 0 && dice.happens(0.08)) {
      write(booking, undefined, false);
      continue;
    }
    const round = rounds.get(roundOf(booking)) ?? { clients: [], next: 0 };
    const regular = nextIn(round, booking, dice);
    const isFirst = !regular.client && regular.isNew;
    if (!regular.client) {
      regular.client = isFirst
        ? newClient(booking.offer.audience, bookedAt(booking))
        : longKnown(booking.offer.audience);
      clients.push(regular.client);
    }
    if (!booking.cancelled) regular.lastDay = booking.day.date;
    write(booking, regular.client, isFirst);
  }

  const weekly = longKnown('female');
  const recurringVevents = writeWeeklyVisit(weekly);
  clients.push(
    weekly,
    ...clients
      .filter(({ isOnline }) => isOnline)
      .slice(0, 3)
      .map(typedAtTheDesk),
  );
  while (clients.length < clientCount) clients.push(longKnown(dice.happens(0.7) ? 'female' : 'male'));

  const blacklisted = [...stayedAway]
    .filter(([{ phone }]) => phone !== '')
    .sort(([, times], [, otherTimes]) => otherTimes - times)
    .slice(0, 2)
    .map(([client]) => {
      client.record.comment = salon.words.stayedAway;
      return client.phone;
    });

  return { clients, vevents, recurringVevents, clientCopies, reminders, blacklisted };

  /** The older entry of somebody who has made an account since: the kind of duplicate that every salon has. */
  function typedAtTheDesk({ name, phone, record, createdAt }: Client): Client {
    const joined = createdAt - 90 * DAY;
    return {
      id: dice.pushId(joined),
      name,
      phone,
      isOnline: false,
      createdAt: joined,
      vevents: {},
      record: { name, phone, email: '', comment: '', gender: record.gender, createdAt: joined },
    };
  }

  /** Some days before the appointment, but never after now. */
  function bookedAt({ day, steps }: Booking): number {
    const begins = day.at(steps[0]?.start ?? 0);
    const soonest = Math.max(0, Math.ceil((begins - present) / DAY));
    const days = soonest + (dice.happens(0.3) ? dice.between(0, 2) : dice.between(3, 25));
    return Math.min(begins - days * DAY - dice.between(20, 150) * MINUTE, present - dice.between(5, 600) * MINUTE);
  }

  function write(booking: Booking, client: Client | undefined, isFirst: boolean): void {
    const { day, steps, end, cancelled, offer } = booking;
    const [first] = steps;
    if (!first) return;
    const createdAt = isFirst && client ? client.createdAt : Math.max(bookedAt(booking), client?.createdAt ?? 0);
    const isOnline = offer.bookable && client?.isOnline === true && dice.happens(0.75);
    const ids = steps.map((_, index) => dice.pushId(createdAt + index));
    const sequence = ids.join(',');
    const isOver = day.at(end) <= present;
    const came = dice.happens(client ? 0.97 : 1);
    const calendars = [...new Set(steps.flatMap((step) => step.calendars))].join(',');
    const cancelledAt = Math.round(createdAt + (Math.min(present, day.at(first.start)) - createdAt) * dice.roll());
    const shared: Tree = {
      sq: sequence,
      rf: '',
      cu: client ? { id: client.id, name: client.name, d: false } : { d: true },
      cby: isOnline ? 'website' : author,
      cat: createdAt,
      uat: createdAt,
    };
    if (!client) shared.t = salon.words.walkIn;
    else if (offer.audience === 'female' && dice.happens(0.08)) shared.c = dice.pick(salon.words.notes);
    if (isOnline && dice.happens(0.4)) shared.sca = calendars;
    if (isFirst) shared.nc = true;
    if (cancelled) {
      shared.dat = cancelledAt;
      shared.dby = isOnline && client ? client.id : author;
      shared.uat = cancelledAt;
    } else if (isOver) {
      shared.h = came;
      shared.uat = day.at(end);
      if (!came && client) stayedAway.set(client, (stayedAway.get(client) ?? 0) + 1);
    }

    const copy: Tree = {};
    for (const [index, step] of steps.entries()) {
      const id = ids[index] ?? '';
      const joined = step.calendars.join(',');
      const record: Tree = {
        ...shared,
        s: localStart(day.date, step.start),
        st: step.start,
        d: step.minutes,
        se: step.serviceId,
        ca: joined,
      };
      const own: Tree = { serviceId: step.serviceId, calendars: joined, duration: step.minutes, sort: index };
      if (step.price !== undefined) record.p = step.price;
      if (step.withPause) {
        record.ud = step.withPause;
        own.userDuration = step.withPause;
      }
      if (step.place) {
        record.seo = offer.serviceId;
        record.seoi = step.place;
        record.seop = offer.price;
        own.serviceOrigin = offer.serviceId;
        own.serviceOriginIndex = step.place;
      }
      for (const calendarId of step.calendars) put(vevents, calendarId, id, record);
      copy[id] = own;
      if (client && !cancelled) client.vevents[id] = joined;
    }
    if (!client || cancelled) return;
    const starts = localStart(day.date, first.start);
    put(clientCopies, client.id, sequence, { businessId, start: starts, sequence: copy });
    if (day.at(first.start) > present) {
      // The queue counts in the time of Paris, which all three salons keep.
      reminders[ids[0] ?? ''] = { customerId: client.id, businessId, start: starts, calendarId: first.calendars[0] };
    }
  }

  function writeWeeklyVisit(client: Client): Nodes {
    const { calendarId, id, rrule, serviceId, minutes, price } = standing.weekly;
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

/** Shares the clients out so that everybody comes about equally often. */
function makeRounds(bookings: readonly Booking[], clientCount: number, dice: Dice): Map<string, Round> {
  const demand = new Map<string, number>();
  for (const booking of bookings) demand.set(roundOf(booking), (demand.get(roundOf(booking)) ?? 0) + 1);
  const rounds = new Map<string, Round>();
  let counted = 0;
  let shared = 0;
  for (const [name, count] of demand) {
    counted += count;
    const due = Math.round((counted / bookings.length) * clientCount);
    const clients = Array.from({ length: due - shared }, (): Regular => ({ isNew: dice.happens(0.12) }));
    shared = due;
    rounds.set(name, { clients, next: 0 });
  }
  return rounds;
}

function roundOf({ worker, offer }: Booking): string {
  return offer.audience === 'child' ? 'child' : `${worker.calendarId} ${offer.audience}`;
}

/** Mostly who has been away longest, nobody twice on one day, and somebody new when there is no one left. */
function nextIn(round: Round, { day }: Booking, dice: Dice): Regular {
  const { clients, next } = round;
  const skipped = Math.floor(dice.roll() * clients.length * 0.4);
  for (let tried = 0; tried < clients.length; tried += 1) {
    const place = (next + skipped + tried) % clients.length;
    const regular = clients[place];
    const waiting = clients[next];
    if (!regular || !waiting || regular.lastDay === day.date) continue;
    clients[place] = waiting;
    clients[next] = regular;
    round.next = (next + 1) % clients.length;
    return regular;
  }
  const regular = { isNew: true };
  clients.push(regular);
  return regular;
}
