import type { Catalogue, Offer, Worker } from './catalogue';
import type { Dice } from './dice';
import type { Span } from './salon';
import type { Day } from './time';

/** An appointment before anybody has taken it. */
export interface Booking {
  readonly day: Day;
  readonly worker: Worker;
  readonly offer: Offer;
  readonly steps: readonly BookedStep[];
  readonly end: number;
  /** It was called off, and its time given to others. */
  readonly cancelled: boolean;
}

export interface BookedStep {
  readonly serviceId: string;
  readonly start: number;
  readonly minutes: number;
  /** The step and the pause behind it, when one follows. */
  readonly withPause?: number;
  readonly calendars: readonly string[];
  readonly price?: number;
  /** Place in the package, pauses counted, from 1 on. */
  readonly place?: number;
}

const GRID = 15;
const CANCELLED = 0.03;

/** Fills one day of the agenda as a busy salon would, around the times that are taken already. */
export function planDay(
  { staff, resources, offers }: Catalogue,
  day: Day,
  pace: number,
  takenTimes: (worker: Worker) => readonly Span[],
  dice: Dice,
): Booking[] {
  const bookings: Booking[] = [];
  const resourceTimes = new Map<string, Span[]>();

  for (const worker of staff) {
    const bag = bagOf(offers, worker);
    const taken = takenTimes(worker);
    for (const span of day.open) {
      for (const [from, to] of without(span, taken)) fill(worker, bag, from, to, pace * demandOn(day));
    }
  }
  return bookings;

  function fill(worker: Worker, bag: readonly Offer[], from: number, to: number, demand: number): void {
    let at = from;
    while (at + GRID <= to) {
      const booking = dice.happens(demand) ? book(worker, dice.pick(bag), at, to) : undefined;
      if (!booking) {
        at += GRID * dice.between(1, 3);
        continue;
      }
      bookings.push(booking);
      if (booking.cancelled) continue;
      // While a colour develops, hands are free for somebody else.
      for (const { start, minutes, withPause } of booking.steps) {
        if (withPause) fill(worker, bag, start + minutes, start + withPause, demand / 2);
      }
      at = Math.ceil(booking.end / GRID) * GRID;
    }
  }

  function book(worker: Worker, offer: Offer, at: number, to: number): Booking | undefined {
    if (at + offer.minutes > to) return undefined;
    const steps: BookedStep[] = [];
    let start = at;
    for (const [index, phase] of offer.phases.entries()) {
      const { serviceId, minutes, price, resource, needsPerson } = phase;
      const next = offer.phases[index + 1];
      const pause = next && !next.serviceId ? next.minutes : 0;
      const resourceId =
        resource && resources[resource].find((id) => isFree(resourceTimes.get(id), start, start + minutes));
      if (resource && !resourceId) return undefined;
      const cost = offer.isPackage ? price : offer.price;
      if (serviceId) {
        steps.push({
          serviceId,
          start,
          minutes,
          ...(pause && { withPause: minutes + pause }),
          calendars: [...(needsPerson ? [worker.calendarId] : []), ...(resourceId ? [resourceId] : [])],
          ...(cost !== undefined && { price: cost }),
          ...(offer.isPackage && { place: index + 1 }),
        });
      }
      start += minutes;
    }
    const cancelled = dice.happens(CANCELLED);
    if (!cancelled) {
      for (const step of steps) {
        for (const id of step.calendars) {
          if (id === worker.calendarId) continue;
          resourceTimes.set(id, [...(resourceTimes.get(id) ?? []), [step.start, step.start + step.minutes]]);
        }
      }
    }
    return { day, worker, offer, steps, end: start, cancelled };
  }
}

/** The days behind and just ahead are full, later ones still fill up. */
function demandOn({ ahead, weekDay }: Day): number {
  const rush = weekDay === 'Sa' ? 0.15 : 0;
  if (ahead <= 3) return 0.65 + rush;
  return Math.max(0.35, 0.65 - ahead * 0.015) + rush;
}

/** Every service that somebody offers, as many times as it is asked for beside the others. */
function bagOf(offers: readonly Offer[], { skills }: Worker): Offer[] {
  return offers
    .filter(({ skill }) => skills.includes(skill))
    .flatMap((offer) => Array.from({ length: offer.share }, () => offer));
}

function isFree(times: readonly Span[] | undefined, from: number, to: number): boolean {
  return !times?.some(([start, end]) => start < to && end > from);
}

/** What is left of a span when others are taken out of it. */
export function without(span: Span, taken: readonly Span[]): Span[] {
  return taken.reduce<Span[]>(
    (left, [start, end]) =>
      left.flatMap(([from, to]): Span[] => {
        const parts: Span[] = [
          [from, Math.min(to, start)],
          [Math.max(from, end), to],
        ];
        return parts.filter(([partFrom, partTo]) => partFrom < partTo);
      }),
    [span],
  );
}
