/** What still works after the page's own was lost. */
let living: IDBFactory | undefined;

/** What is told of a database that is gone, and of what was being done in that moment. */
const LOSSES = ['UnknownError', 'InvalidStateError', 'AbortError'];

/** Whether the process behind a database has ended, and with it the database. */
export const isLost = (error: unknown): boolean => LOSSES.includes(Object(error).name);

/** Whether the page goes on without its own. Workers that it has started can't. */
export const goesOnWithoutOwn = (): boolean => living !== undefined;

const listeners = new Set<() => void>();

/** Tells whenever the browser has closed a database by itself. */
export const onLostDatabase = (listener: () => void): void => {
  listeners.add(listener);
};

function request(factory: IDBFactory, name: string, version?: number, renew?: (database: IDBDatabase) => void) {
  const opening = factory.open(name, version);
  return new Promise<IDBDatabase>((resolve, reject) => {
    opening.onupgradeneeded = () => renew?.(opening.result);
    opening.onsuccess = () => {
      const database = opening.result;
      database.addEventListener('close', () => {
        for (const listener of listeners) listener();
      });
      resolve(database);
    };
    opening.onerror = () => reject(opening.error);
  });
}

/**
 * Opens a database of the browser, and renews it when it is older than the version. An iPad ends the process behind all
 * databases while its browser is in the background, and the page never gets it back. A frame that is made afterwards
 * does, for as long as it stays on the page.
 */
export async function openDatabase(
  name: string,
  version?: number,
  renew?: (database: IDBDatabase) => void,
): Promise<IDBDatabase> {
  try {
    return await request(living ?? indexedDB, name, version, renew);
  } catch (error) {
    if (!isLost(error)) throw error;
    const frame = document.createElement('iframe');
    frame.hidden = true;
    document.body.append(frame);
    try {
      const factory: IDBFactory = Reflect.get(Object(frame.contentWindow), 'indexedDB');
      const database = await request(factory, name, version, renew);
      living = factory;
      return database;
    } catch (failure) {
      frame.remove();
      throw failure;
    }
  }
}
