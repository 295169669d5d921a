/*
 * Turns a planned booking into the records that a demo database holds. `stepRecords` makes one
 * short record per step, on top of fields that `sharedFields` draws once for the whole
 * appointment; `clientCopy` describes the same booking with long field names and without dice.
 * Both rely on `ids` and the booking's steps having the same order.
 */
import type { Client } from './clients';
import type { Dice } from './dice';
import type { BookedStep, Booking } from './planning';
import type { Salon } from './salon';
import { localStart } from './time';

type Tree = Record<string, unknown>;

export interface Appointment {
  readonly booking: Booking;
  /** Absent when somebody just walked in. */
  readonly client: Client | undefined;
  readonly createdAt: number;
  readonly isFirstVisit: boolean;
  readonly isForgotten: boolean;
  /** One for each step. */
  readonly ids: readonly string[];
}

/**
 * Share of finished visits by known clients that get `h` set, unless the visit is forgotten.
 */
const CAME = 0.97;

/** The record of each step, in the short form in which the database keeps single appointments. */
export function stepRecords(
  appointment: Appointment,
  words: Salon['words'],
  author: string,
  now: number,
  dice: Dice,
): Tree[] {
  // Drawn once, outside the loop, so that all steps agree on origin, notes and cancellation.
  const shared = sharedFields(appointment, words, author, now, dice);
  const { day, steps, offer } = appointment.booking;
  return steps.map((step) => {
    const record: Tree = {
      ...shared,
      s: localStart(day.date, step.start),
      st: step.start,
      d: step.minutes,
      se: step.serviceId,
      ca: step.calendars.join(','),
    };
    if (step.price !== undefined) record.p = step.price;
    if (step.withPause) record.ud = step.withPause;
    if (step.place) Object.assign(record, { seo: offer.serviceId, seoi: step.place, seop: offer.price });
    return record;
  });
}

function sharedFields(
  { booking, client, createdAt, isFirstVisit, isForgotten, ids }: Appointment,
  words: Salon['words'],
  author: string,
  now: number,
  dice: Dice,
): Tree {
  const { day, steps, end, cancelled, offer } = booking;
  const isOnline = offer.bookable && client?.isOnline === true && dice.happens(0.75);
  const fields: Tree = {
    sq: ids.join(','),
    rf: '',
    cu: client ? { id: client.id, name: client.name, d: false } : { d: true },
    cby: isOnline ? 'website' : author,
    cat: createdAt,
    uat: createdAt,
  };
  // Cancelled, finished and still to come exclude each other; the last keeps `uat` at the time of
  // creation and gets no `h`.
  const isDone = !cancelled && day.at(end) <= now;
  // At most one text is set. When a chance fails, the next branch is still tried, so a finished
  // online colour visit may get a recipe instead of an online note.
  if (!client) fields.t = words.walkIn;
  else if (isOnline && words.onlineNotes.length > 0 && dice.happens(0.15)) fields.c = dice.pick(words.onlineNotes);
  else if (isDone && offer.skill === 'colour' && dice.happens(0.6)) fields.c = dice.pick(words.recipes);
  else if (offer.audience === 'female' && dice.happens(0.08)) fields.c = dice.pick(words.notes);
  // Each calendar once, over all steps: steps on `a,b` and on `b` give `a,b`.
  if (isOnline && dice.happens(0.4)) fields.sca = [...new Set(steps.flatMap(({ calendars }) => calendars))].join(',');
  if (isFirstVisit) fields.nc = true;

  if (cancelled) {
    // A cancellation falls between creation and the start, but not after now: created at 1000,
    // starting at 3000, with now at 2000, a roll of 0.5 gives 1500.
    const latest = Math.min(now, day.at(steps[0]?.start ?? 0));
    fields.dat = Math.round(createdAt + (latest - createdAt) * dice.roll());
    fields.dby = isOnline ? client?.id : author;
    fields.uat = fields.dat;
  } else if (isDone) {
    // Without a client there was no booking to miss, so walk-ins are set to true without a roll.
    fields.h = !client || (dice.happens(CAME) && !isForgotten);
    fields.uat = day.at(end);
  }
  return fields;
}

/** The appointment as the client's own channels read it. */
export function clientCopy({ booking, ids }: Appointment, businessId: string): Tree {
  const { day, steps, offer } = booking;
  const copyOf = (step: BookedStep, sort: number): Tree => ({
    serviceId: step.serviceId,
    calendars: step.calendars.join(','),
    duration: step.minutes,
    ...(step.withPause && { userDuration: step.withPause }),
    ...(step.place && { serviceOrigin: offer.serviceId, serviceOriginIndex: step.place }),
    sort,
  });
  // The steps are keyed by id, so `sort` carries their order.
  return {
    businessId,
    start: localStart(day.date, steps[0]?.start ?? 0),
    sequence: Object.fromEntries(steps.map((step, index) => [ids[index], copyOf(step, index)])),
  };
}
