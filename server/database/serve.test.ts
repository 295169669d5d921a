/*
 * Runs the real Firebase client and bare WebSockets against `serveDatabase` on a loopback port,
 * with a tree stored in a temporary folder. Before a test, the folder is made, the server started
 * and a small set of salons and accounts written. The tests then act through `connect`, watch
 * through `follow`, and wait with `soon`, because changes reach clients some time after a write.
 * Folder, tree, server, port and sockets are shared variables, so a test can stop the server and
 * start it again on the same data and port. Afterwards the clients go first, then the server, then
 * the folder.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { deleteApp, type FirebaseApp, initializeApp } from 'firebase/app';
import * as client from 'firebase/database';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { dice } from '../demo/dice';
import { openDatabase } from './database';
import { serveDatabase } from './serve';
import { Storage } from './storage';
import type { Tree } from './tree';

// The server speaks to database clients only through upgraded connections, and its HTTP side has
// no request handler here. A client that fell back to long polling would wait for an answer that
// never comes. This has to run before the first connection.
client.forceWebSockets();

let folder: string;
let tree: Tree;
let server: Server;
let port: number;
let sockets: { close(): Promise<void> };
let apps: FirebaseApp[];

/**
 * Port 0 lets the system pick a free port, which is then read back into `port`. A restart passes
 * the earlier number, so that clients which are still trying to reconnect find the server again.
 * The folder is not touched here: a restart opens the same data.
 */
async function start(onPort = 0) {
  tree = await openDatabase(folder);
  server = createServer();
  sockets = serveDatabase({ server, database: tree, identify: (token) => identify(token) });
  await new Promise<void>((resolve) => server.listen(onPort, '127.0.0.1', resolve));
  port = (server.address() as AddressInfo).port;
}

/**
 * The order matters. `server.close` calls back only when its connections have ended, so the
 * WebSockets must go first; and closing them still uses the tree, through the guard and the
 * followers, so the tree goes last.
 */
async function stop() {
  await sockets.close();
  await new Promise((resolve) => server.close(resolve));
  await tree.close();
}

/** The tokens of these tests are not signed: their second part names the account. */
function identify(token: string) {
  const { sub } = JSON.parse(String(Buffer.from(token.split('.')[1] ?? '', 'base64url')));
  return sub === 'stranger' ? null : { uid: String(sub) };
}

function connect(uid?: string, name = 'brivane') {
  // Firebase tells apps apart by name, so the running number gives every call its own app and with
  // it its own connection, even for the same account.
  const app = initializeApp({ projectId: 'salon' }, `app-${apps.length}`);
  apps.push(app);
  const database = client.getDatabase(app, `http://127.0.0.1:${port}?ns=${name}`);
  // Makes the client send an unsigned token whose payload holds this `sub`, which is what
  // `identify` reads. It must come before the first use of the database. Without a `uid` the
  // client stays signed out.
  if (uid) client.connectDatabaseEmulator(database, '127.0.0.1', port, { mockUserToken: { sub: uid } });
  return database;
}

/** Follows a place or a query; the newest value counts. */
function follow(query: client.Query) {
  // `value` stays undefined until the first answer and becomes null when the place is empty.
  // Waiting for null therefore proves that the listen has reached the server, not merely that
  // nothing has happened yet.
  const followed: { value?: unknown; error?: Error; times: number } = { times: 0 };
  client.onValue(
    query,
    (snapshot) => {
      followed.value = snapshot.val();
      // The count lets a test show that a write to several paths arrives as one event, or that
      // nothing was reported twice.
      followed.times++;
    },
    (error) => {
      followed.error = error;
    },
  );
  return followed;
}

/**
 * Repeats the check until it no longer throws, or fails when the default timeout of `waitFor` has
 * passed. The short interval also catches states that last only a moment.
 */
const soon = (check: () => void) => vi.waitFor(check, { interval: 5 });
const customers = 'business_customers/paris';

