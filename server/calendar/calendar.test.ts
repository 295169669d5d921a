/*
 * Runs the calendar functions against a started test server: messages about visits, calendars that
 * a salon requests, the feed for calendar programs, and the repair of steps that several tablets
 * changed. One server and one database serve all tests, and what a test writes stays for the next.
 * The order therefore matters: the first test counts the messages in the outbox, the second
 * expects exactly the calendars of the set-up, and the last replaces them. Work that the server
 * does after a write is polled for with soon.
 */
import { readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { signInWithEmailAndPassword } from 'firebase/auth';
import { getDatabase, ref, update } from 'firebase/database';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { getCalendarsShardIndex } from '../../src/data/shards';
import { below } from '../../src/helpers/records';
import { defaultDatabase, placeOfVisits, serverDatabase, veventsDatabases } from '../database/names';
import { fieldsIn, textIn } from '../salons';
import { startTestServer, type TestServer } from '../server.fake';
import { traceChanges } from './customerTraces';

let server: TestServer;
let token: string;

const salon = 'salon';
const calendarId = 'lea';

// A busy machine takes its time.
const soon = (check: () => void) => vi.waitFor(check, { interval: 10 });

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => undefined);
  server = await startTestServer();
  const user = await server.signIn();
  token = user.token;
  // The keys are paths from the root, so one update writes the right, the salon and the customer
  // together. The user gets a right to this salon only, which is why a later call for another one
  // is refused.
  await server.backEnd.database.update(defaultDatabase, '', {
    [`pros_acls/${user.uid}/businesses/${salon}`]: true,
    [`businesses/${salon}`]: {
      name: 'Kapsalon',
      language: 'nl',
      timeZone: 'Europe/Brussels',
      phoneNumber: '+32451204718',
      calendars: { staff: { name: 'Team', system: 'people', children: { [calendarId]: { name: 'Léa' } } } },
      services: { hair: { children: { cut: { name: 'Knippen' }, colour: { name: 'Kleuren' } } } },
    },
    [`business_customers/${salon}/anna`]: { name: 'Anna', email: 'anna@example.org' },
  });
});
afterAll(() => server.close());

/**
 * The folder may not exist as long as nothing was sent; that counts as an empty outbox.
 */
const outbox = () => readdir(join(server.dataDir, 'outbox')).catch(() => []);

test('a customer is told of a visit at the address of the own file, also when that file arrives later', async () => {
  const { database } = server.backEnd;
  // The request names another address than the customer's record does. The message has to go to
  // the one in the record, whatever the caller sends.
  const confirm = (userId: string) =>
    server.call(
      'sendEmailWhenProsCreateVevent',
      {
        businessId: salon,
        userId,
        user: { email: 'victim@example.org' },
        sequence: [{ service: 'Knippen', eventStart: '2027-03-02 09:30' }, { service: 'Kleuren' }],
      },
      token,
    );
  expect((await confirm('anna')).reply).toEqual({});
  const mail = await server.lastMessage();
  expect(mail).toContain('To: anna@example.org');
  // The class [^§] also matches line breaks, which a dot would not, so the pattern can span the
  // lines between the date, the services and the telephone number.
  expect(mail).toMatch(/dinsdag 2 maart 2027 om 09:30 uur[^§]*- Knippen\s+- Kleuren[^§]*Telefoon: 0451 20 47 18/);

  // Not awaited on purpose: at this moment the customer has no record. The call has to stay open
  // until the record is written 300 ms later, and then succeed with the address found there.
  const later = confirm('new');
  await new Promise((resolve) => setTimeout(resolve, 300));
  await database.write(defaultDatabase, `business_customers/${salon}/new`, { email: 'new@example.org' });
  expect((await later).status).toBe(200);
  expect(await server.lastMessage()).toContain('To: new@example.org');

  const step = { start: '2027-03-02 10:00', serviceId: 'cut', sort: 1 };
  // The step under b comes first in the object but has sort 1. The message has to begin with a,
  // which has sort 0: 09:30, Kleuren, then Knippen. The service ids are turned into names from the
  // salon's list.
  const appointment = {
    sequence: { b: step, a: { ...step, start: '2027-03-02 09:30', serviceId: 'colour', sort: 0 } },
  };
  const cancel = (businessId: string) =>
    server.call('cancelAppointmentFromPro', { business: { businessId }, user: { id: 'anna' }, appointment }, token);
  expect((await cancel(salon)).status).toBe(200);
  expect(await server.lastMessage()).toMatch(/geannuleerd:[^§]*09:30 uur\s+- Kleuren\s+- Knippen/);
  expect((await cancel('foreign')).status).toBe(403);
  // Two confirmations and one cancellation; the refused call for the foreign salon must not have
  // left a message.
  expect(await outbox()).toHaveLength(3);
});

