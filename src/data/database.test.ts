/*
 * Exercises the data modules against a test server with real Firebase clients. The application's
 * own client sits behind BVFirebaseManager, and what it tells gathers in `heard`; `otherTablet`
 * changes the same salon from elsewhere, and its reports gather in `otherEvents`. Most outcomes
 * arrive as events, so a test makes a call and then waits with `event`. The sign-in and the salon
 * ids from beforeAll serve the tests that follow, which is why signing out has to stay last.
 */
import { getApps } from 'firebase/app';
import { inMemoryPersistence } from 'firebase/auth';
import { getDatabase, goOffline, goOnline } from 'firebase/database';
import { Map } from 'immutable';
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { startTestServer, type TestServer } from '../../server/server.fake';
import { parseDate, setTimeZone } from '../helpers/dates';
import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import { FirebaseClient } from '../platform/firebase/client';
import type { FirebaseEvent, Stored, WriteMark } from '../platform/firebase/protocol';
import { serve } from '../platform/firebase/serve';
import { readSettings, type Settings, withHost } from '../platform/settings';
import * as accounts from './accounts';
import * as operations from './database';
import { FirebaseEmitter } from './events';
import * as monitors from './monitors';
import * as slices from './slices';

// Spying keeps the real implementations, while single functions can still be given another answer.
vi.mock('../platform/settings', { spy: true });
vi.mock('./slices', { spy: true });
vi.mock('./thisWindow', () => ({ windowName: async () => 'tablet-0' }));
vi.mock('../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
// Nothing is kept between calls: each change starts from an empty list, and its result is only
// handed back.
vi.mock('../core/localSettings', () => ({
  readOfflineSafe: async () => [],
  changeOfflineSafe: async (change: (list: unknown[]) => unknown[]) => change([]),
}));

const database = { ...accounts, ...monitors, ...operations, FirebaseEmitter };

/**
 * The client's Firebase app carries this name, by which the offline test finds its connection.
 */
const OWN = 'tablet';

let server: TestServer;
let settings: Settings;
/** Speaks to the same salon as the application does, from elsewhere. */
let otherTablet: FirebaseClient;
const otherEvents: FirebaseEvent[] = [];
const clients: FirebaseClient[] = [];
let uid = '';
let salon = '';
let otherSalon = '';

const heard: { readonly type: string; readonly payload: Stored }[] = [];
const heardOf = (type: string) => heard.filter((event) => event.type === type).map(({ payload }) => payload);

/**
 * Resolves with the first matching event since `heard` was last emptied, even if it came before
 * the call. Throwing makes waitFor look again. To wait for a later event of a type already heard,
 * pass a condition that the earlier one fails, or empty the list first.
 */
const event = (type: string, matches: (payload: Stored) => boolean = () => true): Promise<Stored> =>
  vi.waitFor(() => {
    const found = heardOf(type).find(matches);
    if (!found) throw new Error(`No ${type} among ${heard.map((each) => each.type).join(', ')}`);
    return found;
  });

/**
 * Every client made here is closed in afterAll. The sign-in is held in memory only, so nothing of
 * it outlasts the run.
 */
function newClient(name: string, tell: (event: FirebaseEvent) => void, of = settings): FirebaseClient {
  const client = new FirebaseClient(of, inMemoryPersistence, tell, name);
  clients.push(client);
  return client;
}

/**
 * Goes through the other client, so the application can learn of the change only from the server.
 * The number of events so far serves as the number of the write; `writeMarked` counts from 9010 to
 * stay clear of these.
 */
const write = (path: string, value: Stored, of = settings.databases.default) =>
  otherTablet.write(of, otherEvents.length, { [path]: value });

beforeAll(async () => {
  server = await startTestServer();
  const page = new URL(server.address);
  settings = withHost(await (await fetch(new URL('settings.json', page))).json(), page);
  vi.mocked(readSettings).mockResolvedValue(settings);
  BVFirebaseManager.startWith(async (receive) => serve(async (tell) => newClient(OWN, tell), receive));
  // Has to listen before the sign-in below, because the user's id is taken from an event.
  database.FirebaseEmitter.addListener('FIREBASE_EVENT', (each) => heard.push(each));

  const { email, password } = server.demo;
  otherTablet = newClient('other tablet', (each) => otherEvents.push(each));
  await otherTablet.signIn(email, password);
  await database.monitorAuth();
  await database.monitorPresence();
  await database.authWithEmailAndPassword(email, password);
  // The condition skips a report without an id, which stands for nobody being signed in.
  ({ uid } = await event('AUTH_STATUS_CHANGED', (payload) => payload.uid));
  [salon = '', otherSalon = ''] = Object.keys((await database.fetch(`pros_acls/${uid}`)).businesses);
});

afterAll(async () => {
  // The clients go first, while the server they are connected to is still there.
  await Promise.all(clients.map((client) => client.close()));
  await server.close();
});

beforeEach(() => {
  // Empties the array in place, since the listener added in beforeAll goes on pushing into this
  // very one.
  heard.length = 0;
});

/**
 * Opens the salon and returns the calendar ids of its first set, so callers also have its
 * listeners running.
 */
async function someCalendars(): Promise<string[]> {
  await database.monitorBusiness(salon);
  const { business } = await event('BUSINESS_HAS_LOADED');
  const [set]: Stored[] = Object.values(business.calendars);
  return Object.keys(set.children);
}

describe('the account', () => {
  test('is announced once, also when the sign-in is renewed', async () => {
    expect(await database.confirmPassword(server.demo.email, 'wrong')).toBe(false);
    expect(await database.confirmPassword(server.demo.email, server.demo.password)).toBe(true);
    const reply = await server.call('getProAuthToken', { uid, token: await database.getAuthToken() });
    await database.signInWithToken(reply.reply.token);
    // A read after the renewed sign-in gives an unwanted report time to arrive before the list is
    // checked.
    await database.fetch(`pros/${uid}`);
    expect(heardOf('AUTH_STATUS_CHANGED')).toEqual([]);
  });

  test('tells a refused password from an absent server', async () => {
    await database.authWithEmailAndPassword('nobody@brivane.example', '_');
    const { credentials } = await event('FIREBASE_USER_AUTH_FAILED');
    expect(credentials).toEqual({ email: 'nobody@brivane.example', password: '_' });
    // No server answers at this address, so the sign-in ends without a verdict. That has to
    // reject, and must not look like a wrong password.
    const nowhere = { ...settings, firebase: { ...settings.firebase, authEmulator: 'http://127.0.0.1:1' } };
    const lost = newClient('lost', () => {}, nowhere);
    await expect(lost.signIn(server.demo.email, server.demo.password)).rejects.toThrow('NETWORK_ERROR');
  });
});

describe('a salon', () => {
  test('arrives after the call has answered, and again with every change from elsewhere', async () => {
    await database.monitorBusiness(salon);
    expect(heardOf('BUSINESS_HAS_LOADED')).toEqual([]);
    expect(await event('BUSINESS_HAS_LOADED')).toMatchObject({ id: salon, isCurrent: true });
    await write(`businesses/${salon}/settings/unavColor`, '#123456');
    // The condition is needed because the first load is already in the list and would match at
    // once.
    await event('BUSINESS_HAS_LOADED', ({ business }) => business.settings.unavColor === '#123456');
  });

  test('sends all customers as one action, and then single changes', async () => {
    await database.monitorBusinessCustomers(salon);
    // Read without waiting: the whole list has been reported by the time the call resolves.
    const [loaded] = heardOf('BUSINESS_CUSTOMERS_HAVE_LOADED');
    const customers: Map<string, Stored> = loaded.customers;
    expect(customers.size).toBeGreaterThan(200);
    expect(heardOf('CUSTOMER_HAS_BEEN_ADDED_OR_UPDATED')).toEqual([]);

    const customerId = customers.keySeq().first() ?? '';
    await write(`business_customers/${salon}/${customerId}/name`, 'Ada');
    const { customer } = await event('CUSTOMER_HAS_BEEN_ADDED_OR_UPDATED');
    // The event carries the whole customer, not just the field that was written.
    expect(customer).toEqual({ ...customers.get(customerId), name: 'Ada' });
    await write(`business_customers/${salon}/${customerId}`, null);
    expect(await event('CUSTOMER_HAS_BEEN_DELETED')).toEqual({ businessId: salon, customerId });
  });

  test('has its customers read at once, and then hears only of changes since', async () => {
    database.leaveSalon();
    const known = await database.fetchBusinessCustomers(salon);
    if (!known) throw new Error('The customers were not read.');
    const [changed = '', removed = ''] = known.keySeq();
    // These three changes fall between the read and the start of listening, so `known` is out of
    // date by one changed, one removed and one new customer.
    await write(`business_customers/${salon}/${changed}/name`, 'Mary');
    await write(`business_customers/${salon}/${removed}`, null);
    await write(`business_customers/${salon}/new`, { name: 'New' });

    // With the earlier read passed in, only the differences are told, and the full list is not
    // sent a second time.
    await database.monitorBusinessCustomers(salon, known);
    expect(heardOf('BUSINESS_CUSTOMERS_HAVE_LOADED')).toEqual([]);
    const changes = heardOf('CUSTOMER_HAS_BEEN_ADDED_OR_UPDATED').map(({ customerId, customer }) => [
      customerId,
      customer,
    ]);
    expect(changes).toHaveLength(2);
    // Compared as an object, because the order of the two changes does not matter.
    expect(Object.fromEntries(changes)).toEqual({
      [changed]: { ...known.get(changed), name: 'Mary' },
      new: { name: 'New' },
    });
    expect(heardOf('CUSTOMER_HAS_BEEN_DELETED')).toEqual([{ businessId: salon, customerId: removed }]);

    vi.spyOn(console, 'warn').mockReturnValueOnce();
    // A failed read gives undefined instead of rejecting; the one warning that goes with it is
    // silenced above.
    expect(await database.fetchBusinessCustomers('unknown')).toBeUndefined();
  });

  test('is no longer heard when another one opens', async () => {
    await database.monitorBusiness(salon);
    await event('BUSINESS_HAS_LOADED');
    heard.length = 0;
    // Left while its customers are being taken in.
    vi.mocked(slices.buildInSlices).mockImplementationOnce(async () => {
      // Opening the other salon in the middle of the intake makes the first salon's customers
      // ready only after it was left. They have to be dropped, or they would show up in the wrong
      // salon.
      await database.monitorBusiness(otherSalon);
      return Map();
    });
    await database.monitorBusinessCustomers(salon);
    await event('BUSINESS_HAS_LOADED', ({ id }) => id === otherSalon);
    expect(heardOf('BUSINESS_CUSTOMERS_HAVE_LOADED')).toEqual([]);
    heard.length = 0;
    await write(`business_customers/${salon}/late`, { name: 'Late' });
    await write(`businesses/${salon}/settings/unavColor`, '#654321');
    // The open salon is written last, so waiting for its event leaves time for news of the closed
    // one to show up wrongly.
    await write(`businesses/${otherSalon}/settings/unavColor`, '#654321');
    await event('BUSINESS_HAS_LOADED');
    expect(heard.map(({ payload }) => payload.id)).toEqual([otherSalon]);
  });
});

describe('appointments', () => {
  test('travel in long form, are kept in short form, and carry when and by whom they were changed', async () => {
    const [calendarId = ''] = await someCalendars();
    const first = await database.monitorVevents(calendarId, '2026-01-01');
    // ISO dates sort as text, and a time after the date makes the string greater: "2026-01-01
    // 09:00" comes after "2026-01-01".
    for (const vevent of Object.values(first)) expect(vevent.start >= '2026-01-01').toBe(true);

    const invalidated: unknown[] = [];
    database.FirebaseEmitter.addListener('AVAILABILITIES_WERE_INVALIDATED', (body) => invalidated.push(body));
    const [veventId = ''] = await database.pushIds('calendar_vevents', 1);
    // The null field is there to be left out on the way, as the check on `abs` shows.
    const vevent = { start: '2030-05-06 09:00', duration: 30, calendars: calendarId, abs: null, customer: { d: true } };
    await database.persistVevent(veventId, calendarId, vevent, ['2030-05-06']);
    const added = await event('VEVENT_ADDED_OR_UPDATED');
    const { abs, ...written } = vevent;
    expect(added.vevent).toMatchObject({ ...written, createdBy: uid });
    expect('abs' in added.vevent).toBe(false);
    // Read directly, the record shows the short keys: start is kept as `s` and duration as `d`.
    expect(await database.fetch(`calendar_vevents/${calendarId}/${veventId}`)).toMatchObject({
      s: vevent.start,
      d: 30,
    });
    expect(invalidated).toEqual([{ invalidatedDays: ['2030-05-06'] }]);

    // A later change keeps who made it and when.
    await database.persistVevent(veventId, calendarId, { ...added.vevent, duration: 45, createdBy: 'website' }, []);
    await event('VEVENT_ADDED_OR_UPDATED', (payload) => payload.vevent.createdBy === 'website');
    // The second write came with an empty list of days, which touches no free times, so the count
    // stays at one.
    expect(invalidated).toHaveLength(1);

    const before = Date.now();
    // Removing keeps the record and marks it with when and by whom, so its start can still be read
    // afterwards.
    await database.removeVevent(`calendar_vevents/${calendarId}/${veventId}`, ['2030-05-06']);
    const { vevent: removed } = await event('VEVENT_ADDED_OR_UPDATED', (payload) => payload.vevent.deletedAt);
    expect(removed).toMatchObject({ start: vevent.start, deletedBy: uid });
    const updated = await database.fetchVeventsUpdated(calendarId, before, Date.now());
    // The search by time of change also finds removed appointments, which is how others can learn
    // of a removal.
    expect(Object.keys(updated)).toEqual([veventId]);
  });
});

describe('writing', () => {
  // Starts high, because the plain writes of the other client are numbered from the count of its
  // events.
  let marked = 9000;
  const customer = (id: string) => `business_customers/${salon}/${id}`;

  // Each row holds a name, the value written and the value read back. The time in milliseconds is
  // far above 2,147,483,647, so cutting fractions by way of 32-bit integers would spoil it.
  test.each<[string, unknown, unknown]>([
    ['a fraction loses its end', 12.7, 12],
    ['a time in milliseconds stays', 1.7e12, 1.7e12],
    ['false, nothing and zero are values', [false, '', 0], [false, '', 0]],
    ['no number becomes zero', Number.NaN, 0],
    ['a missing field is left out', { a: undefined, b: 1 }, { b: 1 }],
    ['null removes', null, null],
  ])('%s', async (_, value, stored) => {
    // Something is stored first, so that the null case proves a removal and the others a full
    // replacement.
    await database.persist(customer('typed'), 'before');
    await database.persist(customer('typed'), value);
    expect(await database.fetch(customer('typed'))).toEqual(stored);
  });

  test('several paths at once are all checked before the first is written', async () => {
    const path = customer('checked');
    // The first four calls pair a sound path with a bad one. Had writing begun before all paths
    // were checked, the sound one would hold 1 at the end instead of nothing.
    const refused: readonly (readonly [Promise<void>, string])[] = [
      [database.persist('/', { [path]: 1, businesses: 1 }), 'persist: path "businesses" must have more than 1 node.'],
      [database.persist('/', { [path]: 1, 'calendar_vevents//s': 1 }), 'has no path'],
      [database.persist('/', { [path]: 1, 'calendar_vevents/a.b/s': 1 }), 'has no path'],
      [database.persist('/', { [path]: 1, 'calendar_vevents/a/__proto__': 1 }), 'has no path'],
      [database.updateMap('/', { [path]: 1 }), 'updateMap: do not try to update with root path "/"'],
      [database.persist(path, () => 1), 'cannot hold'],
      [database.persist(`business_customers//${salon}`, 1), 'has no path'],
      [database.updateMap(`business_customers/${salon}`, { '': null }), 'has no path'],
    ];
    // All calls have already started, so their rejections are awaited together and none is left
    // unhandled.
    await Promise.all(refused.map(([write, reason]) => expect(write).rejects.toThrow(reason)));
    expect(await database.fetch(path)).toBeNull();
  });

  /** Marked writes of one run of the application; resolves with what became of them. */
  async function writeMarked(writes: readonly (readonly [path: string, mark: Partial<WriteMark>])[]) {
    // Each run takes ten numbers, which limits it to ten writes. The first run has 9010 to 9019.
    marked += 10;
    const first = marked;
    // Picks this run's outcomes out of all events and turns the number back into an index: in the
    // first run, 9011 without a refusal becomes [1, 'written'].
    const outcomes = () =>
      otherEvents.flatMap((each) =>
        each.about === 'write' && each.write >= first && each.write < first + 10
          ? [[each.write - first, each.refusal ?? 'written']]
          : [],
      );
    await Promise.all(
      writes.map(([path, mark], index) =>
        otherTablet.write(
          settings.databases.default,
          first + index,
          { [path]: 'older' },
          { user: uid, writer: 'w', number: 1, ...mark },
        ),
      ),
    );
    // What became of a write is told by an event, so every outcome has to be awaited before
    // sorting.
    await vi.waitFor(() => expect(outcomes()).toHaveLength(writes.length));
    return outcomes()
      .sort()
      .map(([, outcome]) => outcome);
  }

  test('a write that comes twice changes nothing the second time', async () => {
    const path = customer('repeated');
    expect(await writeMarked([[path, {}]])).toEqual(['written']);
    // Another value is put in between, because the repeated write carries "older" and would undo
    // it if it were applied again. It still reports "written", as its sender has to know that it
    // is done.
    await database.persist(path, 'newer');
    expect(await writeMarked([[path, {}]])).toEqual(['written']);
    expect(await database.fetch(path)).toBe('newer');
  });

  test('a write is neither taken for a later one nor for that of somebody else', async () => {
    // The server refuses this path, so number 3 fails while number 4 goes through.
    const foreign = `pros_acls/${uid}/businesses/foreign`;
    expect(
      await writeMarked([
        [foreign, { number: 3 }],
        [customer('later'), { number: 4 }],
      ]),
    ).toEqual(['PERMISSION_DENIED', 'written']);
    // Number 2 arrives after number 4 and is still applied: a write counts as done by its own
    // number, not because a higher one was seen.
    expect(await writeMarked([[customer('left'), { number: 2 }]])).toEqual(['written']);
    expect(await database.fetch(customer('left'))).toBe('older');
    // The mark names a user who is not the one signed in, so the write is turned down and nothing
    // is stored.
    expect(await writeMarked([[customer('other'), { number: 5, user: 'grace' }]])).toEqual(['SIGNED_OUT']);
    expect(await database.fetch(customer('other'))).toBeNull();
  });

  test('notes of writes go when the writes can no longer be repeated', async () => {
    const path = customer('noted');
    const writes = [
      [path, { writer: 'tablet-a1', number: 1 }],
      [path, { writer: 'tablet-a1', number: 2 }],
      [path, { writer: 'tablet-b1', number: 1 }],
      [path, { writer: 'other-a1', number: 1 }],
    ] as const;
    await writeMarked(writes);
    // Forgets the writers from "tablet-" up to, but not including, "tablet-b". Both notes of
    // tablet-a1 go, while tablet-b1 and other-a1 keep theirs.
    await otherTablet.forgetWrites('tablet-', 'tablet-b');
    const noted = writes.map(([, { writer, number }]) => database.fetch(`applied_writes/${uid}/${writer}/${number}`));
    expect(await Promise.all(noted)).toEqual([null, null, true, true]);
  });

  test('what the server refuses is told', async () => {
    // The call itself resolves although the server refuses the write; only the event tells of the
    // refusal, together with the values.
    await database.persist(`pros_acls/${uid}/businesses/foreign`, true);
    expect(await event('DATABASE_WRITE_WAS_REFUSED')).toMatchObject({
      values: { [`pros_acls/${uid}/businesses/foreign`]: true },
      reason: 'PERMISSION_DENIED',
    });
  });
});

describe('receipt numbers', () => {
  test('are reserved once for each window and free again afterwards', async () => {
    const period = { businessId: salon, periodId: 'open' };
    await database.persistMap(`pos_periods/${salon}/open`, { createdAt: Date.now() });
    expect(await database.getPOSSequence(period)).toBe(1);
    // Asking again from the same window gives the number it already holds, so a repeated request
    // uses up no second one.
    expect(await database.getPOSSequence(period)).toBe(1);
    const path = `pos_periods/${salon}/open/sequences`;
    expect(await otherTablet.reserveNumber(settings.databases.default, path, 'elsewhere')).toBe(2);
    await database.freePOSSequence({ ...period, sequence: 1 });
    // The freed 1 is handed out again before 3 is begun, while "elsewhere" still holds 2.
    expect(await otherTablet.reserveNumber(settings.databases.default, path, 'third')).toBe(1);
  });
});

// On these days the clocks change in Paris, so a fixed 24 hours would end the search an hour late
// or early.
test.each([
  ['2026-03-29', 23],
  ['2026-10-25', 25],
])('the register period of %s is sought until midnight, after %i hours', async (day, hours) => {
  setTimeZone('Europe/Paris');
  const read = vi.spyOn(BVFirebaseManager, 'call').mockResolvedValueOnce(null);
  const date = parseDate(day, 'isoDay').toMillis();
  await database.fetchAbsolutePeriod({ businessId: salon, date });
  // The end is the last millisecond of the local day: 23 hours give 82,800,000 - 1 after midnight.
  expect(read.mock.lastCall?.at(-1)).toMatchObject({ endAt: date + hours * 3_600_000 - 1 });
  read.mockRestore();
});

test('without a connection, writes are taken, held values are read and other reads fail', async () => {
  const app = getApps().find(({ name }) => name === OWN);
  const url = settings.databases.url.replace('{name}', settings.databases.default);
  // The same app and address give the connection that the application itself uses, so cutting it
  // here cuts the application off.
  const connection = getDatabase(app, url);
  // Following the customers keeps their values at hand, which is what lets a path among them be
  // read offline.
  await database.monitorBusinessCustomers(salon);
  heard.length = 0;

  goOffline(connection);
  await event('PRESENCE_STATUS_CHANGED', ({ connected }) => !connected);
  const path = `business_customers/${salon}/offline`;
  // Resolves without the server, and both the named event and the customer's change are told at
  // once.
  await database.persistMapWithEvent(path, { name: 'Grace' }, 'CUSTOMER_WAS_UPDATED');
  await event('CUSTOMER_WAS_UPDATED');
  await event('CUSTOMER_HAS_BEEN_ADDED_OR_UPDATED', ({ customerId }) => customerId === 'offline');
  expect(await database.fetch(path)).toEqual({ name: 'Grace' });
  // Nothing follows the other salon, so there is no held value, and the read fails instead of
  // waiting.
  await expect(database.fetch(`businesses/${otherSalon}/name`)).rejects.toThrow('No connection');
  // The other client still sees nothing, which proves that the write has not reached the server
  // yet.
  expect(await otherTablet.read(settings.databases.default, path)).toBeNull();

  goOnline(connection);
  await event('PRESENCE_STATUS_CHANGED', ({ connected }) => connected);
  // The write kept back goes out by itself after the return, at no fixed moment, so the read is
  // repeated until it shows.
  await vi.waitFor(async () =>
    expect(await otherTablet.read(settings.databases.default, path)).toEqual({ name: 'Grace' }),
  );
});

test('a tablet that is back reads what others have changed meanwhile, also of what it follows', async () => {
  // The calendars lie in other databases, each with a connection of its own.
  const { url, default: main, vevents } = settings.databases;
  const [calendarId] = await someCalendars();
  const places = [
    { of: main, path: `businesses/${salon}/name` },
    { of: vevents[0], path: `calendar_vevents/${calendarId}/back` },
  ];
  // Does nothing at first, because the connection is also reported when watching begins, before
  // anything has changed.
  let isBack = (_: unknown): void => undefined;
  const client = newClient('back', (each) => {
    if (each.about !== 'connection' || !each.connected) return;
    // Reads in the very moment the connection is reported, when a value held from before could
    // still be given out.
    isBack(Promise.all(places.map(({ of, path }) => client.read(of, path))));
  });
  await client.signIn(server.demo.email, server.demo.password);
  for (const [index, { of, path }] of places.entries()) {
    // Listening and reading beforehand make the client hold the old values, without which there
    // would be nothing stale to return.
    await client.listenToValue(index, of, path);
    await client.read(of, path);
  }
  await client.watchConnection(main);
  const app = getApps().find(({ name }) => name === 'back');
  const connectionTo = (of: string) => getDatabase(app, url.replace('{name}', of));
  for (const { of, path } of places) {
    goOffline(connectionTo(of));
    await write(path, 'Chez Ada', of);
  }
  // Set up before going online, so that the report of the connection cannot come too early to be
  // caught.
  const values = new Promise((resolve) => {
    isBack = resolve;
  });
  // Only the main connection is put back here, yet the value from the calendar's database has to
  // be the new one too.
  goOnline(connectionTo(main));
  expect(await values).toEqual(['Chez Ada', 'Chez Ada']);
});

test('signing out ends every listener and is told', async () => {
  await database.monitorBusinessCustomers(salon);
  await database.monitorPro(uid);
  await event('PRO_HAS_CHANGED');
  heard.length = 0;
  await database.unauth();
  expect(await event('AUTH_STATUS_CHANGED')).toEqual({});
  // The other client has a sign-in of its own and can still write after the application has signed
  // out.
  await write(`business_customers/${salon}/late`, { name: 'Later' });
  // An event that must not come cannot be awaited, so a short while is given for it to appear.
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(heard.map(({ type }) => type)).toEqual(['AUTH_STATUS_CHANGED']);
});
