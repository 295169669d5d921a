import { onApplicationState } from '../applicationState';
import { onNetworkStatus } from '../network';
import { readSettings } from '../settings';
import type { FirebaseEvent, FirebaseOperations, FromWorker, Stored, ToWorker } from './protocol';

type Receive = (message: FromWorker) => void;
type Send = (message: ToWorker) => void;

const PAUSE_BETWEEN_ATTEMPTS = 1000;

/** The worker is a file of its own, which on a poor network may be missing when the page is there. */
async function loadWorker(): Promise<Worker> {
  while (true) {
    const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });
    const hasLoaded = await new Promise<boolean>((resolve) => {
      worker.addEventListener('message', () => resolve(true), { once: true });
      worker.addEventListener('error', () => resolve(false), { once: true });
    });
    if (hasLoaded) return worker;
    console.warn('The database client could not be loaded.');
    await new Promise((resolve) => setTimeout(resolve, PAUSE_BETWEEN_ATTEMPTS));
  }
}

/** Starts the clients and gives the way to them. */
async function startWorker(receive: Receive): Promise<Send> {
  const worker = await loadWorker();
  worker.addEventListener('message', ({ data }: MessageEvent<FromWorker>) => receive(data));
  worker.addEventListener('error', (event) => console.error('The database client failed.', event.message));
  worker.postMessage(await readSettings());
  // Nobody tells a worker that the network is gone, or back.
  onNetworkStatus((isThere) => BVFirebaseManager.call(isThere ? 'reconnect' : 'hangUp'));
  onApplicationState((state) => state === 'active' && BVFirebaseManager.call('reconnect'));
  return (message) => worker.postMessage(message);
}

interface Pending {
  /** What has come of a large record. */
  readonly parts: Record<string, Stored>;
  readonly resolve: (result: Stored) => void;
  readonly reject: (error: Error) => void;
}

let start: (receive: Receive) => Promise<Send> = startWorker;
let link: Promise<Send> | undefined;
let calls = 0;
const pending = new Map<number, Pending>();
const listeners = new Set<(event: FirebaseEvent) => void>();

function receive(message: FromWorker): void {
  if ('event' in message) {
    for (const listener of listeners) listener(message.event);
    return;
  }
  if ('part' in message) {
    Object.assign(pending.get(message.part)?.parts ?? {}, JSON.parse(message.json));
    return;
  }
  const call = pending.get(message.answer);
  pending.delete(message.answer);
  const { failure } = message;
  if (failure) call?.reject(Object.assign(new Error(failure.message), { code: failure.code }));
  else if (call && Object.keys(call.parts).length > 0) call.resolve(Object.assign(call.parts, message.result));
  else call?.resolve(message.result);
}

/** The page's side of the database and its accounts. Calls are carried out in the order in which they are made. */
export const BVFirebaseManager = {
  call<Name extends keyof FirebaseOperations>(
    name: Name,
    ...args: Parameters<FirebaseOperations[Name]>
  ): Promise<Awaited<ReturnType<FirebaseOperations[Name]>>> {
    link ??= start(receive);
    calls += 1;
    const call = calls;
    const started = link;
    const message = { call, name, args };
    return new Promise((resolve, reject) => {
      pending.set(call, { parts: {}, resolve, reject });
      started.then((send) => send(message), reject);
    });
  },

  /** Events come in their order, and never before the call that causes them has answered. */
  listen(listener: (event: FirebaseEvent) => void): () => void {
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  },

  /** Reaches the clients by another way than a worker, where there is none. */
  startWith(other: (receive: Receive) => Promise<Send>): void {
    start = other;
    link = undefined;
  },
};
