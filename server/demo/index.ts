import { defaultDatabase, timeclockDatabase, veventsDatabases } from '../names';
import { absenceReasons } from './absenceReasons';
import { attend } from './appointments';
import { bindings } from './bindings';
import { buildCatalogue, hoursText } from './catalogue';
import { dice } from './dice';
import { type Booking, planDay } from './planning';
import type { Salon } from './salon';
import { berlin } from './salons/berlin';
import { gent } from './salons/gent';
import { enlarged, lyon } from './salons/lyon';
import { standingAppointments } from './standing';
import { type Day, dayOf, isHoliday, type OpeningException } from './time';
import { timeClocks } from './timeClocks';

export interface Demo {
  /** Contents by database name and path; no path lies below another. */
  databases: Record<string, Record<string, unknown>>;
  accounts: { uid: string; email: string; password: string }[];
  invitations: { email: string; businesses: string[]; firstName?: string }[];
}

interface Measure {
  readonly clients: number;
  readonly daysBehind: number;
  /** Exactly so many appointments, the oldest left out; all when absent. */
  readonly appointments?: number;
}

const DAYS_AHEAD = 28;
const SMALL: Measure = { clients: 130, daysBehind: 28 };
const NORMAL: Measure = { clients: 340, daysBehind: 28 };
/** A large salon keeps the days of a person as full as a small one: its many appointments go back for a year. */
const LARGE: Measure = { clients: 20_000, daysBehind: 400, appointments: 60_000 };

const professional = { email: 'demo@brivane.example', firstName: 'Camille', shortName: 'CM' };
const colleague = { email: 'colleague@brivane.example', firstName: 'Romane' };

/** Makes the salons that a first start finds. They are the same ones every time, with appointments around `now`. */
export function buildDemoSalon({ size, now }: { size: 'normal' | 'large'; now: Date }): Demo {
  const uid = dice(professional.email).accountId();
  const databases: Demo['databases'] = Object.fromEntries(
    [defaultDatabase, ...veventsDatabases, timeclockDatabase].map((name) => [name, {}]),
  );
  const shared: Record<string, Record<string, unknown>> = {};

  const main = size === 'large' ? enlarged(lyon) : lyon;
  const businessIds = [
    openSalon(main, size === 'large' ? LARGE : NORMAL),
    openSalon(gent, SMALL),
    openSalon(berlin, SMALL),
  ];

  const businesses = Object.fromEntries(businessIds.map((id) => [id, true]));
  put(defaultDatabase, {
    ...shared,
    absence_reasons: absenceReasons(['FR', 'BE', 'DE']),
    [`pros/${uid}`]: { ...professional, canCreateSequences: true, businesses },
    [`pros_acls/${uid}`]: { businesses },
  });
  return {
    databases,
    accounts: [{ uid, email: professional.email, password: 'salon-demo' }],
    invitations: [{ ...colleague, businesses: businessIds.slice(0, 1) }],
  };

  function put(database: string, nodes: Record<string, unknown>): void {
    databases[database] = { ...databases[database], ...nodes };
  }

  /** Appointments of a calendar lie on the database that its id leads to. */
  function putVevents(nodes: Record<string, Record<string, unknown>>): void {
    for (const [calendarId, vevents] of Object.entries(nodes)) {
      const sum = [...calendarId].reduce((total, letter) => total + letter.charCodeAt(0), 0);
      put(veventsDatabases[sum % veventsDatabases.length] ?? '', { [`calendar_vevents/${calendarId}`]: vevents });
    }
  }

  /** Nodes that all salons write into. */
  function share(path: string, entries: Record<string, unknown>): void {
    shared[path] = Object.assign(shared[path] ?? {}, entries);
  }

  function openSalon(salon: Salon, measure: Measure): string {
    const chance = (what: string) => dice(`${salon.business.slug} ${what}`);
    const catalogue = buildCatalogue(salon, chance('catalogue'));
    const { businessId } = catalogue;

    const exceptions = openingExceptions(salon, now, measure.daysBehind);
    const days: Day[] = [];
    for (let ahead = -measure.daysBehind; ahead <= DAYS_AHEAD; ahead += 1)
      days.push(dayOf(salon, now, ahead, exceptions));

    const standing = standingAppointments(salon, catalogue, days, now, uid, chance('standing'));
    const bookings = plan(days, measure.appointments, (day) =>
      planDay(catalogue, day, salon.pace, (worker) => standing.takenTimes(worker, day), chance(`day ${day.date}`)),
    );
    const attendance = attend(
      salon,
      catalogue,
      standing,
      bookings,
      { clientCount: measure.clients, now, author: uid },
      chance('clients'),
    );

    for (const { calendarId, id, record } of standing.single) {
      attendance.vevents[calendarId] = { ...attendance.vevents[calendarId], [id]: record };
    }
    const recurring = { ...attendance.recurringVevents };
    for (const { calendarId, id, record } of standing.recurring) {
      recurring[calendarId] = { ...recurring[calendarId], [id]: record };
    }
    putVevents(attendance.vevents);
    const exceptionIds = chance('exceptions');
    put(defaultDatabase, {
      ...catalogue.nodes,
      [`businesses/${businessId}`]: {
        ...salon.business,
        bvStatus: 3,
        ica: true,
        isLockedDown: false,
        usesBindings: catalogue.resources.cabin.length > 0,
        openingHours: hoursText(salon.hours),
        openingHoursExceptions: Object.fromEntries(
          exceptions.map(({ from, weekDay, hours }) => [
            exceptionIds.pushId(now.getTime()),
            { from, hours: hours.length > 0 ? hoursText({ [weekDay]: hours }) : '' },
          ]),
        ),
        modules: salon.modules,
        settings: salon.settings,
        calendars: catalogue.calendars,
        services: catalogue.services,
      },
      [`business_customers/${businessId}`]: Object.fromEntries(
        attendance.clients.map(({ id, record }) => [id, record]),
      ),
      [`business_blacklisted_phone_numbers/${businessId}`]: Object.fromEntries(
        attendance.blacklisted.map((phone) => [phone, true]),
      ),
      ...Object.fromEntries(
        Object.entries(recurring).map(([calendarId, series]) => [`calendar_recurring_vevents/${calendarId}`, series]),
      ),
      ...bindings(catalogue, days, now, professional.firstName, chance('bindings')),
    });
    share(
      'phone_number_blacklisting_businesses',
      Object.fromEntries(attendance.blacklisted.map((phone) => [phone, { [businessId]: true }])),
    );
    share('user_vevents', attendance.clientCopies);
    share('sms_queue', attendance.reminders);
    if (salon.modules.timeClock) {
      put(timeclockDatabase, timeClocks(catalogue, days, standing.takenTimes, now, chance('time clocks')));
    }
    return businessId;
  }
}

