/**
 * Gives each window of the browser a place of its own: 0, 1, 2, … Pages that came over plain http have no locks, but a
 * browser never renews a database that another page has open, and it lets go of it when that page is gone, however it
 * went. So an open database is the sign that a place is taken.
 */

const nameOf = (place: number) => `brivane-window-${place}`;

/** An answer that takes longer comes only when the holder has left. */
const LONGEST_ANSWER = 500;

function open(name: string, version?: number): Promise<{ database: IDBDatabase; isRenewed: boolean }> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open(name, version);
    let isRenewed = false;
    request.onupgradeneeded = () => {
      isRenewed = true;
    };
    request.onsuccess = () => resolve({ database: request.result, isRenewed });
    request.onerror = () => reject(request.error);
  });
}

/** A database that nothing refers to is closed by the browser, and its place would count as free. */
const holding = new Set<IDBDatabase>();

/** Resolves when nobody else holds the place, with the way to leave it. */
async function hold(place: number): Promise<() => void> {
  while (true) {
    const { database: found } = await open(nameOf(place));
    const next = found.version + 1;
    found.close();
    const { database, isRenewed } = await open(nameOf(place), next);
    if (isRenewed) {
      holding.add(database);
      return () => {
        holding.delete(database);
        database.close();
      };
    }
    // Another window was faster by a moment.
    database.close();
  }
}

/** Whether a window that is still open has this place. */
export async function isTaken(place: number): Promise<boolean> {
  const held = hold(place);
  held.then(
    (leave) => leave(),
    (error: unknown) => console.warn(`The place ${place} of a window could not be asked for.`, error),
  );
  return Promise.race([
    held.then(() => false),
    new Promise<true>((resolve) => setTimeout(() => resolve(true), LONGEST_ANSWER)),
  ]);
}

/** Takes the first free place. */
export async function takePlace(): Promise<number> {
  for (let place = 0; ; place += 1) {
    const held = hold(place);
    const isOurs = await Promise.race([
      held.then(() => true),
      new Promise<false>((resolve) => setTimeout(() => resolve(false), LONGEST_ANSWER)),
    ]);
    if (isOurs) return place;
    held.then(
      (leave) => leave(),
      (error: unknown) => console.warn(`The place ${place} of a window could not be asked for.`, error),
    );
  }
}
