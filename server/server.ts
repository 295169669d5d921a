import { existsSync } from 'node:fs';
import { mkdir, readFile } from 'node:fs/promises';
import http, { type IncomingMessage, type ServerResponse } from 'node:http';
import https from 'node:https';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import type { Duplex } from 'node:stream';
import { Accounts } from './accounts/accounts';
import { accountsEndpoint } from './accounts/endpoint';
import { openInvitations } from './accounts/invitations';
import { createLimiter } from './accounts/limiter';
import { createResetMail, resetPage } from './accounts/resetPage';
import { createTokens } from './accounts/tokens';
import type { BackEnd } from './backEnd';
import {
  controlEndpoint,
  isRunning,
  newControlSecret,
  readControlFile,
  removeControlFile,
  writeControlFile,
} from './control/endpoint';
import { announceBuild } from './control/newBuild';
import { remoteControlEndpoint } from './control/orders';
import { openDatabase } from './database/database';
import { serveDatabase } from './database/serve';
import { functionsEndpoint } from './functions/endpoint';
import type { Endpoint } from './http/exchange';
import { originFinder } from './http/origin';
import { pageSettingsEndpoint } from './http/pageSettings';
import { serveEndpoints } from './http/serve';
import { partitionEndpoint, timeZoneEndpoint } from './http/services';
import { staticFiles } from './http/staticFiles';
import { type DemoSignIn, installDemo } from './installation';
import { openOutbox } from './outbox';
import { searchEndpoint } from './search/endpoint';
import { openSearchKeys } from './search/keys';
import { openSecret } from './secret';
import { type ServerSettings, SettingError } from './settings';

export interface RunningServer {
  /** Where this machine reaches it. */
  address: string;
  port: number;
  /** How to sign in to the demo salon, while that still works. */
  demo?: DemoSignIn;
  backEnd: BackEnd;
  close(): Promise<void>;
}

/** Draws the page from its sources, for developers; without it the built application is served. */
export type PageSource = (server: http.Server) => Promise<{ handle: Handler; close(): Promise<void> }>;

type Handler = (request: IncomingMessage, response: ServerResponse) => void;

const notFound: Handler = (_request, response) => {
  response.writeHead(404, { 'Content-Type': 'text/plain; charset=utf-8' }).end('Not found\n');
};

/** The first start prepares a salon, which can take some seconds. */
const answerWhileStarting: Handler = (_request, response) => {
  response.writeHead(503, { 'Content-Type': 'text/html; charset=utf-8', 'Retry-After': '1', Connection: 'close' });
  response.end('<!doctype html><meta http-equiv="refresh" content="1"><title>BrivanePro</title>…');
};

const refuseOtherSockets = ({ url = '' }: IncomingMessage, socket: Duplex) => {
  if (url.split('?')[0] !== '/.ws') socket.destroy();
};

const anyHost = ['0.0.0.0', '::'];

/** Two servers on one folder would not see each other's changes. */
async function refuseSecondServer(dataDir: string) {
  const other = await readControlFile(dataDir);
  if (other && (await isRunning(other))) {
    throw new SettingError(`BrivanePro already runs on this data, at ${other.address}.`);
  }
}

async function listen(server: http.Server, port: number, host: string): Promise<number> {
  await new Promise<void>((resolve, reject) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      const reasons: Record<string, string> = {
        EADDRINUSE: `Port ${port} is taken by another program. Choose a free one: PORT=${port + 1} npm start`,
        EACCES: `Port ${port} needs more rights. Choose one from 1024 on.`,
        EADDRNOTAVAIL: `HOST is "${host}", which is no address of this machine.`,
        ENOTFOUND: `HOST is "${host}", which is no address of this machine.`,
      };
      const reason = reasons[error.code ?? ''];
      reject(reason ? new SettingError(reason) : error);
    });
    server.listen(port, host, resolve);
  });
  const address: AddressInfo | string | null = server.address();
  return typeof address === 'object' && address ? address.port : port;
}

