/**
 * The server answers, and the code is missing all the same. Safari and Firefox never ask again for what they didn't get:
 * only a page that is loaded anew does.
 */
export class MissingCode extends Error {}

const PAUSE = 2000;

/** Files that the page has fetched ahead of their use, and didn't get. */
const lost = new Set<string>();

globalThis.addEventListener?.(
  'error',
  ({ target }) => {
    if (target instanceof HTMLLinkElement) lost.add(target.href);
  },
  true,
);

async function serverAnswers(): Promise<boolean> {
  try {
    const { ok } = await fetch(location.href, { method: 'HEAD', cache: 'no-store' });
    // Safari takes them for missing, also on a new page, until they are asked for in another way, and not past its memory.
    await Promise.allSettled([...lost].map((address) => fetch(address, { method: 'HEAD' })));
    return ok;
  } catch {
    return false;
  }
}

/**
 * Loads a part of the application's code. Without a connection a page waits for one, in place of failing for good. A
 * tablet that changes its network is back before it can ask: only what fails twice is missing on the server.
 */
export async function loadCode<Module>(load: () => Promise<Module>): Promise<Module> {
  let hadServer = false;
  while (true) {
    try {
      return await load();
    } catch (error) {
      if (typeof location === 'undefined') throw error;
      const hasServer = await serverAnswers();
      if (hasServer && hadServer) throw new MissingCode('Code of the application is missing.', { cause: error });
      hadServer = hasServer;
      if (!hasServer) await new Promise((resolve) => setTimeout(resolve, PAUSE));
    }
  }
}
