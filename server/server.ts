/*
 * Starts the whole server on one data folder and shuts it down again. `startServer` holds the lock
 * on the folder around `startOnData`, which listens first, then prepares or reopens the data, and
 * at last puts the endpoints and the database's web sockets on top of it. Until then requests get
 * a page that reloads itself. Failures that whoever runs the server can mend are thrown as
 * `SettingError` with a text that says what to do. Closing goes the other way round: connections
 * first, the database last, then the lock.
 */
import { existsSync } from 'node:fs';
import { access, constants, mkdir, readFile, rename, rm } from 'node:fs/promises';
import http, { type IncomingMessage, type ServerResponse } from 'node:http';
import https from 'node:https';
import type { AddressInfo, Socket } from 'node:net';
import { join } from 'node:path';
import type { Duplex } from 'node:stream';
import { Accounts } from './accounts/accounts';
import { accountsEndpoint } from './accounts/endpoint';
import { openInvitations } from './accounts/invitations';
import { createLimiter } from './accounts/limiter';
import { createResetMail, resetPage } from './accounts/resetPage';
import { rememberRights } from './accounts/rights';
import { openSecret } from './accounts/secret';
import { createTokens } from './accounts/tokens';
import type { BackEnd } from './backEnd';
import { compareCopies, withDeletionsKept, withPaymentsKept } from './calendar/copies';
import { openFeeds } from './calendar/feeds';
import { followPendingCalendars } from './calendar/pendingCalendars';
import { followMovedEntries, withMovesJoined } from './catalogue/movedEntries';
import { withSkillsJoined } from './catalogue/skills';
import { startClock } from './clock';
import { command } from './control/commands';
import {
  type CarryOut,
  controlEndpoint,
  newControlSecret,
  removeControlFile,
  runningServer,
  writeControlFile,
} from './control/endpoint';
import { announceBuild } from './control/newBuild';
import { remoteControlEndpoint } from './control/orders';
import { openHistory } from './customers/history';
import { followMergedCustomers } from './customers/merging';
import { openDatabase } from './database/database';
import { serveDatabase } from './database/serve';
import { withPresentVisits } from './database/visitRights';
import { functionsEndpoint } from './functions/endpoint';
import type { Endpoint } from './http/exchange';
import { createOrigins } from './http/origin';
import { pageSettingsEndpoint } from './http/pageSettings';
import { serveEndpoints } from './http/serve';
import { partitionEndpoint, timeZoneEndpoint } from './http/services';
import { staticFiles } from './http/staticFiles';
import { type DemoSignIn, demoSignIn, installDemo, isInstalled } from './installation';
import { lockFolder } from './lock';
import { openOutbox } from './outbox';
import { paymentPages } from './payments/pages';
import { readersEndpoint } from './payments/readerEndpoint';
import { professionalPage } from './presence/professionalPage';
import { openPrinter } from './printing/printer';
import { requestHandlers } from './requestHandlers';
import { followRequests } from './requests';
import { searchEndpoint } from './search/endpoint';
import { openSearchKeys } from './search/keys';
import { type ServerSettings, SettingError } from './settings';
import { withFirstEnds } from './staff/clocks';
import { openSales } from './statistics/sales';

export interface RunningServer {
  /** Where this machine reaches it. */
  address: string;
  /**
   * The port it really listens on, which differs from the setting if that is 0.
   */
  port: number;
  /** How to sign in to the demo salon, while that still works. */
  demo?: DemoSignIn;
  backEnd: BackEnd;
  close(): Promise<void>;
}

/** Draws the page from its sources, for developers; without it the built application is served. */
export type PageSource = (server: http.Server) => Promise<{ handle: Handler; close(): Promise<void> }>;

type Handler = (request: IncomingMessage, response: ServerResponse) => void;

const reasonOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

const notFound: Handler = (_request, response) => {
  response.writeHead(404, { 'Content-Type': 'text/plain; charset=utf-8' }).end('Not found\n');
};

