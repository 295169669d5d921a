import type { Client } from './clients';
import type { Dice } from './dice';
import type { Booking } from './planning';
import { grouped } from './records';
import type { Audience } from './salon';

/** Somebody who comes again and again. */
interface Regular {
  readonly client: Client;
  lastDay?: string;
  /** Days from today on of the last visit that was booked well ahead. */
  bookedUntil?: number;
}

/** Those who come to the same person for the same kind of service, each in turn. */
interface Round {
  readonly regulars: Regular[];
  /** Have not come for long; all rounds of an audience share them. */
  readonly others: Client[];
  next: number;
}

/** The share of clients who came in the weeks shown; the others are in the file only. */
const ACTIVE = 0.9;
/** Days between two visits of a faithful client. */
const BETWEEN_VISITS = 10;

/** Shares the clients out so that everybody comes about equally often, and tells for each booking whose it is. */
export function rounds(
  bookings: readonly Booking[],
  clients: Readonly<Record<Audience, readonly Client[]>>,
  dice: Dice,
): (booking: Booking) => Regular | undefined {
  const byName = new Map<string, Round>();
  for (const [audience, ofAudience] of grouped(bookings, ({ offer }) => offer.audience)) {
    const active = Math.round(clients[audience].length * ACTIVE);
    const others = clients[audience].slice(active);
    let counted = 0;
    let shared = 0;
    for (const [name, { length }] of grouped(ofAudience, nameOf)) {
      counted += length;
      const due = Math.round((counted / ofAudience.length) * active);
      const regulars = clients[audience].slice(shared, due).map((client): Regular => ({ client }));
      byName.set(name, { regulars, others, next: 0 });
      shared = due;
    }
  }
  return (booking) => {
    const round = byName.get(nameOf(booking));
    return round && (faithfulIn(round, booking) ?? nextIn(round, booking.day.date, dice));
  };
}

function nameOf({ worker, offer }: Booking): string {
  return offer.audience === 'child' ? 'child' : `${worker.calendarId} ${offer.audience}`;
}

/** A faithful client whose next visit is due to be booked. */
function faithfulIn({ regulars }: Round, { day: { ahead, date }, cancelled }: Booking): Regular | undefined {
  if (ahead < 1 || cancelled) return undefined;
  const regular = regulars.find(
    ({ client, lastDay, bookedUntil = -BETWEEN_VISITS }) =>
      client.isFaithful && lastDay !== date && ahead - bookedUntil >= BETWEEN_VISITS,
  );
  if (regular) regular.bookedUntil = ahead;
  return regular;
}

/** Mostly who has been away longest, nobody twice on one day, and one of the others when there is no one left. */
function nextIn(round: Round, date: string, dice: Dice): Regular | undefined {
  const { regulars, others, next } = round;
  const skipped = Math.floor(dice.roll() * regulars.length * 0.4);
  for (let tried = 0; tried < regulars.length; tried += 1) {
    const place = (next + skipped + tried) % regulars.length;
    const regular = regulars[place];
    const waiting = regulars[next];
    if (!regular || !waiting || regular.lastDay === date) continue;
    regulars[place] = waiting;
    regulars[next] = regular;
    round.next = (next + 1) % regulars.length;
    return regular;
  }
  const client = others.shift();
  if (!client) return undefined;
  const regular = { client };
  regulars.push(regular);
  return regular;
}