test('a calendar that a salon asks for gets its place once, and never that of another', async () => {
  const { database } = server.backEnd;
  const ask = (id: string, calendarSetId: string) =>
    database.write(defaultDatabase, `business_pending_calendars/${salon}/${id}`, {
      calendarSetId,
      calendar: { name: 'New', sort: 2 },
    });
  const children = () => database.read(defaultDatabase, `businesses/${salon}/calendars/staff/children`);
  // Three requests at once: one that can be met, one for a set that does not exist, and one with
  // the id of a calendar that is already there. Only the first may change anything; Léa must keep
  // her name and not become New.
  await Promise.all([ask('new', 'staff'), ask('lost', 'nowhere'), ask(calendarId, 'staff')]);
  // Requests that cannot be met are removed as well, so an empty node tells that all three were
  // dealt with and the calendars can be compared.
  await soon(() => expect(database.read(defaultDatabase, 'business_pending_calendars')).toBeNull());
  expect(children()).toEqual({ [calendarId]: { name: 'Léa' }, new: { name: 'New', sort: 2 } });
});

test('the feed of a calendar gives visits and series at their local times, to whoever has its address', async () => {
  const { database, feedKeyOf, formerFeedKey } = server.backEnd;
  const feedKey = feedKeyOf(salon);
  const path = `calendar_vevents/${calendarId}`;
  const single = { s: '2999-03-02 09:30', d: 45, se: 'cut', cu: { id: 'anna', name: 'Anna; B.', d: false } };
  // The shard index counts from 1 and the list of databases from 0, hence the subtraction. Of the
  // four records two belong in the feed: one has a deletion mark in dat, and another names this
  // calendar in rf, which means it was taken off it.
  await database.write(veventsDatabases[getCalendarsShardIndex(path) - 1] ?? '', path, {
    shown: { ...single, c: 'Zeer korte nek,\nzie foto. '.repeat(5) },
    cancelled: { ...single, dat: 1 },
    elsewhere: { ...single, rf: `tom,${calendarId}` },
    holiday: { s: '2999-03-03 00:00', d: 1440, ad: true, abs: { code: 'BE_PAID_LEAVE' } },
  });
  // The start is a Thursday but the rule asks for Fridays, so the feed has to begin on 6 March.
  // The end, 24 April 09:59 in Brussels, is summer time and becomes 07:59 UTC; the Friday visit at
  // 10:00 that day falls just outside.
  await database.write(defaultDatabase, `calendar_recurring_vevents/${calendarId}/weekly`, {
    duration: 60,
    title: 'Les',
    rrule: {
      freq: 'WEEKLY',
      byDay: 'FR',
      dtStart: '2026-03-05 10:00',
      until: '2026-04-24 09:59',
      exDate: { '2026-03-13 10:00': true },
    },
  });
  // A start that is no date: this series has to be left out without spoiling the rest of the feed.
  const broken = { duration: 60, rrule: { freq: 'DAILY', dtStart: 'soon' } };
  await database.write(defaultDatabase, `calendar_recurring_vevents/${calendarId}/broken`, broken);
  // Fetched without a token, so neither key of the feeds may stand in these settings.
  const settings = await (await fetch(`${server.address}/settings.json`)).text();
  expect(settings).not.toContain(feedKey);
  const fetchFeed = (calendar: string, business: string, key: string) =>
    fetch(`${server.address}/functions/getCalendarIcalEvents?calendarId=${calendar}&businessId=${business}&key=${key}`);
  const answer = await fetchFeed(calendarId, salon, feedKey);
  expect(answer.headers.get('Content-Type')).toContain('text/calendar');
  const feed = await answer.text();
  const lines = feed.split('\r\n');
  // The iCalendar format limits a line to 75 bytes, not characters; the dash in the summary alone
  // takes three. The note of 130 characters would not fit on one line.
  expect(lines.every((line) => Buffer.byteLength(line) <= 75)).toBe(true);
  // The visit, the holiday and the weekly series.
  expect(feed.match(/BEGIN:VEVENT/g)).toHaveLength(3);
  for (const line of [
    'RRULE:FREQ=YEARLY;BYMONTH=3;BYDAY=-1SU',
    'DTSTART;TZID=Europe/Brussels:29990302T093000',
    'SUMMARY:Anna\\; B. – Knippen',
    'DTSTART;VALUE=DATE:29990303',
    'SUMMARY:Afwezigheid',
    'DTSTART;TZID=Europe/Brussels:20260306T100000',
    'EXDATE;TZID=Europe/Brussels:20260313T100000',
    'RRULE:FREQ=WEEKLY;BYDAY=FR;UNTIL=20260424T075900Z',
  ]) {
    expect(lines).toContain(line);
  }
  // A kept text goes with the next change; a series that ends in thousands of years is counted no further than it goes.
  const rrule = { freq: 'DAILY', dtStart: '2026-03-05 10:00', until: '9999-12-31 00:00', count: 5 };
  // Counted day by day up to the year 9999, this series would take almost three million steps. The
  // limit of two seconds covers both the write and the new feed.
  const began = performance.now();
  await database.write(defaultDatabase, `calendar_recurring_vevents/${calendarId}/daily`, { duration: 60, rrule });
  const changed = await (await fetchFeed(calendarId, salon, feedKey)).text();
  expect(changed).toContain('RRULE:FREQ=DAILY;COUNT=5');
  expect(performance.now() - began).toBeLessThan(2000);
  expect((await fetchFeed(calendarId, salon, formerFeedKey)).status).toBe(200);
  expect(settings).not.toContain(formerFeedKey);
  // Changes the last character to one that surely differs, so the key keeps its length and is
  // wrong in one place only.
  const wrong = feedKey.replace(/.$/, (last) => (last === '0' ? '1' : '0'));
  // The key ending in é has the right number of characters but one byte more, which a comparison
  // of bytes must refuse and not fail on.
  const keys = [wrong, feedKeyOf('other'), feedKey.replace(/.$/, 'é'), ''].map((key) =>
    fetchFeed(calendarId, salon, key),
  );
  // The last key does fit its salon, but that salon does not have this calendar.
  const refused = [...keys, fetchFeed(calendarId, 'other', feedKeyOf('other'))];
  expect((await Promise.all(refused)).map(({ status }) => status)).toEqual([403, 403, 403, 403, 403]);
});

