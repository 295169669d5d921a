/*
 * Keeps one tree per database and lets listeners hear of each write by comparing their node before
 * and after it. Calls take the same way through serve as in the worker, so answers and events
 * reach the page as messages. The returned read and write go to the trees directly: a test can
 * look at or change what is stored, and listeners hear of that too, but no write event follows.
 */
import { parsePath } from '../../../server/database/paths';
import { isBranch, replacedWithin, storable, type Value, within } from '../../../server/database/values';
import { BVFirebaseManager } from './BVFirebaseManager';
import type { FirebaseEvent, FirebaseOperations, Stored } from './protocol';
import { serve } from './serve';

const nothing = async () => undefined;

interface Listener {
  readonly database: string;
  readonly path: string;
  readonly hear: (former: Value, present: Value) => void;
}

const childrenOf = (value: Value) => (isBranch(value) ? value : {});

const WHOLE_NUMBER = /^(0|[1-9]\d*)$/;

/** As the official client gives it out: a record whose keys count from 0 is a list again. */
function givenOut(value: Value): Stored {
  if (!isBranch(value)) return value;
  const entries = Object.entries(value).map(([key, child]): [string, Stored] => [key, givenOut(child)]);
  // Keys 0, 1 and 3 make a list with a hole, since 3 is below 6. Keys 0 and 9 stay a record, since
  // 9 isn't below 4.
  const isList =
    entries.length > 0 && entries.every(([key]) => WHOLE_NUMBER.test(key) && Number(key) < entries.length * 2);
  return isList ? Object.assign([], Object.fromEntries(entries)) : Object.fromEntries(entries);
}

/**
 * Databases in memory, in place of the client that runs in the worker: for tests that play tasks and screens for long and
 * look at what is stored. Everything is allowed and confirmed at once, and queries find all children.
 */
export function startMemoryDatabases() {
  const trees = new Map<string, Value>();
  const listeners = new Map<number, Listener>();
  let keys = 0;

  const read = (database: string, path: string): Value => within(trees.get(database) ?? null, parsePath(path));

  function write(database: string, values: Readonly<Record<string, unknown>>) {
    const followed = [...listeners.values()].filter((listener) => listener.database === database);
    // Has to be read before the first value is set, or there would be no difference to tell.
    const former = followed.map(({ path }) => read(database, path));
    for (const [text, value] of Object.entries(values)) {
      const path = parsePath(text);
      // Read when asked for, so a value sees what earlier paths of the same write have stored.
      const server = { now: Date.now(), current: () => read(database, text) };
      trees.set(database, replacedWithin(trees.get(database) ?? null, path, storable(value, path, server)));
    }
    for (const [index, { path, hear }] of followed.entries()) hear(former[index] ?? null, read(database, path));
  }

  const operations = (tell: (event: FirebaseEvent) => void): FirebaseOperations => ({
    read: async (database, path) => givenOut(read(database, path)),
    async write(database, number, values) {
      write(database, values);
      // Comes after the listeners' events, which write has queued by now.
      tell({ about: 'write', write: number });
    },
    newKeys: async (_database, _path, count) =>
      Array.from({ length: count }, () => {
        keys += 1;
        // Padding keeps the keys in order of creation when sorted as text, up to 99999.
        return `key${String(keys).padStart(5, '0')}`;
      }),
    async listenToValue(listener, database, path) {
      const hear = (former: Value, value: Value) => {
        // Compared by identity: a branch counts as unchanged only while it is the same object.
        if (value !== former) tell({ about: 'value', listener, value: givenOut(value) });
      };
      listeners.set(listener, { database, path, hear });
      tell({ about: 'value', listener, value: givenOut(read(database, path)) });
    },
    async listenToChildren(listener, database, path) {
      const hear = (before: Value, after: Value) => {
        const [former, present] = [childrenOf(before), childrenOf(after)];
        // Keys of both sides, so that removed children are told as well, each key once.
        for (const key of new Set([...Object.keys(former), ...Object.keys(present)])) {
          const value = present[key] ?? null;
          if (value === (former[key] ?? null)) continue;
          tell({ about: 'child', listener, key, value: givenOut(value), isRemoved: value === null });
        }
      };
      // Nothing is awaited between this and the read below, so no write can slip in between and be
      // missed or told twice.
      listeners.set(listener, { database, path, hear });
      return givenOut(childrenOf(read(database, path)));
    },
    stopListening: async (listener) => void listeners.delete(listener),
    watchConnection: async () => tell({ about: 'connection', connected: true }),
    watchAccount: async () => tell({ about: 'account', uid: 'pro' }),
    reserveNumber: async () => 1,
    freeNumber: nothing,
    forgetWrites: nothing,
    reconnect: nothing,
    hangUp: nothing,
    signIn: async () => true,
    signInWithToken: nothing,
    signOut: nothing,
    createAccount: async () => 'pro',
    confirmPassword: async () => true,
    sendPasswordReset: nothing,
    setLanguage: nothing,
    token: async () => 'token',
  });

  BVFirebaseManager.startWith(async (receive) => serve(async (tell) => operations(tell), receive));
  return { read, write };
}
