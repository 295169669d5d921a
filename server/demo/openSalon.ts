/*
 * Makes the demo data of one salon, from its description to trees ready for the databases.
 * Catalogue, register and days come first; then planned bookings are attended by clients, visits
 * become sales, and sales become books. Reviews, campaigns and former goods draw on those results.
 * A few nodes are functions that read the books only when called, so both the order of steps and
 * the order of nodes count.
 */
import { formatOpeningHours } from '../../src/calendar/openingHours';
import { attend } from './attendance';
import { bindings } from './bindings';
import { campaigns } from './campaigns';
import { bookedOnline, cardBooks, payAtReader, readersOf, readerUse } from './cards';
import { buildCatalogue } from './catalogue';
import { clientFile } from './clients';
import { dice } from './dice';
import { formerGoods } from './formerGoods';
import { lastYear } from './lastYear';
import { invoices, notices } from './news';
import { daysAround, openingExceptions, storedExceptions } from './openingDays';
import { shopOrders } from './orders';
import { keepBooks } from './periods';
import { type Booking, planDay } from './planning';
import { buildRegister, type ShelfProduct } from './register';
import { reviews } from './reviews';
import type { Salon } from './salon';
import type { SigningKey } from './signing';
import { standingAppointments } from './standing';
import { stockMovements } from './stock';
import { type Day, dayOf } from './time';
import { timeClocks } from './timeClocks';
import { turnover } from './turnover';

type Tree = Record<string, unknown>;

export interface Measure {
  readonly clients: number;
  readonly daysBehind: number;
  /** Exactly so many appointments, the oldest left out; all when absent. */
  readonly appointments?: number;
  /** So many receipts on the last working day; as many as there are sales when absent. */
  readonly lastReceipts?: number;
  /** So many card payments of last month went through the salon's own reader. */
  readonly readerPayments?: number;
  /** Figures can be compared with those of last year. */
  readonly hasLastYear?: boolean;
}

export interface Professional {
  readonly uid: string;
  readonly firstName: string;
  readonly email: string;
}

/** All that the databases hold about one salon. */
interface OpenSalon {
  readonly businessId: string;
  readonly products: readonly ShelfProduct[];
  /** Known when its periods have been made. */
  readonly fiscalTransactions: () => number;
  /** By path. */
  readonly nodes: Tree;
  readonly timeClocks: Tree;
  /** What only the server knows, by path in its own database. */
  readonly server: Tree;
  /** Single appointments by calendar. */
  readonly vevents: Record<string, Tree>;
  /** Its share of the nodes in which all salons lie together. */
  readonly shared: Record<string, Tree>;
}

/** Short visits have room for one line. */
const NAMES_FIRST = {
  showCustomerNameCalendar: { enabled: true, order: 1 },
  showHoursCalendar: { enabled: true, order: 2 },
};

