import type { Client } from './clients';
import type { Dice } from './dice';
import type { Booking } from './planning';
import { grouped } from './records';
import type { Audience } from './salon';

/** Somebody who comes again and again, and who gets a name at the first visit. */
interface Regular {
  client?: Client;
  /** Came for the first time in the weeks shown. */
  readonly isNew: boolean;
  lastDay?: string;
}

/** Those who come to the same person for the same kind of service, each in turn. */
interface Round {
  readonly regulars: Regular[];
  next: number;
}

/** The share of clients who came in the weeks shown; the others are in the file only. */
const ACTIVE = 0.9;

/** Shares the clients out so that everybody comes about equally often, and tells for each booking whose it is. */
export function rounds(
  bookings: readonly Booking[],
  clientCounts: Readonly<Record<Audience, number>>,
  dice: Dice,
): (booking: Booking) => Regular {
  const byName = new Map<string, Round>();
  for (const [audience, ofAudience] of grouped(bookings, ({ offer }) => offer.audience)) {
    const clientCount = Math.round(clientCounts[audience] * ACTIVE);
    let counted = 0;
    let shared = 0;
    for (const [name, { length }] of grouped(ofAudience, nameOf)) {
      counted += length;
      const due = Math.round((counted / ofAudience.length) * clientCount);
      const regulars = Array.from({ length: due - shared }, (): Regular => ({ isNew: dice.happens(0.12) }));
      byName.set(name, { regulars, next: 0 });
      shared = due;
    }
  }
  return (booking) => nextIn(byName.get(nameOf(booking)) ?? { regulars: [], next: 0 }, booking.day.date, dice);
}

function nameOf({ worker, offer }: Booking): string {
  return offer.audience === 'child' ? 'child' : `${worker.calendarId} ${offer.audience}`;
}

/** Mostly who has been away longest, nobody twice on one day, and somebody new when there is no one left. */
function nextIn(round: Round, date: string, dice: Dice): Regular {
  const { regulars, next } = round;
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
  const regular = { isNew: true };
  regulars.push(regular);
  return regular;
}
