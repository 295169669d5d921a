/*
 * Checks a running server from outside, through Firebase clients, plain HTTP requests and raw
 * sockets, and from inside through its back end. One server and one token of the demo professional
 * are made before the first test and shared by the tests, so what one test writes is there for the
 * next. Tests that need a start of their own call `startServer` with a folder inside that server's
 * data folder, which is removed with it at the end.
 */
import { once } from 'node:events';
import { mkdir, writeFile } from 'node:fs/promises';
import http from 'node:http';
import { type AddressInfo, connect, type Socket } from 'node:net';
import { join } from 'node:path';
import { signInWithEmailAndPassword } from 'firebase/auth';
import { getDatabase, get as getFromTree, goOffline, ref } from 'firebase/database';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { command } from './control/commands';
import { defaultDatabase, serverDatabase } from './database/names';
import { readSalon, salonIds } from './salons';
import { startServer } from './server';
import { startTestServer, type TestServer } from './server.fake';
import { readSettings } from './settings';

let server: TestServer;
let token: string;

beforeAll(async () => {
  // Set before the start, so that what the server logs while starting stays out of the test output
  // as well.
  vi.spyOn(console, 'log').mockImplementation(() => undefined);
  server = await startTestServer();
  const user = await server.signIn();
  token = user.token;
});
afterAll(() => server.close());

/**
 * Runs a control command directly on the back end, in this process, without a request to the
 * control endpoint.
 */
const order = (...words: string[]) => command(words, server.backEnd);

/** Sends a path exactly as it is written, which `fetch` would tidy up. */
function get(path: string, headers: Record<string, string> = {}) {
  return new Promise<{ status: number; headers: http.IncomingHttpHeaders; text: string }>((resolve, reject) => {
    // The headers may name any Host, which the test about other sites needs. The body is not
    // unpacked either: a compressed answer arrives here as it was sent.
    const request = http.get({ host: '127.0.0.1', port: server.port, path, headers }, async (response) => {
      let text = '';
      for await (const part of response) text += part;
      resolve({ status: response.statusCode ?? 0, headers: response.headers, text });
    });
    request.on('error', reject);
  });
}

test('the tree opens for the account that signed in', async () => {
  const auth = server.newAuth();
  // The `ns` in the address chooses the database. Both databases hang on the app of `auth`, so
  // they use whatever account is signed in there.
  const database = getDatabase(auth.app, `ws://127.0.0.1:${server.port}/?ns=${defaultDatabase}`);
  const profile = (uid: string) => getFromTree(ref(database, `pros/${uid}/email`));
  // Nobody is signed in yet, so this read is refused. After the sign-in below the same connection
  // may read the account's own record.
  await expect(profile('someone')).rejects.toThrow('Permission denied');
  const { user } = await signInWithEmailAndPassword(auth, server.demo.email, server.demo.password);
  expect((await profile(user.uid)).val()).toBe(server.demo.email);
  const hidden = getDatabase(auth.app, `ws://127.0.0.1:${server.port}/?ns=${serverDatabase}`);
  // Being signed in does not help here: the server's own database stays closed at its root and
  // below.
  for (const path of ['/', 'accounts', 'invitations']) {
    await expect(getFromTree(ref(hidden, path))).rejects.toThrow('Permission denied');
  }
  // A client that is left online keeps its web socket open and would connect again after a loss.
  goOffline(database);
  goOffline(hidden);
});