beforeEach(async () => {
  apps = [];
  folder = mkdtempSync(join(tmpdir(), 'database-'));
  await start();
  // Lena has "paris" in `pros_acls` but "other" in `pros`, and the table of reads below expects
  // her to be refused "other". Mia has no entry in `pros_acls`, and there her "gent" from `pros`
  // counts.
  await tree.write('brivane', '', {
    pros_acls: { lena: { businesses: { paris: true } }, tom: { businesses: { paris: true } } },
    pros: { lena: { businesses: { other: true } }, mia: { firstName: 'Mia', businesses: { gent: true } } },
    businesses: { paris: { name: 'Paris', calendars: { staff: { children: { c1: { name: 'Lena' } } } } } },
  });
});

// Clients are deleted before the server stops, so that none keeps trying to reconnect. The folder
// can go only once the tree has closed its files.
afterEach(async () => {
  await Promise.all(apps.map(deleteApp));
  await stop();
  rmSync(folder, { recursive: true });
  vi.restoreAllMocks();
});

describe('two clients', () => {
  it('see what the other writes, whole, in parts and with server values', async () => {
    const [lena, tom] = [connect('lena'), connect('tom')];
    const list = follow(client.ref(tom, customers));
    // The listen must be in place before the first write, or the event counts below would depend
    // on which of the two arrived first.
    await soon(() => expect(list.value).toBeNull());
    await client.set(client.ref(lena, `${customers}/a`), { name: 'Ana', tags: ['x', 'y'], visits: 1 });
    await soon(() => expect(list.value).toEqual({ a: { name: 'Ana', tags: ['x', 'y'], visits: 1 } }));
    const before = list.times;
    // One update at the root with five paths: `visits` goes from 1 to 1 + 2 = 3, null removes the
    // tags, and the name of the salon lies outside the followed place. The follower must see the
    // rest as a single event.
    await client.update(client.ref(lena), {
      [`${customers}/a/visits`]: client.increment(2),
      [`${customers}/a/at`]: client.serverTimestamp(),
      [`${customers}/a/tags`]: null,
      [`${customers}/b`]: { name: 'Bo' },
      'businesses/paris/name': 'Paris 2',
    });
    // The server fills in the time, so the expected value is read from the tree instead of being
    // computed here.
    const at = tree.read('brivane', `${customers}/a/at`);
    expect(at).toBeGreaterThan(Date.now() - 5000);
    await soon(() => expect(list.value).toEqual({ a: { name: 'Ana', visits: 3, at }, b: { name: 'Bo' } }));
    expect(list.times).toBe(before + 1);
    // Written on the tree itself, past any client, and above the followed place: followers must
    // hear of it all the same.
    await tree.write('brivane', 'business_customers', null);
    await soon(() => expect(list.value).toBeNull());
    // 100,000 characters are 200,000 bytes in UTF-8. At 16,384 characters a frame the client needs
    // at least seven frames, so the server has to join them without harming a letter.
    const long = 'é'.repeat(100_000);
    await client.set(client.ref(tom, `${customers}/c`), long);
    expect((await client.get(client.ref(lena, `${customers}/c`))).val()).toBe(long);
  });

  it('decide a race without losing a step, also on a slow disk', async () => {
    // The real method is taken before the spy replaces it; otherwise the replacement would call
    // itself.
    const { saved } = Storage.prototype;
    // A plain function, not an arrow, because `this` must be the storage whose `saved` was called.
    // The 5 ms delay leaves writes visible but not yet on disk while other transactions arrive.
    vi.spyOn(Storage.prototype, 'saved').mockImplementation(async function (this: Storage) {
      await new Promise((resolve) => setTimeout(resolve, 5));
      await saved.call(this);
    });
    const counter = `${customers}/a/number`;
    // Three connections with eight steps each make 24. A client may first run a step on null,
    // before it knows the stored number, hence the `?? 0`; the server must then refuse the
    // outdated step so that the client repeats it.
    const steps = [connect('lena'), connect('tom'), connect('lena')].flatMap((database) =>
      Array.from({ length: 8 }, () => client.runTransaction(client.ref(database, counter), (now) => (now ?? 0) + 1)),
    );
    const results = await Promise.all(steps);
    expect(results.every(({ committed }) => committed)).toBe(true);
    expect(tree.read('brivane', counter)).toBe(24);
  });

  it('leave their last writes when they go', async () => {
    const [lena, tom] = [connect('lena'), connect('tom')];
    const online = follow(client.ref(tom, `${customers}/online`));
    await client.set(client.ref(lena, `${customers}/online`), { lena: true, kept: true });
    // Each of these is awaited, so the server holds the whole list of last writes before the
    // connection goes.
    await client.onDisconnect(client.ref(lena, `${customers}/online/lena`)).remove();
    await client.onDisconnect(client.ref(lena, `${customers}/online`)).update({ left: client.serverTimestamp() });
    await client.onDisconnect(client.ref(lena, `${customers}/online/kept`)).remove();
    // Withdraws the removal registered just before. At the end `lena` is removed, `left` gets the
    // server's time, and `kept` survives.
    await client.onDisconnect(client.ref(lena, `${customers}/online/kept`)).cancel();
    client.goOffline(lena);
    await soon(() => expect(online.value).toEqual({ kept: true, left: expect.any(Number) }));
  });

  it('leave them at once when they are back before anybody knew that they were gone', async () => {
    // Speaks the protocol by hand, since the test has to choose the session that it names as its
    // former one. `last` goes out as `ls`, which the server compares with the sessions of its open
    // connections.
    const tablet = async (last = '') => {
      const socket = new WebSocket(`ws://127.0.0.1:${port}/.ws?v=5&ns=brivane&ls=${last}`);
      // Takes exactly one message, so requests must be sent one at a time, each waiting for its
      // answer.
      const next = () =>
        new Promise<{ d: { d: { s: string } } }>((resolve) => {
          socket.once('message', (text) => resolve(JSON.parse(String(text))));
        });
      const greeting = await next();
      const ask = (a: string, b: object) => {
        socket.send(JSON.stringify({ t: 'd', d: { r: 1, a, b } }));
        return next();
      };
      await ask('auth', { cred: `x.${Buffer.from('{"sub":"lena"}').toString('base64url')}.x` });
      // Writes true now and registers null as the last write for the same path, so the value shows
      // which of two connections acted last.
      await ask('p', { p: `/${customers}/online`, d: true });
      await ask('o', { p: `/${customers}/online`, d: null });
      return { socket, session: greeting.d.d.s };
    };
    const { socket, session } = await tablet();
    // Listens before the second connection opens, because the server closes the first one while it
    // accepts the second.
    const closed = new Promise((resolve) => socket.once('close', resolve));
    const again = await tablet(session);
    await closed;
    // The null of the first connection was written before the true of the second. In the opposite
    // order the returning tablet would look absent although it is there.
    expect(tree.read('brivane', `${customers}/online`)).toBe(true);
    again.socket.close();
    await soon(() => expect(tree.read('brivane', `${customers}/online`)).toBeNull());
  });

  it('go on after the server was away, and are not sent again what they hold', async () => {
    const [lena, tom] = [connect('lena'), connect('tom')];
    // The values cover what both sides must hash alike: a fraction, a boolean, number-like keys,
    // letters of several bytes, and half of a surrogate pair, which arrives as U+FFFD.
    await client.set(client.ref(lena, customers), {
      a: { name: 'Ana', at: 1.5, is: true },
      10: { name: 'é€😀' },
      9: 'cut 😀'.slice(0, -1),
    });
    const list = follow(client.ref(tom, customers));
    const first = follow(
      client.query(client.ref(tom, `${customers}`), client.orderByChild('name'), client.limitToLast(1)),
    );
    await soon(() => expect([list.times, first.times]).toEqual([1, 1]));
    // Spied on only after the first loads, whose texts did contain "Ana". From here on such a text
    // would mean that data the client already holds was sent again.
    const sent = vi.spyOn(WebSocket.prototype, 'send');
    client.goOffline(tom);
    client.goOnline(tom);
    // A round trip over the new connection. Without it the check below could pass before the
    // server had sent anything.
    await client.get(client.ref(tom, 'businesses/paris/name'));
    expect(sent.mock.calls.map(([text]) => String(text)).filter((text) => text.includes('Ana'))).toEqual([]);
    await stop();
    // Not awaited here: the promise settles only when the server answers, and the server starts
    // again on the next line.
    const unsent = client.set(client.ref(lena, `${customers}/b`), { name: 'Bo' });
    await start(port);
    await tree.write('brivane', `${customers}/a/name`, 'Anna');
    await unsent;
    const now = { a: { name: 'Anna', at: 1.5, is: true }, b: { name: 'Bo' }, 10: { name: 'é€😀' }, 9: 'cut \ufffd' };
    await soon(() => expect(list.value).toEqual(now));
  });
});

