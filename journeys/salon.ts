import { type ChildProcess, spawn } from 'node:child_process';
import { randomInt } from 'node:crypto';
import { once } from 'node:events';
import { rmSync } from 'node:fs';
import { cp, mkdtemp, rm } from 'node:fs/promises';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, type BrowserContextOptions, chromium, firefox, type Page } from 'playwright-core';
import { awaitNewDay } from '../server/newDay.fake';
import { browserName, findBrowser } from './browsers';

/** The setting with the folder of a demo salon that can be copied. Its visits lie around the day on which it was made. */
export const draftOfToday = () => `SALON_OF_${new Date().toLocaleDateString('fr-CA', { timeZone: 'Europe/Paris' })}`;

interface SalonOptions {
  salon?: 'normal' | 'large';
  /** More settings for the server, such as HOST or BRIVANE_ENV. */
  env?: Record<string, string>;
}

export interface Salon {
  address: string;
  port: number;
  dataDir: string;
  demo: { email: string; password: string };
  /** The process of the running server, for measuring it. */
  processId(): number;
  /** Ends the server in good order, or from one moment to the next. */
  stop(signal?: 'SIGTERM' | 'SIGKILL'): Promise<void>;
  /** Starts it again on the same data and the same port. */
  start(): Promise<void>;
  /** What the server prints from now on reaches nobody. */
  closeTerminal(): void;
  /** Runs `npm run control -- WORDS`. */
  control(...words: string[]): Promise<string>;
  /** Ends the server and removes its data. */
  close(): Promise<void>;
}

/**
 * A port that stays free until a server takes it, and while it is started again: it lies below those that systems give to
 * connections.
 */
export async function freePort(): Promise<number> {
  const port = randomInt(20_000, 32_000);
  const probe = createServer().listen(port, '127.0.0.1');
  const isFree = await once(probe, 'listening').then(
    () => true,
    () => false,
  );
  if (!isFree) return freePort();
  probe.close();
  await once(probe, 'close');
  return port;
}

async function waitUntilReady(server: ChildProcess, address: string, log: () => string) {
  const lastMoment = Date.now() + 120_000;
  while (Date.now() < lastMoment) {
    if (server.exitCode !== null) throw new Error(`The server ended with ${server.exitCode}:\n${log()}`);
    const response = await fetch(`${address}/settings.json`).catch(() => undefined);
    if (response?.ok && log().includes('is ready')) return;
    await new Promise((resolve) => setTimeout(resolve, 25));
  }
  throw new Error(`The server did not start:\n${log()}`);
}

/** Starts the built back end with a demo salon of its own. */
export async function openSalon({ salon = 'normal', env = {} }: SalonOptions = {}): Promise<Salon> {
  await awaitNewDay();
  const dataDir = await mkdtemp(join(tmpdir(), 'brivane-'));
  const draft = process.env[draftOfToday()];
  if (draft && salon === 'normal') await cp(draft, dataDir, { recursive: true });
  const port = await freePort();
  const address = `http://127.0.0.1:${port}`;
  const settings = { ...process.env, NODE_ENV: 'production', ...env, PORT: String(port), DATA_DIR: dataDir };
  let server: ChildProcess | undefined;
  let printed = '';

  async function start() {
    const started = spawn(process.execPath, ['dist/server/index.js', '--salon', salon], { env: settings });
    server = started;
    printed = '';
    const keep = (part: Buffer) => {
      printed += part;
    };
    started.stdout.on('data', keep);
    started.stderr.on('data', keep);
    await waitUntilReady(started, address, () => printed);
  }

  async function stop(signal: 'SIGTERM' | 'SIGKILL' = 'SIGTERM') {
    if (!server || server.exitCode !== null || server.signalCode !== null) return;
    const ended = once(server, 'exit');
    server.kill(signal);
    await ended;
  }

  // No server outlives the process that has started it, however that ends.
  const abandon = () => {
    server?.kill('SIGKILL');
    rmSync(dataDir, { recursive: true, force: true });
  };
  process.once('exit', abandon);

  async function close() {
    await stop();
    await rm(dataDir, { recursive: true, force: true });
    process.off('exit', abandon);
  }

  try {
    await start();
  } catch (error) {
    await close();
    throw error;
  }
  const signIn = /Demo sign-in\s+(\S+)\s+password: (\S+)/.exec(printed);
  return {
    address,
    port,
    dataDir,
    demo: { email: signIn?.[1] ?? '', password: signIn?.[2] ?? '' },
    processId: () => server?.pid ?? 0,
    start,
    stop,
    close,
    closeTerminal() {
      server?.stdout?.destroy();
      server?.stderr?.destroy();
    },
    async control(...words) {
      const command = spawn(process.execPath, ['scripts/control.mjs', ...words], { env: settings });
      let text = '';
      for await (const part of command.stdout) text += part;
      if (text === '') throw new Error(`The order "${words.join(' ')}" was not carried out.`);
      return text;
    },
  };
}

/** Errors of the page that nobody caught, and those that it wrote to its console. */
function collectErrors(page: Page): string[] {
  const errors: string[] = [];
  const note = (error: string) => {
    // Firefox reports each connection that ends.
    if (!/\bws:\/\//.test(error)) errors.push(error);
  };
  page.on('pageerror', (error) => note(error.stack ?? error.message));
  page.on('console', (message) => {
    if (message.type() === 'error') note(`${message.text()} (${message.location().url})`);
  });
  return errors;
}

export interface Tablet {
  page: Page;
  /** Stays empty as long as the page works without errors. */
  errors: string[];
  browser: Browser;
  close(): Promise<void>;
}

export interface TabletOptions extends BrowserContextOptions {
  /** The file that its camera sees. */
  film?: string;
  /** Whether it fetches the whole application, to have it without a connection: seconds of work that few journeys need. */
  keepsApplication?: boolean;
}

/** The page asks which files there are to keep, and is told that nobody knows. */
function keepNothing() {
  const { fetch } = globalThis;
  globalThis.fetch = async (address, options) =>
    String(address).endsWith('/build.json') ? new Response(null, { status: 404 }) : fetch(address, options);
}

const cameraWith = (film: string): string[] => [
  '--use-fake-device-for-media-stream',
  '--use-fake-ui-for-media-stream',
  `--use-file-for-fake-video-capture=${film}`,
];

const launch = (film?: string): Promise<Browser> =>
  browserName === 'firefox'
    ? firefox.launch({ executablePath: findBrowser(), channel: 'moz-firefox' })
    : chromium.launch({
        executablePath: findBrowser(),
        // The sandbox of the browser cannot be used by root.
        args: [...(process.getuid?.() === 0 ? ['--no-sandbox'] : []), ...(film ? cameraWith(film) : [])],
      });

/** Opens a page on a tablet of its own: French, touched, 1280 x 800, unless told otherwise. */
export async function openTablet(
  address: string,
  { film, keepsApplication = !process.env['VITEST'], ...options }: TabletOptions = {},
): Promise<Tablet> {
  const browser = await launch(film);
  const context = await browser.newContext({
    viewport: { width: 1280, height: 800 },
    hasTouch: browserName !== 'firefox',
    locale: 'fr-FR',
    timezoneId: 'Europe/Paris',
    ...options,
  });
  context.setDefaultTimeout(60_000);
  if (!keepsApplication) await context.addInitScript(keepNothing);
  const page = await context.newPage();
  const errors = collectErrors(page);
  await page.goto(address);
  return { page, errors, browser, close: () => browser.close() };
}
