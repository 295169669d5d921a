import type { Build } from './buildPlugin';
import { isReachable } from './network';
import { storage } from './storage';

const CACHE = 'application';
const INSTALLED = 'installedBundle';
const PAUSE = 1000;

const labelOfPage = (): string | undefined =>
  document.querySelector<HTMLMetaElement>('meta[name="build"]')?.content || undefined;

const addressOf = (file: string): string => new URL(`${import.meta.env.BASE_URL}${file}`, location.href).href;

/** What the server has, if it tells. */
async function newestBuild(): Promise<Build | undefined> {
  const response = await fetch(addressOf('build.json'), { cache: 'no-cache' });
  return response.ok ? response.json() : undefined;
}

/** Of the six connections that a browser opens to a server, two stay free for what somebody taps. */
const FETCHED_AT_ONCE = 4;

async function forEachFile({ files }: Build, fetchFile: (address: string) => Promise<void>): Promise<void> {
  const waiting = files.map(addressOf).values();
  const fetchNext = async () => {
    for (const address of waiting) await fetchFile(address);
  };
  await Promise.all(Array.from({ length: FETCHED_AT_ONCE }, fetchNext));
}

/** Keeps a whole build on the device. The page itself comes last, so that it never asks for files that are missing. */
async function keep(build: Build): Promise<void> {
  const cache = await caches.open(CACHE);
  await forEachFile(build, async (address) => {
    if (!(await cache.match(address))) await cache.add(address);
  });
  await cache.addAll([new Request(addressOf(''), { cache: 'no-cache' }), addressOf('settings.json')]);
  const needed = new Set([...build.files.map(addressOf), addressOf(''), addressOf('settings.json')]);
  for (const request of await cache.keys()) {
    if (!needed.has(request.url)) await cache.delete(request);
  }
}

/**
 * Fetches a whole build once, so that the browser's own memory has every screen when the connection is lost. Files never
 * change under their name, and are not asked for again.
 */
const remember = (build: Build): Promise<void> =>
  forEachFile(build, async (address) => {
    const response = await fetch(address, { priority: 'low' });
    // Only a file that was read to its end is remembered.
    await response.arrayBuffer();
  });

/** Only pages that came over https, or from this very machine, may keep themselves. */
const canKeep = (): boolean => 'serviceWorker' in navigator && 'caches' in globalThis;

/** The build of the application that runs, and the newer one that the server may have. */
export const bundle = {
  /** The build that runs when it was installed as an update, else nothing. */
  async running(): Promise<{ readonly label: string } | undefined> {
    const label = labelOfPage();
    return label && label === (await storage.get(INSTALLED)) ? { label } : undefined;
  },

  /** Fetches a newer build when there is one. True when it waits for a restart. */
  async install(): Promise<boolean> {
    const label = labelOfPage();
    const build = label ? await newestBuild() : undefined;
    if (!build || build.label === label) return false;
    if (canKeep()) await keep(build);
    await storage.set(INSTALLED, build.label);
    return true;
  },

  restart: (): void => location.reload(),

  /** For when nobody has asked for it: a tablet that has just woken up may have no network yet, and would lose the page. */
  async restartOnceReachable(): Promise<void> {
    while (!(await isReachable())) await new Promise((resolve) => setTimeout(resolve, PAUSE));
    location.reload();
  },

  /** The running build has started well: from now on it works, and where the browser allows it starts, without a network. */
  async notifyReady(): Promise<void> {
    if (!labelOfPage()) return;
    if (canKeep()) await navigator.serviceWorker.register(addressOf('service-worker.js'));
    const build = await newestBuild();
    if (!build || build.label !== labelOfPage()) return;
    await remember(build);
    if (canKeep()) await keep(build);
  },
};