test('a record is read at once by those who may', async () => {
  const { database, accounts } = server.backEnd;
  const demo = accounts.findByEmail(server.demo.email);
  // The salon is the first business in the access list of the demo account.
  const [salon = ''] = Object.keys(database.read(defaultDatabase, `pros_acls/${demo?.uid}/businesses`) ?? {});
  // The token opens its own salon only. Without a token, with a wrong one, for another salon or
  // for the server's own database the answer is 401. A dot is not allowed in a key, so `a.b` is a
  // bad request, 400.
  const statuses = await Promise.all(
    [
      [`/business_customers/${salon}.json?ns=brivane&auth=${token}`, 200],
      [`/business_customers/${salon}.json?ns=brivane`, 401],
      [`/business_customers/${salon}.json?ns=brivane&auth=nonsense`, 401],
      [`/business_customers/elsewhere.json?ns=brivane&auth=${token}`, 401],
      [`/accounts.json?ns=${serverDatabase}&auth=${token}`, 401],
      [`/business_customers/a.b.json?ns=brivane&auth=${token}`, 400],
    ].map(async ([path, status]) => [path, (await get(String(path))).status, status]),
  );
  // The path goes along as the message, so that a failure tells which request it was.
  for (const [path, status, expected] of statuses) expect(status, String(path)).toBe(expected);
});

test('server functions answer those who may ask', async () => {
  const { database, accounts } = server.backEnd;
  const demo = accounts.findByEmail(server.demo.email);
  const [businessId = ''] = Object.keys(database.read(defaultDatabase, `pros_acls/${demo?.uid}/businesses`) ?? {});
  const stranger = await accounts.create({ email: 'stranger@example.org', password: 'good-password' });
  // This session is valid but has no rights in the demo salon. That separates 403, known but not
  // allowed, from 401, not identified.
  const strangerToken = accounts.startSession(stranger).idToken;
  const terms = { businessId, termsId: 'terms-1' };
  // The token may come in the header or as `userToken` in the request, but two that differ are
  // refused with 401. `constructor` is a name that every plain object inherits: it must not be
  // taken for a server function.
  const cases: [name: string, request: Record<string, unknown>, token: string | undefined, status: number][] = [
    ['consentToProTerms', terms, token, 200],
    ['consentToProTerms', { ...terms, userToken: token }, undefined, 200],
    ['consentToProTerms', terms, undefined, 401],
    ['consentToProTerms', { ...terms, userToken: token }, strangerToken, 401],
    ['consentToProTerms', terms, strangerToken, 403],
    ['consentToProTerms', { businessId }, token, 400],
    ['consentToProTerms', { ...terms, termsId: 'a/b' }, token, 400],
    ['getProAuthToken', { uid: demo?.uid }, strangerToken, 403],
    ['getAuthTokenData', { token: 'nonsense' }, undefined, 200],
    ['noSuchFunction', {}, token, 404],
    ['constructor', {}, token, 404],
  ];
  // The calls run at the same time, so no case may depend on what another one has written.
  const answers = await Promise.all(cases.map(([name, request, caller]) => server.call(name, request, caller)));
  expect(answers.map(({ status }) => status)).toEqual(cases.map(([, , , status]) => status));
  // A reply carries an error message exactly when its status is not 200.
  for (const { status, reply } of answers)
    expect(typeof reply.errorMessage).toBe(status === 200 ? 'undefined' : 'string');
});

