import { isLost, openDatabase } from './databases';

const NAME = 'brivane';
const STORE = 'settings';

let opened: Promise<IDBDatabase> | undefined;

function open(): Promise<IDBDatabase> {
  if (opened) return opened;
  const opening = openDatabase(NAME, 1, (database) => database.createObjectStore(STORE));
  const forget = () => {
    if (opened === opening) opened = undefined;
  };
  opening.then((database) => {
    database.onclose = forget;
  }, forget);
  opened = opening;
  return opening;
}

async function attempt<Result>(
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => IDBRequest<Result> | undefined,
): Promise<Result | undefined> {
  const transaction = (await open()).transaction(STORE, mode, { durability: 'strict' });
  const done = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error ?? new Error('The storage gave up.'));
  });
  const request = work(transaction.objectStore(STORE));
  await done;
  return request?.result;
}

/** Runs the work in one step: other windows see all of it or nothing. Resolves when it is kept. */
const inOneStep: typeof attempt = async (mode, work) => {
  try {
    return await attempt(mode, work);
  } catch (error) {
    if (!isLost(error)) throw error;
    // The storage went away in the middle of it, and nothing has told so yet.
    opened = undefined;
    return attempt(mode, work);
  }
};

const textOf = (value: unknown): string | null => (typeof value === 'string' ? value : null);

/** Texts by key that outlast the page, on this device and for all its windows. */
export const storage = {
  get: async (key: string): Promise<string | null> => textOf(await inOneStep('readonly', (store) => store.get(key))),

  set: async (key: string, value: string): Promise<void> => {
    await inOneStep('readwrite', (store) => store.put(value, key));
  },

  /** Keeps all the values while the key still holds the given text, and otherwise none: false. */
  replace: async (key: string, held: string | null, values: Readonly<Record<string, string>>): Promise<boolean> => {
    let isReplaced = false;
    await inOneStep('readwrite', (store) => {
      const current = store.get(key);
      current.onsuccess = () => {
        isReplaced = textOf(current.result) === held;
        if (isReplaced) for (const [each, value] of Object.entries(values)) store.put(value, each);
      };
      return undefined;
    });
    return isReplaced;
  },

  /** The value of the key, made now when there is none. Of two windows that ask at once, both get the same. */
  getOrMake: async (key: string, make: () => string): Promise<string> => {
    const made = make();
    let value = made;
    await inOneStep('readwrite', (store) => {
      const held = store.get(key);
      held.onsuccess = () => {
        const text = textOf(held.result);
        if (text === null) store.put(made, key);
        else value = text;
      };
      return undefined;
    });
    return value;
  },

  keys: async (): Promise<string[]> => ((await inOneStep('readonly', (store) => store.getAllKeys())) ?? []).map(String),

  removeMany: async (keys: readonly string[]): Promise<void> => {
    await inOneStep('readwrite', (store) => {
      for (const key of keys) store.delete(key);
      return undefined;
    });
  },
};