/** The first start prepares a salon, which can take some seconds. */
const answerWhileStarting: Handler = (_request, response) => {
  // The page asks again after a second, until the real one answers. No connection is kept open for
  // that.
  response.writeHead(503, { 'Content-Type': 'text/html; charset=utf-8', 'Retry-After': '1', Connection: 'close' });
  response.end('<!doctype html><meta http-equiv="refresh" content="1"><title>BrivanePro</title>…');
};

/**
 * Answers control commands during the start, when there is no back end yet to carry them out.
 */
const stillStarting: CarryOut = async () => ({ done: false, text: 'BrivanePro is still starting.' });

const anyHost = ['0.0.0.0', '::'];

function cannotKeep(dataDir: string, error: unknown): never {
  throw new SettingError(`The data cannot be kept in ${dataDir}: ${reasonOf(error)}`);
}

/** Opens the data folder for this server alone: two on one folder would not see each other's changes. */
async function openDataFolder(dataDir: string) {
  // Leaves the block without an error only if `lockFolder` gave no lock, which means that another
  // server holds the folder.
  try {
    // The mode lets only the owner in, but it applies to folders made here: one that exists keeps
    // its rights.
    await mkdir(dataDir, { recursive: true, mode: 0o700 });
    await access(dataDir, constants.W_OK);
    const lock = await lockFolder(dataDir);
    if (lock) return lock;
  } catch (error) {
    cannotKeep(dataDir, error);
  }
  // Serves the message alone. If no running server is found, the address is left out.
  const other = await runningServer(dataDir);
  throw new SettingError(`BrivanePro already runs on this data${other ? `, at ${other}` : ''}.`);
}

async function listen(server: http.Server, port: number, host: string): Promise<number> {
  await new Promise<void>((resolve, reject) => {
    // A failed `listen` is reported by this event and not by the callback, so both have to settle
    // the promise.
    server.once('error', (error: NodeJS.ErrnoException) => {
      const reasons: Record<string, string> = {
        EADDRINUSE: `Port ${port} is taken by another program. Choose a free one: PORT=${port + 1} npm start`,
        EACCES: `Port ${port} needs more rights. Choose one from 1024 on.`,
        EADDRNOTAVAIL: `HOST is "${host}", which is no address of this machine.`,
        ENOTFOUND: `HOST is "${host}", which is no address of this machine.`,
      };
      // An error with another code has no text here and is passed on unchanged.
      const reason = reasons[error.code ?? ''];
      reject(reason ? new SettingError(reason) : error);
    });
    server.listen(port, host, resolve);
  });
  const address: AddressInfo | string | null = server.address();
  // For port 0 only the server knows which port the system chose.
  return typeof address === 'object' && address ? address.port : port;
}

async function createWebServer({ tls }: ServerSettings): Promise<{ server: http.Server; certificate?: Buffer }> {
  if (!tls) return { server: http.createServer() };
  try {
    const [cert, key] = await Promise.all([readFile(tls.cert), readFile(tls.key)]);
    // The certificate is handed on as well: its presence makes the address `https`, and
    // `createOrigins` gets it too.
    return { server: https.createServer({ cert, key }), certificate: cert };
  } catch (error) {
    // "error:05800074:x509 certificate routines::key values mismatch"
    throw new SettingError(`TLS_CERT and TLS_KEY cannot be used: ${reasonOf(error).split('::').at(-1)}`);
  }
}

/**
 * `prepareData` passes the name of its draft as `tree`. The secret and the outbox lie beside the
 * tree and not in it, so they stay where they are when the draft is renamed.
 */
async function openBackEnd(dataDir: string, tree = 'tree') {
  const keyFor = await openSecret(dataDir);
  const database = await openDatabase(join(dataDir, tree));
  rememberRights(database);
  const accounts = new Accounts(database, createTokens(keyFor));
  const invitations = openInvitations(database, accounts);
  const outbox = openOutbox(join(dataDir, 'outbox'));
  const searchKeys = openSearchKeys(database, keyFor);
  const feeds = openFeeds(database);
  // One key for all businesses, while `feedKeyOf` derives one for each. The different purposes
  // keep them apart. Both are the first 32 hex digits, which is 16 bytes.
  const formerFeedKey = keyFor('calendar feeds').toString('hex').slice(0, 32);
  const feedKeyOf = (businessId: string) => keyFor(`calendar feeds of ${businessId}`).toString('hex').slice(0, 32);
  const history = openHistory(database);
  const sales = openSales(database);
  return {
    database,
    accounts,
    invitations,
    outbox,
    history,
    sales,
    searchKeys,
    feeds,
    feedKeyOf,
    formerFeedKey,
  } satisfies BackEnd;
}