test('an order reaches the salons until it is taken back or accepted', async () => {
  const { database } = server.backEnd;
  const ping = async (businessId: string) => {
    // The language sent here decides the language of the texts in the reply: `nl` gives "Ik ga
    // akkoord" below.
    const body = JSON.stringify({ app: 'pro-app', businessId, business: { language: 'nl' } });
    const response = await fetch(`${server.address}/remote-control/pingRemoteControl`, { method: 'POST', body });
    return response.json();
  };
  expect(await ping('salon')).toEqual({ status: 'idle' });
  // Words that belong to no option are joined to the message: "Please" and "update" become "Please
  // update".
  await order('update', '--required', 'Please', 'update');
  const update = await ping('salon');
  expect(update).toMatchObject({ status: 'update', updateIsRequired: true, message: 'Please update' });
  // A second ping gets the same key, because it is still the same order.
  expect((await ping('salon')).idempotencyKey).toBe(update.idempotencyKey);

  const signal = database.read(defaultDatabase, 'app_settings/remote_control_signal');
  // The signal of the next order must be greater than this one. The pause keeps the two from
  // falling into the same millisecond.
  await new Promise((resolve) => setTimeout(resolve, 2));
  await order('terms', '--id=terms-2', '--link=https://example.org/terms');
  expect(database.read(defaultDatabase, 'app_settings/remote_control_signal')).toBeGreaterThan(Number(signal));
  expect(await ping('salon')).toMatchObject({
    status: 'consentToTerms',
    termsId: 'terms-2',
    consentIsRequired: false,
    link: 'https://example.org/terms',
    consentText: 'Ik ga akkoord',
  });
  // Only `salon` has consented, so it is idle again, while `other` still gets the terms until the
  // order is taken back.
  await database.write(serverDatabase, 'terms_consents/terms-2/salon', { uid: 'someone' });
  expect([(await ping('salon')).status, (await ping('other')).status]).toEqual(['idle', 'consentToTerms']);
  await order('idle');
  expect(await ping('other')).toEqual({ status: 'idle' });

  await order('maintenance', 'light');
  // An unknown mode is answered with `done: false` and leaves the earlier one, `light`, in place.
  expect((await order('maintenance', 'HARD')).done).toBe(false);
  expect(database.read(defaultDatabase, 'app_settings/maintenance_mode')).toBe('light');
  const stranger = await fetch(`${server.address}/control`, { method: 'POST', headers: { Authorization: 'Bearer x' } });
  expect(stranger.status).toBe(403);
});

test('a module that is switched on can be used, and what the salon has set for it stays', async () => {
  const { database } = server.backEnd;
  // The two salons have different methods set. Each must still have its own after the module is
  // switched on, so a default written over them would show.
  for (const [name, method] of [
    ['Lindenblau', 'internet'],
    ['Wilgenroos', 'bluetoothScan'],
  ] as const) {
    await order('module', name, 'tpe', 'on');
    // The salon is found by a part of its name, and its record is then read from the database that
    // it names itself.
    const salon = salonIds(database)
      .map((id) => readSalon(database, id))
      .find((each) => each.name.includes(name));
    expect(database.read(salon?.database ?? '', `businesses/${salon?.id}`)).toMatchObject({
      modules: { stripeTPE: true },
      settings: { tpe: { discoveringMethod: method } },
    });
  }
});

test('the built application is served packed, kept by browsers, and nothing beside it', async () => {
  // This is the folder that `startTestServer` gives to the server as `appDir`.
  const app = join(server.dataDir, 'app');
  await mkdir(join(app, 'assets'), { recursive: true });
  await writeFile(join(app, 'index.html'), '<title>page</title>');
  // 500 times 11 characters make 5,500 bytes. Packed, so much repetition must shrink to fewer than
  // 100.
  await writeFile(join(app, 'assets', 'main-1a2b.js'), 'let tablet;'.repeat(500));
  await writeFile(join(app, 'assets', 'packed-3c4d.js'), 'let till;');
  // This text is not valid Brotli. Getting it back unchanged shows that a packed file lying beside
  // the script is sent as it is, and only to those who accept `br`.
  await writeFile(join(app, 'assets', 'packed-3c4d.js.br'), 'packed by the build');
  await writeFile(join(app, '.hidden'), 'hidden');
  await writeFile(join(server.dataDir, 'beside.txt'), 'secret');

  const script = await get('/assets/main-1a2b.js', { 'Accept-Encoding': 'gzip, br' });
  expect(script.headers).toMatchObject({
    'content-type': 'text/javascript; charset=utf-8',
    'content-encoding': 'br',
    'cache-control': 'public, max-age=31536000, immutable',
  });
  expect(Number(script.headers['content-length'])).toBeLessThan(100);
  expect((await get('/assets/packed-3c4d.js', { 'Accept-Encoding': 'br' })).text).toBe('packed by the build');
  expect((await get('/assets/packed-3c4d.js')).text).toBe('let till;');
  // A path that looks like a page leads back to the start page, while a missing file such as
  // `/missing.js` below is a 404.
  expect((await get('/gallery/buttons')).headers['location']).toBe('/');
  const page = await get('/');
  expect([page.text, page.headers['cache-control']]).toEqual(['<title>page</title>', 'no-cache']);
  // The page is asked for with its own ETag, so the answer is 304 without a body.
  expect((await get('/', { 'If-None-Match': page.headers.etag ?? '' })).status).toBe(304);

  // These try to climb out of the folder, plainly and encoded, to read a hidden file and to pass a
  // null byte. Whatever the status is, the answer must not hold the content of `beside.txt` or
  // `.hidden`.
  const escapes = ['/../beside.txt', '/..%2fbeside.txt', '/assets/../../beside.txt', '/.hidden', '/%00.js'];
  for (const path of escapes) expect((await get(path)).text).not.toMatch(/secret|hidden/);
  expect((await get('/missing.js')).status).toBe(404);
});