async function readCertificate({ tls }: ServerSettings) {
  if (!tls) return undefined;
  try {
    return { cert: await readFile(tls.cert), key: await readFile(tls.key) };
  } catch (error) {
    throw new SettingError(`The certificate cannot be read: ${error instanceof Error ? error.message : error}`);
  }
}

async function openBackEnd(dataDir: string) {
  const keyFor = await openSecret(dataDir);
  const database = await openDatabase(join(dataDir, 'tree'));
  const accounts = new Accounts(database, createTokens(keyFor));
  const invitations = openInvitations(database, accounts);
  const outbox = openOutbox(join(dataDir, 'outbox'));
  const searchKeys = openSearchKeys(database, keyFor);
  return { database, accounts, invitations, outbox, searchKeys } satisfies BackEnd;
}

/** Fills an empty data folder and does nothing else. */
export async function prepareData({ dataDir, salon }: ServerSettings) {
  await mkdir(dataDir, { recursive: true, mode: 0o700 });
  const backEnd = await openBackEnd(dataDir);
  await installDemo(backEnd, salon);
  await backEnd.database.close();
}

export interface Surroundings {
  pageSource?: PageSource;
  /** Fills an empty data folder somewhere else, whose memory doesn't count here. */
  prepareData?(): Promise<void>;
}

export async function startServer(
  settings: ServerSettings,
  { pageSource, prepareData }: Surroundings = {},
): Promise<RunningServer> {
  const { dataDir, host } = settings;
  await mkdir(dataDir, { recursive: true, mode: 0o700 });
  await refuseSecondServer(dataDir);
  const certificate = await readCertificate(settings);
  const server = certificate ? https.createServer(certificate) : http.createServer();
  let handle = answerWhileStarting;
  server.on('request', (request, response) => handle(request, response));
  const port = await listen(server, settings.port, host);
  const nearHost = anyHost.includes(host) ? '127.0.0.1' : host;
  const address = `${certificate ? 'https' : 'http'}://${nearHost.includes(':') ? `[${nearHost}]` : nearHost}:${port}`;

  if (!existsSync(join(dataDir, 'tree'))) await prepareData?.();
  const backEnd = await openBackEnd(dataDir);
  const { database, accounts, invitations, outbox, searchKeys } = backEnd;
  const demo = await installDemo(backEnd, settings.salon);

  const limiter = createLimiter();
  const sendReset = createResetMail(accounts, outbox);
  const secret = newControlSecret();
  const page = await pageSource?.(server);
  const endpoints: Endpoint[] = [
    pageSettingsEndpoint(settings.environment, searchKeys.catalogue),
    accountsEndpoint({ accounts, invitations, limiter, sendReset }),
    resetPage(accounts, limiter, sendReset),
    functionsEndpoint(backEnd),
    remoteControlEndpoint(database),
    partitionEndpoint(database),
    timeZoneEndpoint(),
    searchEndpoint(database, searchKeys),
    controlEndpoint(secret, database),
    ...(page ? [] : [staticFiles(settings.appDir)]),
  ];
  handle = serveEndpoints(endpoints, originFinder(address, certificate?.cert), page?.handle ?? notFound);
  const sockets = serveDatabase({ server, database, identify: (token) => accounts.identify(token) });
  if (!page) server.on('upgrade', refuseOtherSockets);
  if (!page) await announceBuild(settings.appDir, database);
  await writeControlFile(dataDir, { address, secret });

  return {
    address,
    port,
    ...(demo ? { demo } : {}),
    backEnd,
    async close() {
      const closed = new Promise((resolve) => server.close(resolve));
      await page?.close();
      await sockets.close();
      server.closeIdleConnections();
      // Answers that are under way get a moment; connections that are kept open for later ones don't.
      const patience = setTimeout(() => server.closeAllConnections(), 2000);
      await closed;
      clearTimeout(patience);
      await removeControlFile(dataDir);
      await database.close();
    },
  };
}
