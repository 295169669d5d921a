const PAUSE = 2000;

async function serverAnswers(): Promise<boolean> {
  try {
    return (await fetch(location.href, { method: 'HEAD', cache: 'no-store' })).ok;
  } catch {
    return false;
  }
}

/**
 * Loads a part of the application's code. Without a connection a page waits for one, in place of failing for good. On the
 * server a missing file stays missing.
 */
export async function loadCode<Module>(load: () => Promise<Module>): Promise<Module> {
  while (true) {
    try {
      return await load();
    } catch (error) {
      if (typeof location === 'undefined' || (await serverAnswers())) throw error;
      await new Promise((resolve) => setTimeout(resolve, PAUSE));
    }
  }
}
