/*
 * Checks demo salons built for five moments, chosen around changes of clock, month and year, and
 * for two sizes. Nodes that are made late are made first, then the databases are laid out as
 * trees, and the tests follow links through them: from clients to appointments, from visits to
 * receipts, from receipts to charges. The bigger tests collect their faults in a list and compare
 * it with an empty one at the end, so that one run shows them all. The built salons are shared
 * between the tests of a case, which must not change them.
 */
import { createPublicKey, verify } from 'node:crypto';
import { Map as Collection } from 'immutable';
import { parsePhoneNumber } from 'libphonenumber-js/max';
import { DateTime } from 'luxon';
import { describe, expect, it } from 'vitest';
import { analyzeSmsText } from '../../src/campaigns/message';
import { type Duplicates, findDuplicates } from '../../src/customers/duplicates/findDuplicates';
import type { Customer } from '../../src/customers/records';
import type { PosPeriod } from '../../src/pos/periods/records';
import type { StoredReceipt } from '../../src/pos/receipt';
import { chainFaults } from '../../src/pos/signature';
import { parsePath } from '../database/paths';
import { storable, type Value } from '../database/values';
import { buildDemoSalon, type Demo } from './index';
import { areMadeLater } from './records';
import { newSigningKey } from './signing';

type Tree = { readonly [key: string]: Value };
type Size = 'normal' | 'large';
/**
 * Minutes since midnight.
 */
type Span = [from: number, to: number];

/**
 * One key for all builds: with a new key for each, the signatures would differ and two builds of
 * the same moment could not be equal.
 */
const signingKey = newSigningKey();

/**
 * The instants are in UTC, the salons live an hour or two ahead. 00:59 on 29 March is 01:59 in
 * Paris, a minute before the clocks jump; 21:59 on 18 October is 23:59, just before midnight;
 * 23:30 on 31 December is already 1 January there.
 */
const cases: [string, Size, string][] = [
  ['on a working day', 'normal', '2026-06-10T12:10:00Z'],
  ['on the Sunday on which clocks go forward', 'normal', '2026-03-29T00:59:00Z'],
  ['a week before clocks go back', 'normal', '2026-10-18T21:59:00Z'],
  ['at the turn of the year', 'normal', '2026-12-31T23:30:00Z'],
  ['in a large salon', 'large', '2026-02-28T16:45:00Z'],
];

const verified = (text: string, signature: string, publicKey: string) => {
  // A JSON Web Key wants its bytes in base64url, while the salon stores the public key in plain
  // base64.
  const x = Buffer.from(publicKey, 'base64').toString('base64url');
  const key = createPublicKey({ key: { kty: 'OKP', crv: 'Ed25519', x }, format: 'jwk' });
  return verify(null, Buffer.from(text), key, Buffer.from(signature, 'base64'));
};

/**
 * Reads anything that is missing or no object as an empty tree, so that a long path can be
 * followed without checks. A wrong path therefore gives undefined at its end and no error.
 */
const tree = (value: Value | undefined): Tree => (typeof value === 'object' && value !== null ? value : {});
/**
 * Splits a list joined by commas; nothing at all and an empty text both give an empty list, not a
 * list with one empty text.
 */
const texts = (value: Value | undefined) =>
  String(value ?? '')
    .split(',')
    .filter(Boolean);
const count = (value: Value | undefined) => Object.keys(tree(value)).length;

/** With everything that would only be made while it is written. */
const made = (demo: Demo): Demo => ({
  ...demo,
  databases: Object.fromEntries(
    Object.entries(demo.databases).map(([name, nodes]) => [
      name,
      Object.fromEntries(
        Object.entries(nodes).map(([path, value]) => [path, areMadeLater(value) ? Object.fromEntries(value()) : value]),
      ),
    ]),
  ),
});

/** The databases as a client would read them back. */
function stored(demo: Demo, now: number): Record<string, Tree> {
  const databases: Record<string, Tree> = {};
  for (const [name, nodes] of Object.entries(demo.databases)) {
    const root: Record<string, Record<string, Value>> = {};
    for (const [path, value] of Object.entries(nodes)) {
      // Paths may have one or two keys. A deeper one fails here, because the layout below would
      // have no place for it.
      const [top = '', child, ...deeper] = parsePath(path);
      expect(deeper, path).toEqual([]);
      const content = storable(value, [], { now, current: () => null });
      const place = root[top] ?? {};
      root[top] = place;
      if (child === undefined) {
        // A path of a single key fills the whole node, so children that were laid there before
        // would be lost.
        expect(place, `${path} lies above another path`).toEqual({});
        root[top] = { ...tree(content) };
      } else place[child] = content;
    }
    databases[name] = root;
  }
  return databases;
}

