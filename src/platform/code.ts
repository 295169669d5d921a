/**
 * The server answers, and the code is missing all the same. Safari and Firefox never ask again for what they didn't get:
 * only a page that is loaded anew does.
 */
export class MissingCode extends Error {}

const PAUSE = 2000;

async function serverAnswers(): Promise<boolean> {
  try {
    return (await fetch(location.href, { method: 'HEAD', cache: 'no-store' })).ok;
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