describe('a right', () => {
  const visit = { businessId: 'paris', start: '2026-02-01' };
  // Only a refusal for lack of permission becomes "no". Another failure is handed back as the
  // error itself, so it cannot pass for an expected refusal.
  const outcome = (act: Promise<unknown>) =>
    act.then(
      () => 'yes',
      (error: Error) => (/permission/i.test(error.message) ? 'no' : error),
    );

  it('is that of the salon, the calendar, the record or the account', async () => {
    // "v1" belongs to Paris and "v2" to Gent, so the same kind of record can be tried from both
    // sides. "bo" is a customer of Gent alone, which decides about visits of his that do not exist
    // yet.
    await tree.update('brivane', '', {
      'businesses/gent': { calendars: { staff: { children: { g1: { name: 'Mia' } } } } },
      'user_vevents/anna': { v1: visit, v2: { ...visit, businessId: 'gent' } },
      'sms_queue/v2': { businessId: 'gent' },
      'business_time_logs/old': { businessId: 'paris' },
      'business_customers/gent/bo': { name: 'Bo' },
      'pros_password_resets/lena': 1,
      'app_settings/maintenance_mode': 'off',
    });
    const signedIn = {
      lena: connect('lena'),
      mia: connect('mia'),
      nobody: connect(),
      server: connect('lena', 'brivane-server'),
    };
    const reads: [keyof typeof signedIn, string, string][] = [
      ['lena', 'businesses/paris', 'yes'],
      ['lena', 'businesses/gent', 'no'],
      ['lena', 'businesses/other', 'no'],
      ['mia', 'businesses/gent/name', 'yes'],
      ['mia', 'business_customers/paris/a', 'no'],
      ['nobody', 'businesses/paris', 'no'],
      ['nobody', 'app_settings/maintenance_mode', 'yes'],
      ['nobody', 'absence_reasons', 'no'],
      ['mia', 'absence_reasons', 'yes'],
      ['lena', '', 'no'],
      ['lena', 'businesses', 'no'],
      ['lena', 'unknown', 'no'],
      ['lena', 'pros/lena', 'yes'],
      ['lena', 'pros/mia', 'no'],
      ['lena', 'pros_password_resets/lena', 'yes'],
      ['lena', 'calendar_vevents/c1', 'yes'],
      ['mia', 'calendar_vevents/c1', 'no'],
      ['lena', 'calendar_vevents/nobodys', 'no'],
      ['lena', 'user_vevents/anna/v1/review', 'yes'],
      ['lena', 'user_vevents/anna/v2', 'no'],
      ['lena', 'user_vevents/bo/v3', 'no'],
      ['mia', 'user_vevents/bo/v3', 'yes'],
      ['lena', 'sms_queue/v1', 'no'],
      ['lena', 'business_time_logs', 'no'],
      ['server', 'businesses/paris', 'no'],
    ];
    for (const [who, path, expected] of reads) {
      expect(await outcome(client.get(client.ref(signedIn[who], path || undefined))), `${who} reads ${path}`).toBe(
        expected,
      );
    }
    // The rows run in order and build on each other. The first leaves the mark
    // `applied_writes/lena/w1/4`, so the second, with the same mark, is refused. Calendar "c2"
    // must be created before its events can be written, and "sms_queue/v1" before it is removed.
    // One forbidden path refuses the whole update, as in the third row.
    const writes: [keyof typeof signedIn, Record<string, unknown>, string][] = [
      ['lena', { 'business_customers/paris/a/name': 'Ana', 'applied_writes/lena/w1/4': true }, 'yes'],
      ['lena', { 'business_customers/paris/a/name': 'Again', 'applied_writes/lena/w1/4': true }, 'no'],
      ['lena', { 'business_customers/paris/a/name': 'No', 'business_customers/gent/a/name': 'No' }, 'no'],
      ['lena', { 'pros_acls/lena/businesses/gent': true }, 'no'],
      ['lena', { 'pros/lena/businesses/gent': true }, 'no'],
      ['lena', { 'pros/lena': { businesses: { gent: true } } }, 'no'],
      ['lena', { 'pros_password_resets/lena': null }, 'no'],
      ['lena', { 'app_settings/maintenance_mode': 'hard' }, 'no'],
      ['lena', { 'businesses/paris/calendars/staff/children/c2': { name: 'New' } }, 'yes'],
      ['lena', { 'businesses/paris/calendars/staff/children/g1': { name: 'Mine' } }, 'no'],
      ['lena', { 'businesses/paris/calendars/other': { children: { g1: true } } }, 'no'],
      ['lena', { 'businesses/paris': { calendars: { staff: { children: { g1: true } } } } }, 'no'],
      ['lena', { 'business_pending_calendars/paris/g1': { calendarSetId: 'staff' } }, 'no'],
      ['lena', { 'calendar_vevents/c2/v1/h': true }, 'yes'],
      ['lena', { 'sms_queue/v1/businessId': 'paris', 'sms_queue/v1/start': 'now' }, 'yes'],
      ['lena', { 'sms_queue/v1': null }, 'yes'],
      ['lena', { 'sms_queue/v2': null }, 'no'],
      ['lena', { 'sms_queue/v2/businessId': 'paris' }, 'no'],
      ['lena', { 'business_time_logs/new': { businessId: 'paris', offset: 1 } }, 'yes'],
      ['lena', { 'business_time_logs/old': { businessId: 'paris', offset: 1 } }, 'no'],
      ['lena', { 'user_vevents/anna/v1/rrule/until': '2026-03-01', 'user_vevents/new/v4': visit }, 'yes'],
      ['lena', { 'user_vevents/anna/v1/businessId': 'gent' }, 'no'],
      ['nobody', { 'business_customers/paris/a/name': 'No' }, 'no'],
    ];
    vi.spyOn(console, 'warn').mockReturnValue();
    for (const [who, values, expected] of writes) {
      const written = await outcome(client.update(client.ref(signedIn[who]), values));
      expect(written, `${who} writes ${JSON.stringify(values)}`).toBe(expected);
    }
    // Later rows tried "Again" and "No" on this path; the first value shows that refused updates
    // left nothing behind, not even their permitted part.
    expect(tree.read('brivane', 'business_customers/paris/a/name')).toBe('Ana');
  });

  it('ends what was listened to when it ends', async () => {
    const lena = connect('lena');
    const place = client.ref(lena, customers);
    // The third listen is on another database than the one that holds the rights.
    const [whole, last, calendar] = [
      place,
      client.query(place, client.orderByChild('name'), client.limitToLast(1)),
      client.ref(connect('lena', 'brivane-vevents-1'), 'calendar_vevents/c1'),
    ].map(follow);
    await soon(() => expect([whole, last, calendar].map((followed) => followed?.value)).toEqual([null, null, null]));
    vi.spyOn(console, 'warn').mockReturnValue();
    // Takes "paris" away from Lena. The server reviews every connection when a change touches
    // rights, before it compares database names, so the calendar listen ends too.
    await tree.write('brivane', 'pros_acls/lena/businesses', { other: true });
    await soon(() => {
      for (const followed of [whole, last, calendar]) expect(followed?.error?.message).toMatch(/permission_denied/);
    });
  });

  it('ends with the token until the client shows a new one', async () => {
    const identified = vi.fn((token: string) => ({ ...identify(token), uid: 'lena', expiresAt: Date.now() + 100 }));
    // Closes only the WebSocket side; the web server keeps its port. The new handler is stored in
    // `sockets`, so that `stop` closes the right one.
    await sockets.close();
    sockets = serveDatabase({ server, database: tree, identify: identified });
    const list = follow(client.ref(connect('lena'), customers));
    // The second call comes when the first token has run out after 100 ms and the client shows one
    // again. The listen must live through that without an error.
    await soon(() => expect(identified).toHaveBeenCalledTimes(2));
    expect(list.error).toBeUndefined();
  });
});