test('broken and huge requests are refused, and the server goes on', async () => {
  const post = (path: string, body: string) => fetch(`${server.address}${path}`, { method: 'POST', body });
  const signIn = '/identitytoolkit.googleapis.com/v1/accounts:signInWithPassword';
  // JSON that breaks off and JSON that is not an object are both refused with 400.
  expect((await post('/functions/getAuthTokenData', '{"token":')).status).toBe(400);
  expect((await post('/functions/getAuthTokenData', '[]')).status).toBe(400);
  // The server may hang up before the whole body is sent, and then `fetch` fails without a status.
  // That counts as a refusal too.
  const huge = await post(signIn, JSON.stringify({ email: 'x'.repeat(3_000_000) })).catch(() => undefined);
  expect(huge?.status ?? 413).toBe(413);
  const zone = await get('/time-zone/v2/get-time-zone?format=json&by=zone&zone=Europe/Paris');
  expect(JSON.parse(zone.text).formatted).toMatch(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/);
  expect((await get('/time-zone/v2/get-time-zone?zone=Nowhere')).status).toBe(400);
  expect((await get('/partition?businessOrCalendarId=unknown')).text).toBe('{"shardName":"DEFAULT"}');
  // Empty, like a path, a name from the prototype, and far too long: none of these can be an id.
  // An unknown but well-formed id gets the default shard instead.
  for (const id of ['', '../..', '__proto__', 'x'.repeat(1000)]) {
    expect((await get(`/partition?businessOrCalendarId=${id}`)).status).toBe(400);
  }
});

test('a page of another site gets nothing, whatever name it gives to this machine', async () => {
  const host = `127.0.0.1:${server.port}`;
  // The server's own address, a `.local` name and a bare IP address are accepted. A foreign or
  // `null` origin is refused, and so is a foreign host, even if the origin matches it or the name
  // begins with 127.0.0.1.
  const cases: [headers: Record<string, string>, status: number][] = [
    [{ Host: host, Origin: `http://${host}` }, 200],
    [{ Host: `salon-pc.local:${server.port}` }, 200],
    [{ Host: `[fe80::1]:${server.port}` }, 200],
    [{ Host: host, Origin: 'https://evil.example' }, 403],
    [{ Host: host, Origin: 'null' }, 403],
    [{ Host: 'evil.example', Origin: 'http://evil.example' }, 403],
    [{ Host: `127.0.0.1.evil.example:${server.port}` }, 403],
    [{ Host: 'a+b.evil.example' }, 403],
  ];
  const answers = await Promise.all(cases.map(([headers]) => get('/settings.json', headers)));
  expect(answers.map(({ status }) => status)).toEqual(cases.map(([, status]) => status));
});

test('a first start that was stopped half-way begins anew', async () => {
  const dataDir = join(server.dataDir, 'stopped');
  // Leaves what a stop can leave: a draft of the tree and a control file that ends in the middle.
  // There is no `tree` folder, so this still counts as a first start.
  await mkdir(join(dataDir, 'tree.new'), { recursive: true });
  await writeFile(join(dataDir, 'tree.new', 'data.mdb'), 'half');
  await writeFile(join(dataDir, 'control.json'), '{"address":"http://127.0.0.1:1","secr');
  const again = await startServer(readSettings({ PORT: '0', DATA_DIR: dataDir }, [], '/'));
  expect(again.demo).toEqual(server.demo);
  await again.close();
});