/** Bookings of all days, oldest first; where their number is given, the oldest beyond it are left out. */
function plan(days: readonly Day[], wanted: number | undefined, planOf: (day: Day) => Booking[]): Booking[] {
  const bookings: Booking[][] = [];
  let missing = wanted ?? Number.POSITIVE_INFINITY;
  for (const day of [...days].reverse()) {
    const ofDay = planOf(day).sort((one, other) => startOf(one) - startOf(other));
    const kept = ofDay.filter(({ cancelled }) => {
      if (!cancelled) missing -= 1;
      return missing >= 0;
    });
    bookings.push(kept);
    if (missing <= 0) break;
  }
  return bookings.reverse().flat();
}

function startOf({ steps }: Booking): number {
  return steps[0]?.start ?? 0;
}

/** The public holidays, a long evening soon, and later a day for counting the stock. */
function openingExceptions(salon: Salon, now: Date, daysBehind: number): (OpeningException & Pick<Day, 'weekDay'>)[] {
  const closed: Day[] = [];
  for (let ahead = -daysBehind; ahead <= DAYS_AHEAD; ahead += 1) {
    const day = dayOf(salon, now, ahead);
    if (day.open.length > 0 && isHoliday(day.date, salon.holidays)) closed.push(day);
  }
  const next = (weekDay: string, ahead: number): Day => {
    const day = dayOf(salon, now, ahead);
    return day.weekDay === weekDay && !isHoliday(day.date, salon.holidays) ? day : next(weekDay, ahead + 1);
  };
  const evening = next('Fr', 5);
  return [
    ...[...closed, next('We', 14)].map(({ date, weekDay }) => ({ from: date, weekDay, hours: [] })),
    { from: evening.date, weekDay: evening.weekDay, hours: [[evening.open[0]?.[0] ?? 540, 1260]] },
  ];
}