describe('a message that no client sends', () => {
  const message = (a: string, b: unknown) => JSON.stringify({ t: 'd', d: { r: 1, a, b } });
  // Each case lists the frames to send in order. A frame with just a number announces how many
  // parts follow. The huge frame has 1,048,576 characters, over the limit of 262,144, while parts
  // of 200,000 stay below it: those cases are about the sum, 400,000 characters after signing out
  // and 20,000,000 with an account.
  const broken: Record<string, string[]> = {
    'no JSON': ['{'],
    'no record': ['null'],
    'no request number': ['{"t":"d","d":{"a":"q","b":{}}}'],
    'a path with a dot': [message('q', { p: '/a.b' })],
    'a path that is a number': [message('p', { p: 5 })],
    'an update of a text': [message('m', { p: '/a', d: 'x' })],
    'a query for a record': [message('q', { p: '/business_customers/paris', t: 1, q: { i: 'a', sp: {} } })],
    'a huge frame': ['x'.repeat(2 ** 20)],
    'a long message of somebody who has signed out': [
      message('unauth', {}),
      '3',
      ...['x', 'y'].map((part) => part.repeat(200_000)),
    ],
    'a huge message': ['999999', ...Array.from({ length: 100 }, () => 'x'.repeat(200_000))],
  };

  it('closes its own connection, says why in the log and harms no other', async () => {
    const lena = connect('lena');
    const list = follow(client.ref(lena, customers));
    await soon(() => expect(list.value).toBeNull());
    const warned = vi.spyOn(console, 'warn').mockReturnValue();
    for (const [what, frames] of Object.entries(broken)) {
      warned.mockClear();
      const socket = new WebSocket(`ws://127.0.0.1:${port}/.ws?v=5&ns=brivane`);
      const closed = new Promise((resolve) => socket.on('close', resolve));
      // An "error" event without a listener would throw and end the test run.
      socket.on('error', () => {});
      await new Promise((resolve) => socket.once('message', resolve));
      // Signed in first, so that a case is not cut off merely for lacking an account.
      socket.send(message('auth', { cred: `x.${Buffer.from('{"sub":"lena"}').toString('base64url')}.x` }));
      for (const frame of frames) socket.send(frame);
      await closed;
      // The count is cleared for each case, so this means one line in the log per broken
      // connection, neither silence nor a flood.
      expect(warned, what).toHaveBeenCalledTimes(1);
    }
    // These fail before there is a WebSocket: the server answers the upgrade with 404, which the
    // client reports as an error.
    for (const path of ['/.ws?ns=../x', '/.ws', '/.ws?ns=%']) {
      const socket = new WebSocket(`ws://127.0.0.1:${port}${path}`);
      await new Promise((resolve) => socket.on('error', resolve));
    }
    await client.set(client.ref(lena, `${customers}/a`), 'still here');
    await soon(() => expect(list.value).toEqual({ a: 'still here' }));
  });

  it('takes nothing from others when its listen ends, whatever came along with it', async () => {
    // 200,000 characters, so it still fits into one frame of at most 262,144. The message is put
    // together as text because `JSON.stringify` would run out of stack on arrays nested this deep.
    const deep = '['.repeat(100_000) + ']'.repeat(100_000);
    const socket = new WebSocket(`ws://127.0.0.1:${port}/.ws?v=5&ns=brivane`);
    const answers: string[] = [];
    socket.on('message', (data) => answers.push(String(data)));
    await new Promise((resolve) => socket.once('message', resolve));
    socket.send(message('auth', { cred: `x.${Buffer.from('{"sub":"tom"}').toString('base64url')}.x` }));
    const query = JSON.stringify({ p: `/${customers}`, t: 1, q: { i: 'name', l: 5 } });
    const body = query.replace('"l":5', `"l":5,"more":${deep}`);
    socket.send(`{"t":"d","d":{"r":2,"a":"q","b":${body}}}`);
    await soon(() => expect(answers.some((answer) => answer.includes('"r":2'))).toBe(true));
    const list = follow(client.ref(connect('lena'), customers));
    await soon(() => expect(list.value).toBeNull());
    await tree.write('brivane', 'pros_acls/tom/businesses', { other: true });
    // The notice that the listen has ended names only the known parts of the query; the nested
    // field is gone. The change to the rights and the next write must both still reach Lena.
    await soon(() => expect(answers.at(-1)).toContain('"q":[{"i":"name","l":5}]'));
    await tree.write('brivane', `${customers}/a`, 'told');
    await soon(() => expect(list.value).toEqual({ a: 'told' }));
    socket.terminate();
  });

  it('leaves a client in peace whose user typed a forbidden key, or none', async () => {
    const lena = connect('lena');
    vi.spyOn(console, 'warn').mockReturnValue();
    await client.set(client.ref(lena, `${customers}/a`), 'Ana');
    // If the empty key were simply dropped, this null would remove all customers. The tree is
    // therefore checked as well as the error.
    await expect(client.update(client.ref(lena, customers), { '': null })).rejects.toThrow('without a key');
    expect(tree.read('brivane', customers)).toEqual({ a: 'Ana' });
    const typed = client.set(client.ref(lena, 'business_blacklisted_phone_numbers/paris/__proto__'), true);
    await expect(typed).rejects.toThrow('not allowed');
    await expect(client.setPriority(client.ref(lena, `${customers}/a`), 1)).rejects.toThrow('priorities');
    // The refusals above must leave the connection usable. The key also shows that a plus sign and
    // a space are allowed.
    await client.set(client.ref(lena, 'business_blacklisted_phone_numbers/paris/+33 6'), true);
  });
});