test('the database answers while the page is still being built, and nobody who stays holds up the end', async () => {
  const settings = readSettings({ PORT: '0', DATA_DIR: join(server.dataDir, 'dev') }, [], '/');
  const lingering: Socket[] = [];
  // `startServer` calls `pageSource` when the database is already served and waits for it, so
  // everything in there happens during the build.
  const again = await startServer(settings, {
    async pageSource(web) {
      const { port } = web.address() as AddressInfo;
      const tablet = new WebSocket(`ws://127.0.0.1:${port}/.ws?v=5&ns=${defaultDatabase}`);
      // A first message from the server proves that the database answers already.
      await once(tablet, 'message');
      // It is refused, and never hangs up.
      const stranger = connect({ port, host: '127.0.0.1', allowHalfOpen: true });
      // The request lacks the key of a web socket handshake, so it is refused. With
      // `allowHalfOpen` this side stays open even after the server has ended its own.
      stranger.write('GET /.ws HTTP/1.1\r\nHost: 127.0.0.1\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n');
      await once(stranger, 'data');
      lingering.push(stranger);
      return { handle: (_request, response) => response.end(), close: async () => undefined };
    },
  });
  // This must settle although `stranger` never hangs up; otherwise the test runs into its time
  // limit.
  await again.close();
  for (const socket of lingering) socket.destroy();
});

test('data that has been lost or damaged is named, not replaced by an empty salon', async () => {
  const start = (dataDir: string) => startServer(readSettings({ PORT: '0', DATA_DIR: dataDir }, [], '/'));
  // One data file is empty, the other holds 35,000 bytes that are no database. As the `tree`
  // folder exists in both cases, the start may not prepare a new salon.
  for (const [name, content] of Object.entries({ emptied: '', overwritten: 'no tree'.repeat(5000) })) {
    const tree = join(server.dataDir, name, 'tree');
    await mkdir(tree, { recursive: true });
    await writeFile(join(tree, 'data.mdb'), content);
    await expect(start(join(server.dataDir, name))).rejects.toThrow(`The data in ${tree} cannot be used`);
  }
});

test('a second server on the same data or port is refused with a reason', async () => {
  const settings = readSettings({ PORT: String(server.port), DATA_DIR: server.dataDir }, [], '/');
  // The lock on the folder is tried before the port, so the first reason is the data, although the
  // port is taken as well. With another folder the start gets as far as the port.
  await expect(startServer(settings)).rejects.toThrow('already runs on this data');
  const elsewhere = { ...settings, dataDir: join(server.dataDir, 'other') };
  await expect(startServer(elsewhere)).rejects.toThrow(`Port ${server.port} is taken`);
});

test('settings that make no sense are named', () => {
  const read = (env: Record<string, string>, ...words: string[]) => readSettings(env, words, '/project');
  // Without `DATA_DIR` the data folder is named after the salon, below the project. The option can
  // be written with a space or with an equals sign.
  expect(read({}, '--salon', 'large')).toMatchObject({ port: 8080, host: '127.0.0.1', dataDir: '/project/data/large' });
  expect(read({ DATA_DIR: '/srv/salon' }, '--salon=large')).toMatchObject({ dataDir: '/srv/salon', salon: 'large' });
  // Each message must contain the name of the setting at fault. A certificate without a key is
  // reported as the missing `TLS_KEY`.
  expect(() => read({ PORT: 'eighty' })).toThrow('PORT');
  expect(() => read({ BRIVANE_ENV: 'TEST' })).toThrow('BRIVANE_ENV');
  expect(() => read({ TLS_CERT: 'cert.pem' })).toThrow('TLS_KEY');
  expect(() => read({}, '--salon')).toThrow('--salon');
});
