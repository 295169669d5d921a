import { openDatabase } from './databases';

/**
 * Gives each window of the browser a place of its own: 0, 1, 2, … Pages that came over plain http have no locks, but a
 * browser never renews a database that another page has open, and it lets go of it when that page is gone, however it
 * went. So an open database is the sign that a place is taken.
 */

const nameOf = (place: number) => `brivane-window-${place}`;

/** An answer that takes longer comes only when the holder has left. */
const LONGEST_ANSWER = 500;
/** After the storage was lost, it is only starting, and may fail at first. */
const LONGEST_RETURN = 5000;
const PAUSE = 50;

/** A database that nothing refers to is closed by the browser, and its place would count as free. */
const holding = new Set<IDBDatabase>();

export type OnLost = (place: number) => void;

/** Resolves when nobody else holds the place, with the way to leave it. */
async function hold(place: number, onLost?: OnLost): Promise<() => void> {
  while (true) {
    const found = await openDatabase(nameOf(place));
    const next = found.version + 1;
    found.close();
    let isRenewed = false;
    const database = await openDatabase(nameOf(place), next, () => {
      isRenewed = true;
    });
    if (isRenewed) {
      holding.add(database);
      database.onclose = () => {
        holding.delete(database);
        onLost?.(place);
      };
      return () => {
        // An iPad that loses its storage tells this of a place that was left long ago, too.
        database.onclose = null;
        holding.delete(database);
        database.close();
      };
    }
    // Another window was faster by a moment.
    database.close();
  }
}

/** Takes the place when it is free within this time. */
async function take(place: number, time: number, onLost?: OnLost): Promise<(() => void) | undefined> {
  const held = hold(place, onLost);
  const leave = await Promise.race([
    held,
    new Promise<undefined>((resolve) => setTimeout(() => resolve(undefined), time)),
  ]);
  if (!leave) {
    held.then(
      (leaveLater) => leaveLater(),
      (error: unknown) => console.warn(`The place ${place} of a window could not be asked for.`, error),
    );
  }
  return leave;
}

/** Whether a window that is still open has this place. */
export async function isTaken(place: number): Promise<boolean> {
  const leave = await take(place, LONGEST_ANSWER);
  leave?.();
  return !leave;
}

/** Takes the first free place. The browser can lose it together with its storage. */
export async function takePlace(onLost: OnLost): Promise<number> {
  for (let place = 0; ; place += 1) if (await take(place, LONGEST_ANSWER, onLost)) return place;
}

/** Takes a place that was lost, unless another window was faster. */
export async function takeAgain(place: number, onLost: OnLost): Promise<boolean> {
  const lastMoment = Date.now() + LONGEST_RETURN;
  while (true) {
    try {
      return Boolean(await take(place, lastMoment - Date.now(), onLost));
    } catch (error) {
      if (Date.now() > lastMoment) throw error;
      await new Promise((resolve) => setTimeout(resolve, PAUSE));
    }
  }
}