// The first case piles up 200 answers of 100,000 characters, 20,000,000 in all. The second has
// small answers but 30 listens, kept apart by their `t`.
it.each([
  ['reads no answers', 'g', 'news', 200],
  ['follows too much', 'q', 'nothing', 30],
])('cuts off a stranger who %s, and is patient with an account', async (_, action, field, times) => {
  const warned = vi.spyOn(console, 'warn').mockReturnValue();
  await tree.write('brivane', 'app_settings/news', 'x'.repeat(100_000));
  const askUnread = async (...before: [action: string, body: object][]) => {
    const socket = new WebSocket(`ws://127.0.0.1:${port}/.ws?v=5&ns=brivane`);
    await new Promise((resolve) => socket.once('message', resolve));
    // Stops reading after the greeting, so that the answers have to wait on the server's side.
    socket.pause();
    const ask = (r: number, a: string, b: object) => socket.send(JSON.stringify({ t: 'd', d: { r, a, b } }));
    for (const [a, b] of before) ask(0, a, b);
    for (let turn = 1; turn <= times; turn++) ask(turn, action, { p: `/app_settings/${field}`, t: turn });
    // Whoever signs out still has what was on its way.
    ask(times + 1, 'unauth', {});
    return socket;
  };
  const stranger = await askUnread();
  await soon(() => expect(warned).toHaveBeenCalledTimes(1));
  const tablet = await askUnread(['auth', { cred: `x.${Buffer.from('{"sub":"lena"}').toString('base64url')}.x` }]);
  const answered = new Promise<void>((resolve) => {
    tablet.on('message', (text) => String(text).includes(`"r":${times + 1},`) && resolve());
  });
  // Time in which the server could cut the tablet off as it did the stranger. Only then does the
  // tablet read, and the answer to its last request, number 201 or 31, shows that nothing before
  // it broke the connection.
  await new Promise((resolve) => setTimeout(resolve, 200));
  tablet.resume();
  await answered;
  expect(warned).toHaveBeenCalledTimes(1);
  for (const socket of [stranger, tablet]) socket.terminate();
});