/** Opens what earlier starts have made. A tree without a salon is none of them: to go on with it would hide a loss. */
async function reopenBackEnd(dataDir: string) {
  // Stays the reason if the tree opens well but holds no salon. An error while opening replaces
  // it.
  let reason = 'it is empty';
  try {
    const backEnd = await openBackEnd(dataDir);
    if (isInstalled(backEnd)) return backEnd;
    await backEnd.database.close();
  } catch (error) {
    // These already tell what to do, so they are not wrapped in a second message.
    if (error instanceof SettingError) throw error;
    reason = reasonOf(error);
  }
  throw unusable(dataDir, reason);
}

export const unusable = (dataDir: string, reason: string) =>
  new SettingError(
    `The data in ${join(dataDir, 'tree')} cannot be used: ${reason}\n  If it is damaged, put it back from a copy. Moved away, it leaves room for a new demo salon.`,
  );

/** Makes the data of a first start. It counts when it is complete: stopped half-way, it is made anew. */
export async function prepareData({ dataDir, salon }: ServerSettings) {
  const draft = 'tree.new';
  // Clears what a start that was stopped has left, so that the salon is never installed on top of
  // a half-made one.
  await rm(join(dataDir, draft), { recursive: true, force: true });
  const backEnd = await openBackEnd(dataDir, draft);
  await installDemo(backEnd, salon);
  // Must come before the renaming: the open database still works on files under the old name.
  await backEnd.database.close();
  // This single step turns the draft into the data. `startOnData` looks for `tree`, so until here
  // the next start is a first start again.
  await rename(join(dataDir, draft), join(dataDir, 'tree'));
}

export interface Surroundings {
  pageSource?: PageSource;
  /** Makes the data of a first start. */
  prepare?(settings: ServerSettings): Promise<void>;
  /** Looks whether the data of earlier starts can be read: a damaged file may end the process that does it. */
  check?(settings: ServerSettings): Promise<void>;
}

export async function startServer(settings: ServerSettings, surroundings: Surroundings = {}): Promise<RunningServer> {
  const lock = await openDataFolder(settings.dataDir);
  try {
    const server = await startOnData(settings, surroundings);
    // From here on the lock belongs to `close`, which releases it even if closing fails. If the
    // start itself fails, it is released below.
    return { ...server, close: () => server.close().finally(lock.release) };
  } catch (error) {
    lock.release();
    throw error;
  }
}

