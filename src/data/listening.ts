import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import type { FirebaseEvent, Query, Stored } from '../platform/firebase/protocol';

/** What a listener belongs to, and ends with. */
export type Belonging = 'salon' | 'account' | 'application';

/** First contents that come into the store together. Changes of one kind don't wait for the other. */
type Batch = 'calendars' | 'customers';

interface Target {
  /** One listener of each name: a new one takes the place of the former. */
  readonly name: string;
  readonly of: Belonging;
  readonly database: Promise<string>;
  readonly path: string;
  readonly query?: Query;
  readonly batch?: Batch;
}

export interface Child {
  readonly key: string;
  readonly value: Stored;
  readonly isRemoved: boolean;
}

interface Listener {
  readonly id: number;
  readonly of: Belonging;
  readonly batch?: Batch;
  readonly handle: (event: FirebaseEvent) => void;
  readonly start: () => Promise<unknown>;
}

let count = 0;
const listeners = new Map<string, Listener>();
const handlers = new Map<number, Listener>();
const refused = new Set<Listener>();

/** How many first contents are still being taken in, and the changes that wait for them. */
const batches: Record<Batch, { intakes: number; waiting: (() => void)[] }> = {
  calendars: { intakes: 0, waiting: [] },
  customers: { intakes: 0, waiting: [] },
};
let isConnected = false;

function letChangesPass(batch: Batch): void {
  const changes = batches[batch].waiting;
  batches[batch].waiting = [];
  for (const change of changes) change();
}

/**
 * Holds changes back while first contents are on their way into the store; else an older record could be put over a
 * newer one. Without a connection no contents come, and the own changes pass.
 */
export async function beforeChanges<Result>(batch: Batch, intake: () => Promise<Result>): Promise<Result> {
  batches[batch].intakes += 1;
  try {
    return await intake();
  } finally {
    // Whoever waited for the contents dispatches them within this turn.
    setTimeout(() => {
      batches[batch].intakes -= 1;
      if (batches[batch].intakes === 0) letChangesPass(batch);
    });
  }
}

BVFirebaseManager.listen((event) => {
  if (event.about === 'connection') {
    isConnected = event.connected;
    if (!isConnected) {
      letChangesPass('calendars');
      letChangesPass('customers');
    }
  }
  if (event.about === 'account' && event.uid) {
    const again = [...refused];
    refused.clear();
    for (const listener of again) listener.start();
  }
  if (!('listener' in event)) return;
  const listener = handlers.get(event.listener);
  if (!listener) return;
  const pass = () => {
    if (handlers.get(event.listener) === listener) listener.handle(event);
  };
  const batch = listener.batch && batches[listener.batch];
  if (batch && ((batch.intakes > 0 && isConnected) || batch.waiting.length > 0)) batch.waiting.push(pass);
  else pass();
});

export async function stopListening(name: string): Promise<void> {
  const listener = listeners.get(name);
  if (!listener) return;
  listeners.delete(name);
  handlers.delete(listener.id);
  refused.delete(listener);
  await BVFirebaseManager.call('stopListening', listener.id);
}

/** False once the salon was left, though its first contents may still be on their way into the store. */
export const isListening = (name: string): boolean => listeners.has(name);

/** Ends every listener of the salon that is left, or of the account that signs out. */
export function endListeners(...of: readonly Belonging[]): void {
  for (const [name, listener] of listeners) {
    if (of.includes(listener.of)) stopListening(name);
  }
}

function register<Result>(
  { name, of, batch }: Target,
  handle: (event: FirebaseEvent) => void,
  start: (id: number) => Promise<Result>,
): Promise<Result> {
  stopListening(name);
  count += 1;
  const id = count;
  const listener: Listener = { id, of, batch, handle, start: () => start(id) };
  listeners.set(name, listener);
  handlers.set(id, listener);
  return start(id);
}

/** Hands over the value at the path, also the first and also when there is none, and then after every change. */
export function listenToValue(target: Target, handle: (value: Stored) => void): Promise<void> {
  const { database, path, query, name, of } = target;
  return register(
    target,
    (event) => {
      if (event.about === 'value') handle(event.value);
      if (event.about !== 'refusedListener') return;
      const listener = listeners.get(name);
      // What everybody may read once signed in is asked for again then.
      if (listener && of === 'application') refused.add(listener);
      else console.warn(`Reading "${path}" was refused: ${event.reason}`);
    },
    async (id) => {
      const place = await database;
      // One that has ended by now would go on for ever.
      if (handlers.has(id)) await BVFirebaseManager.call('listenToValue', id, place, path, query);
    },
  );
}

/** Resolves with the first contents, key by key; later changes go to the handler one by one. */
export function listenToChildren(
  target: Target,
  handle: (child: Child) => void,
): Promise<Readonly<Record<string, Stored>>> {
  const { database, path, query, batch = 'calendars' } = target;
  return beforeChanges(batch, () =>
    register(
      { ...target, batch },
      (event) => {
        if (event.about === 'child') handle(event);
      },
      async (id) => {
        const place = await database;
        if (!handlers.has(id)) throw new Error(`Listening to "${path}" has ended.`);
        return BVFirebaseManager.call('listenToChildren', id, place, path, query);
      },
    ),
  );
}