describe('a followed query', () => {
  it('holds what the client itself finds when it has all children, through random changes', async () => {
    const chance = dice('followed queries');
    const roll = (sides: number) => chance.between(0, sides - 1);
    const name = 'brivane-vevents-1';
    const [lena, tom] = [connect('lena', name), connect('tom', name)].map((to) =>
      client.ref(to, 'calendar_vevents/c1'),
    );
    if (!lena || !tom) return;
    // Tom follows the whole place, so his client has all children and answers his queries itself.
    // Lena has only her queries and depends on what the server sends, which makes Tom's results
    // the measure for hers. His first answer must be there before the queries start.
    const whole = follow(tom);
    await soon(() => expect(whole.value).toBeNull());
    const queries = [
      [client.orderByChild('s'), client.startAt('3')],
      [client.orderByChild('s'), client.startAt('2'), client.endAt('6')],
      [client.orderByChild('s'), client.startAfter('2'), client.endBefore('6'), client.limitToFirst(3)],
      [client.orderByChild('s'), client.equalTo('4')],
      [client.orderByChild('s'), client.startAt('4', 'k5')],
      [client.orderByChild('in/side'), client.limitToLast(4)],
      [client.orderByKey(), client.startAfter('k3'), client.limitToFirst(2)],
      [client.orderByValue(), client.limitToLast(2)],
      [client.limitToLast(3)],
    ];
    const found = queries.map((constraints) => follow(client.query(lena, ...constraints)));
    const expected = queries.map((constraints) => follow(client.query(tom, ...constraints)));
    for (let round = 0; round < 150; round++) {
      const changes: Record<string, unknown> = {};
      // `roll(4)` gives 0 to 3 and the loop runs down to 0, so a round makes one to four attempts,
      // and the first always adds a change.
      for (let change = roll(4); change >= 0; change--) {
        const key = `k${roll(9)}`;
        // The client rejects an update in which one path lies above another, such as "k3" and
        // "k3/s". Keys have a single digit, so the prefix test cannot mix up two of them.
        if (Object.keys(changes).some((path) => path.startsWith(key))) continue;
        // About a quarter of the changes put null, a number or a text in place of the child, a
        // quarter set one field, and half replace the whole record.
        if (roll(4) === 0) changes[key] = [null, roll(5), 'text'][roll(3)];
        else if (roll(3) === 0) changes[`${key}/${['s', 'note', 'in/side'][roll(3)]}`] = String(roll(9));
        else changes[key] = { s: String(roll(9)), in: { side: roll(9) }, note: `n${roll(99)}` };
      }
      await client.update(tom, changes);
      // In rounds 39, 79 and 119 the whole database is replaced from above, so most children
      // vanish at once without being named in the change.
      if (round % 40 === 39)
        await tree.write(name, '', { calendar_vevents: { c1: { k1: { s: '4' }, k2: { s: '3' } } } });
      // Comparing only every third round lets up to three updates, and sometimes a replacement,
      // follow each other without a pause.
      if (round % 3 > 0) continue;
      await soon(() => expect(found.map(({ value }) => value)).toEqual(expected.map(({ value }) => value)));
      expect(whole.value).toEqual((await client.get(tom)).val());
    }
  });
});
