import { execFileSync, spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Page, webkit } from 'playwright-core';
import { freePort } from './salon';

const LIBRARIES = '/usr/lib';
/** Stands in for the screen that the browser needs. */
const SCREEN = '/usr/bin/Xvfb';

/** The browser that comes with Debian's WebKit, the engine of Safari. */
function findWebKit(): string {
  const folders = existsSync(SCREEN) ? readdirSync(LIBRARIES) : [];
  const programs = folders.map((folder) => join(LIBRARIES, folder, 'webkit2gtk-4.1/MiniBrowser'));
  const found = programs.find((program) => existsSync(program));
  if (!found) throw new Error('WebKit is not installed.');
  return found;
}

/** The addresses under which the browser lets its pages be driven. */
async function drivenPages(inspector: string): Promise<string[]> {
  const list = await fetch(`http://${inspector}/`).then(
    (answer) => answer.text(),
    () => '',
  );
  return [...list.matchAll(/\/socket\/[\d/]+\/WebPage/g)].map(([path]) => `ws://${inspector}${path}`);
}

/** Playwright asks for the pages in a form of its own. */
async function tellPages(pages: readonly string[]) {
  const list = JSON.stringify(pages.map((webSocketDebuggerUrl) => ({ webSocketDebuggerUrl })));
  const port = await freePort();
  const server = createServer((_, answer) => answer.setHeader('content-type', 'application/json').end(list));
  await once(server.listen(port, '127.0.0.1'), 'listening');
  return { address: `http://127.0.0.1:${port}`, close: () => server.close() };
}

export interface IPad {
  /** The window that is seen. */
  front: Page;
  /** The one that is hidden behind it. */
  back: Page;
  /** Ends the process that keeps all databases, as the system does while the browser is in the background. */
  loseStorage(): void;
  close(): Promise<void>;
}

/** Opens a browser as iPads have it, with two windows. */
export async function openIPad(): Promise<IPad> {
  const program = findWebKit();
  const home = mkdtempSync(join(tmpdir(), 'ipad-'));
  const screen = spawn(SCREEN, ['-displayfd', '1', '-screen', '0', '1280x900x24', '-nolisten', 'tcp'], {
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  const [display] = await once(screen.stdout, 'data');
  const inspector = `127.0.0.1:${await freePort()}`;
  const browser = spawn(program, ['about:blank', 'about:blank'], {
    env: {
      ...process.env,
      DISPLAY: `:${String(display).trim()}`,
      HOME: home,
      XDG_DATA_HOME: home,
      XDG_CACHE_HOME: home,
      TZ: 'Europe/Paris',
      WEBKIT_DISABLE_DMABUF_RENDERER: '1',
      WEBKIT_INSPECTOR_HTTP_SERVER: inspector,
    },
    stdio: 'ignore',
    detached: true,
  });
  const end = () => {
    // With all processes that it has started.
    if (browser.pid && browser.exitCode === null) process.kill(-browser.pid, 'SIGKILL');
    screen.kill('SIGKILL');
    rmSync(home, { recursive: true, force: true });
  };
  process.once('exit', end);
  let pages = await drivenPages(inspector);
  for (let tries = 0; pages.length < 2 && tries < 200; tries += 1) {
    await new Promise((resolve) => setTimeout(resolve, 100));
    pages = await drivenPages(inspector);
  }
  const list = await tellPages(pages);
  const driver = await webkit.connectOverCDP(list.address);
  const [front, back] = driver.contexts().flatMap((context) => context.pages());
  if (!front || !back) throw new Error('WebKit has not opened its two windows.');
  return {
    front,
    back,
    loseStorage() {
      const processes = execFileSync('ps', ['-eo', 'pid=,ppid=,comm='], { encoding: 'utf8' });
      const [, keeper] = new RegExp(`(\\d+) +${browser.pid} WebKitNetwork`).exec(processes) ?? [];
      process.kill(Number(keeper), 'SIGKILL');
    },
    async close() {
      await driver.close();
      list.close();
      process.off('exit', end);
      end();
    },
  };
}