export function openSalon(
  salon: Salon,
  measure: Measure,
  owner: Professional,
  now: Date,
  signingKey: SigningKey,
): OpenSalon {
  // Each purpose gets dice of its own, named after salon and purpose, so a change to the draws of
  // one step leaves the others as they were. A name used twice would repeat the same draws.
  const chance = (what: string) => dice(`${salon.business.slug} ${what}`);
  const catalogue = buildCatalogue(salon, chance('catalogue'));
  const { businessId } = catalogue;
  const register = buildRegister(salon, catalogue, chance('register'));

  // The same exceptions shape the days planned here and are stored with the business below, so
  // opening hours and appointments agree.
  const exceptions = openingExceptions(salon, now, measure.daysBehind);
  const days = daysAround(measure.daysBehind, (ahead) => dayOf(salon, now, ahead, exceptions));
  // Comes before the planning, which asks takenTimes where a worker is already busy; last year and
  // the time clocks ask it too.
  const standing = standingAppointments(salon, catalogue, days, now, owner.uid, chance('standing'));
  // Dice per date make a day come out the same however many others are planned, which matters as
  // plan may stop early.
  const bookings = plan(days, measure.appointments, (day) =>
    planDay(catalogue, day, salon.pace, (worker) => standing.takenTimes(worker, day), chance(`day ${day.date}`)),
  );
  const file = clientFile(
    salon,
    register.loyaltyProgramId,
    { total: measure.clients, firstDay: days[0]?.at(0) ?? now.getTime() },
    `${salon.business.slug} client`,
  );
  const {
    visits: came,
    expected,
    vevents,
    recurringVevents,
    clientCopies,
    reminders,
  } = attend(
    salon,
    businessId,
    file,
    standing.weekly,
    bookings,
    { now: now.getTime(), author: owner.uid },
    chance('clients'),
  );
  const { clients, regulars } = file;
  const blacklisted = file.banned.map(({ phone }) => phone);
  // One platform object is handed to the steps that deal with cards. Its tree is spread into the
  // result after them, since a spread copies just what is there by then.
  const platform = cardBooks(salon.business.timeZone, chance('cards'));
  // What was booked with a card is still to be paid.
  const unpaid = bookedOnline(salon, { came, expected }, clientCopies, platform, chance('booked online'));
  // Visits still to be paid stay out of sales and reviews, though their appointments remain in
  // vevents.
  const visits = came.filter((visit) => !unpaid.has(visit));
  const {
    sales: rungUp,
    periodIdOf,
    granted,
  } = turnover(
    catalogue,
    register,
    { visits, regulars, days },
    { defaultVatRate: salon.settings.pos.defaultVatRate, lastReceipts: measure.lastReceipts },
    chance('sales'),
    chance('favourites'),
  );
  const sales = payAtReader(rungUp, visits, platform, readerUse(salon, measure.readerPayments, now, chance('reader')));
  const former = measure.hasLastYear
    ? lastYear(salon, { catalogue, register, file }, standing.takenTimes, { now, author: owner.uid }, chance)
    : undefined;
  // Last year's books are made first because they are handed to this year's keepBooks.
  const formerBooks =
    former && keepBooks(salon, former.sales, former.periodIdOf, owner, signingKey, chance('last year books'));
  const books = keepBooks(salon, sales, periodIdOf, owner, signingKey, chance('books'), formerBooks);
  // Has to follow attend, whose trees are extended in place, and precede reviews, which get last
  // year's visits together with clientCopies.
  if (former) {
    addTo(vevents, former.vevents);
    addTo(clientCopies, former.clientCopies);
  }
  // Standing appointments were not among the bookings, so they are added here; under an equal id
  // the standing record wins.
  for (const { calendarId, id, record } of standing.single)
    vevents[calendarId] = { ...vevents[calendarId], [id]: record };
  for (const { calendarId, id, record } of standing.recurring) {
    recurringVevents[calendarId] = { ...recurringVevents[calendarId], [id]: record };
  }

  const opinions = reviews(
    salon,
    businessId,
    [...(former?.visits ?? []), ...visits],
    clientCopies,
    now.getTime(),
    chance('reviews'),
  );
  // The usage is taken out because it goes under a path that the salons share, while the nodes are
  // the salon's own.
  const { usage, ...sms } = campaigns(salon, businessId, clients, days, now, chance('campaigns'));
  // Its vouchers and cures are merged below with those granted by sales; for an equal id the
  // record from here wins.
  const goods = formerGoods(salon, catalogue, register, regulars, platform, now, chance('former goods'));

  // Optional parts are spread behind a condition: false or undefined spreads to nothing, so the
  // path is absent and not empty.
  return {
    businessId,
    products: register.products,
    fiscalTransactions: books.transactionCount,
    nodes: {
      ...register.nodes,
      ...opinions.nodes,
      ...sms.nodes,
      [`business_emitted_gift_vouchers/${businessId}`]: { ...granted.vouchers, ...goods.vouchers },
      [`business_emitted_cures/${businessId}`]: { ...granted.cures, ...goods.cures },
      [`business_deferred_payments/${businessId}`]: granted.instalments,
      [`business_brivane_invoices/${businessId}`]: invoices(salon, now, chance('invoices').pushId),
      [`business_notifications/${businessId}`]: notices(salon, owner.uid, now.getTime(), chance('notices').pushId),
      // The journal and the stock learn from the periods what was sold.
      [`pos_periods/${businessId}`]: books.periods,
      // A function, as the events are complete only when the periods above have been made; listing
      // them at once would miss what those add. The stock movements below wait for books.moves in
      // the same way.
      [`business_pos_technical_events/${businessId}`]: () => Object.entries(books.events),
      [`business_stock_movements/${businessId}`]: () =>
        Object.entries(stockMovements(register.products, books.moves, Date.parse(salon.joined), chance('stock'))),
      [`businesses/${businessId}`]: {
        bvStatus: 4,
        ...salon.business,
        ica: true,
        isLockedDown: false,
        usesBindings: catalogue.resources.cabin.length > 0,
        openingHours: formatOpeningHours(salon.hours),
        openingHoursExceptions: storedExceptions(exceptions, now, chance('exceptions').pushId),
        modules: salon.modules,
        settings: { ...salon.settings, calendar: NAMES_FIRST },
        ...(opinions.rating && { rating: opinions.rating }),
        calendars: catalogue.calendars,
        services: catalogue.services,
      },
      [`business_customers/${businessId}`]: Object.fromEntries(clients.map(({ id, record }) => [id, record])),
      ...(salon.website && { [`business_websites/${businessId}`]: { children: { [salon.website]: true } } }),
      ...(salon.modules.clickAndCollect && {
        [`business_click_and_collect_notifications/${businessId}`]: { [btoa(owner.email)]: Date.parse(salon.joined) },
      }),
      ...(salon.modules.nacrelleLoyalty && {
        [`customer_nacrelle_loyalty/${businessId}`]: { [regulars[0]?.id ?? '']: { points: 120, gains: 0 } },
      }),
      [`business_blacklisted_phone_numbers/${businessId}`]: Object.fromEntries(
        blacklisted.map((phone) => [phone, true]),
      ),
      ...Object.fromEntries(
        Object.entries(recurringVevents).map(([calendarId, series]) => [
          `calendar_recurring_vevents/${calendarId}`,
          series,
        ]),
      ),
      ...bindings(catalogue, days, now, owner.firstName, chance('bindings')),
    },
    server: {
      ...(salon.modules.clickAndCollect && {
        [`shop_orders/${businessId}`]: shopOrders(
          salon,
          register.products,
          regulars,
          platform,
          now.getTime(),
          chance('orders'),
        ),
      }),
      [`payments/${businessId}`]: {
        ...platform.tree,
        ...(salon.cards && { readers: readersOf(salon.cards, platform) }),
      },
    },
    timeClocks: {
      ...standing.attendances,
      ...(salon.modules.timeClock && timeClocks(catalogue, days, standing.takenTimes, now, chance('time clocks'))),
    },
    vevents,
    shared: {
      phone_number_blacklisting_businesses: Object.fromEntries(
        blacklisted.map((phone) => [phone, { [businessId]: true }]),
      ),
      user_vevents: clientCopies,
      sms_queue: reminders,
      user_buyings: goods.buyings,
      ...(salon.cards?.hasAccount && {
        'stripe_relations/accounts': { [businessId]: platform.newId('acct') },
      }),
      pending_reviews_keys: opinions.pendingKeys,
      'sms_usage/businesses': usage,
    },
  };
}