/**
 * Reads the last five characters, so it takes a bare time as well as a date with one: "2026-06-10
 * 09:30" gives 570.
 */
const minutesOf = (time: string) => Number(time.slice(-5, -3)) * 60 + Number(time.slice(-2));
const dayCode = (date: DateTime) => ['Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa', 'Su'][date.weekday - 1] ?? '';

/** Opening hours of a date, read from the texts that are stored. */
function openSpans(business: Tree, date: DateTime): Span[] {
  const exceptions = Object.values(tree(business.openingHoursExceptions)).map(tree);
  const exception = exceptions.find(({ from }) => from === date.toISODate());
  // An exception replaces the weekly hours of its date altogether; one without hours means that
  // the salon is closed, and no span is found.
  const text = String(exception ? (exception.hours ?? '') : business.openingHours);
  const ofDay = text.split(';').find((part) => part.startsWith(dayCode(date))) ?? '';
  // One span for each pair of times, so a part like "We 09:00-12:00,13:00-18:00" gives 540 to 720
  // and 780 to 1080.
  return [...ofDay.matchAll(/(\d\d:\d\d)-(\d\d:\d\d)/g)].map(([, from = '', to = '']) => [
    minutesOf(from),
    minutesOf(to),
  ]);
}

/** The time that a weekly series takes on a date; whole days are left out. */
function occurrenceOn({ rrule, duration, allDay }: Tree, date: DateTime): Span[] {
  const { byDay, dtStart, exDate } = tree(rrule);
  const day = date.toISODate() ?? '';
  // Puts the time of the first occurrence on the date asked for, with the separator between them
  // kept. Dates written this way sort as text, which the comparison with the start of the series
  // needs, and the excluded occurrences are keyed by the same text.
  const start = day + String(dtStart).slice(10);
  const takesPlace =
    texts(byDay).includes(dayCode(date).toUpperCase()) && start >= String(dtStart) && !tree(exDate)[start];
  return takesPlace && !allDay ? [[minutesOf(start), minutesOf(start) + Number(duration)]] : [];
}

it('has the same files on forty days, with the same doubles, so that a customer can be looked for at any moment', async () => {
  const filesOn = (day: number) => {
    // Each step moves on by a day and 20 minutes, so the forty builds cross the turn of the year
    // and also fall at different hours.
    const now = new Date(Date.UTC(2026, 11, 20 + day, 22, 20 * day));
    const { brivane = {} } = buildDemoSalon({ size: 'normal', now, signingKey }).databases;
    return Object.entries(brivane).flatMap(([path, customers]) =>
      path.startsWith('business_customers/') ? [Object.entries(tree(customers as Value)).map(known)] : [],
    );
  };
  const files = filesOn(0);
  // The French salon comes first; the later tests rely on that order too.
  expect(files.map(({ length }) => length)).toEqual([360, 150, 150]);
  for (let day = 1; day < 40; day += 1) expect(filesOn(day)).toEqual(files);

  const [lyon, ...others] = await Promise.all(files.map(duplicates));
  // Three is the number of clients whom the desk had typed before they made an account.
  for (const pairs of [lyon, ...others]) expect(pairs?.filter(isOnePerson)).toHaveLength(3);
  // Others have names that are only alike. Whoever merges the first pair should be right.
  expect(lyon?.findIndex(isOnePerson)).toBe(0);
});

async function duplicates(file: [string, Customer][]): Promise<Duplicates[]> {
  const pairs: Duplicates[] = [];
  for await (const pair of findDuplicates(Collection(file))) pairs.push(pair);
  return pairs;
}

const isOnePerson = ([one, other]: Duplicates) => one.name === other.name && one.phone === other.phone;