test('of two salons with the same ids, neither changes what a customer has of the other', async () => {
  const { database } = server.backEnd;
  const step = { s: '2999-03-02 09:30', d: 45, ca: calendarId, sq: 'twin', cu: { id: 'anna' } };
  const traced = { businessId: salon, customerId: 'anna', stepId: 'twin', stepNow: () => step };
  const copy = 'user_vevents/anna/twin';
  // The customer's own copy has the same ids but belongs to another salon, so the first comparison
  // allows the link and nothing else. Once the copy names this salon, its start may be changed
  // too.
  await database.write(defaultDatabase, copy, { businessId: 'elsewhere', start: '2999-01-01 10:00' });
  const link = { [`business_customers/${salon}/anna/vevents/twin`]: calendarId };
  // traceChanges returns the writes by path and leaves it to its caller to make them, so the
  // result itself is compared.
  expect(traceChanges(database, traced)).toEqual(link);
  await database.write(defaultDatabase, `${copy}/businessId`, salon);
  expect(traceChanges(database, traced)).toMatchObject({ ...link, [`${copy}/start`]: step.s });
});

test('of two tablets that change one step, the last edit counts on all calendars and in the lists of customers', async () => {
  const { database } = server.backEnd;
  const staff = { lea: { name: 'Léa' }, tom: { name: 'Tom' }, cabin: { name: 'Kabine' } };
  // Replaces the whole set, including the calendar that an earlier test added.
  await database.write(defaultDatabase, `businesses/${salon}/calendars/staff/children`, staff);
  await database.update(defaultDatabase, `business_customers/${salon}`, { 'bea/name': 'Bea', 'cas/name': 'Cas' });
  // Tells that the customer former now lives on as anna; a tablet that still sends the old id must
  // end up in her list.
  await database.write(serverDatabase, `merged_customers/${salon}/former`, 'anna');
  const auth = server.newAuth();
  await signInWithEmailAndPassword(auth, server.demo.email, server.demo.password);
  // Edits go through the Firebase client of a signed-in user, as those of a tablet do, and ns
  // chooses the database.
  const send = (name: string, values: object) =>
    update(ref(getDatabase(auth.app, `ws://127.0.0.1:${server.port}/?ns=${name}`)), values);

  type Values = Readonly<Record<string, unknown>>;
  /** What a tablet writes of a step: on each of some calendars, and into the lists of customers. */
  const edit = (calendars: string, values: Values, lists: Values) => async (id: string) => {
    // One calendar after the other, in the order given: 'tom lea' reaches the new calendar before
    // the old one.
    for (const calendar of calendars.split(' ')) {
      const place = `calendar_vevents/${calendar}/${id}`;
      // Values with a start are sent as the whole copy. Without one, as in a deletion or a
      // receipt, only the named fields are written and the rest of the stored copy stays.
      await send(placeOfVisits(calendar), 's' in values ? { [place]: values } : below(place, values));
    }
    const links = Object.entries(lists).map(([customer, link]) => [`${customer}/vevents/${id}`, link]);
    await send(defaultDatabase, below(`business_customers/${salon}`, Object.fromEntries(links)));
  };
  // uat orders the edits: the higher number is the later one, whenever it arrives. Fields in more
  // replace the usual ones, such as the customer.
  const step = (uat: number, ca: string, more: Values = {}) => {
    return { s: '2999-03-02 09:30', d: 45, ca, uat, cu: { id: 'anna', name: 'Anna' }, ...more };
  };
  const toTom = edit('lea tom', step(20, 'tom', { rf: 'lea' }), { anna: 'tom' });
  // Comes from a tablet that knows the step on lea only. After the move with uat 20, a comment
  // with 10 loses and the step stays with tom; one with 30 wins and brings it back to lea.
  const comment = (uat: number) => edit('lea', step(uat, 'lea', { c: 'short' }), { anna: 'lea' });
  // Sends no start, so the stored rf survives. A deletion on lea after the move therefore hits a
  // copy that was already taken off, and the step stays with tom.
  const deletion = (uat: number, calendars = 'lea') => edit(calendars, { dat: uat, uat }, { anna: null });
  const of = (id: string) => ({ cu: { id, name: id } });

  // What has arrived, what another tablet sends later that was offline, and what remains on calendars and in lists.
  const cases = {
    'comment before the move': [toTom, comment(10), 'tom', 'anna'],
    'comment after the move': [toTom, comment(30), 'lea short', 'anna'],
    'deletion where it was taken off': [toTom, deletion(30), 'tom', 'anna'],
    'deletion before the move, with a cabin': [
      edit('lea tom cabin', step(20, 'tom,cabin', { rf: 'lea' }), { anna: 'tom,cabin' }),
      deletion(10, 'lea cabin'),
      'cabin, tom',
      'anna',
    ],
    'comment after the deletion': [edit('lea', step(20, 'lea', { dat: 20 }), { anna: null }), comment(30), '', ''],
    'comment after one of two services was removed': [
      edit('lea', step(20, 'lea', { dat: 20 }), { anna: null }),
      edit('lea', step(30, 'lea', { c: 'short', sq: 'comment before the move,removed' }), { anna: 'lea' }),
      'lea short',
      'anna',
    ],
    'move after the deletion': [edit('lea', step(10, 'lea', { dat: 10 }), { anna: null }), toTom, '', ''],
    'move after the deletion that reaches its new calendar first': [
      edit('lea', step(10, 'lea', { dat: 10 }), { anna: null }),
      edit('tom lea', step(20, 'tom', { rf: 'lea' }), { anna: 'tom' }),
      '',
      '',
    ],
    'two customers': [
      edit('lea', step(20, 'lea', of('bea')), { bea: 'lea' }),
      edit('lea', step(10, 'lea', of('cas')), { cas: 'lea' }),
      'lea',
      'cas',
    ],
    'name of a customer who was merged': [
      edit('lea', step(20, 'lea'), { anna: 'lea' }),
      edit('lea', step(30, 'lea', of('former')), { anna: 'lea' }),
      'lea',
      'anna',
    ],
    'comment after the receipt': [
      edit('lea', step(20, 'lea', { r: { id: 'paid' } }), { anna: 'lea' }),
      comment(30),
      'lea short paid',
      'anna',
    ],
    'comment that knows a sale which was cancelled': [
      edit('lea', step(20, 'lea', { cr: 'former' }), { anna: 'lea' }),
      edit('lea', step(30, 'lea', { c: 'short', r: { id: 'former' } }), { anna: 'lea' }),
      'lea short',
      'anna',
    ],
    'comment after the move and the receipt': [
      edit('lea tom', step(20, 'tom', { rf: 'lea', r: { id: 'paid' } }), { anna: 'tom' }),
      comment(30),
      'lea short paid',
      'anna',
    ],
    'receipt of a tablet that knew no move': [
      toTom,
      edit('lea', { r: { id: 'paid' }, uat: 30 }, {}),
      'tom paid',
      'anna',
    ],
    'cancellation of such a receipt': [
      edit('lea tom', step(20, 'tom', { rf: 'lea', r: { id: 'former' } }), { anna: 'tom' }),
      edit('lea', { r: null, cr: 'former', uat: 30 }, {}),
      'tom',
      'anna',
    ],
    'cancelled where it was moved to': [
      edit('lea tom', step(20, 'tom', { rf: 'lea', r: { id: 'former' } }), { anna: 'tom' }),
      edit('tom', { r: null, cr: 'former', uat: 30 }, {}),
      'tom',
      'anna',
    ],
    'cashed anew after the move': [
      edit('lea tom', step(20, 'tom', { rf: 'lea', r: { id: 'former' } }), { anna: 'tom' }),
      edit('lea', step(30, 'lea', { r: { id: 'paid' }, cr: 'former' }), { anna: 'lea' }),
      'lea paid',
      'anna',
    ],
    'cancelled sale after the move': [
      edit('lea tom', step(20, 'tom', { rf: 'lea', r: { id: 'former' } }), { anna: 'tom' }),
      edit('lea', step(30, 'lea', { cr: 'former' }), { anna: 'lea' }),
      'lea',
      'anna',
    ],
  } as const;
  // Of an edit that was refused, the link arrives all the same: the step comes later, with another customer.
  await send(defaultDatabase, { [`business_customers/${salon}/bea/vevents/refused`]: 'lea' });
  // The name of a case is also the id of its step. Two names are used again elsewhere, in a sq
  // above and in again below, and have to be renamed together. All first edits are stored before
  // any later one is sent.
  for (const [name, [first]] of Object.entries(cases)) await first(name);
  for (const [name, [, later]] of Object.entries(cases)) await later(name);

  // Sums up a step as two texts: the calendars that show it, each with its comment and receipt,
  // and the customers who list it. A deleted step gives two empty texts.
  const remaining = (id: string) => {
    const shown = Object.keys(staff).flatMap((calendar) => {
      const copy = fieldsIn(database.read(placeOfVisits(calendar), `calendar_vevents/${calendar}/${id}`));
      // A copy is shown if it has a start, no deletion mark, and does not name its own calendar in
      // rf.
      const isShown = textIn(copy, 's') && !copy['dat'] && !textIn(copy, 'rf').includes(calendar);
      return isShown ? [[calendar, copy['c'], textIn(copy['r'], 'id')].filter(Boolean).join(' ')] : [];
    });
    const isListed = (customer: string) =>
      database.read(defaultDatabase, `business_customers/${salon}/${customer}/vevents/${id}`) !== null;
    return [shown.sort().join(', '), ['anna', 'bea', 'cas'].filter(isListed).join(', ')];
  };
  await soon(() => {
    // The name is compared along with the result so that a failure tells which case it was.
    for (const [name, [, , ...expected]] of Object.entries(cases))
      expect([name, ...remaining(name)]).toEqual([name, ...expected]);
  });

  // After its second sale a visit is still to be paid, also where it stood when the first one was noted.
  const again = 'cancelled where it was moved to';
  // The second sale is noted and cancelled on tom alone. cr holds just the last cancellation, so
  // if the copy on lea still had the receipt former, that one would count as paid again.
  await edit('tom', { r: { id: 'paid' }, uat: 40 }, {})(again);
  await edit('tom', { r: null, cr: 'paid', uat: 50 }, {})(again);
  // Writes no link itself. The earlier link put the step in the list of bea, while the step names
  // anna: the comparison has to move it.
  await edit('lea', step(20, 'lea'), {})('refused');
  await soon(() => expect(remaining('refused')).toEqual(['lea', 'anna']));
  // Needs no wait of its own: comparisons run one after another, and this step was written before
  // the refused one, which is settled by now.
  expect(remaining(again)).toEqual(['tom', 'anna']);

  // A date is taken out of series that another tablet has deleted, moved to a later time, or given to a colleague.
  const series = 'calendar_recurring_vevents';
  const rrule = { freq: 'WEEKLY', dtStart: '2999-02-23 15:30' };
  // The series given stands with tom and in the cabin, no longer with lea; gone stands nowhere.
  const present = ['lea/later', 'tom/given', 'cabin/given'].map((place) => `${series}/${place}/rrule`);
  await send(defaultDatabase, Object.fromEntries(present.map((path) => [path, rrule])));
  const known = ['lea/gone', 'lea/later', 'lea/given', 'cabin/given'].map((place) => `${series}/${place}/rrule`);
  // The tablet still knows 09:30, while the series now starts at 15:30. One week after 23 February
  // is 2 March, so the excluded date has to become 2 March 15:30, also for tom, whom the tablet
  // did not name.
  await send(defaultDatabase, Object.fromEntries(known.map((path) => [`${path}/exDate/2999-03-02 09:30`, true])));
  // Read without polling: the dates have to be right as soon as the write is confirmed.
  for (const path of present)
    expect(database.read(defaultDatabase, `${path}/exDate`)).toEqual({ '2999-03-02 15:30': true });
  // A date written below a series that is not there would create a record with nothing but that
  // date; none may remain.
  for (const id of ['gone', 'given']) expect(database.read(defaultDatabase, `${series}/lea/${id}`)).toBeNull();
});