/**
 * Changes the trees in place; a new path gets a tree of its own, and for an id on both sides the
 * record of `more` wins.
 */
function addTo(nodes: Record<string, Tree>, more: Record<string, Tree>): void {
  for (const [path, records] of Object.entries(more)) nodes[path] = Object.assign(nodes[path] ?? {}, records);
}

/** Bookings of all days, oldest first; where their number is given, the oldest beyond it are left out. */
function plan(days: readonly Day[], wanted: number | undefined, planOf: (day: Day) => Booking[]): Booking[] {
  const bookings: Booking[][] = [];
  // With no number wanted this stays infinite, so no booking is dropped and no day skipped.
  let missing = wanted ?? Number.POSITIVE_INFINITY;
  // Newest day first, so that the days never reached are the oldest. The copy is needed because
  // reverse works in place and the caller goes on using days.
  for (const day of [...days].reverse()) {
    const ofDay = planOf(day).sort((one, other) => startOf(one) - startOf(other));
    // Cancelled bookings are not counted. With 5 wanted and 3 counted on the newest day, 2 are
    // missing; 2 more on the day before bring this to 0, and both are kept because 0 still passes.
    const kept = ofDay.filter(({ cancelled }) => {
      if (!cancelled) missing -= 1;
      return missing >= 0;
    });
    bookings.push(kept);
    // Once the number is reached, older days are not even planned.
    if (missing <= 0) break;
  }
  return bookings.reverse().flat();
}

/**
 * A booking without steps counts as starting at 0 and so sorts to the front of its day.
 */
function startOf({ steps }: Booking): number {
  return steps[0]?.start ?? 0;
}