async function startOnData(
  settings: ServerSettings,
  { pageSource, prepare = prepareData, check }: Surroundings,
): Promise<RunningServer> {
  const { dataDir, host } = settings;
  const { server, certificate } = await createWebServer(settings);
  // The server itself forgets those that become web sockets.
  const connections = new Set<Socket>();
  server.on('connection', (socket: Socket) => {
    connections.add(socket);
    socket.once('close', () => connections.delete(socket));
  });
  // Comes before any work on the data, so a port that is taken ends the start before a salon is
  // prepared.
  const port = await listen(server, settings.port, host);
  const nearHost = anyHost.includes(host) ? '127.0.0.1' : host;
  const address = `${certificate ? 'https' : 'http'}://${nearHost.includes(':') ? `[${nearHost}]` : nearHost}:${port}`;
  const origins = createOrigins(address, certificate);
  const secret = newControlSecret();
  let handle = serveEndpoints([controlEndpoint(secret, stillStarting)], origins, answerWhileStarting);
  // Looks up `handle` at each request, so assigning it anew further down switches to the real
  // endpoints without touching the server.
  server.on('request', (request, response) => handle(request, response));
  // A full disk shows here first.
  await writeControlFile(dataDir, { address, secret }).catch((error) => cannotKeep(dataDir, error));

  // Only a missing folder makes this a first start. An existing one, even if empty, is left to
  // `reopenBackEnd`, which refuses it by name.
  if (existsSync(join(dataDir, 'tree'))) await check?.(settings);
  else await prepare(settings);
  // Data that was just prepared is opened here again, as `prepareData` closes its own back end.
  const backEnd = {
    ...(await reopenBackEnd(dataDir)),
    ...(settings.printer && { printer: openPrinter(settings.printer) }),
  };
  const { database, accounts, invitations, outbox, history, searchKeys } = backEnd;
  const demo = await demoSignIn(backEnd);
  followPendingCalendars(database);
  followMergedCustomers(database);
  followMovedEntries(database);
  const copies = compareCopies(database);

  const limiter = createLimiter();
  const sendReset = createResetMail(accounts, outbox);
  let page: Awaited<ReturnType<PageSource>> | undefined;
  // Listeners are called in the order in which they were added, so this one decides before any
  // that `serveDatabase` adds. While `page` is unset, only `/.ws` gets through. Once there is a
  // page source, other paths are left open for its own sockets, but foreign origins are still
  // turned away.
  server.on('upgrade', (request: IncomingMessage, socket: Duplex) => {
    const isKnown = page || request.url?.split('?')[0] === '/.ws';
    if (!isKnown || origins.isForeign(request)) socket.destroy();
  });
  const sockets = serveDatabase({
    server,
    database,
    identify: (token) => accounts.identify(token),
    // Each amendment gets the writes as the one before has left them, so their order matters.
    // `copies` is told of the writes as they came in, before any change.
    amend: (name, writes) => {
      copies.expect(name, writes);
      const ofVisits = [withPresentVisits, withDeletionsKept, withPaymentsKept];
      const amendments = [...ofVisits, withMovesJoined, withSkillsJoined, withFirstEnds];
      return amendments.reduce((amended, amend) => amend(database, name, amended), writes);
    },
  });
  const requests = followRequests(backEnd, requestHandlers);
  const clock = startClock(backEnd);
  // While it is being built, tablets that were at work knock at the database's door already.
  page = await pageSource?.(server);
  // The built application is served only if no page source draws the page. With one, requests that
  // no endpoint takes go to its handler; without one they end as not found.
  const endpoints: Endpoint[] = [
    pageSettingsEndpoint(settings.environment, {
      algoliaApiKey: searchKeys.catalogue,
      hasPrinter: settings.printer !== undefined,
    }),
    accountsEndpoint({ accounts, invitations, limiter, sendReset }),
    resetPage(accounts, limiter, sendReset),
    functionsEndpoint(backEnd),
    paymentPages(database),
    professionalPage,
    remoteControlEndpoint(database),
    partitionEndpoint(database),
    timeZoneEndpoint(),
    readersEndpoint(database),
    searchEndpoint(database, searchKeys, history),
    sockets.endpoint,
    controlEndpoint(secret, (words) => command(words, backEnd)),
    ...(page ? [] : [staticFiles(settings.appDir)]),
  ];
  handle = serveEndpoints(endpoints, origins, page?.handle ?? notFound);
  if (!page) await announceBuild(settings.appDir, database);

  return {
    address,
    port,
    ...(demo ? { demo } : {}),
    backEnd,
    async close() {
      // Takes no new connections from now on, but settles only when the last open one has ended.
      // Awaiting it here would hold up the steps below that end them.
      const closed = new Promise((resolve) => server.close(resolve));
      await page?.close();
      await sockets.close();
      // Connections without a request under way can go at once; without this they could use up the
      // whole two seconds.
      server.closeIdleConnections();
      // Answers that are under way get a moment; connections that are kept open for later ones don't.
      const patience = setTimeout(() => {
        for (const socket of connections) socket.destroy();
      }, 2000);
      await closed;
      clearTimeout(patience);
      // Whatever still works with the database is closed before the database itself.
      await requests.close();
      await copies.close();
      await clock.close();
      await removeControlFile(dataDir);
      await database.close();
    },
  };
}