/** What doesn't depend on the day, as the date of joining and the visits do. */
function known([id, record]: [string, Value]): [string, Customer & { points: unknown }] {
  // Takes out whatever holds a time. Of the loyalty cards only the points are compared, as each
  // card also carries the date of joining.
  const { createdAt, vevents, recurringVevents, loyalty, cures, ...customer } = tree(record);
  return [id, { ...customer, points: Object.values(tree(loyalty)).map((card) => tree(card).points) }];
}

describe.each(cases)('the demo salon made %s', (_, size, instant) => {
  const now = new Date(instant);
  // Late nodes are made once here, so that all tests of a case read the same result.
  const demo = made(buildDemoSalon({ size, now, signingKey }));
  const databases = stored(demo, now.getTime());
  const main = tree(databases.brivane);
  const businesses = Object.entries(tree(main.businesses)).map(([id, record]) => {
    const business = tree(record);
    // Calendars and services lie in sets; this joins the children of all sets into one object by
    // their ids.
    const children = (sets: Value | undefined) =>
      Object.fromEntries(Object.values(tree(sets)).flatMap((set) => Object.entries(tree(tree(set).children))));
    const sets = Object.values(tree(business.calendars)).map(tree);
    const people = Object.keys(tree(sets.find(({ system }) => system === 'people')?.children));
    return {
      id,
      business,
      people,
      calendars: Object.keys(children(business.calendars)),
      services: children(business.services),
      customers: tree(tree(main.business_customers)[id]),
    };
  });

  /** Single items of a calendar, looked for where its id leads to. */
  const itemsOf = (calendarId: string) => {
    // Must match the way in which the builder spreads calendars over the four databases. The
    // character codes of the id are added up: "AB" gives 131, the remainder by 4 is 3, so its
    // items lie in database 4.
    const shard = ([...calendarId].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % 4) + 1;
    return tree(tree(databases[`brivane-vevents-${shard}`]?.calendar_vevents)[calendarId]);
  };

  it('is the same each time, and lets the professional into three salons', () => {
    if (size === 'normal')
      expect(JSON.stringify(made(buildDemoSalon({ size, now, signingKey }))) === JSON.stringify(demo)).toBe(true);
    const [account] = demo.accounts;
    expect(account).toMatchObject({ email: 'demo@brivane.example', password: 'salon-demo' });
    const ids = businesses.map(({ id }) => id);
    // The same salons in the same order as they were built.
    expect(Object.keys(tree(tree(tree(main.pros_acls)[account?.uid ?? '']).businesses))).toEqual(ids);
    expect(ids).toEqual(expect.arrayContaining(demo.invitations.flatMap((invitation) => invitation.businesses)));
    expect(businesses.map(({ business }) => business.countryCode)).toEqual(['FR', 'BE', 'DE']);
    expect(main.business_access_codes).toBeUndefined();
    // A country finds its reasons by looking for its code anywhere in their keys.
    for (const key of Object.keys(tree(main.absence_reasons))) expect(key.match(/FR|BE|DE/g)).toHaveLength(1);
  });

  it('offers services that its calendars can perform', () => {
    for (const { services, calendars, business } of businesses) {
      expect(Object.values(services).some((service) => tree(service).sequence)).toBe(true);
      for (const service of Object.values(services).map(tree)) {
        const steps = Object.values(tree(service.sequence)).map(tree);
        // Finds the ids that a formula or a list of steps mentions: keys of the database have 20
        // characters and begin with a dash.
        const named = JSON.stringify(service.formula ?? steps).match(/-[\w-]{19}/g) ?? [];
        expect([...calendars, ...Object.keys(services)]).toEqual(expect.arrayContaining(named));
        expect(named.length).toBeGreaterThan(0);
        // A service with a formula has no steps to add up.
        if (steps.length === 0) continue;
        const sum = (value: (step: Tree) => Value | undefined) =>
          steps.reduce((total, step) => total + Number(value(step) ?? 0), 0);
        // A step counts with its own duration or, without one, with that of the service it names.
        // A step of 30 minutes and one naming a service of 45 make 75.
        expect(service.duration).toBe(
          sum((step) => step.defaultDuration ?? tree(services[String(step.serviceId)]).duration),
        );
        expect(tree(service.prices).default).toBe(sum(({ price }) => price));
      }
      if (business.countryCode === 'FR') expect(JSON.stringify(services)).not.toMatch(/p[ée]dicure/i);
    }
  });

  it('has an agenda without double bookings, inside the opening hours, with everybody at work', () => {
    const faults: string[] = [];
    for (const { business, people, calendars, services } of businesses) {
      const zone = String(business.timeZone);
      const present = DateTime.fromJSDate(now, { zone });
      // Local time in the form in which items store their start, so that the two can be compared
      // as texts.
      const localNow = present.toISO()?.slice(0, 16).replace('T', ' ') ?? '';
      for (const calendarId of calendars) {
        const series = Object.values(tree(tree(main.calendar_recurring_vevents)[calendarId])).map(tree);
        // Filled when the first item of a date is met, with the weekly series of that date already
        // counted as taken.
        const days = new Map<string, { open: Span[]; taken: Span[]; week: number }>();
        const weeks = new Set<number>();
        for (const [id, value] of Object.entries(itemsOf(calendarId))) {
          const item = tree(value);
          const start = String(item.s);
          const date = start.slice(0, 10);
          const [from, to] = [Number(item.st), Number(item.st) + Number(item.d)];
          // Notes a broken rule and goes on, so the rules after it are still checked.
          const require = (isRight: boolean, rule: string) =>
            isRight || faults.push(`${rule}: ${JSON.stringify(item)}`);

          require(texts(item.ca).includes(calendarId) && texts(item.sq).includes(id), 'lies where it says');
          require(Number(item.cat) <= Number(item.uat) && Number(item.uat) <= now.getTime(), 'was made before now');
          require(minutesOf(start) === from, 'starts when it starts');
          // Such items take up no time in the day, so the rules about hours and overlaps don't
          // apply to them.
          if (item.dat || item.ad) continue;

          // Noon exists once on every date, even when the clocks change, so it is a steady point
          // for finding the weekday and counting days.
          const noon = DateTime.fromISO(`${date}T12:00`, { zone });
          // Weeks are counted from today and not from Monday: week 0 is today and the six days
          // after it, week -1 the seven days before. The rounding removes the odd minutes that the
          // present keeps: at 14:10 it is set to 12:10, and yesterday is first -1.007 days away,
          // then -1.
          const day = days.get(date) ?? {
            open: openSpans(business, noon),
            taken: series.flatMap((item) => occurrenceOn(item, noon)),
            week: Math.floor(Math.round(noon.diff(present.set({ hour: 12 }), 'days').days) / 7),
          };
          days.set(date, day);
          day.taken.push([from, to]);
          // One span must hold the whole item, so nothing may run through a lunch break.
          require(day.open.some(([opens, closes]) => opens <= from && to <= closes), 'is inside the opening hours');
          if (!item.se) continue;
          weeks.add(day.week);
          require(item.se === 'PAUSE' || String(item.se) in services, 'is for a service of the salon');
          require(start < localNow || item.h === undefined, 'is not honoured before it begins');
          // Today is left open, since the desk may still have to mark its visits.
          require(date >= localNow.slice(0, 10) ||
            typeof item.h === 'boolean' ||
            Boolean(item.oppm), 'is honoured or not once it is over');
        }
        for (const [date, { taken }] of days) {
          taken.sort(([one], [other]) => one - other);
          // After sorting, it is enough to compare each end with the next beginning. Ending at 600
          // and beginning at 600 is fine; the last one must end by midnight, which is 1440.
          if (taken.some(([, to], index) => to > (taken[index + 1]?.[0] ?? 1440)))
            faults.push(`twice at once on ${date}`);
        }
        // People, unlike other calendars, need work in each week from four before today to three
        // after the current one.
        if (people.includes(calendarId))
          expect([...weeks]).toEqual(expect.arrayContaining([-4, -3, -2, -1, 0, 1, 2, 3]));
      }
    }
    expect(faults).toEqual([]);
  });

  it('knows for every appointment who comes, and for every client when', () => {
    const faults: string[] = [];
    for (const { id: businessId, business, calendars, customers } of businesses) {
      // An item that needs several calendars lies under each of them, so it is met more than once
      // and its copies must be equal.
      const items = new Map<string, Tree>();
      const unlinked = new Set<string>();
      for (const calendarId of calendars) {
        for (const [id, value] of Object.entries(itemsOf(calendarId))) {
          const item = tree(value);
          const { d: isNobody, id: customerId, name } = tree(item.cu);
          const copy = items.get(id);
          if (copy && JSON.stringify(copy) !== JSON.stringify(item)) faults.push(`${id} differs between its calendars`);
          items.set(id, item);
          if (isNobody) continue;
          if (tree(customers[String(customerId)]).name !== name) faults.push(`${id} is for somebody unknown`);
          // Ids of accounts consist of letters and digits only; one that begins with a dash
          // belongs to a client without account.
          if (item.cby === 'website' && String(customerId).startsWith('-'))
            faults.push(`${id} was booked without account`);
          if (!item.dat) unlinked.add(id);
        }
      }
      for (const [customerId, record] of Object.entries(customers)) {
        const { vevents, createdAt, phone } = tree(record);
        for (const [id, calendarIds] of Object.entries(tree(vevents))) {
          const item = tree(items.get(id));
          const copy = tree(tree(tree(main.user_vevents)[customerId])[String(item.sq)]);
          // The deletion comes first and also tests: it is true only once for each item, so a link
          // to an item that is gone, or a second client with the same one, counts as wrong.
          const isSound =
            unlinked.delete(id) &&
            tree(item.cu).id === customerId &&
            item.ca === calendarIds &&
            tree(tree(copy.sequence)[id]).calendars === calendarIds &&
            Number(item.cat) >= Number(createdAt);
          if (!isSound) faults.push(`${customerId} has a wrong link to ${id}`);
        }
        const parsed = phone ? parsePhoneNumber(String(phone)) : undefined;
        // The stored number must already be in the international form, or it would differ from the
        // parsed one.
        if (parsed && !(parsed.isValid() && parsed.country === business.countryCode && parsed.number === phone)) {
          faults.push(`${phone} is no number`);
        }
      }
      // Whatever remains is an appointment that its client's record doesn't mention.
      expect([...unlinked]).toEqual([]);
      const banned = Object.keys(tree(tree(main.business_blacklisted_phone_numbers)[businessId]));
      if (business.countryCode === 'FR') expect(banned).not.toEqual([]);
      for (const phone of banned) {
        // A ban is stored twice, by salon and by phone number, and the two must agree.
        expect(tree(tree(main.phone_number_blacklisting_businesses)[phone])[businessId]).toBe(true);
      }
    }
    for (const [id, reminder] of Object.entries(tree(main.sms_queue))) {
      const { start, calendarId } = tree(reminder);
      // The reminder has the id of its item, so a moved or missing item shows as a different
      // start.
      if (tree(itemsOf(String(calendarId))[id]).s !== start) faults.push(`the reminder of ${id} is wrong`);
    }
    expect(faults).toEqual([]);
  });

  it('has books that add up, with every receipt signed in one chain', () => {
    const faults: string[] = [];
    for (const { id: businessId, business, calendars } of businesses) {
      const periods = Object.entries(demo.databases['brivane']?.[`pos_periods/${businessId}`] ?? {});
      const events = Object.values(tree(tree(main.business_pos_technical_events)[businessId])).map(tree);
      // Receipts are checked against the public keys that the salon's own technical events
      // announce.
      const keys = [...new Set(events.flatMap(({ payload }) => texts(tree(payload).publicKey)))];
      const today = DateTime.fromJSDate(now, { zone: String(business.timeZone) }).startOf('day');
      let before: string | null = null;
      const statuses = new Set<string>();
      for (const [periodId, period] of periods) {
        const receipts: StoredReceipt[] = Object.values(period.receipts ?? {});
        faults.push(...chainFaults(period, keys, verified).map((fault) => `${periodId} ${JSON.stringify(fault)}`));
        // Each period names the signature on which the one before it ended, and the first names
        // none. This needs the periods in the order of time.
        if (period.lastReceiptLastPeriodSignature !== before) faults.push(`${periodId} doesn't go on`);
        // The end of the chain is the receipt with the highest number, wherever it lies in the
        // period. A period without receipts would throw here.
        before = receipts.reduce((last, next) => (next.number > last.number ? next : last)).signature ?? null;
        if (!(period.createdAt < period.closedAt && period.closedAt < today.toMillis()))
          faults.push(`${periodId} is open`);

        const operations: { type: string; amount: number }[] = Object.values(period.operations);
        // Only cash counts for the drawer: 10000 at the start, a deposit of 2000, a withdrawal of
        // 5000 and 3500 of cash sales must end at 10500.
        const balance = [
          period.initialAmount,
          ...operations.map(({ type, amount }) => (type === 'deposit' ? amount : -amount)),
          ...receipts.flatMap(({ paymentMethods }) =>
            (paymentMethods ?? []).flatMap(({ method, amount }) => (method === 'cash' ? [amount] : [])),
          ),
        ].reduce((sum, amount) => sum + amount, 0);
        if (balance !== period.finalAmount) faults.push(`${periodId} ends with ${period.finalAmount}, not ${balance}`);
        for (const { number, lines, paymentMethods, tip, status } of receipts) {
          statuses.add(status ?? 'paid');
          // A tip is paid but not sold: 5500 paid with a tip of 500 matches lines of 5000.
          const paid = (paymentMethods ?? []).reduce((sum, { amount }) => sum + amount, 0) - (tip?.amount ?? 0);
          const sold = lines.reduce((sum, { price }) => sum + price, 0);
          if (paid !== sold) faults.push(`${periodId} ${number}: ${paid} paid for ${sold}`);
        }
      }
      expect([...statuses].sort()).toEqual(['cancellation', 'cancelled', 'paid']);
      const last = tree(periods.at(-1)?.[1].receipts);
      if (size === 'large' && business.countryCode === 'FR') {
        expect(count(last)).toBeGreaterThanOrEqual(500);
        expect(periods.length).toBeGreaterThan(220);
      }

      for (const [id, value] of calendars.flatMap((calendarId) => Object.entries(itemsOf(calendarId)))) {
        const { h, s, r } = tree(value);
        // Today's visits are left out, as every stored period was closed before today began.
        if (h !== true || String(s) >= (today.toISODate() ?? '')) continue;
        const receipt = periods.find(([periodId]) => periodId === tree(r).periodId)?.[1].receipts[String(tree(r).id)];
        if (!receipt?.appointment[id]) faults.push(`${id} has no receipt`);
      }

      const shelf = Object.values(tree(tree(main.business_products)[businessId])).map(tree);
      for (const [productId, product] of shelf.flatMap(({ children }) => Object.entries(tree(children)))) {
        const { stocks, stock, name } = tree(product);
        if (stock !== undefined) continue;
        const moved = Object.values(tree(tree(tree(main.business_stock_movements)[businessId])[productId])).map(tree);
        // Sales take away and all other movements add: 12 delivered and 5 sold leave 7, which the
        // batches on the shelf must hold together.
        const left = moved.reduce((sum, { type, quantity }) => sum + Number(quantity) * (type === 'sale' ? -1 : 1), 0);
        const held = Object.values(tree(stocks)).reduce((sum: number, batch) => sum + Number(tree(batch).quantity), 0);
        if (left !== held) faults.push(`${name}: ${held} in stock, ${left} by its history`);
      }
    }
    expect(faults).toEqual([]);
  });

  it('has reviews that their clients know of, and campaigns in every state', () => {
    const [french] = businesses;
    const ofSalon = (node: string) =>
      Object.entries(tree(tree(main[node])[french?.id ?? ''])).map(([id, value]) => [id, tree(value)] as const);
    // Written like the times of the reviews, so that comparing texts compares times.
    const present = DateTime.fromJSDate(now, { zone: 'Europe/Paris' }).toFormat('yyyy-MM-dd HH:mm:ss');
    const reviews = { true: ofSalon('business_reviews'), rejected: ofSalon('business_rejected_reviews') };
    const pending = ofSalon('business_pending_reviews');
    expect([reviews.true, reviews.rejected, pending].map(({ length }) => length)).toEqual([42, 1, 2]);
    expect(tree(french?.business.rating).ratingsCount).toBe(42);
    for (const [id, { author, ratedAt, appointmentInfo, wasApproved, itemReviewed }] of [
      ...Object.values(reviews).flat(),
      ...pending,
    ]) {
      // The client's copy of the appointment lies under the same id as the review.
      const copy = tree(tree(tree(main.user_vevents)[String(tree(author).userId)])[id]);
      expect(tree(appointmentInfo).sequence).toEqual(copy.sequence);
      // A copy without a verdict counts as not approved, so a waiting review must say false and
      // can't leave the field out.
      expect(wasApproved).toBe(tree(copy.review).wasApproved ?? false);
      if (wasApproved === false) expect(tree(main.pending_reviews_keys)).toHaveProperty(String(copy.key));
      expect(String(ratedAt) > String(copy.start) && String(ratedAt) <= present).toBe(true);
      expect(itemReviewed).toBeTruthy();
    }

    const single = ofSalon('business_sms_campaigns').map(([, campaign]) => campaign);
    const standing = ofSalon('business_sms_campaigns_automated').map(([, campaign]) => campaign);
    const statuses = (campaigns: readonly Tree[]) => [...new Set(campaigns.map(({ status }) => status))].sort();
    expect(statuses(single)).toEqual(['cancelled', 'scheduled', 'sent', 'toConfirm']);
    expect(statuses(standing)).toEqual(['cancelled', 'scheduled', 'stopped', 'suspended', 'toConfirm']);
    for (const { text, status, sendAt } of [...single, ...standing]) {
      // Every text must fit into a single message.
      expect(analyzeSmsText(String(text))).toMatchObject({ errors: [], smsCount: 1 });
      if (status === 'toConfirm') expect(Number(sendAt)).toBeGreaterThan(now.getTime());
    }
  });

  it('has paid by card what the payment platform knows of', () => {
    for (const { id: businessId, business, calendars } of businesses) {
      const platform = tree(tree(databases['brivane-server']?.payments)[businessId]);
      const charges = tree(platform.charges);
      const periods: PosPeriod[] = Object.values(demo.databases['brivane']?.[`pos_periods/${businessId}`] ?? {});
      const receipts = periods.flatMap((period) => Object.values(period.receipts ?? {}));
      const atReader = receipts
        .flatMap(({ paymentMethods }) => paymentMethods ?? [])
        .filter(({ paymentIntentId }) => paymentIntentId);
      for (const { paymentIntentId, amount } of atReader) {
        // Follows the payment from the receipt to its intent and on to the charge, whose amount
        // must equal what the till took.
        const { chargeId, status } = tree(tree(platform.intents)[String(paymentIntentId)]);
        expect([status, tree(charges[String(chargeId)]).amount]).toEqual(['succeeded', amount]);
      }
      const items = calendars.flatMap((calendarId) => Object.values(itemsOf(calendarId)).map(tree));
      // The steps of one appointment can share a charge, which is why the count below puts them
      // into a set.
      const online = items.flatMap(({ opcid }) => (opcid ? [charges[String(opcid)]] : []));
      expect(online.every((charge) => tree(charge).status === 'succeeded')).toBe(true);
      const orders = Object.values(tree(tree(databases['brivane-server']?.shop_orders)[businessId])).map(tree);
      for (const { chargeId, status } of orders) {
        const { amount, amount_refunded } = tree(charges[String(chargeId)]);
        // A cancelled order is refunded in full, any other not at all.
        expect(amount_refunded).toBe(status === 'cancelled' ? amount : 0);
      }
      // Reader, online bookings and shop together account for all charges, so none is left without
      // a cause.
      expect(count(charges)).toBe(atReader.length + new Set(online).size + orders.length);
      const isFrench = business.countryCode === 'FR';
      expect(atReader.length > 100).toBe(isFrench);
      const unpaid = items.filter(({ oppm, s }) => oppm && String(s) < now.toISOString());
      if (isFrench) expect(new Set(unpaid.map(({ sq }) => sq)).size).toBe(3);
      if (isFrench && size === 'large') expect(atReader.length).toBeGreaterThan(2800);
    }
  });

  it('is as big as it was asked for', () => {
    const [french] = businesses;
    // Collects what the steps of an appointment have in common, so that a visit of several steps,
    // or one in several calendars, counts once.
    const live = new Set(
      french?.calendars.flatMap((calendarId) =>
        Object.values(itemsOf(calendarId)).flatMap((item) => (tree(item).se && !tree(item).dat ? [tree(item).sq] : [])),
      ),
    );
    expect(count(french?.customers)).toBe(size === 'large' ? 20_000 : 360);
    if (size === 'large') expect(live.size).toBe(60_000);
    else expect(live.size).toBeGreaterThan(700);
  });
});
